import { amountOf } from '@/helpers/money'
import { orderTotal } from '@/orders/orderLine'
import type { Db } from '../../platform'
import type { Order } from './order'

/** One row in the history of a case: what was asked for, then each step of either side. */
export interface SalesStep {
  orderSalesNo: string
  orderNo: string
  /** Empty when it is about the whole order. */
  orderId: string
  orderState: number
  createTime: number
  cause?: string
  amt?: number
  qty?: number
  /** The order's state when its refund was asked for. */
  userOrderState?: number
  /** File names, joined by commas. */
  voucherImg?: string
  buyAddressee?: string
  buyTelephone?: string
  buyAddr?: string
  buyExpressName?: string
  buyExpressNumber?: string
  remark?: string
}

/** The record sysOrderSales: the refund of an order, or what a buyer asks for one received line. */
export interface SalesCase extends SalesStep {
  /** Its latest state; orderState is its kind: 5 refund before receipt, 20 return, 40 refund only, 50 exchange. */
  finallyState: number
  /** State of the order when it was opened. */
  orderSaleState: number
  cause: string
  qty: number
  history: SalesStep[]
}

type Told = Partial<SalesStep> & { orderState: number }

declare module '../../platform' {
  interface Db {
    sales: SalesCase[]
  }
}

const address = ['buyAddressee', 'buyTelephone', 'buyAddr'] as const
const parcel = ['buyExpressName', 'buyExpressNumber'] as const

/** The states that a step can follow, and what has to be told with it. */
const steps: Record<number, { from: number[]; needs?: readonly (keyof SalesStep)[] }> = {
  10: { from: [5] },
  25: { from: [20], needs: address },
  30: { from: [25], needs: parcel },
  35: { from: [30] },
  45: { from: [40] },
  55: { from: [50], needs: address },
  60: { from: [55], needs: parcel },
  75: { from: [60], needs: parcel },
  80: { from: [75] },
  70: { from: [5, 20, 30, 40, 50, 60], needs: ['cause'] },
}

/** Refunded: the line is closed for good. */
const closed = [15, 35, 45]
/** Refused, or exchanged: the line goes on as before. */
const over = [70, 80]

export const isPaidBack = ({ finallyState }: SalesCase) => closed.includes(finallyState)
const isRunning = ({ finallyState }: SalesCase) => ![...closed, ...over].includes(finallyState)
export const latestStep = ({ history }: SalesCase) => history.at(-1)!

/** The cases of a line, oldest first. */
export const casesOf = (db: Pick<Db, 'sales'>, { orderNo, orderId }: Pick<Order, 'orderNo' | 'orderId'>) =>
  db.sales.filter(sale => sale.orderNo === orderNo && (!sale.orderId || sale.orderId === orderId))

/** The cases of some orders. */
export const casesIn = (db: Db, orderNos: Set<string>) => db.sales.filter(({ orderNo }) => orderNos.has(orderNo))

/** The latest case of a line. */
export const latestCase = (db: Db, line: Pick<Order, 'orderNo' | 'orderId'>) => casesOf(db, line).at(-1)
export const findCase = (db: Db, orderSalesNo: string) => db.sales.find(sale => sale.orderSalesNo === orderSalesNo)

/** A refund of the whole order waits for the shop or was agreed: nothing is sent, and nothing else is asked for. */
export const isBeingRefunded = (db: Db, orderNo: string) =>
  db.sales.some(sale => sale.orderNo === orderNo && sale.orderState === 5 && sale.finallyState !== 70)

/** Orders keep their state while their refund is only asked for, single lines don't. */
function moveLines(db: Db, sale: SalesCase) {
  const isInService = isPaidBack(sale) || (sale.orderId !== '' && isRunning(sale))
  for (const line of db.orders) {
    if (line.orderNo !== sale.orderNo || (sale.orderId && line.orderId !== sale.orderId)) continue
    if (isInService) line.state = 70
    else if (line.state === 70) line.state = sale.orderSaleState
  }
}

/** Opens a case for one line, or for all lines of an order. */
export function openCase(db: Db, lines: Order[], { orderState, ...told }: Told, createTime: number) {
  const [line] = lines as [Order]
  const isWhole = orderState === 5
  const request = {
    cause: '',
    // Nothing is paid back for an exchange.
    ...(orderState !== 50 && { amt: isWhole ? orderTotal(lines) : amountOf(line.price, told.qty ?? line.qty) }),
    qty: line.qty,
    voucherImg: '',
    ...told,
    ...(isWhole && { userOrderState: line.state }),
    orderSalesNo: `SH${601 + db.sales.length}`,
    orderNo: line.orderNo,
    orderId: isWhole ? '' : line.orderId,
    orderState,
    createTime,
  }
  const sale: SalesCase = { ...request, finallyState: orderState, orderSaleState: line.state, history: [request] }
  db.sales.push(sale)
  moveLines(db, sale)
  return sale
}

/** False when the step doesn't follow from what has happened before, or lacks what it has to tell. */
export function takeStep(db: Db, sale: SalesCase, told: Told, createTime: number) {
  const { orderState } = told
  const step = steps[orderState]
  if (!step?.from.includes(sale.finallyState) || step.needs?.some(field => !told[field])) return false
  const { orderSalesNo, orderNo, orderId } = sale
  sale.history.push({ ...told, orderSalesNo, orderNo, orderId, createTime })
  // An agreed refund is paid at once.
  sale.finallyState = orderState === 10 ? 15 : orderState
  moveLines(db, sale)
  return true
}
