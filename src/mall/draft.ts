import type { App } from '@/shell/app'
import type { SpecValue } from './formats'

/** What a buyer chose on a goods detail, on its way to a checkout. */
export interface OrderDraft {
  shopName: string
  /** 1 platform trade, 2 factory direct. */
  saleType: number
  /** 5 goods of a mall, 0 goods of a shop's own store. */
  isShop: 5 | 0
  /** The seller: 1 a company, 0 a person. */
  isType: number | string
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

/** Checkouts that take the draft from memory, and the keys under which the others find its text. */
const carriers = {
  mallCenterOneConfirmOrder: '',
  integralMallconfirmOrder: '',
  giftsMallMainconfirmOrder: '',
  confirmOrderMessageOne: 'confirmOrderMessageOneGoodsMsg',
  factoryOrder: 'factoryOrderGoodsMsg',
} as const

export type Checkout = keyof typeof carriers

/** Opens a checkout with a draft. */
export function handOverDraft(app: App, draft: OrderDraft, checkout: Checkout) {
  const key = carriers[checkout]
  if (key) app.storage.set(key, JSON.stringify([draft]))
  else app.caches.goodsDetailOrder.splice(0, Infinity, { ...draft })
  app.push(checkout)
}

/** The last draft handed to a checkout; none after a reload when it travelled in memory. */
export function takeDraft(app: App, checkout: Checkout): OrderDraft | undefined {
  const key = carriers[checkout]
  if (!key) return app.caches.goodsDetailOrder[0] as unknown as OrderDraft | undefined
  try {
    return JSON.parse(app.storage.get(key) || '[]')[0]
  } catch {
    return undefined
  }
}
