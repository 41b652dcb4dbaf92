import { toMills, toYuan } from '@/helpers/money'
import { received, sentBack } from '@/messaging/transfer'
import type { Db, World } from '../../platform'
import type { CourseOrder } from '../courses/orders'
import { casesOf, isPaidBack, latestStep, type SalesCase } from '../orders/cases'
import { buyerOf, type Order } from '../orders/order'

/** Its own account: it is paid for services, and holds money that is on its way. */
export const platformNo = 'zarn'

/** An order's lines with its after-sale cases. */
type Trade = Pick<Db, 'orders' | 'sales'>

/**
 * Money that has moved between two accounts, in thousandths. Movements follow from the orders, and all that the wallet
 * shows follows from them: lists, sums, details and balances can't disagree.
 */
export interface Movement {
  /** Its number in the ledger; later lines of an order have one behind that of the order. */
  no: string
  order: Order | CourseOrder
  sourceName: string
  name: string
  payer: string
  payee: string
  /** Who finds it in the ledger: one side may have nothing to see of it. */
  readers: string[]
  time: number
  state: number
  paid: number
  fee: number
  earned: number
  /** The payee has the money. */
  isSettled: boolean
  /** It left the payer's balance, and went into the payee's. */
  isTaken: boolean
  isGiven: boolean
}

const complete = 55
const inService = 70

export const dueOf = ({ amt, postage }: { amt: number; postage?: unknown }) =>
  toMills(amt) + toMills(postage as number | undefined)
export const isCourse = (order: Movement['order']): order is CourseOrder => 'fromUsrNo' in order
const isFromBalance = ({ payType }: Pick<Order, 'payType'>) => Number(payType) === 4
/** Of a sale the platform keeps two hundredths, in whole cents. */
const feeOf = (mills: number) => Math.round((mills * 2) / 1000) * 10

function movement(
  order: Movement['order'],
  fields: Partial<Movement> & Pick<Movement, 'name' | 'payee' | 'isSettled'>,
): Movement {
  const { payer = buyerOf(order), paid = dueOf(order), fee = 0, payee, isSettled } = fields
  return {
    no: order.orderNo,
    order,
    sourceName: order.sourceName,
    payer,
    readers: [payer, payee],
    time: order.payDate ?? order.orderDate,
    state: order.state,
    paid,
    fee,
    earned: paid - fee,
    isTaken: isFromBalance(order),
    isGiven: isSettled,
    ...fields,
  }
}

/** The seller gets what isn't paid back, once the buyer has the goods and can't return them any more. */
function saleOf(trade: Trade, order: Order, now: number): Movement {
  const { orderNo, goodsName: name, fromUserNo: payee } = order
  const line = trade.orders.indexOf(order)
  const cases = casesOf(trade, order)
  const service = order.state === inService ? cases.at(-1) : undefined
  const state = service?.orderSaleState ?? order.state
  const isRunning = service !== undefined && !isPaidBack(service)
  const isOver = state === 20 && !isRunning && Number(order.endSalesDate) <= now

  const paid = dueOf(order)
  const paidBack = cases
    .filter(each => isPaidBack(each) && each.orderSaleState !== complete)
    .reduce((sum, each) => sum + (each.orderId ? toMills(each.amt) : paid), 0)
  const kept = paid - paidBack
  const fee = feeOf(kept)
  return movement(order, {
    ...(line > 0 && { no: `${orderNo}-${line + 1}` }),
    name,
    payee,
    fee,
    earned: kept - fee,
    ...(kept <= 0 && { readers: [buyerOf(order)] }),
    state: isOver ? complete : state,
    isSettled: isOver || state === complete,
  })
}

/** Of a sale that was complete, the seller pays it back. */
function refundOf({ orders }: Trade, service: SalesCase): Movement[] {
  const { orderId } = service
  const lines = orders.filter(order => !orderId || order.orderId === orderId)
  const [order] = lines
  if (!order?.payDate || !isPaidBack(service)) return []
  const isSellers = service.orderSaleState === complete
  return [
    movement(order, {
      no: service.orderSalesNo,
      sourceName: 'usrShopGoodsRefund',
      name: order.goodsName,
      payer: isSellers ? order.fromUserNo : platformNo,
      payee: buyerOf(order),
      time: latestStep(service).createTime,
      state: inService,
      paid: orderId ? toMills(service.amt) : lines.reduce((sum, line) => sum + dueOf(line), 0),
      isSettled: true,
      isTaken: isSellers,
      isGiven: isFromBalance(order),
    }),
  ]
}

/** Until it is accepted, only the sender knows of a transfer; one that is sent back comes from the platform. */
function transferOf(order: Order): Movement[] {
  const sender = buyerOf(order)
  const isReceived = order.state === received
  const sent = movement(order, {
    name: order.goodsName,
    payee: order.fromUserNo,
    isSettled: isReceived,
    ...(!isReceived && { readers: [sender] }),
  })
  if (order.state !== sentBack) return [sent]
  const back = { no: `${order.orderNo}-T`, name: '好友转账退款', payer: platformNo, payee: sender, isSettled: true }
  const time = order.receivingDate ?? sent.time
  return [sent, movement(order, { ...back, time, isTaken: false })]
}

/** Services, deposits, red envelopes, shares in profits. */
function serviceOf(order: Order): Movement {
  const { goodsName: name, fromUserNo: payee, state } = order
  const isMembership = order.sourceName.startsWith('usrVipType')
  return movement(order, { name, payee, isSettled: state === complete || (isMembership && state === 5) })
}

/** From the balance to an account elsewhere: money moves once its code was right. */
export const isCashOut = ({ sourceName }: Pick<Order, 'sourceName'>) =>
  ['usrCompany', 'usrCraftsman'].includes(sourceName)
const cashOutOf = (order: Order) =>
  movement(order, {
    name: order.goodsName,
    payee: platformNo,
    time: order.orderDate,
    isSettled: order.state === complete,
    isTaken: true,
  })

/** The lines and cases of each order: none is looked for among all. */
function tradesIn({ orders, sales }: Trade) {
  const trades = new Map<string, Trade>()
  function tradeOf(orderNo: string) {
    const trade = trades.get(orderNo) ?? { orders: [], sales: [] }
    trades.set(orderNo, trade)
    return trade
  }
  for (const order of orders) tradeOf(order.orderNo).orders.push(order)
  for (const service of sales) tradeOf(service.orderNo).sales.push(service)
  return tradeOf
}

function movementsOf(trade: Trade, order: Order, now: number): Movement[] {
  if (order.sourceName === 'usrTransfer') return transferOf(order)
  if (isCashOut(order)) return [cashOutOf(order)]
  return [order.sourceName === 'usrShopGoods' ? saleOf(trade, order, now) : serviceOf(order)]
}

const courseOf = (order: CourseOrder) =>
  movement(order, { name: order.collegeName, payee: order.fromUsrNo, fee: feeOf(dueOf(order)), isSettled: true })

export type LedgerName = 'userOrder' | 'usrCollegeOrder'

const hasMoved = (order: Movement['order']) => order.state > 0 && order.state !== 35 && dueOf(order) > 0

/** All movements of one of the two ledgers, newest first. */
export function ledger({ db, now }: World, name: LedgerName): Movement[] {
  const newestFirst = (movements: Movement[]) => movements.sort((one, other) => other.time - one.time)
  if (name === 'usrCollegeOrder') return newestFirst(db.courseOrders.filter(hasMoved).map(courseOf))
  const tradeOf = tradesIn(db)
  const time = now()
  return newestFirst([
    ...db.orders.filter(hasMoved).flatMap(order => movementsOf(tradeOf(order.orderNo), order, time)),
    ...db.sales.flatMap(service => refundOf(tradeOf(service.orderNo), service)),
  ])
}

/** What a movement did to an account's balance. */
export const effectOn = (no: string, { payer, payee, paid, earned, isTaken, isGiven }: Movement) =>
  (payee === no && isGiven ? earned : 0) - (payer === no && isTaken ? paid : 0)

/** An account's balance in thousandths. */
export const balanceOf = (world: World, no: string) =>
  [...ledger(world, 'userOrder'), ...ledger(world, 'usrCollegeOrder')].reduce(
    (sum, each) => sum + effectOn(no, each),
    0,
  )

export const balanceInYuan = (world: World, no: string) => toYuan(balanceOf(world, no))
