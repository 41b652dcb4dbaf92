/*
 * Checks where moves lead, which steps are counted as lying beneath, and when a move is over. Most
 * cases run in the whole app; the last ones put createNavigation on a bare router with a history
 * in memory, to control what the browser does. Moves end later than they are asked for, so the
 * tests settle, poll isLeaving() or await arrival() before they compare anything.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { createNavigation } from './navigation'
import type { RouteName } from './routes'

/**
 * The typed number serves as a mark of the screen's instance: it is gone once the screen has been
 * built anew.
 */
const account = () => document.querySelector<HTMLInputElement>('[placeholder="请输入手机号"]')!.value

it('builds a screen anew when its route is replaced by itself', async () => {
  const { app, fill, settle } = await openApp('forgetPassWord')
  await fill('请输入手机号', '13800001001')
  // The router would drop a move to the address already shown as a duplicate, were it not for
  // `force` in go().
  await app.replace('forgetPassWord')
  await settle()
  expect(account()).toBe('')
})

it('stays where it is for a name that no route bears', async () => {
  const { app, fill, route } = await openApp('forgetPassWord')
  await fill('请输入手机号', '13800001001')
  // join() finds no route for this name, so go() returns before the router hears of a move.
  await app.push('mallIndex' as RouteName)
  expect(route()).toBe('forgetPassWord')
  expect(account()).toBe('13800001001')
})

it('keeps the shown screen when an address leads nowhere', async () => {
  expectError('No match found')
  const { router, fill, route } = await openApp('forgetPassWord')
  await fill('请输入手机号', '13800001001')
  // Asked of the router itself, this passes by join(); here it is beforeEach that refuses a target
  // without a name.
  await router.push('/createCollege')
  expect(route()).toBe('forgetPassWord')
  expect(account()).toBe('13800001001')
})

it.each([false, true])('counts a screen as left while another one is loading (that fails: %j)', async fails => {
  const { app, router } = await openApp('forgetPassWord')
  if (fails) expectError('lost')
  let end = () => {}
  const loading = new Promise<void>((resolve, reject) => (end = fails ? () => reject(new Error('lost')) : resolve))
  // Holds the move after beforeEach has recorded it and before afterEach or onError can end it,
  // the span in which isLeaving() is true.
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
  // The same route once more, but as a further step: the new visit starts with its own choice, and
  // the one beneath keeps '标准件'.
  await app.push('mallTwoClassList')
  await settle()
  expect(chosen()).toBe('模架')
  await goBack()
  expect(chosen()).toBe('标准件')
})

it('counts the steps up to the shown screen, each visit anew, and knows those that are come back to', async () => {
  const { app, router, settle } = await openApp('helpCenter')
  const number = expect.any(Number)
  async function visitsAfter(move: () => unknown) {
    await move()
    await settle()
    return app.visits.value
  }
  const [first, second] = await visitsAfter(() => app.push('userHelp'))
  expect(await visitsAfter(app.back)).toEqual([first])
  // Coming forward counts as a new visit: the way back has cut [first, second] to [first], and
  // upon() adds a fresh number instead of the second.
  const [, third] = await visitsAfter(router.forward)
  const [, fourth] = await visitsAfter(() => app.replace('userHelp'))
  await visitsAfter(() => app.push('forgetPassWord'))
  expect(await visitsAfter(() => app.push('helpCenter'))).toEqual([first, fourth, number, number])
  expect(app.leadsBackTo('forgetPassWord')).toBe(true)
  // A delta of -2 cuts the last two of four steps. forgetPassWord then lies ahead, where
  // leadsBackTo() doesn't look.
  expect(await visitsAfter(() => router.go(-2))).toEqual([first, fourth])
  expect([app.leadsBackTo('forgetPassWord'), app.leadsBackTo('userHelp')]).toEqual([false, true])
  expect(new Set([first, second, third, fourth]).size).toBe(4)
  expect(await visitsAfter(() => router.go(2))).toEqual([first, fourth, number, number])
  // As after a reload, when it isn't known what lies beneath.
  app.visits.value = [fourth!]
  // Cutting one step from [fourth] leaves nothing, so the screen come back to gets a fresh number
  // of its own.
  const [unknown, ...above] = await visitsAfter(app.back)
  expect([above, unknown === fourth]).toEqual([[], false])
})

it('counts on no way back that browsers have forgotten', async () => {
  const { app } = await openApp('helpCenter')
  // The first screen and 49 pushes make 50 steps, just as many as are kept; the push after the
  // loop drops helpCenter from the front.
  for (let steps = 1; steps < 50; steps++) await app.push('userHelp')
  expect(app.leadsBackTo('helpCenter')).toBe(true)
  await app.push('userHelp')
  expect(app.leadsBackTo('helpCenter')).toBe(false)
})

it.each([
  ['another screen', 'forgetPassWord', 3],
  ['one in its place', 'forgetPassWord', 2],
  ['the way back', 'helpCenter', 1],
] as const)('drops a move that still waits for its files for %s', async (_, route, steps) => {
  const screen = await openApp('helpCenter')
  const { app, settle } = screen
  await app.push('userHelp')
  await settle()
  let come = () => {}
  const page = { render: () => '迟到' }
  // The files of 'my' come when come() is called, so the newer move can overtake this one.
  await screen.putScreen('my', () => new Promise(resolve => (come = () => resolve(page))))
  const late = app.push('my')
  await expect.poll(app.isLeaving).toBe(true)
  if (steps === 3) await app.push(route)
  else if (steps === 2) await app.replace(route)
  else app.back()
  // The newer move has to be over before the late files come; the overtaken one then ends as a
  // failure, which must leave route and visits untouched.
  await app.arrival()
  come()
  await late
  await settle()
  expect([screen.route(), app.visits.value.length, app.isLeaving()]).toEqual([route, steps, false])
})

it('holds a way back that something else has begun, and then leads on as before', async () => {
  const { app, router, settle, route } = await openApp('helpCenter')
  await app.push('userHelp')
  const { value: visits } = app.visits
  let [asked, pressed] = [0, 0]
  app.guardBack(
    () => !!++asked,
    () => pressed++,
  )
  // Not app.back(): without a step that the app has asked for, the move counts as the browser's
  // and the guard is asked.
  router.back()
  await settle()
  // Asked twice for one press: when the step back arrives, and again after coming forward, before
  // the key is pressed.
  expect([route(), app.visits.value, asked, pressed]).toEqual(['userHelp', visits, 2, 1])
  await app.push('forgetPassWord')
  expect([app.motion.value, app.visits.value]).toEqual(['opening', [...visits, expect.any(Number)]])
  app.back()
  await settle()
  // The app's own way back doesn't ask the guard, so the count stays at 2.
  expect([route(), app.visits.value, asked]).toEqual(['userHelp', visits, 2])
})

it('presses no key for what has gone by itself meanwhile', async () => {
  const { app, router, settle, route } = await openApp('helpCenter')
  await app.push('userHelp')
  // True holds the step back; false, once the browser has come forward, means that there is
  // nothing left to close. Pressing anyway would call app.back and leave userHelp.
  const holds = [true, false]
  app.guardBack(() => holds.shift()!, app.back)
  router.back()
  await settle()
  expect(route()).toBe('userHelp')
})

it('leads back one screen however often back is pressed before its files have come', async () => {
  const { app, putScreen, route } = await openApp('forgetPassWord')
  await app.push('helpCenter')
  await app.push('userHelp')
  // As after a reload, which has let go of what lies beneath.
  let come = () => {}
  await putScreen('helpCenter', () => new Promise(resolve => (come = () => resolve({ render: () => '迟到' }))))
  app.back()
  await expect.poll(app.isLeaving).toBe(true)
  // Ignored, as a way back is still under way; followed, it would lead past helpCenter to
  // forgetPassWord.
  app.back()
  come()
  await app.arrival()
  expect(route()).toBe('helpCenter')
})

it('arrives at its first screen also when the browser is led back before that has come', async () => {
  const history = createMemoryHistory()
  // Steps back while the first screen loads. The listener must make no wish of it, as no move
  // would follow to use it up and arrival() would wait for good.
  const component = async () => (history.go(-1), { render: () => '' })
  const router = createRouter({ history, routes: [{ path: '/', name: 'my', component }] })
  const { arrival } = createNavigation(router, () => undefined)
  await router.push('/')
  await arrival()
})

it.each([
  ['once where the browser passes by what pages of others have left', true, 1],
  ['for each step that they may have left, until it gives up', false, 10],
])('asks for a step back %s', async (_, canGoBack, times) => {
  const history = createMemoryHistory()
  // The browser never takes the step, so nothing but the timer in step() can end the wait.
  const go = vi.spyOn(history, 'go').mockReturnValue()
  vi.stubGlobal('navigation', { canGoBack, back: () => history.go(-1) })
  const router = createRouter({ history, routes: [{ path: '/', name: 'my', component: { render: () => '' } }] })
  const { back, arrival } = createNavigation(router, () => undefined)
  await router.push('/')
  // step() asks again only while the state names something beneath.
  Object.assign(history.state, { back: '/gone' })
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers().unstubAllGlobals())
  back()
  const arrived = arrival()
  // Ten tries of 500 ms are over after 5 seconds. With canGoBack the timer runs as long, but only
  // the first try asks the browser.
  await vi.advanceTimersByTimeAsync(10_000)
  await arrived
  expect(go).toHaveBeenCalledTimes(times)
})
