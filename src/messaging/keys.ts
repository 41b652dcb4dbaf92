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
    /** What a friend is sent: 1 the card of an account (F…), else the content, as JSON text; -1 nothing. */
    recommendMyfriendList: {
      /** 2 a goods, 3 an invitation, 4 a rights card */
      recommendType: -1 | 1 | 2 | 3 | 4
      Content?: string
      /** 1 for a company. */
      FType?: 0 | 1
      FId?: string
      FName?: string
      /** File name of the picture. */
      FImg?: string
    }
    searchFriend: { searchFriendText: string }
    /** "全部" finds everybody. */
    searchConnections: { SearchText: string }
    /** 1: a new choice is made when it is shown next. */
    pushUserList: { Status: 0 | 1 }
  }
}

export {}
