/*
 * Starts a payment through one of two gateways and moves the app to that gateway's screen. A table
 * says for each gateway how to ask the server, which answers count and how its screen is opened.
 * `openGateway` takes these in turn, and notes the payment as in doubt before it leaves. The
 * gateway's screen gets the two order numbers under names of its own, and `handed` turns them
 * back.
 */
import type { App } from '@/core/app'
import type { PayRequest } from '@/core/caches'
import { isDone, type Reply } from '@/core/reply'
import { createPaymentDoubts } from './doubts'

export type GatewayName = 'aliPay' | 'wxPay'
type PaymentNumbers = Pick<PayRequest, 'orderNo' | 'payOrderNo'>

interface Gateway {
  /** Asks for what the gateway is opened with. */
  ask(app: App, payment: PayRequest): Promise<Reply<{ msg: string }>>
  accepts(answer: Reply<{ msg: string }>): boolean
  failure: string
  /** Opens the gateway's screen. */
  open(app: App, content: string, payment: PaymentNumbers): Promise<void>
  /** The payment that the screen was opened for. */
  handed(app: App): PaymentNumbers
}

export const gateways: Record<GatewayName, Gateway> = {
  aliPay: {
    ask: ({ me, settings, post }, { payOrderNo, price, entityName }) =>
      post('/zarnpay/aliPay', {
        ...me.owner('companyNo', 'userNo'),
        out_trade_no: payOrderNo,
        address: 'address',
        realname: 'realname',
        phone: 'phone',
        radio: 'radio',
        username: me.ownNo,
        jAmt: price,
        entityName,
        'chainTypeId ': settings.chainTypeId,
      }),
    // Judged by the content alone: a message without a form tag fails even when its code is 1.
    accepts: ({ msg }) => /<form[\s>]/i.test(msg ?? ''),
    failure: '获取信息失败！',
    open: (app, content, { orderNo, payOrderNo }) =>
      app.open('aliPay', { payDivHtml: content, aliOrderNo: orderNo, aliPayOrderNo: payOrderNo }, { replace: true }),
    handed(app) {
      const { aliOrderNo, aliPayOrderNo } = app.handed('aliPay')
      return { orderNo: aliOrderNo, payOrderNo: aliPayOrderNo }
    },
  },
  wxPay: {
    ask: ({ settings, post }, { payOrderNo, price, entityName }) =>
      post('/zarnpay/wxPay', {
        out_trade_no: payOrderNo,
        jAmt: price,
        chainTypeId: settings.chainTypeId,
        entityName,
      }),
    // Needs both a done answer and a single address with a scheme; blanks within it make it fail.
    accepts: answer => isDone(answer) && /^[a-z][\w+.-]*:\/\/\S+$/i.test(answer.msg),
    failure: '支付失败',
    open: (app, content, { orderNo, payOrderNo }) =>
      app.open('wxPay', { wxPayData: content, wxOrderNo: orderNo, wxPayOrderNo: payOrderNo }, { replace: true }),
    handed(app) {
      const { wxOrderNo, wxPayOrderNo } = app.handed('wxPay')
      return { orderNo: wxOrderNo, payOrderNo: wxPayOrderNo }
    },
  },
}

/** Gateways tell the server of a payment within this time. */
const reportedWithin = 30 * 60_000

/** Hands a payment over to the gateway's screen; false when it can't start. */
export async function openGateway(app: App, name: GatewayName, payment: PayRequest): Promise<boolean> {
  const { ask, accepts, failure, open } = gateways[name]
  let answer: Reply<{ msg: string }>
  try {
    answer = await app.withMask('', () => ask(app, payment))
  } catch {
    // Not awaited, so the caller learns of the failure before the user has closed the message.
    void app.tell(failure)
    return false
  }
  if (!accepts(answer)) {
    // The server's own words come first; `failure` stands in for an empty message.
    app.$toast.show(answer.msg || failure)
    return false
  }
  app.caches.gatewayPayment = payment.payOrderNo
  // The phone may end the app while the user pays there.
  createPaymentDoubts(app).add({ ...payment, awaitedUntil: Date.now() + reportedWithin })
  // Comes last, since it replaces the screen shown. `msg` can't be missing here: neither gateway
  // accepts an answer without it.
  await open(app, answer.msg!, payment)
  return true
}
