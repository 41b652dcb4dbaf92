/*
 * Runs requests through a whole app opened on helpCenter, against a local platform whose `delays`
 * entries set how a path answers: late, with a given body or with a status. Most cases follow an
 * answer from post() to what the caller gets: a value, a LostAnswer or a Refusal. Others go on to
 * the toast that sayLost() shows, and the first is about the phone's network state.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { LostAnswer } from './request'

it.each([
  ['ethernet', 1, '已切换到有线网络'],
  ['5g', 3, '已切换到移动网络，请注意流量'],
  ['unknown', 3, '已切换到移动网络，请注意流量'],
] as const)('takes %s for a network', async (type, state, toast) => {
  const { app, phone } = await openApp('helpCenter')
  phone.setNetwork(type)
  expect(app.caches.index.netWorkState).toBe(state)
  expect(phone.log).toContain(`toast: ${toast}`)
})

it.each([
  ['after 30 s', [], 30_000],
  ['a minute after the last of a file has gone', [new File(['…'], 'plan.png')], 60_000],
])('gives up an answer %s', async (_, input_image, patience) => {
  const { app, platform } = await openApp('helpCenter')
  // The clock is faked only after the app has opened, so that opening it still runs on real time.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // An answer after 1,000 s lies far beyond either limit, so what ends the call is the client's
  // own patience.
  platform.delays.push({ path: '/sysFeedback/insert', ms: 1_000_000 })
  const lost = vi.fn()
  app.post('/sysFeedback/insert', { userId: '1001', title: '标题', feedback: '内容', input_image }).catch(lost)
  await vi.advanceTimersByTimeAsync(patience - 1)
  expect(lost).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(lost).toHaveBeenCalledExactlyOnceWith(expect.any(LostAnswer))
})

// The first three are no valid JSON and begin with `<` or `{`; the last one parses, but has
// `error` and `status` without a `code`.
it.each([
  '<!doctype html><p>Bad gateway</p>',
  "<script>top.self.location.href='http://portal.example/sign-in'</script>",
  '{"code":1,"rows":[{"id":"1',
  { status: 500, error: 'Internal Server Error' },
])('takes %j for a lost answer', async answer => {
  const { app, platform } = await openApp('helpCenter')
  platform.delays.push({ path: '/sysFeedback/query', answer })
  await expect(app.post('/sysFeedback/query', { userId: '1001', page: 1 })).rejects.toThrow(LostAnswer)
})

it('says of a file that is too large for the server what is wrong', async () => {
  const { app, platform } = await openApp('helpCenter')
  platform.delays.push({ path: '/sysFeedback/insert', status: 413 })
  const form = { userId: '1001', title: '标题', feedback: '内容', input_image: [new File(['…'], 'plan.png')] }
  expectError('文件过大')
  app.sayLost(await app.post('/sysFeedback/insert', form).catch((error: unknown) => error))
  expect(app.$toast.text.value).toBe('文件过大，无法上传')
})

it('asks for another file in place of one that has changed since it was chosen', async () => {
  const { app, platform } = await openApp('helpCenter')
  const plan = new File(['…'], 'plan.png')
  // post() reads the first byte of each file before it sends the form, so a read that fails ends
  // the call while the platform still knows nothing of it.
  vi.spyOn(plan, 'slice').mockReturnValue({ arrayBuffer: () => Promise.reject(new Error('Changed')) } as never)
  const form = { userId: '1001', title: '标题', feedback: '内容', input_image: [plan] }
  await expect(app.post('/sysFeedback/insert', form)).rejects.toMatchObject({ word: '文件已被修改或删除，请重新选择' })
  expect(platform.db.feedback).not.toContainEqual(expect.objectContaining({ title: '标题' }))
})

// With code 1 a list that is missing or null comes out empty. After a refusal the null is dropped
// instead, so `rows` is undefined and can't pass for an empty page.
it.each([
  [{ code: 1 }, []],
  [{ code: 1, rows: null }, []],
  [{ code: 0, rows: null }, undefined],
])('reads the rows of %j as %j', async (answer, rows) => {
  const { app, platform } = await openApp('helpCenter')
  platform.delays.push({ path: '/sysFeedback/query', answer })
  expect((await app.post('/sysFeedback/query', { userId: '1001', page: 1 })).rows).toEqual(rows)
})

it('says once that a tap got no answer', async () => {
  const { app } = await openApp('helpCenter')
  expectError('/sysDescDoc/query')
  const show = vi.spyOn(app.$toast, 'show')
  app.sayLost(new LostAnswer('/sysDescDoc/query'))
  // The toast already has this text, so the second call logs its error but shows nothing.
  app.sayLost(new LostAnswer('/sysDescDoc/query'))
  expect(show).toHaveBeenCalledExactlyOnceWith('没有可用的网络服务，请检查网络配置')
})
