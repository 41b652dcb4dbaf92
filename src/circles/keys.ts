declare module '@/core/handover' {
  interface Handovers {
    /** A post. */
    dynamicDetail: { Id: string }
    /** Who has opened a red envelope. */
    redEnvelopesList: { RedId: string }
    /** An article. */
    collegeDetail: { Id: string }
    /** What is reported, and by whom. */
    complaintsDetail: {
      RId: string
      EntityType: string
      /** An account, and its kind: 2 a company. */
      UId: string
      UType: 1 | 2
    }
  }
}

export {}
