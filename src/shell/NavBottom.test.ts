/*
 * Taps the tabs of the bottom bar as different users and checks where they lead, which tab is
 * marked and what the counters show. The bar is read from the document by `bar` and `chosen`,
 * which give undefined when there is no bar or no marked tab. Routes and visits are read from the
 * app itself.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'
import { fakeTimers } from '../../tests/timers'

const bar = () => document.querySelector('.nav-bottom')?.textContent?.replace(/\s/g, '')
/**
 * Digits are removed as well, because a counter stands within the text of its tab: '2我的' has to
 * compare as '我的'.
 */
const chosen = () => document.querySelector('.nav-bottom .active')?.textContent?.replace(/[\d\s]/g, '')

it('stands below the root screens only and marks the one shown', async () => {
  const { tap, app, settle } = await openApp('my', { as: 'buyer' })
  expect(chosen()).toBe('我的')
  await tap('首页')
  expect([app.screen.value?.name, chosen()]).toEqual(['pIndex', '首页'])
  await tap('发布')
  // The publish centre is a root screen without a marked tab, hence undefined, although the bar is
  // there.
  expect([app.screen.value?.name, chosen()]).toEqual(['controlCenter', undefined])
  await app.push('myOrderList')
  await settle()
  expect(bar()).toBeUndefined()
})

it('asks a visitor to sign in before the publish centre', async () => {
  const { tap, text, route } = await openApp('my')
  await tap('发布')
  expect(text()).toContain('你尚未登录，是否跳转到登录页？')
  // The alert leaves the route alone, and no tab is marked while the question stands.
  expect([route(), chosen()]).toEqual(['my', undefined])
})

it('leads from the industry home back to the own company, whose home then stays the first tab', async () => {
  const { app, tap, route } = await openApp('chainIndex', { as: 'company' })
  app.caches.pageManager.updateData({ name: 'chainIndex', data: { switchPage: true } })
  await tap('企业')
  expect(route()).toBe('eIndex')
  await tap('我的')
  await tap('首页')
  expect(route()).toBe('eIndex')
})

it.each([
  ['company', 'eIndex'],
  ['companyTwo', 'eIndexTwo'],
  ['companyThree', 'eIndexThree'],
] as const)('leads the home tab of a %s to its own site, also where it began', async (as, home) => {
  const { app, tap } = await openApp('eIndex', { as })
  const steps = app.visits.value.length
  await tap('首页')
  // The first template's company is on its home already, so the tap adds no visit; the other two
  // move from `eIndex` to their own home, which adds one.
  expect([app.screen.value?.name, app.visits.value.length - steps]).toEqual([home, home === 'eIndex' ? 0 : 1])
})

it('adds up the unread counters', async () => {
  // The lists of conversations come a moment later, with counters of their own.
  fakeTimers()
  const { app, settle } = await openApp('my', { as: 'buyer' })
  const { mNum } = app.caches
  // The data of the buyer may bring counters along, so all start from zero to make the sums below
  // exact.
  Object.values(mNum).forEach(([counter]) => (counter.num = 0))
  await settle()
  expect(bar()).toBe('首页我的')
  mNum.num1[0].num = 1
  mNum.num2[0].num = 3
  mNum.num3[0].num = 2
  mNum.num12[0].num = 5
  mNum.num17[0].num = 1
  await settle()
  // Each number stands before its tab: 4 on 首页 and 2 on 我的. The five counters make 12 together, so
  // not every one of them is added in here.
  expect(bar()).toBe('4首页2我的')

  // With the module number of a company the first tab loses its counter, while the 2 on 我的 stays.
  app.caches.user.companyModuleNo = 'vazaduz1002'
  await settle()
  expect(bar()).toBe('首页2我的')
})
