/*
 * Drives the keypad screens that set, change or reset the pay password, digit by digit as a user
 * would. Each test starts on the help screen and pushes the screen under test on top of it, so a
 * success shows in the return to helpCenter. Six digits complete an entry, and a new password is
 * sent only after two equal entries.
 */
import { expect, it } from 'vitest'
import type { RouteName } from '@/core/routes'
import { openApp, type OpenOptions } from '../../tests/openApp'

/** Opens a screen from another one and types on its keys. */
async function openPad(route: RouteName, options: OpenOptions = {}) {
  const screen = await openApp('helpCenter', { as: 'buyer', ...options })
  await screen.app.push(route)
  await screen.settle()
  const type = async (digits: string) => {
    for (const digit of digits) await screen.tap(digit)
  }
  const tapBoxes = async () => {
    document.querySelector<HTMLElement>('.keypad ul')!.click()
    await screen.settle()
  }
  return { ...screen, type, tapBoxes }
}

it('sets a pay password that was typed twice alike, and goes back', async () => {
  const { app, type, text, sentTo, route } = await openPad('setingPayPassword', { as: 'fresh' })
  await type('135790')
  expect(text()).toContain('请再次确认支付密码')
  await type('135791')
  expect(app.$toast.text.value).toBe('两次输入的密码不一致，请重新操作')
  expect(sentTo('/usrCraftsman/insrtPaymentPassword')).toEqual([])

  // After the mismatch both entries start over: the first six digits are the new password, the
  // next six confirm it. The single request proves that the mismatch sent nothing.
  await type('135790135790')
  expect(sentTo('/usrCraftsman/insrtPaymentPassword')).toEqual([{ paymentPassword: '135790', craftsmanId: '1003' }])
  expect(app.$toast.text.value).toBe('设置成功')
  expect(route()).toBe('helpCenter')
})

it('asks for the old pay password before a new one, and for the new one again after a refusal', async () => {
  const { app, phone, type, tapBoxes, text, sentTo, route } = await openPad('updatePayPassword', {
    seed: (_, platform) =>
      platform.delays.push({ path: '/usrCraftsman/resetPaymentPassword', answer: { code: 0 }, times: 1 }),
  })
  await type('000000')
  expect(text()).toContain('请输入旧密码')
  await type('246810')
  expect(text()).toContain('请输入新的支付密码')

  await type('112233112233')
  expect(app.$toast.text.value).toBe('设置失败')
  expect(text()).toContain('请设置支付密码，用于支付验证')
  expect(app.layers.isOpen('zarnKey')).toBe(false)

  // The refusal has closed the keypad, so it must be brought up again before any digit can be
  // tapped.
  await tapBoxes()
  expect(app.layers.isOpen('zarnKey')).toBe(true)
  await type('11')
  phone.pressBack()
  expect(route()).toBe('updatePayPassword')
  await tapBoxes()
  // Closing the keypad keeps the digits typed so far: 11 and 2233 together make the first 112233,
  // and the last six digits confirm it.
  await type('2233112233')
  expect(sentTo('/usrCraftsman/resetPaymentPassword')).toHaveLength(2)
  expect(route()).toBe('helpCenter')
})

it('replaces a forgotten pay password after a code to the own number', async () => {
  const { app, type, tap, fill, text, sentTo, route } = await openPad('resetPayPassword')
  expect(text()).toContain('138****1001')
  await tap('验证信息')
  expect(app.$toast.text.value).toBe('请输入验证码')
  await fill('短信验证码', '123456')
  await tap('验证信息')
  expect(app.$toast.text.value).toBe('你输入验证码的验证码不正确')

  await tap('获取验证码')
  // This flow counts down from 61 but caps its caption at 59, so 60 seconds left would still read
  // 59s.
  expect(text()).toContain('59s')
  const { veriCode, codeType } = sentTo('/durazadCommon/messageVerification')[0]!
  expect(codeType).toBe('4')
  await fill('短信验证码', String(veriCode))
  await tap('验证信息')
  await type('998877998877')
  expect(sentTo('/usrCraftsman/resetPaymentPassword')).toEqual([{ paymentPassword: '998877', craftsmanId: '1001' }])
  expect(route()).toBe('helpCenter')
})
