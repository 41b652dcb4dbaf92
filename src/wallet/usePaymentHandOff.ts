import { onScopeDispose } from 'vue'
import { useApp } from '@/core/app'
import type { PayRequest } from '@/core/caches'
import type { AlertRequest } from '@/core/questions'
import { SignedOut } from '@/core/request'
import { useScreen } from '@/core/screen'
import { createPaymentDoubts } from '@/payments/doubts'
import { gateways, type GatewayName } from '@/payments/gateways'
import { isPaid } from '@/payments/payAccountApi'
import { endPayment, type PayOutcome } from '@/payments/returnTags'
import type { PageWindow, PageWindowOptions } from '@/phone/phone'

const secondQueryAfter = 2000

/** Shows a payment gateway, finds out how the payment ended and leaves for the screen that follows. */
export function usePaymentHandOff(name: GatewayName, question: string) {
  const app = useApp()
  const { storage } = app
  const doubts = createPaymentDoubts(app)
  let page: PageWindow | undefined
  /** The queries under way; answers of any others come too late. */
  let series: object | undefined
  let isLeaving = false
  let hasAskedTwice = false
  /** It may have been made: the server may still hear of it. */
  let isInDoubt = false

  /**
   * Leaves when the payment is made, or the session has ended, and asks the user when nobody else can tell. True: it
   * isn't paid yet.
   */
  async function settle(query: (own: object) => Promise<boolean>) {
    const own = (series = {})
    const result = await query(own).catch((error: Error) => error)
    if (own !== series) return false
    series = undefined
    if (result === true) await leave('gatewayDone')
    else if (result instanceof SignedOut) {
      // He is asked to sign in again; what became of the payment he hears later.
      isInDoubt = true
      await cancel()
    } else if (result) await confirmMsg()
    return result === false
  }

  /** After a reload the payment may have been made already. */
  const mayOpen = async () =>
    app.caches.gatewayPayment === gateways[name].handed(app).payOrderNo || (await settle(readState))

  async function open(options: Omit<PageWindowOptions, 'id' | 'address'>) {
    if (!(await mayOpen())) return
    page = app.phone.windows.openPage({ id: name, address: `static/pay/${name}.html`, ...options })
  }

  function close() {
    page?.close()
    page = undefined
    series = undefined
  }
  onScopeDispose(close)

  function cartType(orderNo: string) {
    // A reload empties the first.
    const order =
      storage.recall<Partial<PayRequest>>('pagePayDataList') ?? doubts.all().find(other => other.orderNo === orderNo)
    return String(order?.shopType ?? '')
  }

  async function leave(outcome: PayOutcome) {
    isLeaving = true
    close()
    const numbers = gateways[name].handed(app)
    const payment = {
      pageName: name,
      sign: storage.get('fromUrl'),
      ...numbers,
      price: 0,
      entityName: '',
      shopType: cartType(numbers.orderNo),
      mallType: '',
    }
    storage.remove('payDivHtml', 'wxPayData', 'wxPayStr')
    if (outcome === 'gatewayDone' || !isInDoubt) doubts.remove(payment)
    // Many screens look the same afterwards.
    if (outcome === 'gatewayDone') app.$toast.show('支付成功')
    await endPayment(app, outcome, payment).finally(() => (isLeaving = false))
  }

  const cancel = () => leave('gatewayCancelled')

  async function ask(alert: AlertRequest, confirmed: () => Promise<void>) {
    // The phone may tell twice that the user is back.
    if (app.alertBox.isOpen) return
    const answer = await app.zarnAlertShow(alert)
    if (answer) await confirmed()
    else if (answer === false) await cancel()
  }

  async function confirmMsg() {
    if (isLeaving) return
    close()
    const alert = {
      title: '支付确认',
      content: `<div>${question}"已完成支付"按钮</div>`,
      cancelsButton: '取消支付',
      confirmButton: '已完成支付',
      confirmColor: '#0080ff',
    }
    await ask(alert, findOut)
  }

  const readState = () =>
    app.withMask('正在查询支付结果', () =>
      isPaid(app, gateways[name].handed(app).payOrderNo, storage.get('fromUrl') === 'userCoursesDetail'),
    )

  async function hasEnded(own: object) {
    if (await readState()) return true
    if (hasAskedTwice) return false
    hasAskedTwice = true
    await new Promise(resolve => setTimeout(resolve, secondQueryAfter))
    return own === series && (await readState())
  }

  async function findOut() {
    if (series || isLeaving) return
    close()
    isInDoubt = true
    const isUnpaid = await settle(hasEnded)
    if (isUnpaid) await ask({ title: '支付结果', content: '<div>订单尚未支付，如已支付，请稍后查询</div>' }, cancel)
  }

  useScreen({ confirmMsg })

  return { open, findOut, confirmMsg, isWaiting: () => !!page }
}
