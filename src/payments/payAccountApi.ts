import type { App } from '@/core/app'
import type { PayRequest } from '@/core/store'

/** The pay password and the balance of the account that is signed in. */
export function createPayAccountApi(app: App) {
  const { me } = app

  const passwordCall = (action: 'insrt' | 'reset' | 'select') => (paymentPassword: string) => {
    const { request } = app.requestService
    return me.isCompany
      ? request(`/usrCompany/${action}PaymentPassword`, { paymentPassword, companyId: me.companyNo })
      : request(`/usrCraftsman/${action}PaymentPassword`, { paymentPassword, craftsmanId: me.craftsmanId })
  }

  return {
    async hasPayPassword() {
      const { request } = app.requestService
      const account = me.isCompany
        ? (await request('/usrCompany/getCompany', { companyId: me.companyNo })).data
        : await request('/usrCraftsman/queryCraftsmanById', { craftsmanId: me.craftsmanId })
      return !!account?.paymentPassword
    },
    setPayPassword: passwordCall('insrt'),
    resetPayPassword: passwordCall('reset'),
    checkPayPassword: passwordCall('select'),
    payFromBalance({ payOrderNo, price, entityName }: PayRequest) {
      const fields = { payOrderNo, usrAmt: price, entityName, ...me.owner('companyNo', 'usrNo') }
      return app.requestService.request('/zarnpay/balancePay', fields)
    },
  }
}
