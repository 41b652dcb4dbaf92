declare module '@/core/storage' {
  interface StorageKeys {
    /** Start of the run that the page belongs to; another one means a fresh start. */
    appStartDate: string | number
    /** 1 until the first screen may be used. */
    appInit: 0 | 1
    voraBootPageStatus: 0 | 1
    indexOne: 0 | 1
    /** 1 while the consent holds the back key. */
    isShowAppRulesMeasuresLink: 0 | 1
    /** 1 while the outside video page waits behind a goods. */
    backVideoWebView: 0 | 1

    /** 1 while a list of the page takes the place of a layer for the back key. */
    mallLocationBackPage: 0 | 1
    mallOneBackPage: 0 | 1
    messageListBackPage: 0 | 1

    /** The first two levels of the account's industry. */
    userClass: string
    companyModuleNo: string
    parentId: string
    userMainBusiness: string
    /** "F" when the sign-in earned points, which the home shows once. */
    appIsLogin: 'F' | 0
    appGiveAwayIntegral: number | string
    /** 1 once the home of the identity may open. */
    accountReadyStatus: 0 | 1

    /** Settled cart lines that no order holds yet. */
    carOrderNo: string
    /** Lines that an account has settled, or may have, joined by ";". */
    [lines: `settledCartLines${string}`]: string
  }
}

export {}
