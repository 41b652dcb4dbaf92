import type { App } from '@/shell/app'
import type { GoodsDetail } from './goodsDetail'

const onSale = 5

/** A mall's goods has to be on the mall's shelf too. */
export const isOnSale = (goods: Pick<GoodsDetail, 'shopState' | 'state'> | null | undefined, isShop: 5 | 0) =>
  Number(goods?.shopState) === onSale && (isShop === 0 || Number(goods?.state) === onSale)

export const tellGone = (app: App) => app.zarnAlertShow({ content: '<div>该商品状态已发生变化，无法查看详情</div>' })
