import type { FormOf } from '@/core/calls'
import { amountOf } from '@/helpers/money'
import { verifyLetterNumber } from '@/helpers/validators'
import { finds } from '../finds'
import { findGoods, goods as catalogue, isOnSale, ownerOf, type Goods } from '../mall/goods'
import { takeFromStock, termsOf } from '../mall/terms'
import { shopOf, shops } from '../mall/shops'
import { people } from '../messaging/acquaintances'
import { sendNotice } from '../messaging/chat'
import { answering, done, pageSize, refuse, type Area, type Db, type FieldsOf, type Platform } from '../platform'
import { bookPoints } from '../points/entries'
import { exchange } from '../points/exchange'
import { isGivenIn } from '../points/malls'
import { shipPrizes } from '../points/shipPrizes'
import { bookCashOut } from '../wallet/cashOut'
import { isCashOut } from '../wallet/ledger'
import { serviceFault } from '../wallet/services'
import { fareOf } from './delivery'
import { askForInvoice, invoiceFault, invoiceOf, invoices } from './invoices'
import { seedOrders } from './orderSeeds'
import { isBeingRefunded, saleOf, sales } from './sales'
import { seedSales } from './saleSeeds'
import { seedShopOrders } from './shopOrderSeeds'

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

export interface CourseOrder extends Pick<
  Order,
  'orderNo' | 'payOrderNo' | 'companyNo' | 'usrNo' | 'amt' | 'state' | 'payType' | 'orderDate' | 'payDate'
> {
  sourceName: 'zrClassCourse' | 'zrClassVip'
  /** The lesson, the directory or the package. */
  sourceNo: string
  /** 0 a lesson, 1 a directory, 2 a package */
  orderType: 0 | 1 | 2
  collegeName: string
  /** The teacher, and its kind: 1 a company. */
  fromUsrNo: string
  fromUsrType: 0 | 1
}

declare module '../platform' {
  interface Db {
    orders: Order[]
    courseOrders: CourseOrder[]
    lastOrderNo: number
    /** Lines whose goods are kept for their buyer until he has paid, oldest first. */
    keptGoods: { orderId: string; until: number }[]
  }
}

/** An order that isn't paid within half an hour is closed. */
export const timeToPay = 1_800_000
const factoryDirect = '2'
const afterSalePeriod = 7 * 86_400_000

/** Longer than a list index: objects keep such keys in their order. */
export const nextOrderNo = (db: Db) => String(++db.lastOrderNo)

export const linesOf = (db: Db, orderNo: string) => db.orders.filter(order => order.orderNo === orderNo)
export const buyerOf = ({ companyNo, usrNo }: Pick<Order, 'companyNo' | 'usrNo'>) => companyNo || usrNo
export const isExpired = ({ orderDate }: Pick<Order, 'orderDate'>, now: number) => now - orderDate > timeToPay

interface Purchase extends Partial<Order> {
  goods: Goods
  goodsSpesc: string
  qty: number
  price: string
  isShop: string
}

/** The unit price of a purchase, or why it can't be made. */
export function checkPurchase(db: Db, purchase: Purchase): { fault: string } | { fault?: undefined; price: string } {
  const { goods, goodsSpesc, qty, price, isShop, saleType, usrNo, companyNo } = purchase
  const isFactoryDirect = saleType === factoryDirect
  if (!isOnSale(goods, isFactoryDirect ? '0' : isShop)) return { fault: '商品已下架' }
  if (!(Number.isInteger(qty) && qty >= 1)) return { fault: '商品数量有误' }
  const userNo = usrNo || db.companies.find(company => company.companyNo === companyNo)?.craftsmanId
  const terms = termsOf(db, goods, { spec: goodsSpesc, quantity: qty, isShop, userNo })
  if (!terms) return { fault: '商品规格已失效' }
  if (qty > terms.stock) return { fault: '库存不足' }
  if (isFactoryDirect) return { price: String(terms.prices.at(-1)) }
  return terms.prices.includes(Number(price)) ? { price } : { fault: '商品价格已发生变化，请刷新后重新下单' }
}

export function addOrder(db: Db, now: number, { goods, ...fields }: Purchase): Order {
  const orderNo = fields.orderNo ?? nextOrderNo(db)
  const order: Order = {
    payOrderNo: orderNo,
    companyNo: '',
    usrNo: '',
    isType: goods.companyNo ? '1' : '0',
    shopType: '0',
    saleType: '1',
    postMode: '1',
    shopPointNo: '',
    address: '',
    remark: '',
    postage: 0,
    state: 0,
    orderDate: now,
    ...fields,
    orderNo,
    orderId: String(80_001 + db.orders.length),
    sourceName: 'usrShopGoods',
    fromUserNo: ownerOf(goods),
    goodsNo: goods.goodsNo,
    goodsName: goods.goodsName,
    goodsImage: goods.goodsImage,
    amt: amountOf(fields.price, fields.qty),
  }
  db.orders.push(order)
  return order
}

/** Sells what is ordered. */
export function sell(db: Db, now: number, purchase: Purchase) {
  takeFromStock(purchase.goods, purchase.goodsSpesc, purchase.qty)
  const line = addOrder(db, now, purchase)
  if (line.saleType !== factoryDirect) db.keptGoods.push({ orderId: line.orderId, until: now + timeToPay })
  return line
}

/** What was ordered is sold to others, and the points for it go back. */
export function putBack({ db, now }: Pick<Platform, 'db' | 'now'>, lines: Order[]) {
  for (const line of lines) {
    if (line.integralQty) bookPoints(db, buyerOf(line), Number(line.integralQty), '订单已关闭，积分退回', now())
    const goods = findGoods(db, '', line.goodsNo)
    if (goods) takeFromStock(goods, line.goodsSpesc, -line.qty)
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

type PurchaseForm = FieldsOf<FormOf<'/userOrder/addUserOrder'>>

/** Services and deposits: what the form says. */
export function addService(form: Record<string, string>, { db, now }: Pick<Platform, 'db' | 'now'>) {
  const amt = priceOf(form)
  const qty = Number(form.txtQty)
  if (!(Number.isInteger(qty) && qty > 0) || !(amt > 0)) return refuse('订单信息有误')
  const orderNo = nextOrderNo(db)
  const orderId = String(80_001 + db.orders.length)
  const order = { ...form, orderId, orderNo, payOrderNo: orderNo, qty, amt, postage: 0, state: 0, orderDate: now() }
  db.orders.push({ companyNo: '', usrNo: '', ...order } as unknown as Order)
  return done({ msg: orderNo })
}

function buyNow(form: PurchaseForm, platform: Platform) {
  const { db, now } = platform
  const goods = findGoods(db, '', form.goodsNo)
  if (!goods) return refuse('商品不存在')
  const { goodsSpesc, price, isShop, shopType, address, remark, companyNo, usrNo, shopPointNo } = form
  const saleType = form.saleType || '1'
  const postMode = form.postMode || '1'
  const purchase = { goods, goodsSpesc, price, isShop, shopType, companyNo, usrNo, qty: Number(form.txtQty), saleType }
  const checked = checkPurchase(db, purchase)
  if (checked.fault !== undefined) return refuse(checked.fault)
  if (!address) return refuse('请选择收货地址')
  const isExpress = postMode === '1' && saleType === '1'
  const { fare, reason } = fareOf(db, goods, purchase.qty, address.split(',').slice(2).join(','), checked.price)
  if (isExpress && reason) return refuse('商品不支持配送当前所选地址')
  const invoice = form.invoiceType && invoiceFault(form, shopOf(db, ownerOf(goods))?.invoiceType ?? '')
  if (invoice) return refuse(invoice)

  const delivery = { address, remark, postMode, shopPointNo, postage: isExpress ? fare : 0 }
  const order = sell(db, now(), { ...purchase, price: checked.price, ...delivery })
  if (form.invoiceType) askForInvoice(db, now(), order.orderNo, form)
  if (saleType === factoryDirect) tellSellers(platform, order.payOrderNo)
  return done({ msg: order.orderNo })
}

/** A line with the records that its readers find in it; its after-sale case is the latest one unless another is meant. */
export function withRecords(db: Db, line: Order, sale = saleOf(db, line)) {
  return {
    ...line,
    remark: line.remark || undefined,
    usrShopGoods: findGoods(db, '', line.goodsNo),
    usrShop: shopOf(db, line.fromUserNo),
    sysInvoice: invoiceOf(db, line.orderNo),
    ...(sale && {
      orderSalesNo: sale.orderSalesNo,
      orderState: sale.orderState,
      userOrderState: sale.orderState,
      finallyState: sale.finallyState,
      orderSaleState: sale.orderSaleState,
      sysOrderSales: sale,
    }),
  }
}

/** Orders by their numbers, in this order; ten a page. */
function ordersAnswer(db: Db, lines: Order[], form: Record<string, string>) {
  const orderNos = [...new Set(lines.map(({ orderNo }) => orderNo))]
  const start = (Math.max(1, Number(form.page)) - 1) * pageSize
  const orders = orderNos
    .slice(start, start + pageSize)
    .map(orderNo => [orderNo, linesOf(db, orderNo).map(line => withRecords(db, line))] as const)
  const resList: [Record<string, ReturnType<typeof withRecords>[]>] = [Object.fromEntries(orders)]
  return done({ resList, records: orderNos.length })
}

const isGiven = (form: Record<string, string>, ...names: string[]) => names.some(name => form[name] !== '')

/** Nobody has paid it in time; factory-direct orders are paid elsewhere. */
const hasEnded = (line: Order, now: number) =>
  line.state === 0 && line.saleType !== factoryDirect && isExpired(line, now)

function listOrders({ db, now }: Platform, form: Record<string, string>) {
  const buyer = form.companyNo || form.userNo
  const isPersonal = form.shopType === '0' && form.isType === '0'
  return db.orders
    .filter(line => {
      const isSide = isGiven(form, 'fromUserNo')
        ? line.fromUserNo === form.fromUserNo && !hasEnded(line, now())
        : buyerOf(line) === buyer
      // Orders of the malls of points and gifts stand among those of the personal stores.
      const isPlace = isPersonal ? (line.shopType === '0' || isGivenIn(line.shopType)) && line.isType === '0' : true
      const names = isPersonal ? [] : ['shopType', 'isType']
      return (
        isSide &&
        isPlace &&
        line.sourceName === 'usrShopGoods' &&
        line.state !== 35 &&
        (!form.commentState || line.commentState === form.commentState) &&
        finds(form.searchText, line.goodsName, line.orderNo) &&
        [...names, 'state', 'saleType', 'postMode'].every(name => !form[name] || String(line[name]) === form[name])
      )
    })
    .toSorted((one, other) => other.orderDate - one.orderDate)
}

/** The parcels of a pick-up point, whichever mall they come from; those that moved last come first. */
function listParcels(db: Db, form: Record<string, string>) {
  const timeOf = (line: Order) => line.pickupDate ?? line.warehousingDate ?? line.shipmentsDate ?? 0
  return db.orders
    .filter(
      line =>
        line.shopPointNo === form.shopPointNo &&
        String(line.state) === form.state &&
        (!form.searchText || line.address.split(',')[1]!.includes(form.searchText)),
    )
    .toSorted((one, other) => timeOf(other) - timeOf(one))
}

/** From which states an order can come to another one. */
const steps: Record<string, number[]> = { 20: [10], 55: [10] }

function receive(line: Order, state: number, now: number) {
  Object.assign(line, { state, receivingDate: now, endSalesDate: now + afterSalePeriod, commentState: 'F' })
}

/** The state that comes before: sent by the shop, stored at a pick-up point, handed out there. */
const statesBefore: Record<string, number> = { 10: 5, 90: 10, 20: 90 }

/** Moves a paid order one step on; false when that isn't its next one. */
function moveOn({ db, now }: Platform, orderNo: string, state: string, parcel: Partial<Order> = {}) {
  const lines = linesOf(db, orderNo).filter(line => line.state === statesBefore[state])
  if (!lines.length || (state !== '10' && lines[0]!.postMode !== '3') || isBeingRefunded(db, orderNo)) return false
  for (const line of lines) {
    if (state === '10') Object.assign(line, parcel, { state: 10, shipmentsDate: now() })
    else if (state === '90') Object.assign(line, { state: 90, warehousingDate: now() })
    else {
      receive(line, 20, now())
      line.pickupDate = now()
    }
  }
  return true
}

export const orders = {
  needs: [catalogue, invoices, people, sales, shops],
  seed(db, platform) {
    db.orders = []
    db.courseOrders = []
    db.keptGoods = []
    db.lastOrderNo = 638_201_070_000
    seedOrders(db, platform.now())
    seedSales(db, platform.now())
    seedShopOrders(db, platform.now())
  },

  /** Goods that weren't paid in time are sold to others. */
  catchUp(platform) {
    const { db, now } = platform
    while (db.keptGoods.length && db.keptGoods[0]!.until < now()) {
      const { orderId } = db.keptGoods.shift()!
      putBack(
        platform,
        db.orders.filter(line => line.orderId === orderId && line.state === 0),
      )
    }
  },

  calls: answering({
    '/userOrder/addUserOrder'({ form, platform, caller }) {
      if (!(form.companyNo || form.usrNo)) return refuse('订单信息有误')
      if (isCashOut(form)) return bookCashOut(form, platform)
      const fault = serviceFault(platform.db, form)
      if (fault) return refuse(fault)
      if (form.sourceName !== 'usrShopGoods') return addService(form, platform)
      return isGivenIn(form.shopType) ? exchange(form, platform, caller) : buyNow(form, platform)
    },
    '/userOrder/updateOrderPayOrderNo'({ form, db, platform }) {
      const unpaid = linesOf(db, form.orderNo).filter(({ state }) => state === 0)
      if (!unpaid.length) return refuse('订单已支付或已关闭')
      if (isExpired(unpaid[0]!, platform.now())) return refuse('订单超时未支付，已关闭')
      const payOrderNo = nextOrderNo(db)
      for (const order of unpaid) order.payOrderNo = payOrderNo
      return done({ data: payOrderNo })
    },
    '/userOrder/modifySave'({ form, db }) {
      const unpaid = linesOf(db, form.orderNo).filter(({ state }) => state === 0)
      if (!unpaid.length || !form.address) return refuse('订单状态已改变，无法修改地址')
      for (const order of unpaid) order.address = form.address
      return done()
    },
    '/userOrder/delete'({ form, db, platform }) {
      const lines = linesOf(db, form.orderNo)
      if (form.state !== '35' || !lines.length || lines.some(({ state }) => state !== 0)) return refuse('删除失败')
      const kept = lines.filter(line => !hasEnded(line, platform.now()))
      for (const line of lines) line.state = 35
      putBack(platform, kept)
      return done()
    },
    '/userOrder/updateState'({ form, platform }) {
      const { orderNo, state, expressName, expressNumber } = form
      const isExpress = state === '10' && linesOf(platform.db, orderNo)[0]?.postMode === '1'
      if (isExpress && !(expressName && verifyLetterNumber(expressNumber))) return refuse('快递信息有误')
      const parcel = expressName && { expressName, expressNumber }
      return moveOn(platform, orderNo, state, parcel || {}) ? done() : refuse('订单状态已改变')
    },
    '/userOrder/changestate'({ form, db, platform }) {
      const lines = linesOf(db, form.orderNo).filter(({ state }) => steps[form.state]?.includes(state))
      if (!lines.length) return refuse('订单状态已改变')
      for (const line of lines) receive(line, Number(form.state), platform.now())
      return done()
    },

    // reading
    '/userOrder/queryOneOrder': ({ form, db }) =>
      done({ data: db.orders.find(({ payOrderNo }) => payOrderNo === form.orderNo) ?? null }),
    '/userOrder/queryDetails'({ form, db }) {
      const listData = linesOf(db, form.orderNo).map(line => withRecords(db, line))
      const [first] = listData
      const data = first && {
        postMode: first.postMode,
        shopPointNo: first.shopPointNo,
        usrShop: first.usrShop,
        orderSaleState: first.orderSaleState,
      }
      return done({ listData, data })
    },
    '/userOrder/queryPurchaserOrderList': ({ form, db, platform }) =>
      ordersAnswer(db, form.shopPointNo ? listParcels(db, form) : listOrders(platform, form), form),
    '/userOrder/queryOrderStateNum'({ form, db, platform }) {
      const isMeant = (line: Order) =>
        (['fromUserNo', 'saleType', 'sourceName'] as const).every(name => line[name] === form[name]) &&
        !hasEnded(line, platform.now())
      const count = (state: number) =>
        new Set(db.orders.filter(line => isMeant(line) && line.state === state).map(({ orderNo }) => orderNo)).size
      // After-sale cases that wait for their first answer.
      const countCases = (...states: number[]) =>
        db.sales.filter(
          ({ finallyState, orderNo }) => states.includes(finallyState) && linesOf(db, orderNo).some(isMeant),
        ).length
      const data = {
        ...{ paymentNum: count(0), deliveredNum: count(5), receiptNum: count(10) },
        ...{ refundNum: countCases(5), returnNum: countCases(20, 40), exchangeNum: countCases(50) },
      }
      return done({ data: form.saleType === factoryDirect ? { factoryNum: data.paymentNum } : data })
    },
    '/userOrder/queryCurrentTime': ({ platform }) => platform.now(),
    '/userOrder/queryShopGoods'({ form, db }) {
      const goods = findGoods(db, '', form.goodsNo)
      if (!goods) return refuse('商品不存在')
      const usrCompany = db.companies.find(({ companyId }) => companyId === goods.companyNo)
      return done({
        data: usrCompany ? { usrCompany } : { usrCraftsman: db.people.find(row => row.craftsmanId === goods.usrNo) },
      })
    },
    '/usrFareTemplate/orderUsrFareTemplateOne'({ form, db }) {
      const goods = findGoods(db, '', form.goodsNo)
      if (!goods) return refuse('7', 7)
      const { fare, reason } = fareOf(db, goods, Number(form.qty), form.addr, form.price || undefined)
      if (reason) return refuse(reason, 2)
      return fare ? { code: 0, msg: String(fare) } : done()
    },
  }),

  pages: {
    /**
     * Moves a paid order on as its shop and its pick-up point would: sent, stored there, handed out. Of a received one
     * the time for returns ends, so that the shop gets its money.
     */
    '/local/ship'({ form, db, platform }) {
      const { orderNo = '' } = form
      const [line] = linesOf(db, orderNo)
      const next = Object.keys(statesBefore).find(state => statesBefore[state] === line?.state)
      const isParcel = line?.state === 5 && line.postMode === '1'
      const parcel = isParcel ? { expressName: '顺丰速运', expressNumber: `SF${orderNo}` } : {}
      if (!orderNo) return shipPrizes(platform)
      if (line?.state === 20 && Number(line.endSalesDate) > platform.now()) {
        for (const each of linesOf(db, orderNo)) each.endSalesDate = platform.now()
        return done({ data: line.state })
      }
      if (!next || !moveOn(platform, orderNo, next, parcel)) return refuse('订单无法继续')
      return done({ data: line!.state })
    },
  },
} satisfies Area
