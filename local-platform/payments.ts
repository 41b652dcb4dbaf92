import { toCents, toYuan } from '@/helpers/money'
import { done, refuse, type Area, type Db, type Platform } from './platform'

const payTypes = { weixin: 1, alipay: 2, balance: 4 }
type Way = keyof typeof payTypes

const tables = { userOrder: 'orders', usrCollegeOrder: 'courseOrders' } as const

const unpaidIn = (db: Db, table: 'orders' | 'courseOrders', payOrderNo: string) =>
  db[table].filter(order => order.payOrderNo === payOrderNo && order.state === 0)

const unpaid = (db: Db, payOrderNo: string) => Object.values(tables).flatMap(table => unpaidIn(db, table, payOrderNo))

function settle({ db, now }: Platform, payOrderNo: string, way: Way) {
  for (const order of unpaid(db, payOrderNo)) {
    Object.assign(order, { state: 5, payType: payTypes[way], payDate: now() })
  }
}

const dueOf = (orders: ReturnType<typeof unpaid>) =>
  orders.reduce((sum, order) => sum + toCents(order.amt) + toCents(order.postage as number), 0)

/** The sum in hundredths, or why it can't be paid. */
function sumDue(db: Db, entityName: string, payOrderNo: string, amount: string): number | string {
  const table = tables[entityName as keyof typeof tables]
  const orders = table ? unpaidIn(db, table, payOrderNo) : []
  if (!orders.length) return '订单不存在或已支付'
  const due = dueOf(orders)
  return toCents(amount) === due ? due : '支付金额与订单金额不一致'
}

const pageOf = (title: string, body: string) => `<!doctype html>
<html lang="zh-CN"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>
  body { margin: 0; padding: 96px 24px; font: 16px/24px sans-serif; text-align: center }
  b { display: block; margin: 8px 0 48px; font-size: 36px; line-height: 44px }
  button { display: block; width: 100%; height: 48px; margin-top: 12px; border: 0; border-radius: 8px; font: inherit }
  button:first-of-type { background: #0080ff; color: #fff }
</style></head><body>${body}</body></html>`

/** Where a gateway lets the user pay. */
function cashier({ db }: Platform, payOrderNo: string, way: Way) {
  const orders = unpaid(db, payOrderNo)
  if (!orders.length) return pageOf('收银台', '订单不存在或已支付')
  return pageOf(
    '收银台',
    `${way === 'alipay' ? '支付宝' : '微信支付'}<b>￥${toYuan(dueOf(orders))}</b>
    <form method="post" action="/zarnpay/returnurl">
      <input type="hidden" name="out_trade_no" value="${orders[0]!.payOrderNo}">
      <input type="hidden" name="way" value="${way}">
      <button name="trade_status" value="TRADE_SUCCESS">支付</button>
      <button>离开</button>
    </form>`,
  )
}

export const payments: Area = {
  calls: {
    '/zarnpay/balancePay'({ form, db, platform }) {
      const owner = form.companyNo || form.usrNo
      const due = sumDue(db, form.entityName, form.payOrderNo, form.usrAmt)
      if (typeof due === 'string') return refuse(due)
      const balance = toCents(db.balances[owner])
      if (balance < due) return refuse('余额不足')
      db.balances[owner] = toYuan(balance - due)
      settle(platform, form.payOrderNo, 'balance')
      return done({ msg: '支付成功' })
    },

    '/zarnpay/aliPay'({ form, db }) {
      const due = sumDue(db, form.entityName, form.out_trade_no, form.jAmt)
      if (typeof due === 'string') return refuse(due)
      return done({
        msg: `<form name="punchout_form" method="post" action="/local/cashier">
          <input type="hidden" name="out_trade_no" value="${form.out_trade_no}">
          <input type="submit" name="submit" value="立即支付" style="display: none">
        </form>`,
      })
    },
    '/zarnpay/wxPay'({ form, db }) {
      const due = sumDue(db, form.entityName, form.out_trade_no, form.jAmt)
      return typeof due === 'string' ? refuse(due) : done({ msg: `weixin://wap/pay?prepayid=${form.out_trade_no}` })
    },

    '/local/cashier': ({ form, platform }) => cashier(platform, form.out_trade_no, 'alipay'),
    '/zarnpay/wxPayList': ({ form, platform }) => cashier(platform, form.wxUrl.split('prepayid=')[1] ?? '', 'weixin'),
    '/zarnpay/returnurl'({ form, platform }) {
      const isPaid = form.trade_status === 'TRADE_SUCCESS'
      if (isPaid) settle(platform, form.out_trade_no, form.way === 'weixin' ? 'weixin' : 'alipay')
      return pageOf('收银台', isPaid ? '支付完成' : '尚未支付')
    },
  },
}
