declare module '@/core/handover' {
  interface Handovers {
    /** A course of a person (0) or a company (1). */
    userCoursesDetail: { Id: string; UserId: string; UserType: 0 | 1 }
    collegeDetail: { Id: string }
  }
}

export {}
