/*
 * Drives the goods editor and goods list of a company against a simulated platform, and checks two
 * helpers directly: the judgement of wholesale ranges and the store of spec names. Most editor
 * tests start from `openStored`, change something by visible labels, tap 发布 and compare the
 * platform's row with a copy taken earlier. The editor has nested pages, where a table or range is
 * saved into the specs page or the editor first and reaches the server only with 发布. Several tests
 * therefore need two taps on 保存 before they publish.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import type { Goods } from '../../local-platform/records/mall/goods'
import { takeFromStock } from '../../local-platform/records/mall/terms'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'
import { givePicture } from '../../tests/pictures'
import { tapRow } from '../../tests/slidRows'
import { tiersFault } from './specs/tiers'
import { useSpecNames } from './specs/useSpecNames'

/**
 * Company 2001 is the one that these tests sign in as; state 1 means that its own shop approved
 * the goods.
 */
const isOwn = ({ companyNo, shopAuditState }: Goods) => companyNo === '2001' && shopAuditState === 1

/**
 * Picks the first approved goods that `isMeant` accepts and opens it in the editor. `goods` is the
 * platform's live row, which saving changes, while `stored` is a deep copy from before; comparing
 * the two shows what was changed.
 */
async function openStored(isMeant: (goods: Goods) => unknown, failures: object[] = []) {
  const screen = await openApp('eShopGoodsList', { as: 'company' })
  const goods = screen.platform.db.goods.find(row => isOwn(row) && isMeant(row))!
  // Failures have to be queued before the editor opens, as opening it sends the read that they are
  // meant for.
  screen.platform.delays.push(
    ...failures.map(failure => ({ path: '/yUsr1014/queryShopGoods' as const, ...failure, times: 1 })),
  )
  await screen.app.open('eCreateGoods', { Id: goods.id })
  await screen.settle()
  return { ...screen, goods, stored: structuredClone(goods) }
}

it('keeps the words searched for until another tab is chosen', async () => {
  const { fill, tap } = await openApp('eShopGoodsList', { as: 'company' })
  const words = () => document.querySelector<HTMLInputElement>('[type=search]')!.value
  await fill('搜索', '导柱')
  // This tab is the current one already, so the words stay; only the move to the other tab clears
  // them.
  await tap('店铺')
  expect(words()).toBe('导柱')
  await tap('商城')
  expect(words()).toBe('')
})

it('sends back what was stored when a goods is saved untouched, less what was bought meanwhile', async () => {
  const screen = await openStored(goods => goods.usrGoodsSpecBatchList?.length && goods.midTypeCom)
  const { goods } = screen
  // A sale while the editor is open. The copy is taken after it, so with 100 pieces read and 5
  // sold the row must end at 95; an editor that sent its old stock back would restore 100 and fail
  // the comparison.
  takeFromStock(goods, String(goods.comShopSpecList![0]!.specName), 5)
  const stored = structuredClone(goods)
  await screen.tap('发布')
  expect(screen.route()).toBe('eShopGoodsList')
  // Both totals are taken from the saved row itself, which leaves them out of the comparison.
  expect(goods).toEqual({ ...stored, shopUserQty: goods.shopUserQty, userQty: goods.userQty })
  expect(screen.sentTo('/yUsr1014/insertUsrShopGoodsPro')).toMatchObject([
    { id: stored.id, goodsNo: stored.goodsNo, goodsImage: stored.goodsImage, detailsImage: stored.detailsImages },
  ])
})

it('saves a goods whose pictures a colleague has replaced meanwhile', async () => {
  const { goods, stored, tap, route } = await openStored(goods => goods.detailsImages)
  // Changes the live row after the editor has read it; what the editor holds must win.
  Object.assign(goods, { goodsImage: 'spring.svg', detailsImages: '' })
  await tap('发布')
  expect(route()).toBe('eShopGoodsList')
  expect(goods).toMatchObject({ goodsImage: stored.goodsImage, detailsImages: stored.detailsImages })
})

it('takes no word and saves nothing before a stored goods was read', async () => {
  const screen = await openStored(goods => goods.goodsName, [{ answer: { code: 0 } }])
  expect(screen.text()).toContain('获取商品信息失败')
  // With the failure used up, this tap reads the goods again instead of opening the dialog for the
  // name.
  await screen.tap('商品名称')
  expect(screen.text()).toContain(screen.stored.goodsName)
  expect(document.querySelector('.van-dialog')).toBeNull()
  expect(screen.sentTo('/yUsr1014/insertUsrShopGoodsPro')).toEqual([])
})

it('needs only a second tap when the freight templates could not be read at first', async () => {
  const screen = await openApp('eShopGoodsList', { as: 'company' })
  screen.platform.delays.push({ path: '/usrFareTemplate/query', answer: { code: 0 }, times: 1 })
  await screen.app.open('eCreateGoods', { Id: screen.platform.db.goods.find(isOwn)!.id })
  await screen.settle()
  // The first tap is refused but gets the templates read again, so the second one finds the goods'
  // template.
  await screen.tap('发布')
  expect(screen.text()).toContain('请选择运费模板')
  await screen.tap('发布')
  expect(screen.route()).toBe('eShopGoodsList')
})

it('publishes no price that the filter hid from the check, and no goods without a combination', async () => {
  const screen = await openStored(goods => goods.comShopSpecList!.length > 2)
  const openTable = async () => {
    await screen.tap('商品规格')
    await screen.tap('规格明细')
  }
  await openTable()
  await screen.fill('价格', '-5')
  await screen.tap('保存')
  expect(screen.text()).toContain('价格填写错误，只能是数字，小数最多2位')
  // Choosing another value in the filter hides the row with the wrong price. The table can then be
  // saved, so 发布 has to look at all rows again.
  const [first] = document.querySelectorAll<HTMLElement>('.sku-filters button')
  first!.click()
  await screen.settle()
  document.querySelectorAll<HTMLElement>('.sku-filters .chip-list button')[1]!.click()
  await screen.settle()
  await screen.tap('保存')
  await screen.tap('保存')
  await screen.tap('发布')
  expect(screen.text()).toContain('商品规格明细信息尚未填写完整，请检查')

  await openTable()
  await screen.tap('全选')
  // 全选 toggles. If the first tap selected everything, a second one is needed to end with no
  // combination at all.
  if (document.querySelector('.sku [aria-checked=true]')) await screen.tap('全选')
  await screen.tap('保存')
  await screen.tap('保存')
  await screen.tap('发布')
  expect(screen.text()).toContain('请设置商品规格明细')
  expect(screen.sentTo('/yUsr1014/insertUsrShopGoodsPro')).toEqual([])
})

it('takes no blanks for a description', async () => {
  // `Object.assign` returns the goods, which is truthy, so this both accepts the first own goods
  // and empties its description before the editor reads it.
  const screen = await openStored(goods => Object.assign(goods, { detailsImages: '', detailsContent: '' }))
  await screen.fill('请输入', ' \n')
  await screen.tap('发布')
  expect(screen.text()).toContain('商品详情不能为空')
})

it('lets a line of spec values end behind any of them', async () => {
  const screen = await openStored(goods => goods.comShopSpecList!.length > 2)
  await screen.tap('商品规格')
  // The zero-width space behind the comma is where a browser may break the line.
  expect(screen.text()).toMatch(/[^,]+,\u200B[^,]+/)
})

it('changes no spec, price or range before "保存"', async () => {
  const screen = await openStored(goods => goods.usrGoodsSpecBatchList?.length && goods.comShopSpecList!.length > 2)
  const { goods, stored } = screen
  await screen.tap('商品规格')
  await screen.tap('规格值')
  // Toggles one value, so the table no longer fits the chosen specs and loses its mark 已设置.
  document.querySelector<HTMLElement>('.entries button')!.click()
  await screen.tap('保存')
  expect(document.querySelector('.sub-page')!.textContent).not.toContain('已设置')
  screen.phone.pressBack()
  await screen.settle()
  // Confirms that the change is dropped; what is published must then equal the stored goods.
  await screen.tap('确定')
  await screen.tap('发布')
  expect(goods).toEqual({ ...stored, shopUserQty: goods.shopUserQty })
})

it('asks before it drops the prices that were typed into a table or a range', async () => {
  const screen = await openStored(goods => goods.usrGoodsSpecBatchList?.length && goods.comShopSpecList!.length > 2)
  async function typeAndLeave(label: string) {
    await screen.fill(label, '77')
    screen.phone.pressBack()
    await screen.settle()
    expect(screen.text()).toContain('填写的内容尚未保存')
    await screen.tap('取消')
    // After 取消 the typed number must still stand in its field, and it is read from the inputs
    // because text content doesn't include their values.
    expect([...document.querySelectorAll('input')].map(({ value }) => value)).toContain('77')
  }
  await screen.tap('商品规格')
  await screen.tap('规格明细')
  await typeAndLeave('价格')
  await screen.tap('保存')
  await screen.tap('保存')
  await screen.tap('批发数值')
  await typeAndLeave('最高数量')
})

it('keeps a table that was saved for the same specs, and asks before it is left', async () => {
  const screen = await openStored(goods => goods.comShopSpecList!.length > 2)
  await screen.tap('商品规格')
  await screen.tap('规格明细')
  // The blank at the end must not make the price check refuse the number.
  await screen.fill('价格', '99 ')
  await screen.tap('保存')
  // The first step back leaves the specs page, whose table is saved; the second would leave the
  // editor, which asks first.
  screen.phone.pressBack()
  await screen.settle()
  screen.phone.pressBack()
  await screen.settle()
  await screen.tap('继续填写')
  await screen.tap('发布')
  expect(screen.goods.comShopSpecList!.some(({ price }) => Number(price) === 99)).toBe(true)
})

it.each([
  ['chosen again before', true, false],
  ['changed after, but not saved', false, true],
])('publishes the prices that were last saved when spec values are %s', async (_, isBefore, isAfter) => {
  const screen = await openStored(goods => goods.comShopSpecList!.length > 2)
  async function chooseValues(isOther: boolean) {
    await screen.tap('规格值')
    // Toggling a value makes the choice differ from the one that the saved table belongs to;
    // without it the same values are saved again.
    if (isOther) document.querySelector<HTMLElement>('.entries button')!.click()
    await screen.tap('保存')
  }
  await screen.tap('商品规格')
  if (isBefore) await chooseValues(false)
  await screen.tap('规格明细')
  await screen.fill('价格', '99')
  await screen.tap('保存')
  if (isAfter) await chooseValues(true)
  screen.phone.pressBack()
  await screen.settle()
  // The question comes only when something is unsaved, which depends on the case.
  if (screen.text().includes('尚未保存')) await screen.tap('确定')
  await screen.tap('发布')
  expect(screen.goods.comShopSpecList!.some(({ price }) => Number(price) === 99)).toBe(true)
})

it('publishes nothing while a detail picture is still being made ready', async () => {
  // A decoding that never ends keeps the picture in preparation, so the mask must stay open over
  // the page.
  const decoding = vi.spyOn(HTMLImageElement.prototype, 'decode').mockReturnValue(new Promise(() => {}))
  // The spy sits on the shared prototype and would otherwise hold up pictures in later tests.
  onTestFinished(() => decoding.mockRestore())
  const screen = await openStored(goods => goods.comShopSpecList?.length)
  await givePicture(screen, '添加图片')
  expect(screen.app.layers.isOpen('mask')).toBe(true)
})

it('saves no wholesale range without specs, and none without their prices', async () => {
  const screen = await openStored(goods => !goods.usrGoodsSpecBatchList?.length)
  await screen.tap('批发数值')
  await screen.tap('添加规格')
  await screen.fill('请输入最低数量', '10')
  // One message for each round: nothing chosen, the picker opened but saved empty, and all specs
  // chosen without prices. The last round saves twice, first the picker and then the range.
  const refusals = ['请选择规格', '请选择规格', '有规格尚未设置价格，请设置']
  for (const [at, step] of [undefined, '所属规格', '全选'].entries()) {
    if (step) await screen.tap(step)
    if (step === '全选') await screen.tap('保存')
    await screen.tap('保存')
    expect(screen.app.$toast.text.value).toBe(refusals[at])
    // Closes the message so that the next round can't pass on the text of this one.
    screen.app.$toast.close()
  }
})

it('leaves a long list of goods where it stands when a later one goes off the shelf, or to a mall', async () => {
  // Every element claims a height of 800 until the list has loaded its thirteenth row, which has
  // index 12.
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(800)
  const screen = await openApp('eShopGoodsList', { as: 'company' })
  // Looks the row up anew at each call, since the list may have replaced its element.
  const later = () => document.querySelectorAll('.sliding-rows li')[12]?.textContent
  await screen.until(later)
  height.mockRestore()
  const before = later()
  await tapRow(screen, 12, '下架')
  expect(later()).toContain('已下架')
  // So it does when the answer is lost, with a word half typed.
  await screen.fill('搜索', '半')
  // The server puts the goods back on sale but the answer is lost; the row must return to its
  // first text all the same.
  screen.losing.push('/usrShopGoods/updateState')
  expectError('Failed to fetch')
  await tapRow(screen, 12, '上架')
  expect(later()).toBe(before)
  await tapRow(screen, 12, '发布商城')
  // Labels in the order of the form: kind of trade, mall, then three levels of class, and the
  // confirmation.
  const mall = ['平台交易', '商城类型', '标准件商城', '商品分类', '标准件', '顶出件', '顶针', '确定']
  for (const name of mall) await screen.tap(name)
  expect(screen.sentTo('/usrShopGoods/updateApplyFor')).toHaveLength(1)
  expect(later()).toBe(before)
})

it('shows what was published to a mall beyond the usual four', async () => {
  const screen = await openApp('eShopGoodsList', { as: 'company' })
  const goods = screen.platform.db.goods.find(isOwn)!
  // Changed before the mall tab is opened, so the list that it loads already sees the approved
  // listing.
  Object.assign(goods, { mallType: '23', auditState: 1 })
  await screen.tap('商城')
  expect(screen.text()).not.toContain(goods.goodsName)
  await screen.tap('工匠商城')
  expect(screen.text()).toContain(goods.goodsName)
})

it('makes a name that is a part of another one, and keeps prices while nothing changes', async () => {
  const screen = await openStored(goods => goods.comShopSpecList!.length > 2)
  await screen.tap('商品规格')
  await screen.tap('规格值')
  // Saving the same values again changes nothing, so the table keeps its mark.
  await screen.tap('保存')
  expect(screen.text()).toContain('已设置')
  await screen.tap('添加规格')
  // The first character of a longer name finds that name, so the search has a result and yet must
  // offer to make the new one.
  const known = screen.platform.db.specNames.find(row => row.companyNo === '2001' && row.specName.length > 1)!
  const part = known.specName[0]!
  await screen.fill('搜索或者新建规格名', part)
  expect(screen.text()).not.toContain('无搜索结果，点击新建')
  await screen.tap('新建该规格名')
  expect(screen.sentTo('/usrSpecName/insertData')).toMatchObject([{ specName: part }])
})

it('keeps the values of a new name for other goods, however late the server knows the name', async () => {
  const { use, settle, sentTo } = await openApp('eShopGoodsList', { as: 'company' })
  const names = use(useSpecNames)
  // Deliberately not awaited: the first value is added while the name's id is still on its way,
  // and has to wait for it.
  void names.addName('导程')
  await names.addValue('导程', '5mm')
  await settle()
  await names.addValue('导程', '10mm')
  expect(sentTo('/usrSpecValue/insertData').map(({ specValue }) => specValue)).toEqual(['5mm', '10mm'])
})

// Ranges may touch neither end, so 1-10 with 10-20 fails, but a gap as in 1-10 with 20-30 is
// allowed. Only one range may lack an upper end, and it must start above the others: 20- fails
// beside 11-20, while 21- passes.
it.each([
  ['1-10 11-20', undefined],
  ['1-10 10-20', '不符合批发规则，请检查'],
  ['1-10 11-20 21-', undefined],
  ['11-20 20-', '最高数量为空的规格，最低数量必须高于其他规格的最高数量'],
  ['1- 5-', '最高数量只能有一个为空，而且该规格的最低数量必须高于其他规格的最高数量'],
  ['5-5', '最低数量必须小于最高数量'],
  ['0-5', '最低数量或最高数量必须大于0'],
  ['1-10 20-30', undefined],
  ['0-', undefined],
  ['-5', '最低数量不能为空'],
])('judges the tiers %s', (text, fault) => {
  const tiers = text.split(' ').map(range => {
    // An empty side stays an empty string: "21-" gives a minimum of 21 and no maximum, "-5" a
    // maximum without a minimum.
    const [minQty = '', maxQty = ''] = range.split('-')
    return { minQty, maxQty, unit: '', prices: [] }
  })
  expect(tiersFault(tiers)).toBe(fault)
})
