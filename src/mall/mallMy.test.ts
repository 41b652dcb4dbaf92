/*
 * Covers the malls' personal pages: the daily check-in, what a person, a company and a guest see,
 * and the shortcuts to orders. Two memories are involved, the platform's records and the keys on
 * the phone. The check-in tests hand on one with or without the other, to separate what the server
 * knows from what the phone remembers.
 */
import { expect, it } from 'vitest'
import { pointsOf } from '../../local-platform/records/points/entries'
import { openApp, reloadApp } from '../../tests/openApp'

it('checks in once a day and remembers the days', async () => {
  const screen = await openApp('mallOneMy', { as: 'buyer' })
  expect(screen.text()).toContain('VIP用户')
  await screen.tap('签到领5积分')
  expect(screen.sentTo('/sysUserSign/insert')).toEqual([{ userNo: '1001', moduleNo: 'app047', entityType: '2' }])
  expect(screen.text()).toMatch(/恭喜你！\s*已连续签到4\s*天/)
  await screen.tap('关闭')
  expect(screen.text()).not.toContain('恭喜你')

  // The same platform knows of today's check-in, and the key gives the number of days, 4.
  const again = await openApp('mallOneMy', { as: 'buyer', platform: screen.platform, keys: { mallOneMyDateCount: 4 } })
  expect(again.text()).toContain('连续签到4天')
  expect(again.text()).not.toContain('签到领')

  // Without the key, as on another phone, the check-in still counts as done but no number of days
  // may follow.
  const elsewhere = await openApp('mallOneMy', { as: 'buyer', platform: screen.platform })
  expect(elsewhere.text()).toMatch(/连续签到(?!\s*天)/)
})

it('counts no days of the person for his company', async () => {
  const person = await openApp('mallOneMy', { as: 'buyer' })
  await person.tap('签到领5积分')
  const { checkIns } = person.platform.db
  // The company has checked in too, with a count of 1, while the phone remembers the person's
  // days. No number may be shown for the company.
  checkIns['2001'] = { ...checkIns['1001']!, count: 1 }
  await person.app.replace('selectIdentifier')
  await person.settle()
  await person.tap('选择企业')
  await person.tap('东莞精锐模具有限公司')
  const company = await reloadApp(person)
  await company.app.push('mallOneMy')
  await company.settle()
  expect(company.text()).toMatch(/东莞精锐模具有限公司.*连续签到(?!\s*\d)/s)
})

it.each([
  ['饰品', true],
  ['模具', false],
])('in the edition %s, has the points mall: %s', async (mallTypeClassName, hasPointsMall) => {
  const screen = await openApp('mallOneMy', { as: 'buyer', settings: { mallTypeClassName } })
  // Read from the platform's records, so the expected text follows the seeded data.
  const points = pointsOf(screen.platform.db, '1001')
  expect(new RegExp(`积分商城\\s*${points}积分`).test(screen.text())).toBe(hasPointsMall)
})

it('shows a company without a membership no team', async () => {
  const screen = await openApp('mallOneMy', { as: 'company' })
  expect(screen.text()).toContain('东莞精锐模具有限公司')
  expect(screen.text()).toContain('普通用户')
  expect(screen.text()).not.toContain('超市团队')
  expect(screen.sentTo('/sysUserSign/querySysUserSign')).toMatchObject([{ companyNo: '2001' }])
})

// The last entry is what the order request must contain; it is undefined for the after-sales list,
// where that check is skipped.
it.each([
  ['mallOneMy', '待收货', 'mallCenterOneOrderList', '8', { state: '10' }],
  ['mallSixMy', '待评价', 'mallCenterOneOrderList', '23', { commentState: 'F' }],
  ['mallSixMy', '退款/售后', 'mallCenterOnePostSaleServiceList', '23', undefined],
] as const)('opens from %s the orders "%s"', async (route, shortcut, target, mallType, asked) => {
  const screen = await openApp(route, { as: 'buyer' })
  await screen.tap(shortcut)
  expect(screen.route()).toBe(target)
  expect(screen.app.storage.get('mallCenterOnePlatformOrderMallType')).toBe(mallType)
  if (asked) expect(screen.sentTo('/userOrder/queryPurchaserOrderList')).toMatchObject([asked])
})

it('asks a guest to sign in', async () => {
  const screen = await openApp('mallSixMy')
  expect(screen.text()).toContain('你尚未登录，是否跳转到登录页？')
  expect(screen.text()).not.toContain('签到')
})
