/*
 * Takes payments for goods and course orders, from a balance or by way of a gateway page. Each
 * attempt first passes sumDue, which gives the sum or the text of a refusal. A balance payment
 * settles at once, while the two gateways only hand out a form or link with the payment number;
 * their orders are settled when the return page reports success. State 0 marks an order as unpaid
 * throughout, and settling sets it to 5.
 */
import { toCents, toYuan } from '@/helpers/money'
import { cashier, finished, weixinOpened } from './cashier'
import { isExpired, tellSellers } from './orders'
import { done, refuse, type Area, type Db, type Platform } from './platform'

const payTypes = { weixin: 1, alipay: 2, balance: 4 }
type Way = keyof typeof payTypes

const tables = { userOrder: 'orders', usrCollegeOrder: 'courseOrders' } as const

/**
 * Several orders can share one payment number, so this gives a list. Settled orders drop out of it
 * by their state.
 */
const unpaidIn = (db: Db, table: 'orders' | 'courseOrders', payOrderNo: string) =>
  db[table].filter(order => order.payOrderNo === payOrderNo && order.state === 0)

/**
 * Searches both tables, because the cashier and the return page get a payment number without an
 * entity name.
 */
const unpaid = (db: Db, payOrderNo: string) => Object.values(tables).flatMap(table => unpaidIn(db, table, payOrderNo))

function settle(platform: Platform, payOrderNo: string, way: Way) {
  // Collected before the states change. A second call for the same number finds nothing, so
  // sellers aren't told twice.
  const orders = unpaid(platform.db, payOrderNo)
  for (const order of orders) Object.assign(order, { state: 5, payType: payTypes[way], payDate: platform.now() })
  if (orders.length) tellSellers(platform, payOrderNo)
}

/**
 * Adds in whole hundredths: 12.5 with postage 8 gives 1250 + 800 = 2050.
 */
const dueOf = (orders: ReturnType<typeof unpaid>) =>
  orders.reduce((sum, order) => sum + toCents(order.amt) + toCents(order.postage as number), 0)

/** The sum in hundredths, or why it can't be paid. */
function sumDue({ db, now }: Platform, entityName: string, payOrderNo: string, amount: string): number | string {
  const table = tables[entityName as keyof typeof tables]
  const orders = table ? unpaidIn(db, table, payOrderNo) : []
  if (!orders.length) return '订单不存在或已支付'
  // One expired order is enough to refuse the whole payment.
  if (orders.some(order => isExpired(order, now()))) return '订单超时未支付，已关闭'
  const due = dueOf(orders)
  return toCents(amount) === due ? due : '支付金额与订单金额不一致'
}

export const payments: Area = {
  calls: {
    '/zarnpay/balancePay'({ form, db, platform }) {
      // A company number goes before a user number when both are sent.
      const owner = form.companyNo || form.usrNo
      const due = sumDue(platform, form.entityName, form.payOrderNo, form.usrAmt)
      // Told apart by type, since a sum of 0 is falsy too.
      if (typeof due === 'string') return refuse(due)
      const balance = toCents(db.balances[owner])
      if (balance < due) return refuse('余额不足')
      db.balances[owner] = toYuan(balance - due)
      settle(platform, form.payOrderNo, 'balance')
      return done({ msg: '支付成功' })
    },

    '/zarnpay/aliPay'({ form, platform }) {
      const due = sumDue(platform, form.entityName, form.out_trade_no, form.jAmt)
      if (typeof due === 'string') return refuse(due)
      return done({
        msg: `<form name="punchout_form" method="post" action="/local/cashier">
          <input type="hidden" name="out_trade_no" value="${form.out_trade_no}">
          <input type="submit" name="submit" value="立即支付" style="display: none">
        </form>`,
      })
    },
    '/zarnpay/wxPay'({ form, platform }) {
      const due = sumDue(platform, form.entityName, form.out_trade_no, form.jAmt)
      return typeof due === 'string' ? refuse(due) : done({ msg: `weixin://wap/pay?prepayid=${form.out_trade_no}` })
    },

    '/local/cashier'({ form, db }) {
      const orders = unpaid(db, form.out_trade_no)
      if (!orders.length) return finished(form.way, '订单不存在或已支付')
      return cashier(form.way === 'weixin' ? 'weixin' : 'alipay', orders[0]!.payOrderNo, dueOf(orders))
    },
    '/zarnpay/wxPayList': ({ form }) => weixinOpened(/prepayid=(\d+)/.exec(form.wxUrl)?.[1] ?? ''),
    '/zarnpay/returnurl'({ form, platform }) {
      const isPaid = form.trade_status === 'TRADE_SUCCESS'
      if (isPaid) settle(platform, form.out_trade_no, form.way === 'weixin' ? 'weixin' : 'alipay')
      return finished(form.way, isPaid ? '支付完成' : '尚未支付')
    },
  },
}
