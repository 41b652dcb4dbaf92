/**
 * Adds three entries, made of strings alone, to the `Handovers` type.
 */
declare module '@/core/handover' {
  interface Handovers {
    verificationGifts: { Id: string; Img: string; Name: string }
    integralGoodsDetail: { No: string; Id: string }
    giftsMallMainGoodsDetail: { No: string; Id: string }
  }
}

/**
 * Makes this a module, so that the block above extends `@/core/handover` instead of declaring it
 * anew.
 */
export {}
