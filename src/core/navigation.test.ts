import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import type { RouteName } from './routes'

const account = () => document.querySelector<HTMLInputElement>('[placeholder="请输入手机号"]')!.value

it('builds a screen anew when its route is replaced by itself', async () => {
  const { app, fill, settle } = await openApp('forgetPassWord')
  await fill('请输入手机号', '13800001001')
  await app.replace('forgetPassWord')
  await settle()
  expect(account()).toBe('')
})

it('stays where it is for a name that no route bears', async () => {
  const { app, fill, route } = await openApp('forgetPassWord')
  await fill('请输入手机号', '13800001001')
  await app.push('mallIndex' as RouteName)
  expect(route()).toBe('forgetPassWord')
  expect(account()).toBe('13800001001')
})

it('keeps the shown screen when an address leads nowhere', async () => {
  expectError('No match found')
  const { router, fill, route } = await openApp('forgetPassWord')
  await fill('请输入手机号', '13800001001')
  await router.push('/createCollege')
  expect(route()).toBe('forgetPassWord')
  expect(account()).toBe('13800001001')
})

it.each([false, true])('counts a screen as left while another one is loading (that fails: %j)', async fails => {
  const { app, router } = await openApp('forgetPassWord')
  if (fails) expectError('lost')
  let end = () => {}
  const loading = new Promise<void>((resolve, reject) => (end = fails ? () => reject(new Error('lost')) : resolve))
  router.beforeResolve(() => loading)
  const moved = app.push('userHelp').catch(() => {})
  await expect.poll(app.isLeaving).toBe(true)
  end()
  await moved
  expect(app.isLeaving()).toBe(false)
})

it('finds a class picker as it was left on the way back, and builds it anew for the next visit', async () => {
  const { app, settle, tap, until } = await openApp('mallTwoClassList')
  const chosen = () => document.querySelector('nav [aria-current=true]')?.textContent.trim()
  const goBack = async () => {
    app.back()
    await until(() => document.querySelector('.columns'))
    await settle()
  }
  await tap('标准件')
  await tap('导柱导套')
  await goBack()
  expect(chosen()).toBe('标准件')
  await app.push('mallTwoClassList')
  await settle()
  expect(chosen()).toBe('模架')
  await goBack()
  expect(chosen()).toBe('标准件')
})
