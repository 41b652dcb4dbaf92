declare module '@/core/handover' {
  interface Handovers {
    verificationGifts: { Id: string | number; Img: string; Name: string }
    integralGoodsDetail: { No: string; Id: string }
    giftsMallMainGoodsDetail: { No: string; Id: string }
  }
}

export {}
