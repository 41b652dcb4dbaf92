declare module '@/core/handover' {
  interface Handovers {
    /** A course of a person (0) or a company (1). */
    userCoursesDetail: { Id: string; UserId: string; UserType: 0 | 1 }
    /** All courses of a person (0) or a company (1). */
    userCoursesShopIndex: { Id: string; UserType: 0 | 1 }
    collegeDetail: { Id: string }
    /** `FileNameAll`: the name that the server keeps the file under. */
    publicFileDown: {
      FileNameAll: string
      FileSize: string
      FileImg: 'pdf' | 'doc' | 'file'
      FileName: string
      Entity: 'purchasFile'
    }
  }
}

export {}
