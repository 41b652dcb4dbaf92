/*
 * Turns a tapped list item into navigation: mall One opens a detail page chosen by `isOc`, while
 * the other malls go through one common goods link.
 */
import { useApp } from '@/core/app'
import type { GoodsItem } from './goodsItem'
import type { MallPlan } from './malls'

/** Opens a goods from a list of a mall. */
export function useGoodsTap(mall: MallPlan) {
  const app = useApp()
  return ({ id, goodsNo, isOc }: GoodsItem) => {
    if (mall.name === 'One') {
      const detail = isOc ? 'operationCenterGoodsDetail' : 'mallOneGoodsDetail'
      return app.openGoods({ id, goodsNo }, { detail, quiet: true })
    }
    app.goodsLink({ goodsData: { gNo: goodsNo, gId: id, isShop: 5, isType: 1 } })
  }
}
