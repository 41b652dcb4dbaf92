import type { App } from '@/core/app'
import { readJson } from '@/helpers/readJson'
import type { SpecValue } from './formats'

/** What a buyer chose on a goods detail, on its way to a checkout. */
export interface OrderDraft {
  shopName: string
  /** 1 platform trade, 2 factory direct. */
  saleType: 1 | 2
  /** 5 goods of a mall, 0 goods of a shop's own store. */
  isShop: 5 | 0
  /** The seller: 1 a company, 0 a person. */
  isType: 1 | 0
  goodsUser: string
  /** Mall type; 0 for a shop's own store. */
  shopType: number | string
  goodsNo: string
  /** Points and gifts malls: a membership in place of goods. */
  gType?: 'default' | 'vip'
  /** Gifts mall: the membership whose gift this is. */
  vipTypeId?: string
  goods: [DraftGoods]
}

interface DraftGoods {
  /** Full address of the picture. */
  gImg: string
  gName: string
  /** A row's title, or the value chosen for each spec. */
  gSpec: string | SpecValue[]
  gCount: number
  gPrice: number | string
  /** Points mall: what one piece costs in points. */
  integral?: number
}

type CheckoutByText = 'confirmOrderMessageOne' | 'factoryOrder'
export type Checkout =
  CheckoutByText | 'mallCenterOneConfirmOrder' | 'integralMallconfirmOrder' | 'giftsMallMainconfirmOrder'

/** The others take the draft from memory. */
const travelsAsText = (checkout: Checkout): checkout is CheckoutByText =>
  checkout === 'confirmOrderMessageOne' || checkout === 'factoryOrder'

/** Opens a checkout with a draft. */
export function handOverDraft(app: App, draft: OrderDraft, checkout: Checkout) {
  app.storage.set('placedOrder', '')
  if (travelsAsText(checkout)) return app.open(checkout, { GoodsMsg: JSON.stringify([draft]) })
  app.caches.goodsDetailOrder.splice(0, Infinity, { ...draft })
  return app.push(checkout)
}

/** The last draft handed to a checkout; none after a reload when it travelled in memory. */
export function takeDraft(app: App, checkout: Checkout): OrderDraft | undefined {
  if (!travelsAsText(checkout)) return app.caches.goodsDetailOrder[0] as unknown as OrderDraft | undefined
  return readJson<OrderDraft[]>(app.handed(checkout).GoodsMsg)?.[0]
}
