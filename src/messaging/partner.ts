/*
 * Carries a chat partner into a chat screen and out again. openChatScreen takes the screen from
 * `chatKinds` and hands the partner over under the parameter names of that screen; readPartner,
 * called with the same kind, turns those names back into a ChatPartner. Both have to sort the
 * screens alike, so a new screen or key needs a change in each of them.
 */
import { chatKinds, type ChatKind } from '@/chat'
import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import type { GoodsCard } from '@/services/sharing'

/** Who a chat screen talks to. `userType` "1" is a company. */
export type ChatPartner = Pick<ChatListRow, 'chatNo' | 'userId' | 'userType' | 'uName' | 'userImg'>

/** 1 for a company, 0 for a person. */
export const typeOf = ({ userType }: Pick<ChatPartner, 'userType'>) => (userType === '1' ? 1 : 0)

/** The goods that a shop's customer is offered to send. */
const goodsKeys = (goods?: GoodsCard) =>
  goods
    ? ({
        GoodsIsLink: 1,
        GoodsImg: goods.goodsImg,
        GoodsNo: goods.goodsNo,
        GoodsId: goods.goodsId,
        GoodsPrice: goods.goodsPrice,
        GoodsName: goods.goodsName,
        GoodsShopName: goods.shopName,
        GoodsShopImg: goods.shopImg,
        GoodsCount: goods.salesQty,
        GoodsShopType: goods.shopType,
        GoodsMallType: goods.mallType,
      } as const)
    : ({ GoodsIsLink: 0 } as const)

export function openChatScreen(app: App, kind: ChatKind, partner: ChatPartner, goods?: GoodsCard) {
  const { screen } = chatKinds[kind]
  const { chatNo, userId, uName, userImg } = partner
  const type = typeOf(partner)
  // These two screens take the plain names; for all others the partner's keys, except `ChatNo`,
  // start with `Goods`.
  if (screen === 'messageChat' || screen === 'rAndJChat') {
    return app.open(screen, { ChatNo: chatNo, UserId: userId, UserType: type, UserName: uName, UserImg: userImg })
  }
  const keys = {
    ChatNo: chatNo,
    GoodsUserId: userId,
    GoodsUserType: type,
    GoodsUserName: uName,
    GoodsUserImg: userImg,
  } as const
  // Without goods, shopChatToS still gets `GoodsIsLink: 0`; the other screens get no goods keys,
  // even if goods were given.
  return screen === 'shopChatToS' ? app.open(screen, { ...keys, ...goodsKeys(goods) }) : app.open(screen, keys)
}

export function readPartner(app: App, kind: ChatKind): ChatPartner {
  const { screen } = chatKinds[kind]
  // Has to match the test in openChatScreen, or the partner would be looked for under keys that
  // were never handed over.
  if (screen === 'messageChat' || screen === 'rAndJChat') {
    const { ChatNo, UserId, UserType, UserName, UserImg } = app.handed(screen)
    return { chatNo: ChatNo, userId: UserId, userType: UserType, uName: UserName, userImg: UserImg }
  }
  const { ChatNo, GoodsUserId, GoodsUserType, GoodsUserName, GoodsUserImg } = app.handed(screen)
  return {
    chatNo: ChatNo,
    userId: GoodsUserId,
    userType: GoodsUserType,
    uName: GoodsUserName,
    userImg: GoodsUserImg,
  }
}
