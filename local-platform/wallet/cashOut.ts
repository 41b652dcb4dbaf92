import { answering, done, refuse, type Area } from '../platform'
import { sendCode } from '../records/wallet/cashOuts'
import { balanceOf, dueOf, isCashOut, payerOf } from '../records/wallet/ledger'

const notPaid = (subMsg: string) => done({ map: { code: 40004, des: '提现失败', subMsg } })

export const cashOut = {
  calls: answering({
    '/durazadCommon/messageBalance'({ form, db, platform }) {
      const order = db.orders.find(each => each.orderNo === form.orderNo && isCashOut(each) && each.state === 0)
      const owner = form.companyNo || form.userNo
      if (!order || payerOf(order) !== owner) return refuse('订单不存在或已处理')
      sendCode(platform, owner, order.orderNo)
      return done()
    },
    '/zarnpay/transferAccounts'({ form: { outBizNo, orderCode }, db, platform, caller }) {
      const order = db.orders.find(each => each.orderNo === outBizNo && isCashOut(each) && each.state === 0)
      if (!order || !caller.owns(payerOf(order))) return notPaid('订单不存在或已处理')
      if (db.cashOutCodes[outBizNo] !== orderCode) return notPaid('验证码错误')
      if (balanceOf(platform, payerOf(order)) < dueOf(order)) return notPaid('余额不足')
      delete db.cashOutCodes[outBizNo]
      Object.assign(order, { state: 55, payDate: platform.now() })
      return done({ map: { code: 10000, des: '提现成功' } })
    },
  }),
} satisfies Area
