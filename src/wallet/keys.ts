declare module '@/core/handover' {
  interface Handovers {
    /** `MerchantType`: whose side of a sale is shown, 0 the buyer's, 1 the shop's; the type names the courses' ledger. */
    billDetail: { OrderNo: string; TransactionType: 0 | 1; MerchantType: 0 | 1; Type: 'courses' }
    /**
     * `Pass`: 1 after a payment that was started there; `GiftsCode`: 1 if the account had no membership then; `Type`: 2
     * opens the points.
     */
    vipCenter: { Pass: 0 | 1; GiftsCode: 0 | 1; Type: 2 }
    /** `IsShopShow`: 1 for an account with a shop. */
    accountCapital: { IsShopShow: 0 | 1 }

    /** As for a bill; the source names a lesson for all of the courses' ledger. */
    accountCapitalDetail: {
      capitalDetailOrderNo: string
      capitalDetailTransactionType: 0 | 1
      capitalDetailMerchantType: 0 | 1 | 2
      capitalDetailSourceName: 'zrClassCourse'
    }
    cashOutAliPayTwo: { OrderNo: string }

    /** `payDivHtml`: the form that the packaged page sends to the gateway. */
    aliPay: { payDivHtml: string; aliOrderNo: string; aliPayOrderNo: string }
    wxPay: { wxPayData: string; wxOrderNo: string; wxPayOrderNo: string }
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    /** What the packaged pages open; it goes with the payment. */
    payDivHtml: string
    wxPayData: string
    wxPayStr: string

    // whose contact is being paid for
    chainProjectDetailPayProjectId: string
    chainFinanceDetailPayUId: string
    chainPurchasOrderDetailPayPId: string
    JobhuntDetailPayJobhuntId: string
  }
}

export {}
