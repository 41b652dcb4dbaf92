/*
 * Takes a payment from the choice of a way to its outcome. A gateway takes over the screen, while
 * the balance goes through the keypads, whose state lives in the app's store along with the
 * payment being made. The keypads report back through the methods for success and failure, and
 * endPayment then leads on by the payment's tag.
 */
import { ref, type Ref } from 'vue'
import { toCents, toYuan } from '@/helpers/money'
import type { App } from '../app'
import { useBusy } from '../busy'
import type { PayRequest } from '../callbacks'
import type { AppServices, PaymentRequest } from '../services'
import type { KeypadData } from '../store'
import { openGateway } from './gateways'
import { createPayAccountApi } from './payAccountApi'
import { endPayment } from './returnTags'

export interface PaymentServices extends Pick<
  AppServices,
  'paymentModel' | 'updatePayMessage' | 'showSetPayPasswordPage' | 'verifyPayPassword'
> {
  /** After a wrong pay password: asks again for the same amount, or opens the pay settings. */
  rePayAction(): void
  linkForgettPayPasswordPage(): void
  /** The keypad that checks the pay password before a cash-out is open. */
  isVerifyingPayPassword: Ref<boolean>

  // results of the two keypads
  setPayPasswordSucc(data: KeypadData): void
  setPayPasswordFail(data: KeypadData): void
  inputPayPasswordSucc(payment: PayRequest): void
  inputPayPasswordFail(payment: PayRequest): void
}

const ways = ['支付宝', '微信', '余额'] as const

export function createPayments(app: App): PaymentServices {
  const { storage, phone } = app
  const { index } = app.store
  const account = createPayAccountApi(app)
  const isVerifyingPayPassword = ref(false)
  const { run: oneAtATime } = useBusy()

  const payOver = (result: 'succ' | 'fail', payment: PayRequest) =>
    endPayment(app, result === 'succ' ? 'balancePaid' : 'notPaid', payment)

  // The return tag is the stored fromUrl, not part of the request, so it has to be set before
  // paymentModel is called. It is copied into sign here because later steps clear the stored one.
  const takeRequest = (request: PaymentRequest): PayRequest => ({
    pageName: request.pageName ?? '',
    sign: storage.get('fromUrl'),
    orderNo: request.orderNo ?? '',
    payOrderNo: request.payOrderNo,
    // Sums may carry an error behind their hundredths.
    price: toYuan(toCents(request.price)),
    entityName: request.entityName || 'userOrder',
    shopType: String(request.shopType ?? ''),
    mallType: String(request.mallType ?? ''),
  })

  async function showInputPayPasswordPage() {
    // A copy, so that a failure reports the payment this call began with, even if the store
    // changes during the wait.
    const payment = { ...index.inputPayPasswordPageData }
    try {
      const hasPassword = await app.withMask('', account.hasPayPassword)
      // Without a password the user sets one first; the action 'pay' marks that keypad as part of
      // a payment, which waits looks for afterwards.
      if (hasPassword) index.updateInputPayPasswordPageState({ type: true })
      else index.updateSetPayPasswordPageState({ type: true, data: { pageName: payment.pageName, action: 'pay' } })
    } catch {
      index.updateInputPayPasswordPageState({ type: false })
      await payOver('fail', payment)
    }
  }

  function payFromBalance(payment: Partial<PayRequest>) {
    // The payment must be in the store before the next call, which reads it from there.
    index.updateInputPayPasswordPageData(payment)
    return showInputPayPasswordPage()
  }

  async function choose(payment: PayRequest) {
    // The sheet answers with a position in ways: 0 is 支付宝, 2 is 余额. A position outside the list
    // gives undefined and ends as not paid.
    const way = ways[await phone.dialogs.actionSheet([...ways], '取消')]
    if (way === '余额') {
      storage.set('fromUrl', '')
      storage.set('pagePayDataList', '')
      return payFromBalance(payment)
    }
    // Once a gateway has taken over, nothing is reported here, as the outcome isn't known yet.
    const isHandedOver = way && (await openGateway(app, way === '支付宝' ? 'aliPay' : 'wxPay', payment))
    if (!isHandedOver) await payOver('fail', payment)
  }

  // A password set from payConfig, or for another action, must not set a payment going.
  const waits = ({ pageName, action }: KeypadData) => pageName !== 'payConfig' && action === 'pay'

  return {
    paymentModel: request => oneAtATime(() => choose(takeRequest(request))),
    updatePayMessage: payment => oneAtATime(() => payFromBalance(payment)),
    showSetPayPasswordPage: request => index.updateSetPayPasswordPageState(request),

    // Asks the server again whether a password is set, and so reaches the keypad that takes it.
    setPayPasswordSucc: data => void (waits(data) && showInputPayPasswordPage()),
    setPayPasswordFail(data) {
      if (!waits(data)) return
      // Copied before the keypad closes, so that closing it can't alter what payOver gets.
      const payment = { ...index.inputPayPasswordPageData }
      index.updateInputPayPasswordPageState({ type: false })
      void payOver('fail', payment)
    },
    inputPayPasswordSucc(payment) {
      app.$toast.show('支付成功')
      void payOver('succ', payment)
    },
    inputPayPasswordFail: payment => void payOver('fail', payment),

    isVerifyingPayPassword,
    verifyPayPassword(price) {
      // The amount stays in storage, so rePayAction can open the keypad again without being told
      // the price.
      storage.set('verifyPayPasswordPrice', price)
      isVerifyingPayPassword.value = true
    },
    rePayAction: () => void (isVerifyingPayPassword.value = true),
    linkForgettPayPasswordPage: () => void app.push('payConfig'),
  }
}
