declare module '@/core/handover' {
  interface Handovers {
    /** All comments on a record. */
    commentReplyList: { EntityName: 'portalNews'; Id: string }
    /** The replies to one comment, with its author; the type is 1 for a company. */
    oneReplyDetail: {
      oneShareId: string
      oneRId: string
      oneReplyUName: string
      oneReplyUImg: string
      oneReplyUId: string
      oneUType: 0 | 1
    }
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
