declare module '@/core/handover' {
  interface Handovers {
    /** `Id` 0: a new one. `Form` "FormChain": opened from the public board, where the back key leads back to. */
    createProject: { Id: number; Form: 'FormProjectList' | 'FormChain' }
    createInnovate: { Id: number; Form: 'FormInnovateList' | 'FormChain' }
    /** Its publisher is a person (0) or a company (1). `Back` 1: the contact was paid for. */
    chainProjectDetail: { Id?: number | string; UId?: string; UType?: 0 | 1; Back?: 0 | 1 }
    chainInnovateDetail: { Id: number | string; UId: string; UType: 0 | 1 }
    /** An investor: a person (0) or an institution (1). */
    chainFinanceDetail: { Id?: string; Type?: 0 | 1; Back?: 0 | 1 }
  }
}

export {}
