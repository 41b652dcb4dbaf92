import type { App } from '@/core/app'
import { amountOf } from '@/helpers/money'
import type { SalesRequest } from '../calls'
import { readOrderSpecs, specTexts } from '../texts'
import { changed, received } from './applyForRefund'
import { readCase, refundHindrance, unread, type CaseKind } from './salesCase'

interface RequestTexts {
  title: string
  cause: string
  /** Without it the whole order is meant. */
  quantity?: string
  /** An exchange costs nothing. */
  hasAmount?: boolean
  /** A picture too many is answered with an alert, not with a toast. */
  alerts?: boolean
}

/** The four requests of a buyer. */
export const salesRequests: Record<CaseKind, RequestTexts> = {
  5: { title: '我要退款', cause: '退款原因', hasAmount: true, alerts: true },
  20: { title: '申请退货', cause: '退款原因', hasAmount: true, quantity: '退货数量' },
  50: { title: '申请换货', cause: '换货原因', quantity: '换货数量' },
  40: { title: '申请退款', cause: '退款原因', hasAmount: true, quantity: '退货数量', alerts: true },
}

const again = '你已经提交过申请，不能重复提交'

type Told = Pick<SalesRequest, 'voucher_img' | 'cause'>

/** The refund of a whole order, as its opener has left it. */
export function refundOfOrder(app: App) {
  const { OrderNo: orderNo, YFamt: amt } = app.handed('myOrderOutOne')
  let userOrderState = 0

  return {
    order: { orderNo },
    goods: app.caches.myOrderOutOneCache.map(({ gImg, gName, gSpesc, gPrice }) => ({
      picture: gImg,
      name: gName,
      specs: gSpesc.map(({ value }) => value),
      price: gPrice,
    })),
    bought: 0,
    amountOf: () => amt,
    /** Why it can't be asked for, as things stand now. */
    async hindrance() {
      const { listData } = await app.post('/userOrder/queryDetails', { orderNo })
      if (!listData?.length) return unread
      userOrderState = Number(listData[0]!.state)
      if (userOrderState === 55) return received
      if (![5, 10].includes(userOrderState)) return changed
      return refundHindrance(app, { orderNo }, { waits: again, agreed: again })
    },
    request: (told: Told): SalesRequest => ({ ...told, orderState: 5, userOrderState, orderNo, amt }),
  }
}

/** Something that is asked for one received line. */
export function requestForLine(app: App, kind: 20 | 40 | 50) {
  const line = app.handed('myOrderOutList')
  const orderId = line.OrderId
  const specs = readOrderSpecs(line.GSpesc)
  const amount = (qty: number) => amountOf(line.GPrice, qty)

  return {
    order: { orderId },
    goods: [{ picture: line.GImg, name: line.GName, specs: specTexts(line.GSpesc) }],
    bought: Number(line.GQty),
    amountOf: amount,
    async hindrance() {
      const earlier = await readCase(app, kind, { orderId })
      if (earlier === null) return ''
      return earlier ? again : unread
    },
    request: (told: Told, qty: number): SalesRequest => ({
      ...told,
      orderState: kind,
      orderNo: line.OrderNo,
      goodNo: line.GNo,
      qty,
      specType: JSON.stringify(specs),
      ...(kind !== 50 && { amt: amount(qty) }),
      orderId,
    }),
  }
}
