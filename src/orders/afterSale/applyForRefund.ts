import type { App } from '@/core/app'
import { firstPicture } from '@/helpers/storedFiles'
import { readOrder } from '@/payments/openOrder'
import { orderTotal, type Order } from '../orderLine'
import { readOrderSpecs } from '../texts'

export const changed = '该订单已经发生改变，当前操作无效'
export const received = '该订单已经确认收货，请返回列表刷新再进行相关操作'

/** What is said when the order has left the state in which the refund was offered. */
const refusals: Record<5 | 10, Record<string, string>> = {
  5: { 10: '该订单已经发货，请返回列表刷新再进行相关操作' },
  10: { 20: received, 55: received },
}

/** Opens the request to refund a whole order, if it still is paid (5) or shipped (10). */
export async function applyForRefund(app: App, { orderNo, lines }: Order, expected: 5 | 10) {
  const [current] = (await readOrder(app, orderNo)) ?? []
  if (!current) return
  if (Number(current.state) !== expected) return app.$toast.show(refusals[expected][current.state] ?? changed)

  const entries = lines.map(({ goodsName, goodsImage, goodsSpesc, price }) => ({
    gName: goodsName,
    gImg: firstPicture(app._const.img_url_149, goodsImage),
    gSpesc: readOrderSpecs(goodsSpesc, '默认'),
    gPrice: price,
  }))
  app.caches.myOrderOutOneCache.splice(0, Infinity, ...entries)
  void app.open('myOrderOutOne', { OrderNo: orderNo, Num: lines.length === 1 ? 1 : 2, YFamt: orderTotal(lines) })
}
