declare module '@/core/handover' {
  interface Handovers {
    resumesList: { resumeListFrom: 'chainRecruitmentDetail' }
    /** `Back` 1: the contact was paid for. */
    jobhuntDetail: { Back: 0 | 1 }
    /** 1: the kept list loads anew. */
    jobhuntInterviewInviteList: { updateJobhuntInterviewInviteList: 0 | 1 }
  }
}

export {}
