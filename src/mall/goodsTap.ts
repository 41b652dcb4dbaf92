import { useApp } from '@/core/app'
import { useRouteName } from '@/core/screen'
import type { GoodsItem } from './goodsItem'
import type { MallPlan } from './malls'

/** Opens a goods from a list of a mall. */
export function useGoodsTap(mall: MallPlan) {
  const app = useApp()
  const pageName = useRouteName()
  return ({ id, goodsNo, isOc }: GoodsItem) => {
    if (mall.name === 'One') {
      const detail = isOc ? 'operationCenterGoodsDetail' : 'mallOneGoodsDetail'
      return app.openGoods({ id, goodsNo }, { detail, quiet: true })
    }
    app.goodsLink({ pageName, goodsData: { gNo: goodsNo, gId: id, isShop: 5, isState: 5, isType: 1 } })
  }
}
