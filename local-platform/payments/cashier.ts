import { toYuan } from '@/helpers/money'

const page = (body: string) => `<!doctype html>
<html lang="zh-CN"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>收银台</title>
<style>
  body { margin: 0; padding: 96px 24px; color: #1a1a1a; font: 16px/24px sans-serif; text-align: center }
  b { display: block; margin: 8px 0 48px; font-size: 36px; line-height: 44px }
  button { display: block; width: 100%; height: 48px; margin-top: 12px; border: 0; border-radius: 8px; font: inherit }
  button:first-of-type { background: #0080ff; color: #fff }
</style></head><body>${body}</body></html>`

/**
 * Only those who have paid get to Alipay's return address; others step back. Where the phone has no stand-in this fails,
 * and the button sends its form.
 */
const goBack = 'parent.phoneStandIn.back(); return false'

/** Where a gateway lets the user pay; the sum is in thousandths. */
export const cashier = (way: 'alipay' | 'weixin', payOrderNo: string, due: number) =>
  page(`${way === 'alipay' ? '支付宝' : '微信支付'}<b>￥${toYuan(due)}</b>
    <form method="post" action="/zarnpay/returnurl">
      <input type="hidden" name="out_trade_no" value="${payOrderNo}">
      <input type="hidden" name="way" value="${way}">
      <button name="trade_status" value="TRADE_SUCCESS">支付</button>
      <button${way === 'alipay' ? ` onclick="${goBack}"` : ''}>离开</button>
    </form>`)

/** WeChat is an application of its own, in front of the client until it is left. */
export const weixinOpened = (payOrderNo: string) =>
  page(`<script>parent.phoneStandIn?.openApp('/local/cashier?way=weixin&out_trade_no=${payOrderNo}')</script>`)

export const finished = (way: string, text: string) =>
  page(text + (way === 'weixin' ? '<script>parent.phoneStandIn?.leaveApp()</script>' : ''))
