/*
 * Starts the app with a chosen newest version on the server and follows the offer, the download
 * and the ways in which either can fail. The simulated phone records dialogs, installs and
 * quitting in `phone.log`, while toasts and progress are read from the page text. Downloads are
 * moved on by hand through `phone.downloads.all`.
 */
import { expect, it, vi } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'

const path = '/sysDownload/versionsUpdate'

/**
 * `options` is spread last and so replaces these defaults whole: a test with its own `seed` no
 * longer has the version record that is set here.
 */
const startWith = (childVersions: string, options: OpenOptions = {}) =>
  openApp('voraBootPage', {
    freshStart: true,
    settings: { startPageDate: { date: 0 } },
    as: 'buyer',
    // With `cacheState` 'T' an update also clears the account; the sign-in as buyer gives it one
    // to clear.
    seed: db => (db.version = { childVersions, cacheState: 'T' }),
    ...options,
  })

const offer = 'question: 新版本 是否更新？'

it('offers a newer version, and quits when it is declined', async () => {
  const { phone, settle } = await startWith('1.3', { phone: { version: '1.2.3' } })
  expect(phone.log).toContain(offer)
  phone.tap('否')
  await settle()
  expect(phone.log).toContain('quit')
})

// The versions are compared as numbers by `parseFloat`: '1.10' becomes 1.1, which is below 1.9;
// '1.2.5' becomes 1.2, which equals the installed one; 'unknown' becomes NaN, and a comparison
// with NaN is false.
it.each([
  ['1.9', '1.10'],
  ['1.2', '1.2.5'],
  ['1.0', 'unknown'],
])('on version %s takes %s for no newer one', async (version, newest) => {
  const { phone, app, until } = await startWith(newest, { phone: { version } })
  await until(() => app.storage.get('appInit') === '0')
  expect(phone.log).not.toContain(offer)
})

it('installs the new package, drops the account and quits', async () => {
  const { app, phone, settle, text } = await startWith('2.0')
  phone.tap('是')
  await settle()
  // 427 of 1000 bytes are 42.7 percent; the page shows 42%, without the fraction.
  phone.downloads.all[0]!.progress(427, 1000)
  await settle()
  expect(text()).toContain('42%')
  // While the download runs, the back key only brings up the request to wait.
  phone.pressBack()
  await settle()
  expect(text()).toContain('正在更新，请稍后...')

  phone.downloads.all[0]!.end(200)
  await settle()
  // `arrayContaining` checks that these entries are there, not their order or what else was
  // logged.
  expect(phone.log).toEqual(
    expect.arrayContaining(['kept awake', 'may sleep', 'installed: phone:_doc/app.apk', 'quit']),
  )
  expect(app.me.isSignedIn).toBe(false)
})

it('goes on after a failed download, as if there were no newer version', async () => {
  const { app, phone, settle, text, until, route } = await startWith('2.0')
  phone.tap('是')
  await settle()
  // Any status but 200 counts as a failure. The start then continues, and the account is still
  // there because it is dropped only after a good download.
  phone.downloads.all[0]!.end(503)
  await settle()
  expect(text()).toContain('下载失败: 503')
  expect(text()).not.toContain('正在下载新版本')
  expect(phone.log).toContain('may sleep')
  expect(app.layers.isOpen('mask')).toBe(false)
  await until(() => text().includes('服务协议与隐私政策'))
  expect(route()).toBe('voraBootPage')
  expect(app.me.isSignedIn).toBe(true)

  // A second query is possible only because the failure released the lock in `goOn`; hence two
  // offers in the log.
  void app.selectVersion(0)
  await settle()
  expect(phone.log.filter(line => line === offer)).toHaveLength(2)
})

it('sends other systems to their store', async () => {
  const { phone, settle } = await startWith('2.0', { phone: { os: 'iOS' } })
  phone.tap('是')
  await settle()
  expect(phone.log.find(line => line.startsWith('opened'))).toMatch('itms-apps://')
})

it('opens the first screen when the server does not answer', async () => {
  // The status 500 makes the request itself fail, which must not keep the user from the first
  // screen.
  const { text, until } = await startWith('', { seed: (_, platform) => platform.delays.push({ path, status: 500 }) })
  expect(text()).toContain('检测更新失败！')
  await until(() => text().includes('服务协议与隐私政策'))
})

it('tells that it quits when the server refuses the version', async () => {
  // Here the server does answer, but with code 0: that leads to the alert and not to the first
  // screen.
  const refuse: OpenOptions['seed'] = (_, platform) => platform.delays.push({ path, answer: { code: 0 } })
  const { app, phone } = await startWith('', { seed: refuse })
  expect(phone.log).toContain('alert: 获取版本信息失败，3秒后自动退出应用！')
  expect(app.storage.get('appInit')).toBe('1')
})

it('looks again for a screen after half an hour at the earliest', async () => {
  const { app, settle, sentTo } = await openApp('my')
  const start = Date.now()
  const clock = vi.spyOn(Date, 'now')
  // The second number is the total of queries so far. Minute 31 sends the first one and restarts
  // the count, so minute 60 is only 29 minutes later and adds none, while minute 62 is 31 minutes
  // later and adds the second.
  for (const [minutes, queries] of [
    [29, 0],
    [31, 1],
    [60, 1],
    [62, 2],
  ]) {
    clock.mockReturnValue(start + minutes! * 60_000)
    app.sonPagecheckVersion()
    await settle()
    expect(sentTo(path)).toHaveLength(queries!)
  }
  // `Date.now` is shared by the whole run, so the real clock has to be put back.
  clock.mockRestore()
})
