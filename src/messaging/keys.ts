/** Who a chat is with; the types are 1 for a company, 0 for a person. */
interface ChatKeys {
  ChatNo: string
  UserId: string
  UserType: 0 | 1
  UserName: string
  UserImg: string
}

interface ShopChatKeys {
  ChatNo: string
  GoodsUserId: string
  GoodsUserType: 0 | 1
  GoodsUserName: string
  GoodsUserImg: string
}

declare module '@/core/handover' {
  interface Handovers {
    messageChat: ChatKeys
    rAndJChat: ChatKeys
    shopChatToC: ShopChatKeys
    shopChatToS: ShopChatKeys & {
      /** 1: the goods described here is offered to the customer to send. */
      GoodsIsLink: 0 | 1
      GoodsImg?: string
      GoodsNo?: string
      GoodsId?: string
      GoodsPrice?: string
      GoodsName?: string
      GoodsShopName?: string
      GoodsShopImg?: string
      GoodsCount?: string | number
      GoodsShopType?: string | number
      GoodsMallType?: string | number
    }
    /** `recommendType` 2 sends the goods card whose JSON text is given, -1 nothing. */
    recommendMyfriendList: { recommendType: -1 | 2; Content: string }
  }
}

export {}
