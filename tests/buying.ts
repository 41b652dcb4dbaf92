import type { openApp } from './openApp'

type Screen = Pick<Awaited<ReturnType<typeof openApp>>, 'tap' | 'fill' | 'settle' | 'phone'>

/** Answers the payment sheet, and the keypad with the demo accounts' password. */
export async function payFromBalance({ phone, settle, tap }: Screen) {
  phone.tap('余额')
  await settle()
  for (const digit of '246810') await tap(digit)
}

/** Fills in the invoice form that is open, for a person. */
export async function fillInvoice({ tap, fill }: Screen) {
  await tap('发票类型')
  await tap('普通发票')
  await tap('抬头名称')
  await fill('请输入抬头名称', '林工')
  await tap('确定')
}
