import { useApp } from '@/core/app'
import { openOrder, type OpenOptions } from '@/payments/openOrder'
import { ordersChanged } from '@/payments/ordersChanged'
import { useOrderPayment } from '@/payments/useOrderPayment'
import { orderTotal } from './orderLine'

interface PayAgainOptions extends Pick<OpenOptions, 'takes'> {
  /** Gets the server's reason when the order can't be paid any more. */
  refused(reason: string): void
}

/** Pays an unpaid order under a new number; an order that has moved on meanwhile is opened. */
export function usePayAgain({ refused, takes }: PayAgainOptions) {
  const app = useApp()
  const { isBusy, pay } = useOrderPayment()

  const payAgain = (orderNo: string) =>
    openOrder(app, orderNo, {
      takes,
      unpaid: lines =>
        pay({
          create: () => app.post('/userOrder/updateOrderPayOrderNo', { orderNo }),
          numberIn: 'data',
          tag: 'goodsOrderDetail',
          created: () => ordersChanged(app),
          orderNo,
          // Another address may have changed its freight.
          price: orderTotal(lines),
          refused,
        }),
    })

  return { isBusy, payAgain }
}
