import { accounts, findCompany, findPerson } from '../account/accounts'
import { sendSms, signIn } from '../account/signIn'
import { addService } from '../orders/order'
import { answering, done, refuse, type Area, type Platform } from '../platform'
import { balanceOf, dueOf, isCashOut, payerOf, platformNo } from './ledger'

declare module '../platform' {
  interface Db {
    /** The codes that cash-outs wait for, by order number. */
    cashOutCodes: Record<string, string>
  }
}

function sendCode(platform: Platform, owner: string, orderNo: string) {
  const { db } = platform
  const person = findPerson(db, findCompany(db, owner)?.craftsmanId ?? owner)!
  const [random = 0] = crypto.getRandomValues(new Uint32Array(1))
  const code = String(random % 1_000_000).padStart(6, '0')
  db.cashOutCodes[orderNo] = code
  sendSms(platform, person.usrTel, `提现验证码${code}，请勿告诉他人。`)
}

/** A cash-out is only asked for here; the money moves with the code. */
export function bookCashOut(form: Record<string, string>, platform: Platform) {
  const { companyNo = '', usrNo = '', sourceName, price } = form
  const owner = companyNo || usrNo
  const isOwn = sourceName === (companyNo ? 'usrCompany' : 'usrCraftsman')
  if (!isOwn || form.payType !== '6' || form.fromUserNo !== platformNo) return refuse('提现信息有误')
  if (!form.goodsNo || !form.goodsName) return refuse('请填写收款账号和姓名')
  if (balanceOf(platform, owner) < dueOf({ amt: Number(price) })) return refuse('余额不足')
  const answer = addService(form, platform)
  if (answer.code === 1) sendCode(platform, owner, String(answer.msg))
  return answer
}

const notPaid = (subMsg: string) => done({ map: { code: 40004, des: '提现失败', subMsg } })

export const cashOut = {
  needs: [accounts, signIn],
  seed(db) {
    db.cashOutCodes = {}
  },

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
