declare module '@/core/handover' {
  interface Handovers {
    /** `Form` "FormChain": opened from the industry home, where the back key leads back to. */
    createProject: { Form: 'projectList' | 'FormChain' }
    createInnovate: { Form: 'innovateList' | 'FormChain' }
    /** Its publisher is a person (0) or a company (1). `Back` 1: the contact was paid for. */
    chainProjectDetail: { Id?: number | string; UId?: string; UType?: 0 | 1; Back?: 0 | 1 }
    chainInnovateDetail: { Id: number | string; UId: string; UType: 0 | 1 }
    chainFinanceDetail: { Back: 0 | 1 }
  }
}

export {}
