/*
 * Settles what is owed for goods, courses, services and transfers, with sums compared in
 * thousandths. The calls check the sum, the time left and the buyer; a balance payment then
 * settles at once, while a gateway payment goes on through the pages. There the cashier shows the
 * sum, and the return page settles the orders. Settling moves orders out of state 0, by which all
 * these steps find what is unpaid, so a payment number that is used again finds nothing owed.
 */
import { toMills } from '@/helpers/money'
import { waiting } from '@/messaging/transfer'
import { accountNo, answering, done, refuse, type Area, type Db, type Platform } from '../platform'
import { giveCourse } from '../records/courses/holdings'
import { buyerOf, isExpired, tellSellers } from '../records/orders/order'
import { giveService } from '../records/payments/services'
import { balanceOf, dueOf, isCourse } from '../records/wallet/ledger'
import { cashier, finished, weixinOpened } from './cashier'

const payTypes = { weixin: 1, alipay: 2, balance: 4 }
type Way = keyof typeof payTypes

/**
 * Maps the entity name a client sends to its table. Another name finds no table, which sumDue
 * answers like an order that isn't owed.
 */
const tables = { userOrder: 'orders', usrCollegeOrder: 'courseOrders' } as const

const unpaidIn = (db: Db, table: 'orders' | 'courseOrders', payOrderNo: string) =>
  db[table].filter(order => order.payOrderNo === payOrderNo && order.state === 0)

/**
 * Pages know only the payment number, not the entity name, so both tables are searched.
 */
const unpaid = (db: Db, payOrderNo: string) => Object.values(tables).flatMap(table => unpaidIn(db, table, payOrderNo))

/** A transfer waits for its receiver. */
const paidState = ({ sourceName }: ReturnType<typeof unpaid>[number]) => (sourceName === 'usrTransfer' ? waiting : 5)

function settle(platform: Platform, payOrderNo: string, way: Way) {
  // The list must be taken before the loop, which changes the very state it is chosen by. It also
  // keeps courses and services from being given twice for one payment.
  const orders = unpaid(platform.db, payOrderNo)
  for (const order of orders) {
    Object.assign(order, { state: paidState(order), payType: payTypes[way], payDate: platform.now() })
    if (isCourse(order)) giveCourse(platform, order)
    else giveService(platform, order)
  }
  if (orders.length) tellSellers(platform, payOrderNo)
}

const sumOf = (orders: ReturnType<typeof unpaid>) => orders.reduce((sum, order) => sum + dueOf(order), 0)

/** The time to pay is over: what was ordered is sold to others. */
const hasClosed = ({ db, now }: Platform, payOrderNo: string) =>
  unpaid(db, payOrderNo).some(order => isExpired(order, now()))
const closed = '订单超时未支付，已关闭'
/** It was paid or cancelled on another phone, or is paid there under a new number. */
const notOwed = '订单不存在或已支付'

/** The sum in thousandths, or why it can't be paid. */
function sumDue(platform: Platform, entityName: string, payOrderNo: string, amount: string): number | string {
  const table = tables[entityName as keyof typeof tables]
  const orders = table ? unpaidIn(platform.db, table, payOrderNo) : []
  if (!orders.length) return notOwed
  // A payment number stands or falls as a whole: one expired order among several refuses them all.
  if (hasClosed(platform, payOrderNo)) return closed
  const due = sumOf(orders)
  // Both sides are whole thousandths, so 12.5 matches a due sum of 12500 exactly.
  return toMills(amount) === due ? due : '支付金额与订单金额不一致'
}

/** Whether an account owes a payment. */
const owes = (db: Db, payOrderNo: string, no: string) =>
  no !== '' && unpaid(db, payOrderNo).every(order => buyerOf(order) === no)

export const payments = {
  calls: answering({
    '/zarnpay/balancePay'({ form, db, platform }) {
      const owner = accountNo(form)
      const due = sumDue(platform, form.entityName, form.payOrderNo, form.usrAmt)
      // A number is the sum, even 0; only a string is a refusal.
      if (typeof due === 'string') return refuse(due)
      // Must follow sumDue: owes asks every unpaid order for its buyer, and that holds for an
      // empty list too. One order of another buyer refuses the payment.
      if (!owes(db, form.payOrderNo, owner)) return refuse('订单信息有误')
      if (balanceOf(platform, owner) < due) return refuse('余额不足')
      settle(platform, form.payOrderNo, 'balance')
      return done({ msg: '支付成功' })
    },

    '/zarnpay/queryUserBalance': ({ form, platform }) =>
      balanceOf(platform, accountNo(form)) >= toMills(form.usrAmt) ? done() : refuse('余额不足'),

    '/zarnpay/aliPay'({ form, db, platform, host }) {
      // Nothing is settled here. The form that goes back leads to the cashier, with the host in
      // front of its path, or the bare path when host is empty.
      const due = sumDue(platform, form.entityName, form.out_trade_no, form.jAmt)
      if (typeof due === 'string') return refuse(due)
      if (!owes(db, form.out_trade_no, accountNo(form))) return refuse('订单信息有误')
      // The client may come from another origin.
      return done({
        msg: `<form name="punchout_form" method="post" action="${host && `//${host}`}/local/cashier">
          <input type="hidden" name="out_trade_no" value="${form.out_trade_no}">
          <input type="submit" name="submit" value="立即支付" style="display: none">
        </form>`,
      })
    },
    '/zarnpay/wxPay'({ form, db, platform, caller }) {
      const due = sumDue(platform, form.entityName, form.out_trade_no, form.jAmt)
      if (typeof due === 'string') return refuse(due)
      // Goes by the accounts of the caller, not by an account number in the form.
      if (!unpaid(db, form.out_trade_no).every(order => caller.owns(buyerOf(order)))) return refuse('订单信息有误')
      return done({ msg: `weixin://wap/pay?prepayid=${form.out_trade_no}` })
    },
  }),

  pages: {
    '/local/cashier'({ form: { way = '', out_trade_no = '' }, db, platform }) {
      const orders = unpaid(db, out_trade_no)
      if (!orders.length) return finished(way, notOwed)
      if (hasClosed(platform, out_trade_no)) return finished(way, closed)
      return cashier(way === 'weixin' ? 'weixin' : 'alipay', out_trade_no, sumOf(orders))
    },
    '/zarnpay/wxPayList': ({ form: { wxUrl = '' } }) => weixinOpened(/prepayid=(\d+)/.exec(wxUrl)?.[1] ?? ''),
    '/zarnpay/returnurl'({ form: { way = '', out_trade_no = '', trade_status }, platform }) {
      // The button for leaving the cashier sends no trade_status, so it ends here.
      if (trade_status !== 'TRADE_SUCCESS') return finished(way, '尚未支付')
      if (!unpaid(platform.db, out_trade_no).length) return finished(way, notOwed)
      // Checked again because a cashier page can stay open past the time to pay, and settle itself
      // doesn't look at the time.
      if (hasClosed(platform, out_trade_no)) return finished(way, closed)
      settle(platform, out_trade_no, way === 'weixin' ? 'weixin' : 'alipay')
      return finished(way, '支付完成')
    },
  },
} satisfies Area
