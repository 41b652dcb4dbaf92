import { sumOf } from '@/helpers/money'
import { answering, done, type Area, type Db } from '../platform'
import type { Order } from './orders'

/** The record sysOrderSales: the refund of an order, or what a buyer asks for one received line. */
export interface SalesCase {
  orderSalesNo: string
  orderNo: string
  /** Empty when it is about the whole order. */
  orderId: string
  /** Its kind: 5 refund before receipt, 20 return, 40 refund only, 50 exchange */
  orderState: number
  /** Its latest state. */
  finallyState: number
  /** State of the order when it was opened. */
  orderSaleState: number
  cause: string
  amt: number
  qty: number
  createTime: number
  [field: string]: unknown
}

declare module '../platform' {
  interface Db {
    sales: SalesCase[]
  }
}

/** Refunded: the line is closed for good. */
const closed = [15, 35, 45]
/** Refused, or exchanged: the line goes on as before. */
const over = [70, 80]

export const isPaidBack = ({ finallyState }: SalesCase) => closed.includes(finallyState)

/** The cases of a line, oldest first. */
export const casesOf = (db: Db, { orderNo, orderId }: Pick<Order, 'orderNo' | 'orderId'>) =>
  db.sales.filter(sale => sale.orderNo === orderNo && (!sale.orderId || sale.orderId === orderId))
/** The latest case of a line. */
export const saleOf = (db: Db, line: Pick<Order, 'orderNo' | 'orderId'>) => casesOf(db, line).at(-1)

/** Opens a case for a line, or for its whole order, in the state it has come to. */
export function openSale(
  db: Db,
  line: Order,
  sale: Pick<SalesCase, 'orderState' | 'finallyState' | 'cause'>,
  createTime: number,
) {
  const isWhole = sale.orderState === 5
  const lines = isWhole ? db.orders.filter(({ orderNo }) => orderNo === line.orderNo) : [line]
  db.sales.push({
    ...sale,
    orderSalesNo: `SH${601 + db.sales.length}`,
    orderNo: line.orderNo,
    orderId: isWhole ? '' : line.orderId,
    orderSaleState: line.state,
    amt: sumOf(isWhole ? line.postage : 0, ...lines.map(({ amt }) => amt)),
    qty: line.qty,
    voucherImg: '',
    createTime,
  })
  // An order keeps its state while its refund is only asked for.
  const isInService = closed.includes(sale.finallyState) || (!isWhole && !over.includes(sale.finallyState))
  if (isInService) for (const each of lines) each.state = 70
}

export const sales = {
  seed(db) {
    db.sales = []
  },

  calls: answering({
    '/sysOrderSales/querySysOrderSales': ({ form, db }) =>
      done({
        data: db.sales.findLast(({ orderNo, orderState }) => orderNo === form.orderNo && orderState === 5) ?? null,
      }),
    '/sysOrderSales/querySysOrderOne': ({ form, db }) =>
      done({
        listData: db.sales.filter(
          ({ orderNo, orderState }) => orderNo === form.orderNo && String(orderState) === form.orderState,
        ),
      }),
  }),
} satisfies Area
