/*
 * Checks what the app does when the server no longer knows the session. `openWithoutSession` lets
 * the start finish before it ends the session, so the first refusal comes from a request of the
 * test itself. The tests then follow the question to sign in again: when it appears, how often,
 * and what it says.
 */
import { expect, it } from 'vitest'
import { findPerson } from '../../local-platform/records/account/accounts'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'

/**
 * Given options win over the buyer, so an explicit `as: undefined` opens the app as a visitor.
 */
async function openWithoutSession(options: OpenOptions = {}) {
  const screen = await openApp('userHelp', { as: 'buyer', ...options })
  // What the start reads last would tell of the loss, too.
  if (screen.app.me.isSignedIn) await screen.until(() => screen.sentTo('/adbMessages/searchJobChatListPage').length)
  await screen.settle()
  expectError('SignedOut')
  screen.endSession()
  return { ...screen, isAsked: () => screen.app.alertBox.isOpen }
}

it('asks to sign in again, and loses nothing before the user agrees', async () => {
  const { app, fill, isAsked, phone, route, tap, text, until } = await openWithoutSession()
  await fill('请输入你要反馈的问题', '无法上传图纸')
  await fill('添加描述以便我们提供更好的帮助(不超过200字)', '一直停在99%')
  // Cancelling comes first: the second round shows that the text is still in the form and that the
  // next attempt asks again.
  for (const answer of ['取消', '确定']) {
    await tap('提交')
    await until(isAsked)
    expect(text()).toContain('登录已过期，是否重新登录？填写的内容不会保留。')
    expect(document.querySelector('textarea')!.value).toBe('一直停在99%')
    await tap(answer)
  }
  await until(() => phone.log.includes('reload'))
  expect([route(), app.me.isSignedIn]).toEqual(['loginAndRegister', false])
})

it('asks once for all that was on its way', async () => {
  const { app, isAsked, platform, settle, until } = await openWithoutSession()
  // The first request is answered 50 ms late, so its refusal arrives after the question raised by
  // the other one was cancelled, and must not raise it again.
  platform.delays.push({ path: '/sysFeedback/query', ms: 50 })
  const refusals = [
    app.post('/sysFeedback/query', { userId: '1001' }),
    app.post('/usrShop/updateAutoResponseState', { shopId: '1001', autoResponseState: 'F' }),
  ].map(answer => answer.catch(String))
  await until(isAsked)
  app.alertBox.cancel()
  await Promise.all(refusals)
  await settle()
  expect(isAsked()).toBe(false)
})

it('speaks neither of a loss while nothing but a password is entered, nor of the failure', async () => {
  const { app, text, until, isAsked } = await openWithoutSession()
  app.lookImage('/a.png')
  // This promise never settles, so the mask is still up when the session's loss is noticed.
  void app.withMask('', () => new Promise(() => {}))
  app.verifyPayPassword(10)
  app.post('/sysFeedback/query', { userId: '1001' }).catch(() => app.tell('获取信息失败'))
  await until(isAsked)
  expect(text()).toContain('登录已过期')
  expect(text()).not.toMatch(/不会保留|获取信息失败/)
})

it('takes no answer from before the sign-in for a word on the new session', async () => {
  const { app, isAsked, platform, settle } = await openWithoutSession()
  // The 401 is held back for 20 ms, so that the sign-in below comes in between. The request still
  // fails, but the new session must not be questioned for it.
  platform.delays.push({ path: '/sysFeedback/query', ms: 20, status: 401 })
  const late = app.post('/sysFeedback/query', { userId: '1001' })
  await app.initAccount({ data: findPerson(platform.db, '1001')! })
  await expect(late).rejects.toThrow('/sysFeedback/query')
  await settle()
  expect(isAsked()).toBe(false)
})

it('leaves visitors alone', async () => {
  const { app, isAsked, settle } = await openWithoutSession({ as: undefined })
  await expect(app.post('/sysFeedback/query', { userId: '1001' })).rejects.toThrow('/sysFeedback/query')
  await settle()
  expect(isAsked()).toBe(false)
})
