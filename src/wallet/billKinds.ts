import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'
import type { LedgerQuery } from './calls'

/** One kind of movements that a bill list shows; several kinds are its tabs. */
interface BillKind {
  text: string
  sourceName: LedgerQuery['sourceName']
  isType: LedgerQuery['isType']
  shopType?: number
  /** Whose side of a sale the detail shows: 0 the buyer's, 1 the shop's. */
  merchantType?: 0 | 1
}

export function billKinds({ me, settings }: App): Partial<Record<RouteName, BillKind[]>> {
  const typeOf = (person: 0 | 2) => (me.isCompany ? 1 : person)
  const goodsOf = (shopType: number): BillKind => ({
    text: '商品',
    sourceName: 'usrShopGoods',
    isType: typeOf(0),
    shopType,
    merchantType: 0,
  })

  return {
    mallOneBillList: [
      { text: '积分', sourceName: 'usrIntegral', isType: typeOf(2) },
      { text: '会员', sourceName: 'usrVipType', isType: typeOf(0) },
      goodsOf(settings.mallTypeSix),
      { text: '奖品', sourceName: 'sysLuck', isType: typeOf(0) },
    ],
    mallSixBillList: [goodsOf(settings.mallTypeNine)],
  }
}
