/*
 * Works out an account's monthly ledger from the order table and stores no ledger of its own. Both
 * calls hand their form to movements, which picks the month's paid orders and marks each as income
 * or outlay; one call then adds them up and the other pages through them. The seed puts a few
 * service orders into the same table.
 */
import { fmtDate } from '@/helpers/dates'
import { sumOf } from '@/orders/money'
import { buyerOf, nextOrderNo, type Order } from './orders'
import { done, page, type Area, type Db } from './platform'

const day = 86_400_000

/** Paid orders of a kind and a month that an account has paid or earned, newest first. */
function movements(db: Db, form: Record<string, string>) {
  // A company number takes precedence when the form carries both numbers.
  const viewer = form.companyNo || form.userNo
  return db.orders
    .filter(
      order =>
        order.payDate &&
        order.sourceName === form.sourceName &&
        (!form.shopType || order.shopType === form.shopType) &&
        fmtDate(order.payDate).slice(0, 7) === form.orderDate!.slice(0, 7) &&
        [buyerOf(order), order.fromUserNo].includes(viewer!),
    )
    .toSorted((one, other) => other.payDate! - one.payDate!)
    .map(order => {
      // Postage belongs to the amount, so the totals and the listed rows agree: 100 with postage 8
      // counts as 108.
      const amt = sumOf(order.amt, order.postage)
      return { ...order, amt, colseAmt: amt, isIncome: order.fromUserNo === viewer }
    })
}

/** The ledger follows from what was paid. */
export const bills: Area = {
  seed(db, platform) {
    const now = platform.now()
    // Later spreads win, so the last argument can replace any default, payer and state included.
    const service = (sourceName: string, goodsName: string, amt: number, age: number, fields: Partial<Order> = {}) =>
      db.orders.push({
        orderId: String(80_001 + db.orders.length),
        orderNo: nextOrderNo(db),
        ...{ sourceName, goodsName, amt, price: String(amt), qty: 1, postage: 0, state: 5, payType: 4 },
        ...{ companyNo: '', usrNo: '1001', fromUserNo: 'zarn', orderDate: now - age, payDate: now - age },
        ...fields,
      } as Order)
    service('usrIntegral', '积分充值', 100, 2 * day)
    // 33 days is longer than any month, so this order falls in an earlier month than the current
    // one.
    service('usrIntegral', '积分充值', 50, 33 * day)
    service('usrVipType', '超市会员（一年）', 199, 4 * day)
    // Account 1001 is on the earning side here, and state 55 counts it under incomeNum instead of
    // stayIncomeNum.
    service('sysLuck', '中奖红包', 8.8, day, { usrNo: 'zarn', fromUserNo: '1001', state: 55 })
  },

  calls: {
    '/userOrder/infoMonthUsrOrder'({ form, db }) {
      const rows = movements(db, form)
      const earned = rows.filter(({ isIncome }) => isIncome)
      const sum = (orders: typeof rows) => sumOf(...orders.map(({ amt }) => amt))
      return done({
        data: {
          incomeNum: sum(earned.filter(({ state }) => state === 55)),
          stayIncomeNum: sum(earned.filter(({ state }) => state !== 55)),
          payOutNum: sum(rows.filter(({ isIncome }) => !isIncome)),
        },
      })
    },
    '/userOrder/queryUserBalanceList': ({ form, db }) => page(movements(db, form), form),
  },
}
