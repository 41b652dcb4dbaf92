/*
 * Follows the first start of the app from the boot page: the question for consent, what the back
 * key does around it, and starts on which the database or a picture fails. The tests drive a
 * simulated phone through openApp(), and its stored map plays the part of the disk. Handing that
 * map to a second openApp() makes a restart.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { expectError } from './console'
import { openApp } from './openApp'
import { fakeTimers } from './timers'

const settings = { startPageDate: { date: 0 } }

it('asks for consent at the first start only', async () => {
  const first = await openApp('voraBootPage', { freshStart: true, settings })
  await first.until(() => first.text().includes('服务协议与隐私政策'))
  expect(first.text()).toContain('全网智能营销云平台')

  // The back key must not get rid of the question: the link tapped next is part of it.
  first.phone.pressBack()
  await first.tap('《隐私政策》')
  expect(first.route()).toBe('serviceAgreement')
  first.phone.pressBack()
  await first.until(() => first.text().includes('服务协议与隐私政策'))
  await first.tap('同意')
  expect(first.route()).toBe('loginAndRegister')
  // Storing goes on after the route has changed. Without this wait the second start could be
  // handed an empty map and would ask again.
  await first.until(() => first.phone.stored.size)

  const second = await openApp('voraBootPage', { freshStart: true, settings, phone: { stored: first.phone.stored } })
  await second.until(() => second.route() === 'loginAndRegister')
  // Two calls at once must both get the stored answer, not just the one that comes first.
  expect(await Promise.all([second.app.hasConsent(), second.app.hasConsent()])).toEqual([true, true])
})

it('frees the back key when the start is left without an answer', async () => {
  const { app, phone, until, text, settle, route } = await openApp('voraBootPage', { freshStart: true, settings })
  await until(() => text().includes('服务协议与隐私政策'))
  // Two pages are pushed so that back has somewhere to go: from systemConfig to helpCenter. If the
  // question still held the key, the route would stay at systemConfig.
  await app.push('helpCenter')
  await app.push('systemConfig')
  await settle()
  phone.pressBack()
  await settle()
  expect(route()).toBe('helpCenter')
})

it('goes on to the first screen when the database of the phone is broken', async () => {
  // Both are logged in this test: reading fails at the start, and storing fails after the tap on
  // 同意.
  expectError('The local database cannot be read')
  expectError('The consent cannot be stored')
  // A file is there, but its 64 equal bytes are no database. That is another case than an empty
  // map, which is a first start.
  const stored = new Map([['_doc/zarndata.db', new Uint8Array(64).fill(7)]])
  const { until, text, tap, route, app } = await openApp('voraBootPage', {
    freshStart: true,
    settings,
    phone: { stored },
  })
  await until(() => text().includes('服务协议与隐私政策'))
  await tap('同意')
  expect(route()).toBe('loginAndRegister')
  // The answer is still kept in the app's own storage, though the database could not take it.
  expect(app.storage.get('appInit')).toBe('0')
})

it('goes on without a picture or a database that never comes', async () => {
  expectError('No answer within')
  // Must come before openApp(), so that the time limits set during the start run on the fake
  // clock.
  fakeTimers()
  // Replaced on the prototype, so it holds for images made later, too. It has to be put back, as
  // test files share one environment.
  const decoding = vi.spyOn(HTMLImageElement.prototype, 'decode').mockReturnValue(new Promise(() => {}))
  onTestFinished(() => decoding.mockRestore())
  const stored = new Map<string, Uint8Array>()
  // Only this map's get is replaced: whatever file is asked for, the promise stays open.
  stored.get = () => new Promise(() => {}) as never
  const { text, settle } = await openApp('voraBootPage', { freshStart: true, settings, phone: { stored } })
  // Twenty steps of 1000 ms instead of one of 20 seconds: settle() lets the code that waited for
  // one timer run on and start the next before the clock moves again.
  for (let second = 0; second < 20; second++) {
    vi.advanceTimersByTime(1000)
    await settle()
  }
  expect(text()).toContain('服务协议与隐私政策')
})
