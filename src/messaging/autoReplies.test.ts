/*
 * Runs the page of a shop's automatic replies against a simulated platform, by tapping and filling
 * as a user would. The checks compare what was sent with what the page then shows, mostly around
 * the default reply and the switch that depends on it. Failures are staged by queueing answers in
 * `platform.delays`, by naming paths in `silent`, or by wrapping `platform.call`.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'

const insert = '/sysAutoResponse/insert'
const state = '/usrShop/updateAutoResponseState'
const open = (options: OpenOptions = {}) => openApp('autoSendList', { as: 'company', ...options })
const isOn = () => document.querySelector('[role=switch]')!.getAttribute('aria-checked') === 'true'
/**
 * Looks only inside the given row, counted from 0, since the rows repeat the same button texts.
 */
const button = (row: number, text: string) =>
  [...document.querySelectorAll<HTMLElement>('.sliding-rows li')[row]!.querySelectorAll('button')].find(
    each => each.textContent.trim() === text,
  )!

it('keeps the default mark of a reply whose text is changed', async () => {
  const { fill, tap, sentTo, settle, text, platform } = await open()
  expect(document.querySelector('.sliding-rows li')!.textContent).toContain('默认')
  button(0, '编辑').click()
  await settle()
  await fill('请输入自动回复内容....', '稍后回复您')
  await tap('保存')
  // A changed text goes out through the insert path too, so the mark must be sent along.
  expect(sentTo(insert)).toMatchObject([{ isDefault: 'T', autoResponse: '稍后回复您', companyNo: '2001' }])
  expect(text()).toContain('稍后回复您')
  // Still three replies: the edited one was replaced, not added to.
  expect(platform.db.autoReplies.filter(({ owner }) => owner === '2001')).toHaveLength(3)

  button(1, '设为默认').click()
  await settle()
  // The new default has moved to the first row, so the delete below hits the default reply.
  expect(document.querySelector('.sliding-rows li')!.textContent).toContain('现货当天发出')
  button(0, '删除').click()
  await settle()
  expect(sentTo('/sysAutoResponse/delete')).toMatchObject([{ isDefault: 'T', shopId: 'S2001' }])
  // Without its default the shop answers nothing, so the switch goes off though two replies
  // remain.
  expect([document.querySelectorAll('.sliding-rows li').length, isOn()]).toEqual([2, false])
})

it('reads the replies before one is added, if that had failed', async () => {
  expectError('The server refused')
  const { tap, fill, sentTo, app } = await open({
    // Only the first read of the list is refused; the next one gets the real answer.
    seed: (_db, platform) =>
      platform.delays.push({ path: '/sysAutoResponse/queryList', answer: { code: 0 }, times: 1 }),
  })
  await tap('添加')
  await fill('请输入自动回复内容....', ' \n')
  await tap('保存')
  expect(app.$toast.text.value).toBe('请输入回复内容')
  await fill('请输入自动回复内容....', '新的')
  await tap('保存')
  // A single insert shows that the blank text was never sent. 'F' shows that the existing replies
  // were known by then; an empty list would have made this one the default.
  expect(sentTo(insert)).toMatchObject([{ isDefault: 'F' }])
})

it('makes the first reply of a shop the default one, without which it answers nothing', async () => {
  const { tap, fill, sentTo, text } = await open({ as: 'buyer' })
  await tap('自动回复设置')
  expect(text()).toContain('请从下面选择一条默认回复的内容')
  // With no reply to choose from, the tap sends nothing and the switch stays off.
  expect([sentTo(state), isOn()]).toEqual([[], false])
  await tap('确定')
  await tap('添加')
  await fill('请输入自动回复内容....', '您好')
  await tap('保存')
  expect(sentTo(insert)).toMatchObject([{ isDefault: 'T', craftsmanId: '1001' }])
  await tap('自动回复设置')
  expect(sentTo(state)).toEqual([{ shopId: '1001', autoResponseState: 'T' }])
  expect(isOn()).toBe(true)
})

// Two ways to fail: an answer that refuses, and an HTTP error.
it.each([{ answer: { code: 0 } }, { status: 500 }])(
  'puts the switch back when the shop keeps its state',
  async failure => {
    const { tap, app, platform } = await open()
    platform.delays.push({ path: state, ...failure })
    await tap('自动回复设置')
    expect([isOn(), app.$toast.text.value]).toEqual([true, '更新失败！'])
  },
)

it('takes answers that say nothing for success', async () => {
  const { tap, app, settle, silent } = await open()
  // These three paths answer without saying whether they succeeded; the empty toast at the end
  // shows that no failure was reported.
  silent.push(state, '/sysAutoResponse/updateIsDefaultState', '/sysAutoResponse/delete')
  await tap('自动回复设置')
  expect(isOn()).toBe(false)
  button(1, '设为默认').click()
  await settle()
  button(2, '删除').click()
  await settle()
  expect([document.querySelectorAll('.sliding-rows li').length, app.$toast.text.value]).toEqual([2, ''])
})

it('adds a reply once, also when the answer is lost on the way', async () => {
  const { tap, fill, platform, sentTo, route } = await open()
  await tap('添加')
  await fill('请输入自动回复内容....', '只有一条')
  const { call } = platform
  platform.call = async (path, ...rest) => {
    // The real call runs first, so the reply is stored although the page gets a 500.
    const answer = await call(path, ...rest)
    if (path !== insert) return answer
    // Puts the real call back, so that only one answer is lost.
    platform.call = call
    return { status: 500, body: null }
  }
  await tap('保存')
  // One insert and the return to the list: the page found the stored reply instead of sending it
  // again.
  expect([route(), sentTo(insert).length]).toEqual(['autoSendList', 1])
})

it('leads nobody away who has gone back while the replies were read', async () => {
  const { app, phone, platform, tap, text, until, route } = await openApp('helpCenter', { as: 'company' })
  platform.delays.push({ path: '/sysAutoResponse/queryList', ms: 300, times: 2 })
  void app.push('autoSendList')
  await until(() => text().includes('添加'))
  // Awaited only after the press on back, so that the press falls while the tap is still at work.
  const tapped = tap('添加')
  phone.pressBack()
  await tapped
  expect(route()).toBe('createAutoSend')
  expect(app.leadsBackTo('autoSendList')).toBe(true)
})
