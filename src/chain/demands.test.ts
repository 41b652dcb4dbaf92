/*
 * Checks the helpers that read and write a demand's stored texts, then the screens around demands.
 * The screen tests run against a local platform: a user publishes, changes, closes or deletes a
 * demand, or orders on a supply, and the test compares the platform's records with what is shown.
 * Several of them put a path into `losing`, where the platform carries out the call but its answer
 * never arrives. What they guard is that a repeated attempt creates no second record and that the
 * lists still show the real state.
 */
import { expect, test } from 'vitest'
import { fmtDate_two } from '@/helpers/dates'
import { chooseFile } from '../../tests/chooseFile'
import { expectError } from '../../tests/console'
import { openApp, stored } from '../../tests/openApp'
import { linesOf, markupOf, readAnnex, readFileName } from './demand'

test('reads stored names and descriptions', () => {
  // The first part is the size, the second (77) is dropped, and the rest is joined again, so an
  // underscore within the name survives.
  expect(readAnnex('12KB_77_a_b.docx')).toEqual({ size: '12KB', name: 'a_b.docx', suffix: '.docx' })
  expect(readAnnex('')).toEqual({ size: '', name: '', suffix: '' })
  expect(readFileName('12KB_a_b.PDF')).toEqual({ size: '12KB', name: 'a_b.PDF', suffix: '.PDF' })

  // The sample holds a sign that needs escaping and an empty line. That line is stored as a div
  // with a lone br; reading drops a br that ends its block, so the line doesn't count twice.
  const lines = '壁厚<2.5\n\n材料 PC & ABS'
  expect(linesOf(markupOf(lines))).toBe(lines)
  // Mixed markup: text before the first block, a script whose content must vanish, and a br in
  // mid-block that becomes a line break.
  expect(linesOf('第一行<div>第二行<script>alert(1)</script></div><p>第三行<br>第四行</p>')).toBe(
    '第一行\n第二行\n第三行\n第四行',
  )
})

test('closes an open demand and opens a closed one', async () => {
  const screen = await openApp('purchasList', { as: 'company' })
  const states = () => screen.sentTo('/userPurchaseOrders/updateState').map(({ state }) => state)
  // A state that the list doesn't know counts as open.
  const [demand] = screen.platform.db.demands.filter(({ owner }) => owner === '2001')
  // The cast gets a state past the type that the type doesn't allow.
  demand!.state = 'N' as 'T'
  await screen.app.replace('purchasList')
  await screen.settle()
  await screen.tap('禁用')
  expect(states()).toEqual(['F'])
  await screen.tap('公开')
  expect(states()).toEqual(['F', 'T'])
})

test.each([false, true])('takes other taps before the list has been read anew (answer lost: %s)', async isLost => {
  const { app, platform, losing, until, route } = await openApp('purchasList', { as: 'company' })
  const closed = () => [...document.querySelectorAll('.managed-row .band')].length
  const click = (name: string) =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === name)!.click()
  const before = closed()
  // The list can't be read anew within the test, so the additional closed row has to come from the
  // tap itself.
  platform.delays.push({ path: '/userPurchaseOrders/query', ms: 60_000 })
  if (isLost) {
    losing.push('/userPurchaseOrders/updateState')
    expectError('/userPurchaseOrders/updateState')
  }
  click('禁用')
  // With a lost answer the sign to go on is the message; otherwise it is one more row marked as
  // closed.
  await until(() => (isLost ? app.$toast.text.value : closed() === before + 1))
  click('添加')
  await until(() => route() === 'createPurchas')
})

test('deletes a demand after a question', async () => {
  const screen = await openApp('purchasList', { as: 'buyer' })
  const own = () => screen.platform.db.demands.filter(({ owner }) => owner === '1001').length
  const before = own()
  await screen.tap('删除')
  // The first tap merely asks; the record goes with the confirmation.
  expect(own()).toBe(before)
  await screen.tap('确定')
  expect(own()).toBe(before - 1)
  expect(screen.text()).toContain('删除成功！')
})

/**
 * Keys for the form: id 0 starts a new demand, another id edits that one, and the way back leads
 * to the own list.
 */
const editing = (id: number) => ({
  as: 'company' as const,
  keys: { createPurchasId: id, createPurchasForm: 'purchasList' },
})

test('changes a demand, and keeps the pictures and the document that stay', async () => {
  const screen = await openApp('createPurchas', {
    ...editing(508),
    // The name has an underscore of its own, so saving must not cut it. `void` keeps the seed from
    // returning the object.
    seed: db =>
      void Object.assign(
        db.demands.find(({ id }) => id === 508)!,
        { annex: '9KB_5_外壳_图.docx' },
      ),
  })
  expect(screen.text()).toContain('外壳_图.docx')
  await screen.fill('采购数量', '0012')
  await screen.tap('保存')
  const demand = screen.platform.db.demands.find(({ id }) => id === 508)!
  // The quantity loses its leading zeros, '0012' becoming '12', while the document, picture and
  // class keep their stored values.
  expect(demand).toMatchObject({
    materailQty: '12',
    annex: '9KB_5_外壳_图.docx',
    purchaseImage: 'box-0.svg',
    industryTypeName: '模具生产 模具类 模具 注模制造 电子类',
  })
  expect(screen.route()).toBe('purchasList')
})

test('keeps a document beside that of another demand with the same name', async () => {
  const screen = await openApp('createPurchas', editing(508))
  const { demands } = screen.platform.db
  const taken = readAnnex(demands.find(({ annex }) => annex)!.annex).name
  await chooseFile(screen, '上传附件', new File(['plan'], taken))
  await screen.tap('保存')
  // The number goes before the first dot, so 'a.docx' would become 'a(2).docx'. The expectation
  // holds for names with a single dot.
  expect(readAnnex(demands.find(({ id }) => id === 508)!.annex).name).toBe(taken.replace('.', '(2).'))
})

test('publishes a new demand once, as it was corrected after a lost answer', async () => {
  const screen = await openApp('createPurchas', editing(0))
  // The form is still empty here, so publishing stops at the missing contact person.
  await screen.tap('发布')
  expect(screen.text()).toContain('请输入联系人')
  await screen.fill('联系人', '林工')
  await screen.fill('联系电话', '13800001001')
  await screen.fill('产品名称', '测试模具')
  await screen.fill('采购数量', '2')
  await screen.tap('产品描述')
  await screen.fill('请输入产品描述', '第一行\n第二行')
  await screen.tap('确定')
  await screen.tap('所属行业')
  for (const name of ['模具', '注模制造', '汽车类']) await screen.tap(name)
  await screen.tap('收货地址')
  await screen.until(() => screen.text().includes('浙江省'))
  for (const name of ['广东省', '深圳市', '南山区']) await screen.tap(name)
  await screen.tap('截止日期')
  // A date at the end of next year lies in the future whenever the test runs.
  for (const part of [String(new Date().getFullYear() + 1), '12', '31']) await screen.tap(part)
  await screen.tap('确定')

  const { demands } = screen.platform.db
  const before = demands.length
  expectError('Failed to fetch')
  // Losing the query as well leaves the form unable to find out whether its demand arrived. The
  // platform has stored it nevertheless, as the first of `demands`.
  screen.losing.push('/userPurchaseOrders/insert', '/userPurchaseOrders/query')
  await screen.tap('发布')
  expect(screen.text()).toContain('没有可用的网络服务')
  // Emptying the array in place restores the network for the running screen.
  screen.losing.length = 0
  // Some servers write times as texts.
  Object.assign(demands[0]!, { createDate: fmtDate_two(demands[0]!.createDate) })
  await screen.fill('采购数量', '500')
  await screen.tap('发布')
  expect(screen.text()).toContain('发布成功')
  // One record more in spite of two attempts, and it carries the corrected quantity: the second
  // attempt changed the demand that the first had stored.
  expect([demands.length, demands[0]!.materailQty]).toEqual([before + 1, '500'])
  expect(screen.platform.db.demands[0]).toMatchObject({
    owner: '2001',
    productDescription: '<div>第一行</div><div>第二行</div>',
    industryTypeName: '模具生产 模具类 模具 注模制造 汽车类',
    receiptCode: '广东省 深圳市 南山区',
    isChain: 'T',
  })
  expect(stored('purchasListUpdate')).toBe('0')
  expect(screen.text()).toContain('测试模具')
})

test('lists a demand as it was changed, also when no answer has told so', async () => {
  // The form's keys are handed over already here, because the form is pushed later without any.
  const screen = await openApp('purchasList', editing(508))
  await screen.app.push('createPurchas')
  await screen.settle()
  await screen.fill('产品名称', '吹塑桶模')
  screen.losing.push('/userPurchaseOrders/insert')
  expectError('Failed to fetch')
  // The save gets no answer, so the user leaves the form by the back key and confirms. The list
  // must show the stored change all the same.
  for (const button of ['保存', '返回', '离开']) await screen.tap(button)
  expect(screen.route()).toBe('purchasList')
  expect(screen.text()).toContain('吹塑桶模')
})

test('saves nothing while the publisher could not be read, and reads again', async () => {
  const screen = await openApp('createPurchas', {
    ...editing(508),
    // Just the first request fails, so the retry succeeds. Until then there is no button to save
    // with.
    seed: (_db, platform) => platform.delays.push({ path: '/y1001/queryEnterpriseContact', status: 500, times: 1 }),
  })
  expect(screen.text()).toContain('获取信息失败')
  expect(screen.text()).not.toContain('保存')
  await screen.tap('点击重试')
  expect(screen.sentTo('/y1001/queryEnterpriseContact')).toHaveLength(2)
  await screen.tap('保存')
  expect(screen.sentTo('/userPurchaseOrders/insert')).toHaveLength(1)
})

test('an order on a supply reaches its publisher once, also when its answer is lost', async () => {
  const screen = await openApp('chainSupplyOrderDetail', { as: 'friend', keys: { chainSupplyOrderDetailId: 301 } })
  const { platform } = screen
  const before = platform.db.sms.length
  await screen.tap('我要下单')
  await screen.fill('联系人', '陈敏')
  await screen.fill('电话', '13800001002')
  // An address without a domain is refused on the screen; the single insert counted below shows
  // that nothing was sent for it.
  await screen.fill('邮箱', 'chen@')
  await screen.tap('确认')
  expect(screen.text()).toContain('你输入的邮箱格式有误！')
  await screen.fill('邮箱', 'chen@mould.example')
  screen.losing.push('/userPurchaseOrderItem/insert')
  const refusal = { code: 0, msg: '无权查看下单信息' }
  // The refused query keeps the screen from learning, at the first attempt, that the order has
  // arrived. It is refused once, so the second attempt finds the order and sends no other.
  platform.delays.push({ path: '/userPurchaseOrderItem/query', answer: refusal, times: 1 })
  expectError('Failed to fetch')
  await screen.tap('确认')
  expect(screen.text()).toContain('没有可用的网络服务')
  await screen.fill('电话', '13800001009')
  await screen.tap('确认')
  expect(screen.sentTo('/userPurchaseOrderItem/insert')).toHaveLength(1)
  // The phone number was changed after the order had been stored, so the user is told that the
  // change has no effect.
  expect(screen.text()).toContain('上一次已提交成功，之后的修改未生效')
  await screen.tap('确定')
  expect(screen.text()).toContain('下单请求已提交')
  expect(platform.db.sms.length).toBe(before + 1)
  screen.leave()

  // The same platform is passed on, so the seller finds the order that was just placed.
  const seller = await openApp('supplyRecordList', { as: 'company', platform })
  await seller.until(() => seller.app.caches.mNum.num8[0].num === 3)
  await seller.tap('精密注塑模架 大水口 3天出货')
  expect(seller.route()).toBe('supplyRecordDetail')
  expect(seller.text()).toContain('chen@mould.example')
  // Opening the record brings the count from 3 down to 0.
  expect(seller.app.caches.mNum.num8[0].num).toBe(0)
})
