/*
 * Walks through the help, feedback and agreement screens by taps and typed text, against a
 * platform that runs locally. Refusals are prepared in `platform.delays` and lost answers in
 * `losing`, before the tap that they should meet. The tests then look at the text, the route, the
 * requests sent or the feedback table.
 */
import { expect, it, vi } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { fakeTimers } from '../../tests/timers'

it('lets guests read the help, but not send feedback', async () => {
  const screen = await openApp('helpCenter')
  await screen.tap('用户反馈')
  expect(screen.text()).toContain('请登录')
  await screen.tap('确定')

  await screen.tap('账号与安全')
  expect(screen.text()).toContain('获取短信验证码')
  await screen.tap('如何更换手机号码')
  expect(screen.text()).toContain('验证码会发送到原来的手机号码')
  // The text that was open before has to give way to the one just tapped.
  expect(screen.text()).not.toContain('获取短信验证码')
})

async function write(screen: Awaited<ReturnType<typeof openApp>>) {
  await screen.fill('请输入你要反馈的问题', '无法上传图纸')
  await screen.fill('添加描述以便我们提供更好的帮助(不超过200字)', '一直停在99%')
}

it('says what is missing in feedback, and lets the user try again after a refusal', async () => {
  const screen = await openApp('userHelp', { as: 'buyer' })
  await screen.tap('提交')
  expect(screen.text()).toContain('请输入标题')
  await screen.fill('请输入你要反馈的问题', '无法上传图纸')
  // Blanks and line breaks alone count as no content.
  await screen.fill('添加描述以便我们提供更好的帮助(不超过200字)', ' \n')
  await screen.tap('提交')
  expect(screen.text()).toContain('请输入反馈内容')

  await write(screen)
  // Refuses just once, so the second tap succeeds with the fields as they were and nothing typed
  // again.
  screen.platform.delays.push({ path: '/sysFeedback/insert', answer: { code: 0 }, times: 1 })
  await screen.tap('提交')
  expect(screen.text()).toContain('提交失败！')
  await screen.tap('提交')
  expect(screen.text()).toContain('提交成功，客服人员会尽快处理您的问题！')
})

it('sends feedback once and goes on to the list', async () => {
  fakeTimers()
  const screen = await openApp('userHelp', { as: 'company' })
  await write(screen)
  // Only the answer to the insert gets lost; feedback can still be queried. Two taps must lead to
  // a single request all the same.
  screen.losing.push('/sysFeedback/insert')
  await screen.tap('提交')
  await screen.tap('提交')
  expect(screen.sentTo('/sysFeedback/insert')).toEqual([
    { userId: '2001', feedback: '一直停在99%', title: '无法上传图纸' },
  ])
  // The success message stays for a moment before the list opens; faked timers skip that wait.
  vi.advanceTimersByTime(2000)
  await screen.settle()
  expect(screen.route()).toBe('userHelpList')
  expect(screen.text()).toContain('无法上传图纸')
})

it('keeps the last words only when feedback is corrected after a lost answer', async () => {
  const screen = await openApp('userHelp', { as: 'buyer' })
  const { db } = screen.platform
  const before = db.feedback.length
  expectError('Failed to fetch')
  await write(screen)
  // With the query lost as well, the app cannot find out whether its first attempt arrived.
  screen.losing.push('/sysFeedback/insert', '/sysFeedback/query')
  await screen.tap('提交')
  // Empties the array in place, so that whoever holds it sees the change.
  screen.losing.length = 0
  await screen.fill('请输入你要反馈的问题', '无法上传模型')
  await screen.tap('提交')
  expect(screen.text()).toContain('提交成功')
  // Two submissions, one entry: the corrected title replaces the first one.
  expect(db.feedback).toHaveLength(before + 1)
  expect(db.feedback[0]).toMatchObject({ title: '无法上传模型', feedback: '一直停在99%' })
})

it('stays where the user went after sending feedback', async () => {
  fakeTimers()
  const screen = await openApp('userHelp', { as: 'buyer' })
  await write(screen)
  await screen.tap('提交')
  // Leaves while the move to the list is still pending; once its time has come, it must not pull
  // the user away.
  await screen.app.push('helpCenter')
  await screen.settle()
  vi.advanceTimersByTime(2000)
  await screen.settle()
  expect(screen.route()).toBe('helpCenter')
})

it('shows feedback by its state and deletes it only when the server agrees', async () => {
  const screen = await openApp('userHelpList', { as: 'buyer' })
  // The first deletion is refused, so the entry must stay on the screen until the second tap.
  screen.platform.delays.push({ path: '/sysFeedback/delete', answer: { code: 0 }, times: 1 })
  await screen.tap('删除')
  expect(screen.text()).toContain('删除失败！')
  expect(screen.text()).toContain('图纸预览时线条不清楚')
  await screen.tap('删除')
  expect(screen.text()).not.toContain('图纸预览时线条不清楚')

  await screen.tap('已处理')
  await screen.tap('查看')
  expect(screen.route()).toBe('userHelpDetailOne')
  expect(screen.text()).toContain('感谢您的建议')
  await screen.tap('点击查看')
  expect(screen.text()).toContain('我们只做铝合金压铸模')
})

it('shows no empty card where feedback was processed without a word', async () => {
  const screen = await openApp('userHelpList', { as: 'buyer' })
  for (const entry of screen.platform.db.feedback) entry.reply = ''
  await screen.tap('已处理')
  await screen.tap('查看')
  // Proves that the details have been drawn; otherwise the missing card below could just mean that
  // nothing is there yet.
  expect(screen.text()).toContain('点击查看')
  expect(document.querySelector('.card.lines')).toBeNull()
})

it.each([
  [1, '用户服务协议'],
  [2, '隐私政策'],
  [3, '会员服务协议'],
])('shows agreement %i', async (choice, title) => {
  const screen = await openApp('serviceAgreement', { keys: { appRulesMeasures: choice } })
  expect(screen.text()).toContain(title)
})

it('leaves the agreement screen when nothing says what to show', async () => {
  const screen = await openApp('systemConfig')
  // Opens the screen without `appRulesMeasures`, from a screen to which it can return.
  await screen.app.push('serviceAgreement')
  await screen.until(() => screen.route() === 'systemConfig')
  expect(screen.text()).toContain('无效的连接')
  expect(screen.sentTo('/sysAgreement/selectSysAgreement')).toEqual([])
})

it('calls no feedback deleted that the server refuses to show', async () => {
  expectError('系统繁忙')
  // Code 0 is a refusal and not an empty result, so the screen has to offer another try and not
  // report the feedback as gone.
  const refusal = { path: '/sysFeedback/query', answer: { code: 0, msg: '系统繁忙' } } as const
  const { text } = await openApp('userHelpDetail', { seed: (_, { delays }) => void delays.push(refusal) })
  expect(text()).toContain('获取数据失败，点击重试')
})
