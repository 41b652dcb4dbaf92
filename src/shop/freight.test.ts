/*
 * Follows freight templates from the merchant's editor to the postage a buyer pays, on the local
 * test platform. The tests tap through the screens, then compare the forms sent and the platform's
 * records with what is expected. Where a buyer has to meet the merchant's template, the goods
 * record is pointed at it directly in the platform's database. The last cases need no screen and
 * run stored rules through `readRules` alone.
 */
import { expect, it } from 'vitest'
import { handOverDraft } from '@/mall/draft'
import { sellerOf } from '../../local-platform/records/mall/goods'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { mainland, newRules, readRules, type FreightRule } from './freight/rules'

const openList = (options: OpenOptions = {}) => openApp('expressMain', { as: 'company', ...options })

/**
 * The rules travel as one JSON text inside the form. Without a sent form this throws, which fails
 * the test.
 */
const rulesSent = (form?: Record<string, unknown>): FreightRule[] => JSON.parse(String(form!.usrCarryModeStr))
const templateNamed = ({ platform }: Awaited<ReturnType<typeof openList>>, name: string) =>
  platform.db.fareTemplates.find(({ templateName, owner }) => templateName === name && owner === '2001')!

it('leads from a new rule to what an order costs', async () => {
  const screen = await openList()
  const { tap, fill, text, platform } = screen
  await tap('新建模板')
  await tap('保存')
  expect(text()).toContain('请输入模板名称')
  await tap('模板名称')
  await fill('请输入模板名称', '包邮模板')
  await tap('确定')
  // The built-in name is refused and the panel stays open, so the next name goes into the same
  // field.
  expect(text()).toContain('该名称已被系统使用')
  await fill('请输入模板名称', '顶针小包')
  await tap('确定')
  await tap('发货地')
  await screen.until(() => text().includes('浙江省'))
  await tap('确定')
  expect(text()).toContain('请选择发货地')
  for (const place of ['浙江省', '宁波市', '余姚市']) await tap(place)

  // This opens the mainland's rule, whose region text begins with these names.
  await tap('北京、安徽省')
  await tap('按件计费')
  // 10.555 has three decimals where two are the most, so the rule is refused until the fee becomes
  // 10.5.
  for (const [label, value] of Object.entries({ 首件数: '2', 首件费用: '10.555', 每增加: '3', 增加费用: '2.5' })) {
    await fill(label, value)
  }
  await tap('确定')
  expect(text()).toContain('首件费用必须是数字,小数最多精确到两位')
  await fill('首件费用', '10.5')
  await tap('确定')
  // Leaving with 返回 instead of 确定 drops the choice of 包邮, so 海南 must still have its initial rule
  // in the form sent below.
  await tap('海南')
  await tap('包邮')
  await tap('返回')
  await tap('保存')
  expect(screen.route()).toBe('expressMain')
  expect(text()).toContain('顶针小包')
  const [form] = screen.sentTo('/usrFareTemplate/insert')
  expect(form).toMatchObject({ companyNo: '2001', shopAddr: '浙江省 宁波市 余姚市', templateType: '2' })
  // The mainland's rule is the last one and the only one changed, hence both lists are compared
  // without their last entry.
  expect(rulesSent(form).slice(0, -1)).toEqual(newRules().slice(0, -1))

  const goods = platform.db.goods.find(row => sellerOf(row) === '2001' && row.state === 5 && row.shopState === 5)!
  goods.templateId = templateNamed(screen, '顶针小包').id
  // The buyer gets the merchant's platform, as the new template exists only in its records.
  const buyer = await openApp('usrAddress', { as: 'buyer', platform })
  const [sku] = goods.comShopSpecList!
  const draft = { shopName: '精锐模具', saleType: 1, isShop: 5, isType: 1, goodsUser: '2001', shopType: 4 } as const
  const chosen = { gImg: '', gName: goods.goodsName, gSpec: JSON.parse(String(sku!.specName)), gCount: 9, gPrice: '1' }
  void handOverDraft(buyer.app, { ...draft, goodsNo: goods.goodsNo, goods: [chosen] }, 'confirmOrderMessageOne')
  await buyer.settle()
  await buyer.tap('付款')
  // Nine pieces: the first 2 cost 10.5, the other 7 make three begun steps of 3 at 2.5 each, so
  // 10.5 + 7.5 = 18.
  expect(buyer.sentTo('/userOrder/addUserOrder')).toMatchObject([{ postage: '18' }])
})

it('sends free from an amount on, by the price of what was chosen', async () => {
  const screen = await openApp('usrAddress', { as: 'buyer' })
  const { db } = screen.platform
  const goods = db.goods.find(row => sellerOf(row) === '2001' && row.comShopSpecList?.length === 4)!
  goods.templateId = db.fareTemplates.find(row => row.owner === '2001' && row.templateName === '满199元包邮')!.id
  const gPrice = Number(goods.comShopSpecList!.at(-1)!.price)
  // The smallest count that reaches 199 at the chosen specification's price: at 60 it would be 4,
  // for 240.
  const gCount = Math.ceil(199 / gPrice)
  // The same count at the goods' general price has to stay below 199, else the test could not tell
  // which of the two prices decides.
  expect(gCount * Number(goods.shopPrice)).toBeLessThan(199)
  const draft = { shopName: '', saleType: 1, isShop: 5, isType: 1, goodsUser: '2001', shopType: 4 } as const
  const chosen = { gImg: '', gName: '', gSpec: [], gCount, gPrice }
  void handOverDraft(screen.app, { ...draft, goodsNo: goods.goodsNo, goods: [chosen] }, 'confirmOrderMessageOne')
  await screen.settle()
  expect(screen.text()).toContain('运费:￥0')
})

it('neither shows nor saves rules before the stored ones were read', async () => {
  const screen = await openList()
  // Two refusals cover the reading when the template opens and the one that the first save starts.
  // The tap on 海南 then starts a third, which succeeds.
  const refusal = { path: '/usrCarryMode/queryDetails', answer: { code: 0 }, times: 2 } as const
  screen.platform.delays.push(refusal)
  // Copied before anything is saved, so that a save cannot change the expected rules as well.
  const { rules } = structuredClone(templateNamed(screen, '标准快递'))
  await screen.tap('标准快递')
  await screen.tap('保存')
  expect(screen.text()).toContain('获取信息失败')
  await screen.tap('海南')
  expect(screen.text()).not.toContain('修改配送方式')
  expect(screen.sentTo('/usrFareTemplate/insert')).toEqual([])
  await screen.tap('保存')
  // What is sent equals what was stored, so the initial rules have not taken its place.
  expect(rulesSent(screen.sentTo('/usrFareTemplate/insert')[0])).toEqual(rules)
})

it('makes one template when the answer is lost', async () => {
  const keys = { createExpressId: 0, createExpressName: '新建运费模板' }
  const screen = await openApp('createExpress', { as: 'company', keys })
  await screen.tap('模板名称')
  await screen.fill('请输入模板名称', '样板')
  await screen.tap('确定')
  await screen.tap('发货地')
  await screen.until(() => screen.text().includes('上海市'))
  await screen.tap('上海市')
  await screen.tap('确定')
  const before = screen.platform.db.fareTemplates.length
  expectError('500')
  expectError('Failed to fetch')
  const list = '/usrFareTemplate/query'
  screen.losing.push('/usrFareTemplate/insert')
  // With the insert's answer lost and a query of the list failing too, the first save cannot
  // confirm the template and stays on the form.
  screen.platform.delays.push({ path: list, times: 1 }, { path: list, status: 500, times: 1 })
  await screen.tap('保存')
  expect(screen.route()).toBe('createExpress')
  screen.losing.length = 0
  await screen.tap('保存')
  expect(screen.app.$toast.text.value).toBe('保存成功')
  // The second save must recognise the template that the first one made: one more record than
  // before, not two.
  expect(screen.platform.db.fareTemplates).toHaveLength(before + 1)
})

it('deletes templates that no goods needs, and never the built-in one', async () => {
  const screen = await openList()
  // The question is confirmed only if it appears, since a refused removal shows a message instead.
  // A row without a button is left alone.
  const remove = async (name: string) => {
    const row = [...document.querySelectorAll('.row')].find(each => each.textContent.includes(name))!
    row.querySelector<HTMLElement>('.btn')?.click()
    await screen.settle()
    if (screen.text().includes('确认删除？')) await screen.tap('确定')
  }
  await remove('标准快递')
  expect(screen.text()).toContain('有商品正在使用该模板，不能删除')
  await remove('样品全国包邮')
  expect(screen.text()).not.toContain('样品全国包邮')
  // Nothing may come of this, as the next line still needs the template in the list to open it.
  await remove('包邮模板')
  await screen.tap('包邮模板')
  expect(screen.text()).not.toContain('保存')
  await screen.tap('海南')
  expect(screen.text()).not.toContain('修改配送方式')
})

// An amount other than 0 decides for type 2, even beside a number of pieces, as in the last case
// with 5 and 99. With an amount of 0 the pieces count, as type 1.
it.each([
  [
    { pieceNo: '5', amount: 0 },
    { isInclPostageByifType: '1', pieceNo: '5', amount: '0' },
  ],
  [
    { pieceNo: '0', amount: 99.5 },
    { isInclPostageByifType: '2', pieceNo: '0', amount: '99.5' },
  ],
  [
    { pieceNo: '5', amount: 99 },
    { isInclPostageByifType: '2', amount: '99' },
  ],
])('keeps the condition %o when it is read and stored again', (condition, expected) => {
  const fees = { firstPiece: 1, firstAmount: 8, secondPiece: 1, secondAmount: 2 }
  const stored = { region: mainland, carryWay: 2, isInclPostageByif: 'T', ...fees, ...condition }
  // The unknown region 火星 is left out, and the mainland stays last, where `at(-1)` finds it.
  const once = readRules([stored, { region: '火星', carryWay: 1 }])
  expect(once.at(-1)).toMatchObject(expected)
  // Reading its own result must change nothing: the first pass turns numbers into texts and clears
  // the other threshold, so the second finds one condition only.
  expect(readRules(once)).toEqual(once)
})
