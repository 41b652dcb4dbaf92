declare module '@/core/handover' {
  interface Handovers {
    /** `TrueName`: 1 for an attested person. */
    pInfo: { TrueName: 0 | 1 }
    /** `Type`: which visits are shown, today's (1) or all. */
    browseDetails: { Type: 1 | 2 }
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    /** 1: the person's companies have changed. */
    updateCompanyList: 0 | 1
  }
}

export {}
