/*
 * Follows a user from registration or sign-in to the first screen, and out again after signing
 * out. What counts is mostly what localStorage holds: craftsmanId tells whether somebody is signed
 * in, and other keys decide which home screen opens. Since a sign-in or sign-out takes effect
 * through a reload, some tests start the app a second time from the old screen to see where it
 * ends up. Lost or refused answers check that nobody is signed in by half.
 */
import { expect, it, vi } from 'vitest'
import type { RouteName } from '@/core/routes'
import { findPerson } from '../../local-platform/records/account/accounts'
import { lastCode, openApp, reloadApp } from '../../tests/openApp'
import { fakeTimers } from '../../tests/timers'

type Screen = Awaited<ReturnType<typeof openApp>>

async function signIn(screen: Screen, account: string, password = 'mould2026') {
  await screen.fill('输入账号', account)
  await screen.fill('输入登录密码', password)
  await screen.tap('登 录')
}

it('registers a new account, signs in with it and goes on to the identity choice', async () => {
  // Fake time lets the test skip the wait between the sign-in and the reload.
  fakeTimers()
  const screen = await openApp('loginAndRegister')
  await screen.tap('注册')
  await screen.tap('同意')
  await screen.fill('输入手机号', '13911112222')
  await screen.tap('获取验证码')
  expect(screen.text()).toContain('59s')
  await screen.fill('输入验证码', lastCode(screen))
  await screen.fill('请输入密码', 'secret')
  await screen.fill('邀请码（选填）', '10011')
  // The fifth digit made the field show 1001 1; after the correction the request must carry plain
  // 1001, without a blank.
  await screen.fill('邀请码（选填）', '1001')
  await screen.tap('注 册')
  expect(screen.sentTo('/durazadCommon/doRegister')[0]).toMatchObject({ usrTel: '13911112222', invitationCode: '1001' })

  // Keyboards add a blank to the number that they suggest.
  await screen.fill('输入账号', '13911112222 ')
  await screen.fill('输入登录密码', 'secret')
  // The agreement accepted for the registration does not count for signing in, so this first try
  // is stopped and has to be repeated after 同意.
  await screen.tap('登 录')
  expect(screen.text()).toContain('请勾选服务协议')
  await screen.tap('同意')
  await screen.tap('登 录')
  expect(localStorage).toMatchObject({ usrTel: '13911112222', Version: '0', parentId: '1001', appIsLogin: 'F' })
  await vi.advanceTimersByTimeAsync(1500)
  expect(screen.phone.log).toContain('reload')
  expect((await reloadApp(screen)).route()).toBe('selectIdentifier')
})

it('registers only the number that the code was sent to', async () => {
  const screen = await openApp('loginAndRegister')
  await screen.tap('注册')
  await screen.tap('同意')
  await screen.fill('输入手机号', '13911112222')
  await screen.fill('输入验证码', '000000')
  await screen.fill('请输入密码', 'secret')
  await screen.tap('注 册')
  expect(screen.text()).toContain('验证码错误')

  // The code is right but belongs to 13911112222. Typing another number afterwards must make it
  // worthless, or an account could be opened for a number that nobody proved.
  await screen.tap('获取验证码')
  await screen.fill('输入验证码', lastCode(screen))
  await screen.fill('输入手机号', '13911113333')
  await screen.tap('注 册')
  expect(screen.text()).toContain('验证码错误')

  // A number in use gets its own message, without a general failure on top, and no registration is
  // sent at all.
  await screen.fill('输入手机号', '13800001001')
  await screen.tap('注 册')
  expect(screen.text()).toContain('该手机号码已被注册，如非本人注册')
  expect(screen.text()).not.toContain('操作失败')
  expect(screen.sentTo('/durazadCommon/doRegister')).toEqual([])
})

it('finds the account that was made when the answer is lost', async () => {
  const screen = await openApp('loginAndRegister')
  await screen.tap('注册')
  await screen.tap('同意')
  await screen.fill('输入手机号', '13911112222')
  await screen.tap('获取验证码')
  await screen.fill('输入验证码', lastCode(screen))
  await screen.fill('请输入密码', 'secret')
  // The platform creates the account but the answer never arrives. The app must find that out by
  // itself: a second registration request would break the count of one below.
  screen.losing.push('/durazadCommon/doRegister')
  await screen.tap('注 册')
  expect(screen.text()).toContain('注册成功')
  expect(screen.sentTo('/durazadCommon/doRegister')).toHaveLength(1)
})

it('says when the agreements can not be had, and lets them be opened all the same', async () => {
  const path = '/sysAgreement/selectSysAgreement'
  const screen = await openApp('loginAndRegister', {
    seed: (_db, { delays }) => delays.push({ path, answer: { code: 0 } }),
  })
  expect(screen.text()).toContain('获取协议信息失败')
  // The titles stay usable after the failed reading, and a tap asks for that one agreement by its
  // moduleNo.
  await screen.tap('《协议2》')
  expect(screen.sentTo(path).at(-1)).toEqual({ moduleNo: 'app072' })
})

it('groups the digits of an invitation code', async () => {
  const screen = await openApp('loginAndRegister')
  await screen.tap('注册')
  const field = document.querySelector<HTMLInputElement>('[placeholder="邀请码（选填）"]')!
  // Old blanks do not count when digits are grouped: 1234 56789 is split anew into four, four and
  // one. With only four digits, as in 12 34, the input stays as typed.
  for (const [typed, shown] of [
    ['12345', '1234 5'],
    ['1234 56789', '1234 5678 9'],
    ['12 34', '12 34'],
  ] as const) {
    await screen.fill('邀请码（选填）', typed)
    expect(field.value).toBe(shown)
  }
})

it('asks for an SMS code when the server wants one', async () => {
  const screen = await openApp('loginAndRegister')
  await screen.tap('同意')
  // The right password alone is not enough for this account; the try sends a code, and the next
  // one needs it.
  await signIn(screen, '13800001002')
  expect(screen.text()).toContain('59s')
  await screen.tap('登 录')
  expect(screen.text()).toContain('请输入验证码')
  await screen.fill('输入验证码', 'wrong')
  // The phone does not draw the code in this flow and cannot compare it, so the server's refusal
  // has to keep the user signed out.
  await screen.tap('登 录')
  expect(localStorage.getItem('craftsmanId')).toBeNull()
  await screen.fill('输入验证码', lastCode(screen))
  await screen.tap('登 录')
  expect(localStorage.getItem('craftsmanId')).toBe('1002')
})

const day = 86_400_000
// The limit is 30 times 24 hours: 29.96 days lie about an hour before it, 30.01 about a quarter of
// an hour past it. The last two rows are within the limit, but the request that revives the
// account fails.
it.each([
  ['revives an account cancelled less than 30 days ago', 29.96, undefined, '1001', ''],
  ['refuses an account cancelled 30 days ago', 30.01, undefined, null, '该账号已注销'],
  ['stays signed out when the revival is refused', 1, { answer: { code: 0 } }, null, '操作失败'],
  ['stays signed out when the revival fails', 1, { status: 500 }, null, '操作失败'],
])('%s', async (_, days, revival, signedIn, toast) => {
  const screen = await openApp('loginAndRegister', {
    seed(db, platform) {
      findPerson(db, '1001')!.destroyDate = Date.now() - days * day
      if (revival) platform.delays.push({ path: '/y1012/editUsrCraftsman', ...revival })
    },
  })
  await screen.tap('同意')
  await signIn(screen, '13800001001')
  expect(localStorage.getItem('craftsmanId')).toBe(signedIn)
  expect(screen.text()).toContain(toast)
  if (signedIn) return expect(findPerson(screen.platform.db, '1001')!.destroyDate).toBe('')
  // After a failed try another account must still be able to sign in, so nothing of the first may
  // be left in the way.
  await signIn(screen, '13800001003')
  expect(localStorage.getItem('craftsmanId')).toBe('1003')
})

// Without accountReadyStatus the user has to choose an identity first. With it, Version 0 leads to
// the personal home and Version 1 to a company home, where companyModuleNo decides between the
// two.
it.each<[RouteName, Record<string, string | number>]>([
  ['selectIdentifier', { craftsmanId: 1001 }],
  ['pIndex', { craftsmanId: 1001, accountReadyStatus: 1, Version: 0 }],
  ['eIndex', { craftsmanId: 1001, accountReadyStatus: 1, Version: 1, companyModuleNo: 'durazad1005' }],
  ['eIndexTwo', { craftsmanId: 1001, accountReadyStatus: 1, Version: 1, companyModuleNo: 'vazaduz1002' }],
])('sends a signed-in user on to %s', async (route, keys) => {
  const screen = await openApp('loginAndRegister', { keys })
  expect(screen.route()).toBe(route)
})

it('keeps nothing of the account after signing out', async () => {
  const screen = await openApp('securityCenter', { as: 'company' })
  screen.app.loginOut()
  await screen.until(() => screen.phone.log.includes('reload'))
  expect(screen.phone.log).toContain('sessions forgotten')
  const next = await reloadApp(screen)
  expect(next.route()).toBe('my')
  expect(next.app.me.isSignedIn).toBe(false)
  for (const key of ['usrTel', 'companyNo', 'accountReadyStatus']) expect(localStorage.getItem(key)).toBeNull()
  // The storage is not empty after the restart: appStartDate must be there and belong to the new
  // run, not to the one that signed out.
  expect(localStorage.getItem('appStartDate')).toBe(String(next.phone.lifecycle.startTime()))
})
