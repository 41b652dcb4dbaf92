declare module '@/core/handover' {
  interface Handovers {
    /** Set: the way back from the list leads one step back, not to the user centre. */
    resumesList: { resumeListFrom: 'chainRecruitmentDetail' }
    resumesDetail: { Id: number | string; Name: string }
    resumesEditInfo: { Id: number | string; Name: string }
    resumesEditWorkHistory: { Id: number; ResumeId: number | string }
    resumesEditEducationalHistory: { Id: number; ResumeId: number | string }
    /** `Back` 1: the contact was paid for. */
    jobhuntDetail: { Id: number; Back?: 0 | 1 }
    /** Unset: a new ad. */
    jobhuntCreate: { Id: number }
    recruitDetail: { Id: number }
    /** Empty: a new post. */
    recruitCreate: { Id: number }
    /** The resume, and the delivery that it came with. */
    recruitResumesDetail: { Id: number; RecruitResumesId: number | string }
    recruitInterviewInviteDetail: { RecruitResumesId: number | string }
    jobhuntInterviewInviteDetail: { RecruitResumesId: number | string }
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
