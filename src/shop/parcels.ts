import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import { isOrderIn } from '@/orders/changeOrder'
import type { GoodsOrderLine } from '@/orders/orderLine'

/** How far a parcel has come at its pick-up point, and what is done with it next. */
interface ParcelStage {
  state: 10 | 90 | 20
  name: string
  time: string
  timeOf: (line: GoodsOrderLine) => number | null | undefined
  next?: { state: 90 | 20; text: string; done: string; refused: string }
}

export const parcelStages: ParcelStage[] = [
  {
    state: 10,
    name: '待入库',
    time: '下单时间',
    timeOf: line => line.orderDate,
    next: { state: 90, text: '确认入库', done: '入库成功', refused: '入库失败' },
  },
  {
    state: 90,
    name: '已入库',
    time: '入库时间',
    timeOf: line => line.warehousingDate,
    next: { state: 20, text: '确认出库', done: '出库成功', refused: '出库失败' },
  },
  { state: 20, name: '已取件', time: '取件时间', timeOf: line => line.pickupDate },
]

/** Moves a parcel on; after a lost answer its order tells whether that was done. */
export async function moveParcel(app: App, orderNo: string, state: 90 | 20) {
  const answer = await app.makeSure({
    name: `parcel ${orderNo} to ${state}`,
    isSo: () => isOrderIn(app, orderNo, state),
    send: () => app.post('/userOrder/updateState', { orderNo, state }),
  })
  return isDone(answer)
}
