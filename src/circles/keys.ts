declare module '@/core/handover' {
  interface Handovers {
    /** All comments on a record. */
    commentReplyList: { EntityName: 'portalNews'; Id: string }
    /** What is reported, and by whom. */
    complaintsDetail: {
      RId: string
      EntityType: string
      UId: string
      /** 2 a company */
      UType: 1 | 2
    }
  }
}

export {}
