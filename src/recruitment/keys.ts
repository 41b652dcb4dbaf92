declare module '@/core/handover' {
  interface Handovers {
    resumesList: { resumeListFrom: 'chainRecruitmentDetail' }
    /** `Back` 1: the contact was paid for. */
    jobhuntDetail: { Id: number; Back?: 0 | 1 }
    recruitDetail: { Id: number }
    /** 1: the kept list loads anew. */
    jobhuntInterviewInviteList: { updateJobhuntInterviewInviteList: 0 | 1 }
  }
}

export {}
