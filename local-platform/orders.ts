import { toCents, toYuan } from '@/helpers/money'
import type { Goods } from './goods'
import { done, refuse, type Area, type Db, type Platform } from './platform'

/** One line of an order; goods, services and deposits are all orders. */
export interface Order {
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
  qty: number
  price: string
  amt: number
  postage: number
  isShop: string
  shopType: string
  /** 0 unpaid, 5 paid, 10 shipped, 20 and 55 received, 35 deleted, 70 in after-sale service, 90 at a pick-up point */
  state: number
  /** 1 WeChat Pay, 2 Alipay, 4 balance */
  payType?: number
  orderDate: number
  payDate?: number
  [field: string]: unknown
}

export type CourseOrder = Pick<
  Order,
  'orderNo' | 'payOrderNo' | 'companyNo' | 'usrNo' | 'amt' | 'state' | 'payType' | 'orderDate' | 'payDate'
> & { [field: string]: unknown }

declare module './platform' {
  interface Db {
    orders: Order[]
    courseOrders: CourseOrder[]
    lastOrderNo: number
  }
}

export const nextOrderNo = (db: Db) => String(++db.lastOrderNo)

export const linesOf = (db: Db, orderNo: string) => db.orders.filter(order => order.orderNo === orderNo)

const goodsOf = (db: Db, { goodsNo }: Order): Goods | undefined => db.goods.find(goods => goods.goodsNo === goodsNo)

/** Points are ordered by their number and the price of all, red envelopes by their amount. */
function amountOf({ sourceName, price, amt, txtQty }: Record<string, string>) {
  if (sourceName === 'usrIntegral') return toCents(price)
  return sourceName === 'usrRedEnvelope' ? toCents(amt) : toCents(price) * Number(txtQty)
}

function addOrder(form: Record<string, string>, { db, now }: Platform) {
  const orderNo = nextOrderNo(db)
  const qty = Number(form.txtQty)
  const order: Order = {
    ...form,
    orderNo,
    payOrderNo: orderNo,
    companyNo: form.companyNo!,
    usrNo: form.usrNo!,
    fromUserNo: form.fromUserNo!,
    sourceName: form.sourceName!,
    goodsNo: form.goodsNo!,
    goodsName: form.goodsName!,
    qty,
    price: form.price!,
    amt: toYuan(amountOf(form)),
    postage: 0,
    isShop: form.isShop!,
    shopType: form.shopType!,
    state: 0,
    orderDate: now(),
  }
  db.orders.push(order)
  return order
}

export const orders: Area = {
  seed(db) {
    db.orders = []
    db.courseOrders = []
    db.lastOrderNo = 260700100
  },

  calls: {
    '/userOrder/addUserOrder'({ form, platform }) {
      const isWhole = Number.isInteger(Number(form.txtQty)) && Number(form.txtQty) > 0
      if (!isWhole || !(amountOf(form) > 0) || !(form.companyNo || form.usrNo)) return refuse('订单信息有误')
      return done({ msg: addOrder(form, platform).orderNo })
    },
    '/userOrder/updateOrderPayOrderNo'({ form, db }) {
      const unpaid = linesOf(db, form.orderNo).filter(({ state }) => state === 0)
      if (!unpaid.length) return refuse('订单已支付或已关闭')
      const payOrderNo = nextOrderNo(db)
      for (const order of unpaid) order.payOrderNo = payOrderNo
      return done({ data: payOrderNo })
    },
    '/userOrder/queryOneOrder': ({ form, db }) =>
      done({ data: db.orders.find(({ payOrderNo }) => payOrderNo === form.orderNo) ?? null }),
    '/userOrder/queryDetails': ({ form, db }) =>
      done({ listData: linesOf(db, form.orderNo).map(order => ({ ...order, usrShopGoods: goodsOf(db, order) })) }),
    '/usrCollegeOrder/queryPayState': ({ form, db }) =>
      done({ data: db.courseOrders.find(({ payOrderNo }) => payOrderNo === form.payOrderNo) ?? null }),
  },
}
