import type { RouteName } from '@/shell/routes'
import type { Settings } from '@/shell/settings'

/** One kind of movements that a bill list shows; several kinds are its tabs. */
export interface BillKind {
  text: string
  sourceName: string
  /** Of a person; a company is always 1. */
  isType: number
  shopType?: number
  /** The detail shows the buyer's side of a sale. */
  asBuyer?: boolean
}

const goodsOf = (shopType: number): BillKind => ({
  text: '商品',
  sourceName: 'usrShopGoods',
  isType: 0,
  shopType,
  asBuyer: true,
})

export const billKinds = ({ mallTypeSix, mallTypeNine }: Settings): Partial<Record<RouteName, BillKind[]>> => ({
  mallOneBillList: [
    { text: '积分', sourceName: 'usrIntegral', isType: 2 },
    { text: '会员', sourceName: 'usrVipType', isType: 0 },
    goodsOf(mallTypeSix),
    { text: '奖品', sourceName: 'sysLuck', isType: 0 },
  ],
  mallSixBillList: [goodsOf(mallTypeNine)],
})
