declare module '@/core/storage' {
  interface StorageKeys {
    /** What a hall showed last, by part. */
    pAndSMainSections: string
    pAndSMainTwoSections: string
  }
}

export {}
