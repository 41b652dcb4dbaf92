import { useApp, type App } from '@/core/app'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'

/** Whether the owner has paid the deposit; nothing when the server doesn't say. */
export async function isDepositPaid({ post, me }: App, agreementId: string) {
  const fields = { agreementId, ...me.owner('companyNo', 'craftsmanId') }
  const answer = await post('/sysAgreementItem/querySysAgreementItem', fields)
  return isDone(answer) ? answer.data != null : undefined
}

/** What the deposit is, and costs; nothing when the server doesn't say. */
export async function readDeposit({ post, $toast }: App, toast = $toast.show) {
  const list = await post('/sysAgreement/queryAgreementList', { moduleNo: 'appUsr005' })
  if (isDone(list)) return list.listData.find(({ moduleName }) => moduleName === '店铺保证金')
  return void toast('获取店铺信息失败！')
}

/** The deposit of a shop, and whether the owner has paid it. */
export function useDeposit() {
  const app = useApp()
  const toast = useToast()

  async function read() {
    const deposit = await readDeposit(app, toast)
    if (!deposit) return undefined
    const isPaid = await isDepositPaid(app, deposit.id)
    return isPaid === undefined ? void toast('获取店铺信息失败！') : { ...deposit, isPaid }
  }
  const { value: deposit, isReading, want } = useReading(read)

  function pay() {
    const { id, price, agreement } = deposit.value!
    if (!Number(price)) return app.tell('操作异常，请联系客服')
    const text = agreement === '暂无' ? '' : agreement
    return app.open('submitShopDeposit', { Agreement: text, Price: price!, Id: id })
  }

  return { deposit, isReading, want, pay }
}
