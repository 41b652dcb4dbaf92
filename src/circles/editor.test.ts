/*
 * Checks the rules for posts and their red envelopes, first on the plain functions for amounts and
 * markup, then by playing the editor against the simulated platform. The played tests lose, refuse
 * or fail single requests and then count the stored posts and envelopes, so that a repeated
 * attempt neither publishes nor pays twice.
 */
import { expect, it, test } from 'vitest'
import { balanceOf } from '../../local-platform/records/wallet/ledger'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { envelopeFault, totalOf, type EnvelopeKind } from './envelopeForm'
import { markupOf } from './publish'

test.each<[EnvelopeKind, string, string, string | undefined, number | undefined]>([
  [1, '0.5', '3', undefined, 1.5],
  [2, '2', '10', undefined, 2],
  [1, '0.1', '3', undefined, 0.3],
  [1, '0.02', '1', undefined, 0.02],
  [1, '0.019', '1', '你输入的金额有误，必须是数字，小数最多2位', undefined],
  [1, '0.01', '1', '单个红包金额要大于0.02元', 0.01],
  [2, '0.01', '1', '红包总额要大于0.02元', 0.01],
  [1, '1', '0', '红包数量必须是整数且大于0', undefined],
  [1, '1', '2.5', '你输入的个数有误，必须是整数', undefined],
  [1, '', '3', '请输入单个红包金额', undefined],
  [2, '5', '', '请输入红包总数量', undefined],
])('kind %d, amount "%s", count "%s"', (kind, amount, count, fault, total) => {
  expect(envelopeFault({ kind, amount, count })).toBe(fault)
  expect(totalOf({ kind, amount, count })).toBe(total)
})

// The last line gets a break as well, an empty line in between becomes a lone break, and text of
// mere white space leaves nothing.
test.each([
  ['abc\ndef', 'abc<br>def<br>'],
  ['公差 <0.01mm\n\n& 光', '公差 &lt;0.01mm<br><br>&amp; 光<br>'],
  [' \n', ''],
])('sends %j with a break behind each line', (text, sent) => {
  expect(markupOf(text)).toBe(`<div class="userContentText"><div>${sent}</div></div>`)
})

/**
 * Stored content is markup, so a text with special characters must be searched for in its escaped
 * form.
 */
const own = (screen: Awaited<ReturnType<typeof openApp>>, text: string) =>
  screen.platform.db.posts.filter(({ no, content }) => no === '1001' && content.includes(text))

it('publishes a post once although its answer is lost, and escapes what was typed', async () => {
  const screen = await openApp('createDynamicContent', { as: 'buyer' })
  screen.losing.push('/yUsr1003/publishInsert')
  await screen.fill('动态内容', '间隙<0.01mm')
  await screen.tap('返回')
  expect(screen.text()).toContain('填写的内容尚未提交')
  await screen.tap('继续填写')
  await screen.tap('发布')
  expect(screen.text()).toContain('发布成功')
  // The post was stored although its answer got lost; a second one would mean that it had been
  // sent again blindly.
  expect(own(screen, '间隙&lt;0.01mm')).toHaveLength(1)
  expect(localStorage.getItem('circlesCenterUpdate')).toBe('1')
})

it('lets a refused post be corrected', async () => {
  const screen = await openApp('createDynamicContent', { as: 'buyer' })
  screen.platform.delays.push({ path: '/yUsr1003/publishInsert', answer: { code: 0 }, times: 1 })
  await screen.fill('动态内容', '禁词')
  await screen.tap('发布')
  expect(screen.text()).toContain('发布失败')
  await screen.fill('动态内容', '好词')
  await screen.tap('发布')
  expect(own(screen, '好词')).toHaveLength(1)
})

it('pays a red envelope once, where it stopped, and as it was changed since', async () => {
  const screen = await openApp('createDynamicContent', { as: 'buyer' })
  const { db } = screen.platform
  await screen.fill('动态内容', '红包来了')
  await screen.tap('搭载红包')
  await screen.tap('发布')
  await screen.fill('请输入单个金额(元)', '0.5')
  await screen.fill('请输入个数(个)', '3')
  expect(screen.text()).toContain('1.5元')

  expectError('500')
  // Fails the order for both of the next two confirmations, after the envelope has been created.
  screen.platform.delays.push({ path: '/userOrder/addUserOrder', status: 500, times: 2 })
  await screen.tap('确定')
  expect(screen.route()).toBe('createDynamicContent')
  await screen.tap('确定')
  // The second confirmation, with nothing changed, goes on at the order and doesn't create the
  // envelope again.
  expect(screen.sentTo('/usrRedEnvelope/insert')).toHaveLength(1)
  // A changed count makes the envelope out of date: 4 × 0.5 = 2 is now to be paid instead of 1.5.
  await screen.fill('请输入个数(个)', '4')
  await screen.tap('确定')
  const before = balanceOf(screen.platform, '1001')
  screen.phone.tap('余额')
  await screen.settle()
  for (const digit of '246810') await screen.tap(digit)
  expect(screen.route()).toBe('circlesCenter')
  // The 2元 appear as 2000 in the balance but as four shares of 50 in the envelope: the ledger
  // counts thousandths, the shares hundredths.
  expect(before - balanceOf(screen.platform, '1001')).toBe(2000)
  const [post] = own(screen, '红包来了')
  expect(db.envelopes.find(({ postId }) => postId === post!.id)).toMatchObject({
    isPaid: true,
    shares: [50, 50, 50, 50],
  })
  // Three confirmations later there is still a single post.
  expect(own(screen, '红包来了')).toHaveLength(1)
})
