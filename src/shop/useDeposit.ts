import { useApp } from '@/core/app'
import { useLookup } from '@/core/lookup'
import { isDone } from '@/core/reply'

/** The deposit of a shop, and whether the owner has paid it. */
export function useDeposit() {
  const app = useApp()

  async function read() {
    const list = await app.post('/sysAgreement/queryAgreementList', { moduleNo: 'appUsr005' })
    if (!isDone(list)) return void app.$toast.show('获取店铺信息失败！')
    const deposit = list.listData.find(({ moduleName }) => moduleName === '店铺保证金')
    if (!deposit) return undefined
    const fields = { agreementId: deposit.id, ...app.me.owner('companyNo', 'craftsmanId') }
    const answer = await app.post('/sysAgreementItem/querySysAgreementItem', fields)
    if (!isDone(answer)) return void app.$toast.show('获取店铺信息失败！')
    return { ...deposit, isPaid: answer.data !== null }
  }
  const { value: deposit, isReading, want } = useLookup(read)

  function pay() {
    const { id, price, agreement } = deposit.value!
    if (!Number(price)) return app.tell('操作异常，请联系客服')
    const text = agreement === '暂无' ? '' : agreement
    return app.open('submitShopDeposit', { Agreement: text, Price: price!, Id: id })
  }

  return { deposit, isReading, want, pay }
}
