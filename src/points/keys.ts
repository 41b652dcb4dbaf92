declare module '@/core/handover' {
  interface Handovers {
    verificationGifts: { Id: string | number; Img: string; Name: string }
  }
}

export {}
