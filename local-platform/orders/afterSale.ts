/*
 * Runs after-sale cases from the buyer's request to the last step and answers the queries of both
 * sides. One call takes requests as well as steps: without a case number it checks the order lines
 * and opens a case, with one it checks whose turn the step is and moves the case on. A refund (5)
 * covers a whole order, while returns and exchanges (20, 40, 50) cover one line, and this
 * difference runs through the checks, the searches and the lists. Queries see a case only if the
 * caller is a party to one of its lines.
 */
import { amountOf } from '@/helpers/money'
import { orderTotal } from '@/orders/orderLine'
import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Call, type Db } from '../platform'
import { accountOf } from '../records/account/accounts'
import { sendNotice } from '../records/messaging/notices'
import { casesOf, findCase, isBeingRefunded, openCase, takeStep, type SalesCase } from '../records/orders/cases'
import { boughtLines, buyerOf, findLine, isParty, linesOf, type Asked, type Order } from '../records/orders/order'
import { withRecords } from './orderLists'
import { putBack } from './purchases'

/** What the shop is told of, by the kind of the case. */
const notices: Record<number, string> = {
  5: 'saleRefundService',
  20: 'saleReturnsRefundService',
  40: 'saleReturnsNoRefundService',
  50: 'saleExchangeGoodsService',
}

type Form = Record<string, string>
/**
 * Text that is no number becomes NaN, which fails both comparisons and is refused.
 */
const isAmount = (amt: string, most: number) => Number(amt) > 0 && Number(amt) <= most

/**
 * Returns the reason for a refusal, or an empty text if the refund may be asked for.
 */
function refundFault(db: Db, lines: Order[], { orderNo = '', userOrderState, amt = '' }: Form) {
  const isOpen = lines.length > 0 && lines.every(({ state }) => [5, 10].includes(state))
  // The form repeats the state the buyer saw. If it says 5 and the shop has shipped meanwhile, the
  // line is at 10 and the request is refused.
  if (!isOpen || String(lines[0]!.state) !== userOrderState) return '订单状态已改变，无法申请退款'
  if (isBeingRefunded(db, orderNo)) return '该订单已经申请过退款'
  return isAmount(amt, orderTotal(lines)) ? '' : '退款金额有误'
}

function lineFault(db: Db, line: Order | undefined, kind: number, form: Form, now: number) {
  if (!line || line.goodsNo !== form.goodNo || ![20, 55].includes(line.state)) return '商品状态已改变，无法申请售后'
  // A line without an endSalesDate gives NaN here, which is below no number, so it doesn't count
  // as late.
  if (Number(line.endSalesDate) < now) return '已超出售后服务时间'
  // One that was refused counts too; a return is the last thing that can be asked for.
  if (casesOf(db, line).some(({ orderState }) => [20, kind].includes(orderState))) return '该商品已经申请过售后'
  const qty = Number(form.qty)
  if (!(Number.isInteger(qty) && qty >= 1 && qty <= line.qty)) return '商品数量有误'
  // An exchange pays nothing back, so its amount isn't checked. Otherwise the limit follows the
  // pieces asked for: 1 of 3 pieces can't claim the price of 3.
  return kind === 50 || isAmount(form.amt ?? '', amountOf(line.price, qty)) ? '' : '退款金额有误'
}

/** A buyer asks for something: a case begins. */
function request({ form, db, platform, caller, uploads }: Call) {
  const { now } = platform
  const pictures = uploads('voucher_img')
  const kind = Number(form.orderState)
  // Services are final: who sold one may have spent the money.
  const lines = boughtLines({ db, caller }, form.orderNo!).filter(
    line => line.sourceName === 'usrShopGoods' && (kind === 5 || line.orderId === form.orderId),
  )
  // Both checks also refuse when no line was found, so lines[0] can be relied on from here on.
  const fault = kind === 5 ? refundFault(db, lines, form) : lineFault(db, lines[0], kind, form, now())
  if (fault) return refuse(fault)
  if (!form.cause || pictures.length > 3) return refuse('申请信息有误')
  // Pictures are stored only after the last refusal, so a rejected request leaves no files behind.
  const voucherImg = platform.files.save('durazad/sysOrderSales/image', pictures)
  const { cause, amt, qty } = form
  const told = {
    orderState: kind,
    cause,
    voucherImg,
    ...(amt && { amt: Number(amt) }),
    ...(qty && { qty: Number(qty) }),
  }
  // The case is opened before the shop is told of it. An amount or quantity that wasn't sent is
  // left out of it altogether.
  openCase(db, lines, told, now())
  sendNotice(platform, lines[0]!.fromUserNo, notices[kind]!, buyerOf(lines[0]!))
  return done()
}

/**
 * Only these form fields reach a case in a later step; anything else in the form is ignored, so it
 * can't overwrite the case's number or state.
 */
const stepFields = [
  'cause',
  'buyAddressee',
  'buyTelephone',
  'buyAddr',
  'buyExpressName',
  'buyExpressNumber',
  'remark',
] as const

const buyersSteps = ['30', '60', '80']
/**
 * Any step not listed as the buyer's belongs to the payee: 30 needs the buyer, 25 or 70 the shop.
 */
const sideOf = (line: Order, step: string) => (buyersSteps.includes(step) ? buyerOf(line) : line.fromUserNo)

/** The cases of orders that the caller has to do with. */
const seenSales = ({ db, caller }: Asked, isMeant: (sale: SalesCase) => boolean) =>
  db.sales.filter(sale => isMeant(sale) && linesOf(db, sale.orderNo).some(line => isParty({ db, caller }, line)))
/**
 * Undefined both for an unknown number and for a case of strangers, so callers answer the two
 * alike.
 */
const findSeen = (asked: Asked, no: string) => seenSales(asked, ({ orderSalesNo }) => orderSalesNo === no)[0]

/** The case itself, as answers embed it. */
const headOf = ({ history: _history, ...head }: SalesCase) => head

/**
 * A case without an orderId is about the whole order and gets all its lines; otherwise just the
 * one line remains.
 */
const caseLines = (db: Db, sale: SalesCase) =>
  linesOf(db, sale.orderNo)
    .filter(({ orderId }) => !sale.orderId || orderId === sale.orderId)
    .map(line => withRecords(db, line, sale))

/** Cases of a buyer, whose fields end in a blank, or of a shop; newest first. */
function listCases({ db, caller }: Asked, form: Form, kinds: number[]) {
  const buyer = form['companyNo '] || form['userNo '] || accountNo(form)
  // The filter below trusts these numbers, so a caller who doesn't own the one asked for gets an
  // empty list.
  if (!caller.owns(form.fromUserNo || buyer || '')) return []
  const isMeant = (line: Order) =>
    (form.fromUserNo ? line.fromUserNo === form.fromUserNo : buyerOf(line) === buyer) &&
    (!form.shopType || line.shopType === form.shopType) &&
    (!form.isType || line.isType === form.isType) &&
    finds(form.searchText, line.goodsName, line.orderNo)
  // toSorted works on a copy and leaves the table's own order alone, which other queries use to
  // find the latest case. One matching line is enough to keep a case, and then with all its lines.
  return db.sales
    .filter(({ orderState }) => kinds.includes(orderState))
    .toSorted((one, other) => other.createTime - one.createTime)
    .map(sale => caseLines(db, sale))
    .filter(lines => lines.some(isMeant))
}

export const afterSale = {
  calls: answering({
    '/sysOrderSales/insert'(call) {
      const { form, db, platform, caller } = call
      if (!form.orderSalesNo) return Object.hasOwn(notices, form.orderState) ? request(call) : refuse('操作失败')
      const sale = findCase(db, form.orderSalesNo)
      // Empty fields are dropped. Below, takeStep stands last in the condition because it changes
      // the case: the order number and the caller's side must have been confirmed by then.
      const told = Object.fromEntries(stepFields.filter(name => form[name]).map(name => [name, form[name]]))
      const isTaken =
        sale?.orderNo === form.orderNo &&
        linesOf(db, sale.orderNo).some(line => caller.owns(sideOf(line, form.orderState))) &&
        takeStep(db, sale, { ...told, orderState: Number(form.orderState) }, platform.now())
      // What was never sent is sold to others.
      if (isTaken && form.orderState === '10' && sale.orderSaleState === 5) putBack(platform, linesOf(db, sale.orderNo))
      return isTaken ? done() : refuse('操作失败')
    },

    '/sysOrderSales/querySysOrderSales'({ form, ...asked }) {
      // An order can have had an earlier, refused refund; the last one in the table is the one
      // shown.
      const sale = seenSales(asked, ({ orderNo, orderState }) => orderNo === form.orderNo && orderState === 5).at(-1)
      return done({ data: sale ? headOf(sale) : null })
    },
    '/sysOrderSales/querySysOrderOne'({ form, ...asked }) {
      const isMeant = ({ orderNo, orderId, orderState }: SalesCase) =>
        String(orderState) === form.orderState &&
        (orderState === 5 ? orderNo === form.orderNo : orderId === form.orderId)
      // History is cut off here; the list call and the refund call hand it out separately.
      const listData = seenSales(asked, isMeant).map(headOf)
      return done({ listData, data: listData.at(-1) ?? null })
    },
    '/sysOrderSales/querySysOrderSalesList'({ form, ...asked }) {
      const sale = findSeen(asked, form.orderSalesNo)
      return sale?.orderNo === form.orderNo
        ? done({ data: headOf(sale), listData: sale.history })
        : refuse('售后单不存在')
    },
    '/userOrder/queryOrderRefund'({ form, ...asked }) {
      const sale = findSeen(asked, form.orderSalesNo)
      if (!sale || sale.orderId !== form.orderId) return refuse('售后单不存在')
      return done({ data: { ...caseLines(asked.db, sale)[0]!, sysOrderSalesList: sale.history } })
    },
    '/userOrder/queryOrder'({ form, db, caller }) {
      // Only the payee may look up the buyer's account through an order.
      const line = findLine(db, form.orderId)
      return line && caller.owns(line.fromUserNo)
        ? done({ data: accountOf(db, buyerOf(line)).record })
        : refuse('订单不存在')
    },

    '/userOrder/queryAfterSaleOrderList'({ form, ...asked }) {
      // Pages count cases here, each keeping its lines together under its number; the next call
      // flattens first and so pages single lines.
      const { rows, records } = page(listCases(asked, form, [5]), form)
      const entries = rows.map(lines => [lines[0]!.orderSalesNo, lines] as const)
      return done({ resList: [Object.fromEntries(entries)], records })
    },
    '/userOrder/queryDistinctExchange': ({ form, ...asked }) =>
      page(listCases(asked, form, form.orderState === '50' ? [50] : [20, 40]).flat(), form),
  }),
} satisfies Area
