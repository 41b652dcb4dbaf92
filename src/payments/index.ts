import { ref, type Ref } from 'vue'
import type { App } from '@/core/app'
import { createBusy } from '@/core/busy'
import type { KeypadData, PayRequest } from '@/core/caches'
import { sumOf } from '@/helpers/money'
import { openGateway } from './gateways'
import { createPayAccountApi } from './payAccountApi'
import { endPayment } from './returnTags'

export interface PaymentRequest {
  payOrderNo: string
  price: number
  entityName?: string
  orderNo?: string
  pageName?: string
  shopType?: string | number
  mallType?: string | number
}

export interface PaymentServices {
  /** Asks how to pay and pays; the return tag stands in `fromUrl`. */
  paymentModel(payment: PaymentRequest): Promise<void>
  /** Pays from the balance. */
  updatePayMessage(payment: Partial<PayRequest>): Promise<void>
  showSetPayPasswordPage(request: { type: boolean; data: { pageName: string; action?: string } }): void
  verifyPayPassword(price: number | string): void
  /** The keypad that checks the pay password before a cash-out is open. */
  isVerifyingPayPassword: Ref<boolean>

  // results of the two keypads
  setPayPasswordSucc(data: KeypadData): void
  setPayPasswordFail(data: KeypadData): void
  inputPayPasswordSucc(payment: PayRequest): void
  inputPayPasswordFail(payment: PayRequest): void
}

declare module '@/core/app' {
  interface App extends PaymentServices {}
}

declare module '@/core/screen' {
  interface ScreenCallbacks {
    payResult: (result?: 'succ' | 'fail', payData?: PayRequest) => void
    payVerifyResult: () => void
  }
}

const ways = ['支付宝', '微信', '余额'] as const

export function createPayments(app: App): PaymentServices {
  const { storage, phone } = app
  const { index } = app.caches
  const account = createPayAccountApi(app)
  const isVerifyingPayPassword = ref(false)
  const { attempt: oneAtATime } = createBusy(app)

  const payOver = (result: 'succ' | 'fail', payment: PayRequest) =>
    endPayment(app, result === 'succ' ? 'balancePaid' : 'notPaid', payment)

  /** The user has given it up, though it may have got through, on a screen that can ask for the same again. */
  let doubtful: { payment: PayRequest; screen: unknown } | undefined

  async function giveUp(payment: PayRequest) {
    const screen = app.screen.value
    await payOver('fail', payment)
    if (account.isInDoubt(payment) && app.screen.value === screen) doubtful = { payment, screen }
  }

  /** Ends the payment that has got through, in place of a second one for the same. */
  async function endEarlier({ sign, price }: Partial<PayRequest>) {
    if (!doubtful || doubtful.screen !== app.screen.value) return false
    const { payment } = doubtful
    if (payment.sign !== sign || payment.price !== price) return false
    if (!(await app.withMask('', () => account.hasPaid(payment)))) return false
    doubtful = undefined
    succeed(payment)
    return true
  }

  function succeed(payment: PayRequest) {
    app.$toast.show('支付成功')
    void payOver('succ', payment)
  }

  const takeRequest = (request: PaymentRequest): PayRequest => ({
    pageName: request.pageName ?? '',
    sign: storage.get('fromUrl'),
    orderNo: request.orderNo ?? '',
    payOrderNo: request.payOrderNo,
    // A sum may carry an error behind its last digit.
    price: sumOf(request.price),
    entityName: request.entityName || 'userOrder',
    shopType: String(request.shopType ?? ''),
    mallType: String(request.mallType ?? ''),
  })

  async function showInputPayPasswordPage() {
    const payment = { ...index.inputPayPasswordPageData }
    try {
      const hasPassword = await app.withMask('', account.hasPayPassword)
      if (hasPassword) index.updateInputPayPasswordPageState({ type: true })
      else index.updateSetPayPasswordPageState({ type: true, data: { pageName: payment.pageName, action: 'pay' } })
    } catch {
      index.updateInputPayPasswordPageState({ type: false })
      await payOver('fail', payment)
    }
  }

  function payFromBalance(payment: Partial<PayRequest>) {
    index.updateInputPayPasswordPageData(payment)
    return showInputPayPasswordPage()
  }

  async function choose(payment: PayRequest) {
    const way = ways[await phone.dialogs.actionSheet([...ways], '取消')]
    if (way === '余额') {
      storage.set('fromUrl', '')
      storage.set('pagePayDataList', '')
      return payFromBalance(payment)
    }
    const isHandedOver = way && (await openGateway(app, way === '支付宝' ? 'aliPay' : 'wxPay', payment))
    if (!isHandedOver) await payOver('fail', payment)
  }

  const waits = ({ pageName, action }: KeypadData) => pageName !== 'payConfig' && action === 'pay'

  return {
    paymentModel: request =>
      oneAtATime(async () => {
        const payment = takeRequest(request)
        if (!(await endEarlier(payment))) await choose(payment)
      }),
    updatePayMessage: payment =>
      oneAtATime(async () => {
        if (!(await endEarlier(payment))) await payFromBalance(payment)
      }),
    showSetPayPasswordPage: request => index.updateSetPayPasswordPageState(request),

    setPayPasswordSucc: data => void (waits(data) && showInputPayPasswordPage()),
    setPayPasswordFail(data) {
      if (!waits(data)) return
      const payment = { ...index.inputPayPasswordPageData }
      index.updateInputPayPasswordPageState({ type: false })
      void payOver('fail', payment)
    },
    inputPayPasswordSucc: succeed,
    inputPayPasswordFail: payment => void giveUp(payment),

    isVerifyingPayPassword,
    verifyPayPassword(price) {
      storage.set('verifyPayPasswordPrice', price)
      isVerifyingPayPassword.value = true
    },
  }
}
