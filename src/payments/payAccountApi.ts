import type { App } from '@/core/app'
import type { PayRequest } from '@/core/caches'
import { ignoreRefusal, sure, type Reply } from '@/core/reply'
import { createPaymentDoubts } from './doubts'

/**
 * Paid goods may have gone on by the time that somebody asks: sent, to a pick-up point, received, or into after-sale
 * service. A transfer waits, or was received or sent back.
 */
const paid = [5, 10, 90, 20, 55, 70, 80, 85]
const success: Reply = { code: 1 }

/** Whether an order was paid under this number: an order that is paid again gets another one. */
export async function isPaid({ post }: App, payOrderNo: string, isCourse: boolean) {
  const { data } = isCourse
    ? sure(await post('/usrCollegeOrder/queryPayState', { payOrderNo }))
    : sure(await post('/userOrder/queryOneOrder', { orderNo: payOrderNo }))
  return paid.includes(Number(data?.state))
}

/** The pay password and the balance of the account that is signed in. */
export function createPayAccountApi(app: App) {
  const { me } = app

  const passwordCall = (action: 'insrt' | 'reset' | 'select') => (paymentPassword: string) =>
    me.isCompany
      ? app.post(`/usrCompany/${action}PaymentPassword`, { paymentPassword, companyId: me.companyNo })
      : app.post(`/usrCraftsman/${action}PaymentPassword`, { paymentPassword, craftsmanId: me.craftsmanId })

  /** Rejects when nobody knows: who has one isn't asked to choose his first. */
  async function hasPayPassword() {
    const account = me.isCompany
      ? sure(await app.post('/usrCompany/getCompany', { companyId: me.companyNo })).data
      : sure(await app.post('/usrCraftsman/queryCraftsmanById', { craftsmanId: me.craftsmanId }))
    return !!account?.paymentPassword
  }

  const doubts = createPaymentDoubts(app)
  const hasPaid = ({ payOrderNo, entityName }: PayRequest) => isPaid(app, payOrderNo, entityName === 'usrCollegeOrder')

  return {
    hasPayPassword,
    /** The first one. */
    setPayPassword: (paymentPassword: string) =>
      app.doOnce({
        name: 'first pay password',
        find: async () => ((await hasPayPassword()) ? success : undefined),
        // Another one may have been typed since.
        send: isSet => passwordCall(isSet ? 'select' : 'insrt')(paymentPassword),
      }),
    resetPayPassword: passwordCall('reset'),
    checkPayPassword: passwordCall('select'),
    /**
     * What is paid stays in doubt until its end has run. Only the code tells success; a refusal may be about a request
     * that came twice, or an order that somebody else has paid: then the order tells it.
     */
    async payFromBalance(payment: PayRequest): Promise<Reply> {
      const { payOrderNo, price, entityName } = payment
      const fields = { payOrderNo, usrAmt: price, entityName, ...me.owner('companyNo', 'usrNo') }
      doubts.add({ ...payment, sentAt: Date.now() })
      const answer = await app.makeSure({
        name: `payment of ${payOrderNo}`,
        isSo: () => hasPaid(payment),
        send: () => app.post('/zarnpay/balancePay', fields),
      })
      const isThrough = Number(answer.code) === 1 || (await hasPaid(payment).catch(ignoreRefusal))
      if (isThrough) return success
      // Where the server won't show the order either, the doubt stays.
      if (isThrough === false) doubts.remove(payment)
      return { ...answer, code: 0 }
    },
    hasPaid,
  }
}
