declare module '@/core/handover' {
  interface Handovers {
    chainNewsDetail: { Id: string }
    /** `Id` 0: a new demand. `Form`: where the back key leads; other names than the first lead to the screen before. */
    createPurchas: {
      Id: string | 0
      Form: 'purchasList' | 'FormChain' | 'chainPurchasOrderDetail' | 'pAndSMain'
    }
    /**
     * `UserType` 1: a company's demand. `Source`: found in the lists (1), on the home (2), in the halls (3). `Back` 1:
     * a contact was paid for; `PayPId` names the demand that it belongs to.
     */
    chainPurchasOrderDetail: {
      PurchasId: string
      PurchasSource: string | number
      UserType: 0 | 1
      Back?: 0 | 1
    }
    chainSupplyOrderDetail: { Id: string }
    /** `SId` 0: a new listing. */
    eCreateSupply: { SId: string | 0 }
    pCreateSupply: { SId: string | 0 }
    purchasFileList: { Id: string; FileNameAll: string; FileName: string; FileSize: string; FileSuffix: string }
    chainCompanyClassList: { MenuNo: string; MenuName: string }
    orderList: { PId: string; CId: string; Title: string }
    orderSearchList: { SearchText: string }
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    /** The purchase-and-supply hall shown last. */
    pAndSMainPageType: 'pAndSMain' | 'pAndSMainTwo'
    /** What the industry home showed above its feeds, by section. */
    portalSections: string
  }
}

export {}
