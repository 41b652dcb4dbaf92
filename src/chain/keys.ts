declare module '@/core/handover' {
  interface Handovers {
    chainNewsDetail: { Id: string }
    /** `Form`: the screen that the back key leads to. */
    createPurchas: { Form: 'purchasList' | 'FormChain' }
    /** `UserType` 1: a company's demand. `Back` 1: the contact was paid for. */
    chainPurchasOrderDetail: { PurchasId: string; PurchasSource: string | number; UserType: 0 | 1; Back?: 0 | 1 }
  }
}

export {}
