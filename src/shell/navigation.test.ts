/*
 * Checks two moves by what they leave in a form: replacing a route by itself empties the field,
 * and a move to an unknown name keeps the typed number.
 */
import { expect, it } from 'vitest'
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
  // The cast lets a name through that the route types would refuse.
  await app.push('mallIndex' as RouteName)
  expect(route()).toBe('forgetPassWord')
  expect(account()).toBe('13800001001')
})
