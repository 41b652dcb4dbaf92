import { ref, type Ref } from 'vue'
import type { App } from '@/core/app'
import { createBusy } from '@/core/busy'
import type { KeypadData, PayRequest } from '@/core/caches'
import type { RouteName } from '@/core/routes'
import { sumOf } from '@/helpers/money'
import { createPaymentDoubts } from './doubts'
import { openGateway } from './gateways'
import { ordersChanged } from './ordersChanged'
import { createPayAccountApi } from './payAccountApi'
import { endPayment } from './returnTags'
import { sendTransferCard } from './transferCard'

interface PaymentRequest {
  payOrderNo: string
  price: number
  entityName?: string
  orderNo?: string
  pageName?: string
  shopType?: string | number
  mallType?: string | number
}

interface PaymentServices {
  /**
   * Asked before anything else is ordered to be paid: what has become of payments in doubt. One that got through ends
   * as a paid one, and the new one waits for another tap: it may have been meant in its place.
   * @param orderNo an existing order that is paid again
   */
  mayPay(orderNo?: string): Promise<boolean>
  /** Ends payments in doubt that got through, when the user asks for nothing. */
  settlePayments(): Promise<void>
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
    /** The server takes no payment for the order: it may have been paid by another one. */
    payRefused: (payment: PayRequest) => void
    payVerifyResult: () => void
  }
}

const ways = ['支付宝', '微信', '余额'] as const

/** Screens that are the same on each visit: a payment ends there also when the user has left and come back. */
const memberships = ['vipCenter', 'myRightsAndInterests']

/** What the server hasn't taken from the balance by then it never will. */
const slowest = 5 * 60_000

const sumText = (payments: PayRequest[]) => `￥${sumOf(...payments.map(({ price }) => price)).toFixed(2)}`
const paidText = (payments: PayRequest[]) => `之前的付款${sumText(payments)}已成功`

export function createPayments(app: App): PaymentServices {
  const { storage, phone } = app
  const { index } = app.caches
  const account = createPayAccountApi(app)
  const doubts = createPaymentDoubts(app)
  const isVerifyingPayPassword = ref(false)
  const { attempt: oneAtATime } = createBusy(app)

  const payOver = (result: 'succ' | 'fail', payment: PayRequest) =>
    endPayment(app, result === 'succ' ? 'balancePaid' : 'notPaid', payment)

  /** Where each payment was begun: who is elsewhere by its end isn't moved. */
  const places = new Map<string, unknown>()
  /** The user pays on, although nobody knows what has become of these. */
  const passedOver = new Set<string>()

  const isHere = ({ payOrderNo, sign }: PayRequest) =>
    (places.has(payOrderNo) && places.get(payOrderNo) === app.screen.value) ||
    (memberships.includes(sign) && app.isShown(sign as RouteName))

  /** Ends a payment that has got through, once; false when somebody else has. */
  async function succeed(payment: PayRequest, orderNo?: string) {
    if (!doubts.remove(payment)) return false
    app.$toast.show('支付成功')
    sendTransferCard(app, payment)
    if (isHere(payment) || payment.orderNo === orderNo) await payOver('succ', payment)
    else ordersChanged(app)
    return true
  }

  /** Asks after all payments in doubt, and ends those that got through. */
  async function settleDoubts(orderNo?: string) {
    async function find(payment: PayRequest) {
      const isPaid = await account.hasPaid(payment).catch(() => undefined)
      const { awaitedUntil = 0, sentAt = 0 } = payment
      if (isPaid !== false) return { payment, isPaid }
      if (Date.now() < awaitedUntil) return { payment }
      // A slow server may still take what was sent just now.
      if (Date.now() > sentAt + slowest) doubts.remove(payment)
      return { payment, isPaid }
    }
    const found = await Promise.all(doubts.all().map(find))
    const pick = (isPaid?: boolean) => found.filter(each => each.isPaid === isPaid).map(({ payment }) => payment)
    const ended: PayRequest[] = []
    for (const payment of pick(true)) if (await succeed(payment, orderNo)) ended.push(payment)
    return { paid: pick(true), ended, unknown: pick() }
  }

  async function mayPay(orderNo?: string) {
    if (!doubts.all().length) return true
    const { paid, unknown } = await app.withMask('正在确认付款结果', () => settleDoubts(orderNo))
    if (paid.length) {
      // The same sum again may well be for something else.
      if (!paid.some(payment => payment.orderNo === orderNo)) {
        void app.tell(`${paidText(paid)}。如仍需支付本次款项，请再次点击`)
      }
      return false
    }
    if (unknown.every(({ payOrderNo }) => passedOver.has(payOrderNo))) return true
    const question = `之前的付款${sumText(unknown)}暂时无法确认结果，继续支付可能会重复扣款`
    const goesOn = await app.ask(question, { cancelsButton: '稍后再付', confirmButton: '继续支付' })
    if (goesOn) for (const { payOrderNo } of unknown) passedOver.add(payOrderNo)
    return !!goesOn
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
    } catch (error) {
      app.sayLost(error)
      index.updateInputPayPasswordPageState({ type: false })
      await payOver('fail', payment)
    }
  }

  function payFromBalance(payment: Partial<PayRequest>) {
    index.updateInputPayPasswordPageData(payment)
    places.set(payment.payOrderNo ?? '', app.screen.value)
    return showInputPayPasswordPage()
  }

  async function choose(payment: PayRequest) {
    const way = ways[await phone.dialogs.actionSheet([...ways], '取消')]
    if (way === '余额') {
      storage.set('fromUrl', '')
      storage.set('pagePayDataList', '')
      return payFromBalance(payment)
    }
    // The gateway takes the place of the screen.
    const isWanted = way && (await app.mayLeave())
    if (isWanted) {
      if (await openGateway(app, way === '支付宝' ? 'aliPay' : 'wxPay', payment)) return
      app.callScreen('payRefused', payment)
    }
    await payOver('fail', payment)
  }

  const waits = ({ pageName, action }: KeypadData) => pageName !== 'payConfig' && action === 'pay'

  return {
    paymentModel: request =>
      oneAtATime(async () => {
        await choose(takeRequest(request))
      }),
    updatePayMessage: payment => oneAtATime(() => payFromBalance(payment)),
    mayPay,
    async settlePayments() {
      // The keypad and the gateways' screens find out by themselves.
      if (index.inputPayPasswordPage || app.isShown('aliPay', 'wxPay')) return
      const { ended } = await settleDoubts()
      const elsewhere = ended.filter(payment => !isHere(payment))
      if (elsewhere.length) void app.tell(paidText(elsewhere))
    },
    showSetPayPasswordPage: request => index.updateSetPayPasswordPageState(request),

    setPayPasswordSucc: data => void (waits(data) && showInputPayPasswordPage()),
    setPayPasswordFail(data) {
      if (!waits(data)) return
      const payment = { ...index.inputPayPasswordPageData }
      index.updateInputPayPasswordPageState({ type: false })
      void payOver('fail', payment)
    },
    inputPayPasswordSucc: payment => void succeed(payment),
    inputPayPasswordFail: payment => void payOver('fail', payment),

    isVerifyingPayPassword,
    verifyPayPassword(price) {
      storage.set('verifyPayPasswordPrice', price)
      isVerifyingPayPassword.value = true
    },
  }
}
