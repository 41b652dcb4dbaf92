/*
 * Sets, resets and checks the pay password and pays from the balance, for the account that is
 * signed in. Each address is bound once by call, and the methods pick the company's or the
 * craftsman's when they run. Requests go through requestService, so a missing network or a failed
 * call rejects.
 */
import type { App } from '../app'
import type { PayRequest } from '../callbacks'
import type { Reply } from '../reply'
import { toForm, type Fields } from '../request'

interface PayAccount {
  /** Tells only whether a pay password is set. */
  paymentPassword?: string | null
}

export function createPayAccountApi(app: App) {
  const call =
    <Answer = Reply>(url: string) =>
    (fields: Fields) =>
      app.requestService.request<Answer>({ url, data: toForm(fields) })

  const setCraftsmanPayPassword = call('/usrCraftsman/insrtPaymentPassword')
  const setCompanyPayPassword = call('/usrCompany/insrtPaymentPassword')
  const readCraftsman = call<PayAccount | null>('/usrCraftsman/queryCraftsmanById')
  const readCompany = call<Reply<PayAccount | null>>('/usrCompany/getCompany')
  const checkCraftsmanPayPassword = call('/usrCraftsman/selectPaymentPassword')
  const checkCompanyPayPassword = call('/usrCompany/selectPaymentPassword')
  const resetCraftsmanPayPassword = call('/usrCraftsman/resetPaymentPassword')
  const resetCompanyPayPassword = call('/usrCompany/resetPaymentPassword')
  const payFromBalance = call('/zarnpay/balancePay')

  const { me } = app
  // A function rather than a value: the ids are asked for at each call, not kept from when the api
  // was built.
  const owner = () => me.owner('companyId', 'craftsmanId')

  /** For the account that is signed in. */
  return {
    async hasPayPassword() {
      // A company's account comes wrapped in data, a craftsman's is the answer itself.
      const account = me.isCompany ? (await readCompany(owner())).data : await readCraftsman(owner())
      // A missing account and a null or empty password all count as not set.
      return !!account?.paymentPassword
    },
    setPayPassword: (paymentPassword: string) =>
      (me.isCompany ? setCompanyPayPassword : setCraftsmanPayPassword)({ paymentPassword, ...owner() }),
    resetPayPassword: (paymentPassword: string) =>
      (me.isCompany ? resetCompanyPayPassword : resetCraftsmanPayPassword)({ paymentPassword, ...owner() }),
    checkPayPassword: (paymentPassword: string) =>
      (me.isCompany ? checkCompanyPayPassword : checkCraftsmanPayPassword)({ paymentPassword, ...owner() }),
    // One address serves both kinds of account here; the price goes out as usrAmt.
    payFromBalance: ({ payOrderNo, price, entityName }: PayRequest) =>
      payFromBalance({ payOrderNo, usrAmt: price, entityName, ...me.owner('companyNo', 'usrNo') }),
  }
}
