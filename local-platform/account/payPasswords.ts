/*
 * Sets, checks and resets the six-digit pay password of a person or a company. Both kinds of
 * account share the three functions and one table, and payerOf picks the key from the form.
 */
import { answering, done, refuse, type Area, type Call } from '../platform'
import { hasAccount } from '../records/account/accounts'

declare module '../platform' {
  interface Db {
    /** Pay passwords by the number of the person or the company. */
    payPasswords: Record<string, string>
  }
}

type PayPasswordCall = Pick<Call<{ companyId: string; craftsmanId: string; paymentPassword: string }>, 'form' | 'db'>
/**
 * The company goes first when both numbers are sent; an empty companyId falls through to the
 * person.
 */
const payerOf = ({ form }: PayPasswordCall) => form.companyId || form.craftsmanId
/**
 * Kept as text, so leading zeros count: '012345' fits, '12345' doesn't.
 */
const isPayPassword = (text: string) => /^\d{6}$/.test(text)

function setPayPassword(call: PayPasswordCall) {
  const { form, db } = call
  const no = payerOf(call)
  // Works once per account: a number that already has a password is refused here and has to go
  // through the reset.
  if (!hasAccount(db, no) || no in db.payPasswords || !isPayPassword(form.paymentPassword)) return refuse('设置失败')
  db.payPasswords[no] = form.paymentPassword
  return done()
}
const checkPayPassword = (call: PayPasswordCall) =>
  call.db.payPasswords[payerOf(call)] === call.form.paymentPassword ? done() : refuse('支付密码错误，请重新输入')
function resetPayPassword(call: PayPasswordCall) {
  const { form, db } = call
  // The reverse condition of setting: there must be a password to replace.
  if (!(payerOf(call) in db.payPasswords) || !isPayPassword(form.paymentPassword)) return refuse('设置失败')
  db.payPasswords[payerOf(call)] = form.paymentPassword
  return done()
}

export const payPasswords = {
  calls: answering({
    '/usrCraftsman/insrtPaymentPassword': setPayPassword,
    '/usrCompany/insrtPaymentPassword': setPayPassword,
    '/usrCraftsman/selectPaymentPassword': checkPayPassword,
    '/usrCompany/selectPaymentPassword': checkPayPassword,
    '/usrCraftsman/resetPaymentPassword': resetPayPassword,
    '/usrCompany/resetPaymentPassword': resetPayPassword,
  }),
} satisfies Area
