/*
 * Opens the app on `systemConfig` and drives its template services directly, then checks the route
 * that was reached, the keys in `localStorage` and the message shown. Each test shapes the answers
 * beforehand: `seed` changes the stored records, and `platform.delays` slows or replaces one
 * answer. The services work asynchronously, so `settle` is awaited before a result is read.
 */
import { expect, it } from 'vitest'
import type { Db } from '../../local-platform/platform'
import { openApp } from '../../tests/openApp'

// Company 2002 stands here twice. With its sections complete it opens `eFriendIndexTwo`; once the
// seed has removed the stations of type 6, the same company falls back to `eFriendIndex`.
it.each<[string, string, (db: Db) => void, string]>([
  ['2001', 'a page of the first template', () => {}, 'eFriendIndex'],
  ['2002', 'a complete site', () => {}, 'eFriendIndexTwo'],
  [
    '2002',
    'an unfinished site',
    db => void (db.stations = db.stations.filter(({ stationType }) => stationType !== 6)),
    'eFriendIndex',
  ],
  ['2003', 'the third template', () => {}, 'eFriendIndex'],
])('shows company %s to visitors: %s', async (companyId, _, seed, route) => {
  const screen = await openApp('systemConfig', { seed })
  void screen.app.getCompanymoduleNo({ companyId })
  await screen.settle()
  expect(screen.route()).toBe(route)
  // The key is the route's name followed by `Id`, so company 2001 is stored under
  // `eFriendIndexId`.
  expect(localStorage.getItem(`${route}Id`)).toBe(companyId)
})

it('opens a company once when its card is tapped again until it is there', async () => {
  const screen = await openApp('systemConfig')
  const opened = screen.app.getCompanymoduleNo({ companyId: '2003' })
  // Queued after the first call has begun, so that the second answer comes when the page is
  // already open. `staysOn` then drops it, which leaves two visits: `systemConfig` and
  // `eFriendIndex`.
  screen.platform.delays.push({ path: '/usrCompany/searchOneNew', ms: 30 })
  await Promise.all([opened, screen.app.getCompanymoduleNo({ companyId: '2003' })])
  await screen.settle()
  expect([screen.route(), screen.app.visits.value.length]).toEqual(['eFriendIndex', 2])
})

it('says that a company is gone whose card or name was tapped', async () => {
  const screen = await openApp('systemConfig')
  void screen.app.getCompanymoduleNo({ companyId: '2999' })
  await screen.settle()
  expect([screen.route(), screen.app.$toast.text.value]).toEqual(['systemConfig', '该企业不存在'])
})

it('says when the sections cannot be read', async () => {
  const screen = await openApp('systemConfig')
  // An answer with code 0 arrives but does not pass `isDone`, so this covers the refusal and not a
  // lost connection.
  screen.platform.delays.push({ path: '/compStation/queryUsrCompanyStationList', answer: { code: 0 } })
  void screen.app.getTemplateInfo({ companyId: '2002', moduleNo: 'vazaduz1002' })
  await screen.settle()
  expect(screen.text()).toContain('获取信息失败')
})

it('asks for the sign-in before it opens a page that needs an account', async () => {
  const screen = await openApp('systemConfig')
  screen.app.isLoginAction({ pageName: 'chainNewsDetail', chainNewsDetailId: '7' })
  await screen.settle()
  expect(screen.route()).toBe('systemConfig')

  const signedIn = await openApp('systemConfig', { as: 'buyer' })
  signedIn.app.isLoginAction({ pageName: 'chainNewsDetail', chainNewsDetailId: '7' })
  await signedIn.settle()
  expect(signedIn.route()).toBe('chainNewsDetail')
  expect(localStorage.getItem('chainNewsDetailId')).toBe('7')
})
