/** Whose team is opened; 1 a company's. */
interface OpenedTeam {
  Id: string
  Name: string
  Type: 0 | 1
}

declare module '@/core/handover' {
  interface Handovers {
    /** 1: it asks at once whether one may apply. */
    pAndSEmployeesRules: { Statue: 0 | 1 }
    /** The certified name, and the application that was refused. */
    pAndSRegistrationEmployees: { UserName: string; Id?: string | number }
    myTeamClassList: OpenedTeam
    myTeamInviteClassList: OpenedTeam
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    /** What a hall showed last, by part. */
    pAndSMainSections: string
    pAndSMainTwoSections: string
  }
}

export {}
