/*
 * Takes requests to move money out of a balance and sends the code that each one waits for.
 * bookCashOut checks the form, has the order added, and only then stores and sends a code under
 * its number. findCashOut later finds that order while its state is still 0.
 */
import { accountNo, refuse, type Db, type Platform } from '../../platform'
import { findCompany, findPerson } from '../account/accounts'
import { sendSms } from '../account/sms'
import { addService, linesOf } from '../orders/order'
import { balanceOf, dueOf, isCashOut, platformNo } from './ledger'

declare module '../../platform' {
  interface Db {
    /** The codes that cash-outs wait for, by order number. */
    cashOutCodes: Record<string, string>
  }
}

export function sendCashOutCode(platform: Platform, owner: string, orderNo: string) {
  const { db } = platform
  // For a company the code goes to the person in its craftsmanId; any other owner is looked up as
  // a person directly.
  const person = findPerson(db, findCompany(db, owner)?.craftsmanId ?? owner)!
  const [random = 0] = crypto.getRandomValues(new Uint32Array(1))
  // The padding keeps six digits: 4000001234 leaves 1234, which becomes 001234.
  const code = String(random % 1_000_000).padStart(6, '0')
  // Another code for the same order replaces the one before.
  db.cashOutCodes[orderNo] = code
  sendSms(platform, person.usrTel, `提现验证码${code}，请勿告诉他人。`)
}

/** A cash-out is only asked for here; the money moves with the code. */
export function bookCashOut(form: Record<string, string>, platform: Platform) {
  const { companyNo, sourceName, price } = form
  const owner = accountNo(form)
  const isOwn = sourceName === (companyNo ? 'usrCompany' : 'usrCraftsman')
  if (!isOwn || form.payType !== '6' || form.fromUserNo !== platformNo) return refuse('提现信息有误')
  if (!form.goodsNo || !form.goodsName) return refuse('请填写收款账号和姓名')
  // Both sides are in thousandths; asking for the whole balance is allowed.
  if (balanceOf(platform, owner) < dueOf({ amt: Number(price) })) return refuse('余额不足')
  const answer = addService(form, platform)
  if (answer.code === 1) sendCashOutCode(platform, owner, String(answer.msg))
  return answer
}

/** One that waits for its code. */
export const findCashOut = (db: Db, orderNo: string) =>
  linesOf(db, orderNo).find(order => isCashOut(order) && order.state === 0)
