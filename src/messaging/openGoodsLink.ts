import type { MsgContent } from '@/chat'
import type { App } from '@/core/app'
import type { GoodsDetailName } from '@/services/goods'

/** Goods of an operation centre are in no mall. */
const operationCentre = 100

function detailOf({ shopType, mallType, userType }: MsgContent): GoodsDetailName | undefined {
  const isOfCentre = Number(mallType) === operationCentre
  if (Number(shopType) !== 0) return isOfCentre ? 'operationCenterGoodsDetail' : undefined
  if (isOfCentre) return 'operationCenterShop'
  return Number(userType) === 1 ? 'eShopGoodsDetail' : 'shopGoodsDetail'
}

/** Opens the goods of a card, where it was offered. */
export const openGoodsLink = (app: App, card: MsgContent) =>
  app.openGoods({ id: card.goodsId, goodsNo: card.goodsNo }, { detail: detailOf(card), mallType: card.mallType })
