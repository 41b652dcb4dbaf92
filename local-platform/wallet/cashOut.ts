/*
 * Pays out a cash-out order in two steps: the first call sends a code to the account that the
 * order belongs to, the second compares the code with `db.cashOutCodes` and marks the order as
 * paid.
 */
import { accountNo, answering, done, refuse, type Area } from '../platform'
import { buyerOf } from '../records/orders/order'
import { findCashOut, sendCashOutCode } from '../records/wallet/cashOuts'
import { balanceOf, dueOf } from '../records/wallet/ledger'

/**
 * A failure goes out through `done` too: code 40004 and `subMsg` tell it from a payment.
 */
const notPaid = (subMsg: string) => done({ map: { code: 40004, des: '提现失败', subMsg } })

export const cashOut = {
  calls: answering({
    '/durazadCommon/messageBalance'({ form, db, platform }) {
      const order = findCashOut(db, form.orderNo)
      const owner = accountNo(form)
      if (!order || buyerOf(order) !== owner) return refuse('订单不存在或已处理')
      sendCashOutCode(platform, owner, order.orderNo)
      return done()
    },
    '/zarnpay/transferAccounts'({ form: { outBizNo, orderCode }, db, platform, caller }) {
      const order = findCashOut(db, outBizNo)
      if (!order || !caller.owns(buyerOf(order))) return notPaid('订单不存在或已处理')
      if (db.cashOutCodes[outBizNo] !== orderCode) return notPaid('验证码错误')
      if (balanceOf(platform, buyerOf(order)) < dueOf(order)) return notPaid('余额不足')
      // Deleted only once all checks have passed, so a code survives a refusal for lack of
      // balance.
      delete db.cashOutCodes[outBizNo]
      Object.assign(order, { state: 55, payDate: platform.now() })
      return done({ map: { code: 10000, des: '提现成功' } })
    },
  }),
} satisfies Area
