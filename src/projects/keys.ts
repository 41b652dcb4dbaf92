declare module '@/core/handover' {
  interface Handovers {
    /** `Id` 0: a new one. `Form` "FormChain": opened from the public board, where the back key leads back to. */
    createProject: { Id: string | 0; Form: 'FormProjectList' | 'FormChain' }
    createInnovate: { Id: string | 0; Form: 'FormInnovateList' | 'FormChain' }
    /** Its publisher is a person (0) or a company (1). `Back` 1: the contact was paid for. */
    chainProjectDetail: { Id?: string; UId?: string; UType?: 0 | 1; Back?: 0 | 1 }
    chainInnovateDetail: { Id: string; UId: string; UType: 0 | 1 }
    /** An investor: a person (0) or an institution (1). */
    chainFinanceDetail: { Id?: string; Type?: 0 | 1; Back?: 0 | 1 }
  }
}

export {}
