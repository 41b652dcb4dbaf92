/** A member of a team; 1 a company. */
interface TeamMember {
  Id: string
  Name: string
  Type: 0 | 1
}

declare module '@/core/handover' {
  interface Handovers {
    myTeamClassList: TeamMember
    myTeamInviteClassList: TeamMember
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    /** What a hall showed last, by part. */
    pAndSMainSections: string
    pAndSMainTwoSections: string
  }
}

declare module '@/core/handover' {
  interface Handovers {
    /** 1: it asks at once whether one may apply. */
    pAndSEmployeesRules: { Statue: 0 | 1 }
    /** The certified name, and the application that was refused. */
    pAndSRegistrationEmployees: { UserName: string; Id?: string | number }
  }
}

export {}
