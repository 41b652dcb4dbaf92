import { amountOf } from '@/helpers/money'
import { done, refuse, type Call, type Db, type Platform, type World } from '../../platform'
import { hour } from '../../times'
import { sendNotice } from '../messaging/notices'
import { findPickupPoint } from '../shop/pickupPoints'

/** One line of an order; goods, services and deposits are all orders. */
export interface Order {
  orderId: string
  orderNo: string
  /** The number that a payment goes to; all orders under it are paid at once. */
  payOrderNo: string
  /** The buyer: a company's number or a person's. */
  companyNo: string
  usrNo: string
  /** The payee; "zarn" is the platform itself. */
  fromUserNo: string
  sourceName: string
  goodsNo: string
  goodsName: string
  goodsImage: string
  /** A row's title, or the JSON text of the spec values. */
  goodsSpesc: string
  qty: number
  price: string
  amt: number
  /** An order's freight stands on its first line. */
  postage: number
  /** 5 bought in a mall, 0 in the seller's own shop */
  isShop: string
  /** The seller: 1 a company, 0 a person */
  isType: string
  shopType: string
  /** 1 platform trade, 2 factory direct */
  saleType: string
  /** 1 express, 2 in the shop, 3 at a pick-up point, 4 by the merchant */
  postMode: string
  shopPointNo: string
  address: string
  remark?: string
  /** 0 unpaid, 5 paid, 10 shipped, 20 and 55 received, 35 deleted, 70 in after-sale service, 90 at a pick-up point */
  state: number
  /** "F" while a received line may be appraised */
  commentState?: 'F' | 'T'
  /** 1 WeChat Pay, 2 Alipay, 4 balance */
  payType?: number
  orderDate: number
  payDate?: number
  shipmentsDate?: number
  receivingDate?: number
  endSalesDate?: number
  /** Stored at its pick-up point, and handed out there. */
  warehousingDate?: number
  pickupDate?: number
  [field: string]: unknown
}

declare module '../../platform' {
  interface Db {
    orders: Order[]
    lastOrderNo: number
  }
}

/** An order that isn't paid within half an hour is closed. */
export const timeToPay = hour / 2
export const factoryDirect = '2'
/** Deleted, or not needed any more. */
const closed = 35

/** Longer than a list index: objects keep such keys in their order. */
export const nextOrderNo = (db: Db) => String(++db.lastOrderNo)
/** Lines stay in the table for good. */
export const nextLineId = (db: Db) => String(80_001 + db.orders.length)

export const buyerOf = ({ companyNo, usrNo }: Pick<Order, 'companyNo' | 'usrNo'>) => companyNo || usrNo

export const findLine = (db: Db, id: string) => db.orders.find(({ orderId }) => orderId === id)
export const linesOf = (db: Db, orderNo: string) => db.orders.filter(order => order.orderNo === orderNo)
/** What an account has ordered of a kind, oldest first. */
export const ordersOf = (db: Db, no: string, sourceName: string) =>
  db.orders.filter(order => order.sourceName === sourceName && buyerOf(order) === no)
/** The order that has paid for a contact, or for something else of a record. */
export const paidOrder = (db: Db, no: string, sourceName: string, sourceNo: string) =>
  ordersOf(db, no, sourceName).find(order => String(order.sourceNo) === sourceNo && order.payDate !== undefined)
/** The lines that a shop has sold, paid or not. */
export const soldBy = (db: Db, shop: string) =>
  db.orders.filter(line => line.fromUserNo === shop && line.sourceName === 'usrShopGoods' && line.state !== closed)

export type Asked = Pick<Call, 'db' | 'caller'>
/** The lines of an order, for its buyer alone. */
export const boughtLines = ({ db, caller }: Asked, orderNo: string) =>
  linesOf(db, orderNo).filter(line => caller.owns(buyerOf(line)))
export const keepsPoint = ({ db, caller }: Asked, shopPointNo: string) =>
  caller.owns(findPickupPoint(db, shopPointNo)?.usrNo ?? '')
/** The buyer, the shop and the keeper of the pick-up point may see an order. */
export const isParty = (asked: Asked, line: Order) =>
  [buyerOf(line), line.fromUserNo].some(no => asked.caller.owns(no)) || keepsPoint(asked, line.shopPointNo)

export const isExpired = ({ orderDate }: Pick<Order, 'orderDate'>, now: number) => now - orderDate > timeToPay
/** Nobody has paid it in time; factory-direct orders are paid elsewhere. */
export const hasEnded = (line: Order, now: number) =>
  line.state === 0 && line.saleType !== factoryDirect && isExpired(line, now)

/** Of what is sold once to each, other orders of the buyer can't be paid once one is. */
export function closeOthers<Sold extends Pick<Order, 'companyNo' | 'usrNo' | 'sourceName' | 'state'>>(
  orders: Sold[],
  paid: Sold,
  isSame: (other: Sold) => boolean,
) {
  for (const other of orders) {
    const isWaiting = other.state === 0 && other.sourceName === paid.sourceName && buyerOf(other) === buyerOf(paid)
    if (isWaiting && isSame(other)) other.state = closed
  }
}

/** Nobody pays for the contact behind a record that was deleted or closed meanwhile. */
export function closeUnpaid(db: Db, sourceName: string, sourceNo: number | string) {
  for (const order of db.orders) {
    const isMeant = order.sourceName === sourceName && String(order.sourceNo) === String(sourceNo)
    if (isMeant && order.state === 0) order.state = closed
  }
}

/** Tells each shop of its order: of a factory-direct one when it is placed, of any other when it is paid. */
export function tellSellers(platform: Platform, payOrderNo: string) {
  const lines = platform.db.orders.filter(line => line.payOrderNo === payOrderNo && line.sourceName === 'usrShopGoods')
  for (const line of new Map(lines.map(line => [line.orderNo, line])).values()) {
    sendNotice(
      platform,
      line.fromUserNo,
      line.saleType === factoryDirect ? 'goodsFactories' : 'goodsPlatform',
      buyerOf(line),
    )
  }
}

/** Points are ordered by their number and the price of all, red envelopes by their amount. */
function priceOf({ sourceName, price, amt, txtQty }: Record<string, string>) {
  if (sourceName === 'usrIntegral') return Number(price)
  return sourceName === 'usrRedEnvelope' ? Number(amt) : amountOf(price, Number(txtQty))
}

/** What a buyer says of a service or a deposit: whether it is paid isn't for him to say. */
const serviceFields =
  'companyNo usrNo sourceName sourceNo fromUserNo goodsNo goodsName price payType remark isShop isType'.split(' ')

export function addService(form: Record<string, string>, { db, now }: World) {
  const amt = priceOf(form)
  const qty = Number(form.txtQty)
  if (!(Number.isInteger(qty) && qty > 0) || !(amt > 0)) return refuse('订单信息有误')
  const orderNo = nextOrderNo(db)
  const orderId = nextLineId(db)
  const said = Object.fromEntries(Object.entries(form).filter(([name]) => serviceFields.includes(name)))
  const order = { ...said, orderId, orderNo, payOrderNo: orderNo, qty, amt, postage: 0, state: 0, orderDate: now() }
  db.orders.push({ companyNo: '', usrNo: '', ...order } as unknown as Order)
  return done({ msg: orderNo })
}
