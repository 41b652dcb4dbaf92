import type { Platform } from '../local-platform/platform'
import type { openApp } from './openApp'

type Screen = Pick<Awaited<ReturnType<typeof openApp>>, 'tap' | 'fill' | 'settle' | 'phone'>

/** Answers the payment sheet, and the keypad with the demo accounts' password. */
export async function payFromBalance({ phone, settle, tap }: Screen) {
  phone.tap('余额')
  await settle()
  for (const digit of '246810') await tap(digit)
}

/** Pays the newest order in one of the three ways, through the gateway's page or the keypad. */
export async function payBy(screen: Screen & { platform: Platform }, way: '支付宝' | '微信' | '余额') {
  if (way === '余额') return payFromBalance(screen)
  const { phone, settle, tap, platform } = screen
  phone.tap(way)
  await settle()
  await platform.call('/zarnpay/returnurl', [
    ['out_trade_no', platform.db.orders.at(-1)!.payOrderNo],
    ['trade_status', 'TRADE_SUCCESS'],
    ['way', way === '微信' ? 'weixin' : 'alipay'],
  ])
  phone.emit('pause')
  phone.emit('resume')
  await settle()
  await tap('已完成支付')
}

/** Fills in the invoice form that is open, for a person. */
export async function fillInvoice({ tap, fill }: Screen) {
  await tap('发票类型')
  await tap('普通发票')
  await tap('抬头名称')
  await fill('请输入抬头名称', '林工')
  await tap('确定')
}
