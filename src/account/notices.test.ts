/*
 * Checks the switches for SMS notices: which ones a buyer or a company gets, what a tap sends, and
 * what the screen does when reading or storing fails. The expectations compare what the page shows
 * with the requests and messages that the platform recorded.
 */
import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'

/**
 * The name between the quotes of a switch's label becomes the key, so 接受"研发"短信通知 gives 研发; a label
 * without quotes would throw here.
 */
const shown = () =>
  Object.fromEntries(
    [...document.querySelectorAll('[role=switch]')].map(part => [
      /"(.*)"/.exec(part.getAttribute('aria-label')!)![1],
      part.getAttribute('aria-checked') === 'true',
    ]),
  )

it.each([
  ['buyer', ['项目', '研发', '投资', '求职', '供应', '采购', '好友', '店铺']],
  ['company', ['项目', '研发', '投资', '招聘', '供应', '采购', '企友', '店铺']],
] as const)('offers the notices of a %s', async (as, words) => {
  await openApp('notifyCenter', { as })
  expect(Object.keys(shown())).toEqual(words)
})

it('keeps back what is switched off, and puts a switch back that was not stored', async () => {
  const path = '/sysNotification/updateState'
  const { app, tap, platform, settle, sentTo } = await openApp('notifyCenter', { as: 'buyer' })
  const research = '接受"研发"短信通知'
  await tap(research)
  await tap(research)
  // The first tap switches on (T) and has no id to send yet; the second switches off (F) and must
  // carry one.
  expect(sentTo(path).map(({ id, moduleNo, state }) => [!!id, moduleNo, state])).toEqual([
    [false, 'innovate002', 'T'],
    [true, 'innovate002', 'F'],
  ])
  platform.delays.push({ path, status: 500, times: 1 })
  await tap(research)
  expect([shown().研发, app.$toast.text.value]).toEqual([false, '更新失败！'])

  const before = platform.db.sms.length
  for (const type of [2, 1]) app.getPhone({ type, userType: 0, userNo: '1001' })
  await settle()
  // New messages stand at the front, so the slice takes those added since the count. Two calls
  // bring one message, because innovate002 is off by now.
  expect(platform.db.sms.slice(0, platform.db.sms.length - before).map(({ text }) => text)).toEqual([
    expect.stringContaining('innovate004'),
  ])
})

it('takes no input before the switches were read, and none from guests', async () => {
  const { tap, text } = await openApp('notifyCenter', {
    as: 'buyer',
    seed: (_, { delays }) => delays.push({ path: '/sysNotification/selectList', answer: { code: 0 }, times: 1 }),
  })
  expect(shown()).toEqual({})
  await tap('获取数据失败，点击重试')
  expect(shown().项目).toBe(true)
  expect(text()).not.toContain('你尚未登录')

  const guest = await openApp('notifyCenter')
  expect(guest.text()).toContain('你尚未登录，是否跳转到登录页？')
})
