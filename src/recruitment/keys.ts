declare module '@/core/handover' {
  interface Handovers {
    /** Set: the way back from the list leads one step back, not to the user centre. */
    resumesList: { resumeListFrom: 'chainRecruitmentDetail' }
    resumesDetail: { Id: string; Name: string }
    resumesEditInfo: { Id: string; Name: string }
    resumesEditWorkHistory: { Id: string; ResumeId: string }
    resumesEditEducationalHistory: { Id: string; ResumeId: string }
    /** `Back` 1: the contact was paid for. */
    jobhuntDetail: { Id: string; Back?: 0 | 1 }
    /** Unset: a new ad. */
    jobhuntCreate: { Id: string }
    recruitDetail: { Id: string }
    /** Empty: a new post. */
    recruitCreate: { Id: string }
    /** The resume, and the delivery that it came with. */
    recruitResumesDetail: { Id: string; RecruitResumesId: string }
    recruitInterviewInviteDetail: { RecruitResumesId: string }
    jobhuntInterviewInviteDetail: { RecruitResumesId: string }
    /** 1: the kept list loads anew. */
    jobhuntInterviewInviteList: { updateJobhuntInterviewInviteList: 0 | 1 }
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    /** 1: the list of the person's ads loads anew. */
    jobhuntListUpdateData: 1
    /** 1: the list of the company's posts loads anew. */
    recruitListUpdateData: 1
  }
}

export {}
