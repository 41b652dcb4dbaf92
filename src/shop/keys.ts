declare module '@/core/handover' {
  interface Handovers {
    /** A goods to change; 0 makes a new one. */
    eCreateGoods: { Id: string | 0 }
    createGoods: { Id: string | 0 }
    /** `MallList`: the malls to choose from, as JSON text. */
    upOnLineMallDetail: { MallList: string; GId: string; GImg: string; GName: string }
    /** 0 makes a new one. */
    createExpress: { Id: string | 0; Name: string; Addrress: string }
    shopClassDetailOne: { Id: string }
    submitShopDeposit: { Agreement: string; Price: string | number; Id: string }
    /** `S`: 1 an application that was rejected, 0 a new one. */
    automaticPickPositionRegister: { S: 0 | 1 }
    depositPoint: { ShopPointNo: string }
    depositPointBill: { ShopPointNo: string }
  }
}

export {}
