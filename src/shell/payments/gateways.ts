/*
 * Starts a payment at one of two gateways. openGateway asks the server for what the gateway is
 * opened with, lets the gateway's own check judge the answer, stores it with both order numbers,
 * and replaces the screen by the route named like the gateway. The table holds what differs
 * between the two.
 */
import type { App } from '../app'
import type { PayRequest } from '../callbacks'
import { isDone, type Reply } from '../reply'
import type { Fields } from '../request'

export type GatewayName = 'aliPay' | 'wxPay'

interface Gateway {
  fields(app: App, payment: PayRequest): Fields
  /** Whether the answer holds what the gateway is opened with. */
  accepts(answer: Reply): boolean
  failure: string
  keys: Record<'content' | 'orderNo' | 'payOrderNo', string>
}

export const gateways: Record<GatewayName, Gateway> = {
  aliPay: {
    fields: ({ me, settings }, { payOrderNo, price, entityName }) => ({
      ...me.owner('companyNo', 'userNo'),
      out_trade_no: payOrderNo,
      address: 'address',
      realname: 'realname',
      phone: 'phone',
      radio: 'radio',
      username: me.ownNo,
      jAmt: price,
      entityName,
      // The server reads this name with its blank.
      'chainTypeId ': settings.chainTypeId,
    }),
    // A missing text counts as empty and is refused. "<form action" and "<form>" pass, "<format>"
    // does not.
    accepts: ({ msg }) => /<form[\s>]/i.test(msg ?? ''),
    failure: '获取信息失败！',
    keys: { content: 'payDivHtml', orderNo: 'aliOrderNo', payOrderNo: 'aliPayOrderNo' },
  },
  wxPay: {
    fields: ({ settings }, { payOrderNo, price, entityName }) => ({
      out_trade_no: payOrderNo,
      jAmt: price,
      chainTypeId: settings.chainTypeId,
      entityName,
    }),
    accepts: answer => isDone(answer) && /^[a-z][\w+.-]*:\/\/\S+$/i.test(answer.msg ?? ''),
    failure: '支付失败',
    keys: { content: 'wxPayData', orderNo: 'wxOrderNo', payOrderNo: 'wxPayOrderNo' },
  },
}

/** Hands a payment over to the gateway's screen; false when it can't start. */
export async function openGateway(app: App, name: GatewayName, payment: PayRequest): Promise<boolean> {
  const { fields, accepts, failure, keys } = gateways[name]
  let answer: Reply
  try {
    // The gateway's name is also the last part of the path, so renaming a key changes the call.
    answer = await app.withMask('', () => app.post<Reply>(`/zarnpay/${name}`, fields(app, payment)))
  } catch {
    app.noticeShow(failure)
    return false
  }
  if (!accepts(answer)) {
    app.$toast.show(answer.msg || failure)
    return false
  }
  // Stored before the move, so that the next screen finds all three values when it opens.
  app.storage.set(keys.content, answer.msg)
  app.storage.set(keys.orderNo, payment.orderNo)
  app.storage.set(keys.payOrderNo, payment.payOrderNo)
  await app.replace(name)
  return true
}
