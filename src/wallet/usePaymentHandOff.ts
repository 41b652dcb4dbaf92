import { onScopeDispose } from 'vue'
import type { PageWindow, PageWindowOptions } from '@/phone/phone'
import { useApp } from '@/shell/app'
import { gateways, type GatewayName } from '@/shell/payments/gateways'
import { endPayment, type PayOutcome } from '@/shell/payments/returnTags'
import type { Reply } from '@/shell/reply'
import { useScreen } from '@/shell/screen'

const paid = 5
const secondQueryAfter = 2000

/** Shows a payment gateway, finds out how the payment ended and leaves for the screen that follows. */
export function usePaymentHandOff(name: GatewayName, question: string) {
  const app = useApp()
  const { storage } = app
  const { keys } = gateways[name]
  let page: PageWindow | undefined
  /** The queries under way; answers of any others come too late. */
  let series: object | undefined
  let isLeaving = false
  let hasAskedTwice = false

  function open(options: Omit<PageWindowOptions, 'id' | 'address'>) {
    page = app.phone.windows.openPage({ id: name, address: `static/pay/${name}.html`, ...options })
  }

  function close() {
    page?.close()
    page = undefined
    series = undefined
  }
  onScopeDispose(close)

  function cartType(): string {
    try {
      return String(JSON.parse(storage.get('pagePayDataList')).shopType ?? '')
    } catch {
      return ''
    }
  }

  async function leave(outcome: PayOutcome) {
    isLeaving = true
    close()
    const payment = {
      pageName: name,
      sign: storage.get('fromUrl'),
      orderNo: storage.get(keys.orderNo),
      payOrderNo: storage.get(keys.payOrderNo),
      price: 0,
      entityName: '',
      shopType: cartType(),
      mallType: '',
    }
    await endPayment(app, outcome, payment).finally(() => (isLeaving = false))
  }

  function confirmMsg() {
    if (isLeaving) return
    close()
    app.maskHide()
    app.zarnAlertShow({
      title: '支付确认',
      content: `<div>${question}"已完成支付"按钮</div>`,
      cancelsButton: '取消支付',
      cancelFun: `${name}Cancels`,
      confirmButton: '已完成支付',
      confirmColor: 'var(--active)',
      confirmFun: `${name}Done`,
    })
  }

  async function readState() {
    const no = storage.get(keys.payOrderNo)
    const answer = await app.withMask('正在查询支付结果', () =>
      storage.get('fromUrl') === 'userCoursesDetail'
        ? app.post<Reply<{ state: number | string }>>('/usrCollegeOrder/queryPayState', { payOrderNo: no })
        : app.post<Reply<{ state: number | string }>>('/userOrder/queryOneOrder', { orderNo: no }),
    )
    if (!answer?.data) throw new Error('No such payment')
    return Number(answer.data.state)
  }

  async function isPaid(own: object) {
    if ((await readState()) === paid) return true
    if (hasAskedTwice) return false
    hasAskedTwice = true
    await new Promise(resolve => setTimeout(resolve, secondQueryAfter))
    return own === series && (await readState()) === paid
  }

  async function findOut() {
    if (series || isLeaving) return
    close()
    const own = (series = {})
    const result = await isPaid(own).catch(() => undefined)
    if (own !== series) return
    series = undefined
    if (result) return leave('gatewayDone')
    if (result === undefined) return confirmMsg()
    app.zarnAlertShow({
      title: '支付结果',
      content: '<div>订单尚未支付，如已支付，请稍后查询</div>',
      confirmFun: `${name}Cancels`,
      cancelFun: `${name}Cancels`,
    })
  }

  useScreen({
    confirmMsg,
    payResult: result => void (result === 'done' ? findOut() : leave('gatewayCancelled')),
  })

  return { open, findOut, confirmMsg, isWaiting: () => !!page }
}
