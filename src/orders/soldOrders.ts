import type { TimeValue } from '@/helpers/dates'
import type { GoodsOrderLine } from './orderLine'

/** What a shop is told about an order. */
export interface SoldOrderView {
  /** Times of the order, by their names. */
  times: (line: GoodsOrderLine) => Record<string, TimeValue>
  /** With the way that it is delivered, and its invoice. */
  showsDelivery?: boolean
  /** Where the express parcel stands: among the other rows, or in a box of its own. */
  parcel?: 'rows' | 'box'
}

const created: SoldOrderView = { times: ({ orderDate }) => ({ 创建时间: orderDate }) }
const paid: SoldOrderView = { times: ({ payDate }) => ({ 付款时间: payDate }), showsDelivery: true }

/** By how far the order has come. */
export const soldOrders = {
  unpaid: created,
  paid,
  sent: { ...paid, parcel: 'box' },
  over: {
    times: ({ payDate, shipmentsDate, receivingDate }) => ({
      付款时间: payDate,
      发货时间: shipmentsDate,
      成交时间: receivingDate,
    }),
    showsDelivery: true,
    parcel: 'rows',
  },
  factory: created,
} satisfies Record<string, SoldOrderView>

export type SoldOrderStage = keyof typeof soldOrders
