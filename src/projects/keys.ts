declare module '@/core/handover' {
  interface Handovers {
    /** `Form` "FormChain": opened from the industry home, where the back key leads back to. */
    createProject: { Form: 'projectList' | 'FormChain' }
    createInnovate: { Form: 'innovateList' | 'FormChain' }
    /** `Back` 1: the contact was paid for. */
    chainProjectDetail: { Back: 0 | 1 }
    chainFinanceDetail: { Back: 0 | 1 }
  }
}

export {}
