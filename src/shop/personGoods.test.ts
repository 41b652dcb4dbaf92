/*
 * Drives a person's goods list, the goods form and the mall form through the opened app, and calls
 * rowsFault and withBlocks directly. The screen tests pick a record from the local platform's db,
 * tap and type as a merchant would, then look at that same record object, which the platform
 * changes in place. takeFromStock plays a purchase made while a form is open; a path pushed to
 * losing lets the write arrive but loses its answer.
 */
import { expect, it } from 'vitest'
import type { Goods } from '../../local-platform/records/mall/goods'
import { takeFromStock } from '../../local-platform/records/mall/terms'
import { expectError } from '../../tests/console'
import { openApp, reloadApp } from '../../tests/openApp'
import { withBlocks } from './description'
import { rowsFault } from './specRows'

/**
 * Gives back the record itself, not a copy, so a test can set its fields and later see what a save
 * did to them.
 */
async function openList() {
  const screen = await openApp('shopGoodsList', { as: 'friend' })
  const find = (isMeant: (goods: Goods) => unknown) =>
    screen.platform.db.goods.find(row => row.usrNo === '1002' && isMeant(row))!
  return { ...screen, find }
}

it('sends back what was stored when a goods is saved untouched, less what was bought, and lists it anew', async () => {
  const screen = await openList()
  const goods = screen.find(row => row.shopAuditState === 1)
  await screen.app.open('createGoods', { Id: goods.id })
  await screen.settle()
  takeFromStock(goods, goods.shopSpecType!.split(',')[0]!, 5)
  // Cloned after the purchase, so the stock lowered by 5 is what the save must keep, although the
  // form read the higher one.
  const stored = structuredClone(goods)
  await screen.tap('保存')
  expect(screen.route()).toBe('shopGoodsList')
  expect(screen.text()).toContain('保存成功')
  expect(goods).toEqual({ ...stored, produDate: '', shopUserQty: goods.shopUserQty })
  expect(screen.sentTo('/yUsr1014/queryUsrShopGoods')).toHaveLength(2)
})

it('lists a goods as it was changed, also when no answer has told so', async () => {
  const screen = await openList()
  const shown = screen.find(row => screen.text().includes(row.goodsName))
  await screen.app.open('createGoods', { Id: shown.id })
  await screen.settle()
  await screen.fill('请输入商品名称', '羊毛毡')
  screen.losing.push('/yUsr1014/insertUsrShopGoodsPro')
  expectError('Failed to fetch')
  // The save gets no answer, so the form stays open and has to be left by hand; the list must
  // still show the new name.
  for (const button of ['保存', '返回', '离开']) await screen.tap(button)
  expect(screen.route()).toBe('shopGoodsList')
  expect(screen.text()).toContain('羊毛毡')
})

it('shows what was approved since the list was left', async () => {
  const screen = await openList()
  await screen.tap('待审核')
  const waiting = screen.find(row => screen.text().includes(row.goodsName))
  await screen.tap('已通过')
  // Makes sure that the approved tab was loaded without the goods, so that finding it there at the
  // end takes a new read.
  expect(screen.text()).not.toContain(waiting.goodsName)
  await screen.app.push('consoleMain')
  await screen.settle()
  await screen.platform.call('/local/review', [['goodsNo', waiting.goodsNo]])
  await screen.tap('商品管理')
  expect(screen.text()).toContain(waiting.goodsName)
})

it('asks before a spec that was taken out stands there again', async () => {
  const screen = await openList()
  await screen.app.open('createGoods', { Id: screen.find(row => row.shopSpecType?.includes(';')).id })
  await screen.settle()
  await screen.tap('删除第1组')
  await screen.tap('返回')
  expect(screen.text()).toContain('填写的内容尚未提交')
})

it('saves the price that was typed when the phone ended the page under its camera, less what was bought', async () => {
  const screen = await openList()
  const goods = screen.find(row => row.shopSpecType)
  await screen.app.open('createGoods', { Id: goods.id })
  await screen.settle()
  const stock = Number(goods.shopUserQty)
  await screen.fill('请输入商品价格', '77.7')
  screen.phone.emit('background')
  // Bought after the form was put away and before it is restored, so the restored form carries a
  // stock that is 5 too high.
  takeFromStock(goods, goods.shopSpecType!.split(',')[0]!, 5)
  const { tap } = await reloadApp(screen)
  await tap('返回')
  await tap('继续填写')
  await tap('保存')
  expect(goods.shopSpecType).toContain('77.7')
  expect(Number(goods.shopUserQty)).toBe(stock - 5)
})

// The one row left was read as 单支 with 10 and now bears the name 整盒, to which the stored goods
// gives 99. Matched by its new name it would get 99; it must keep its own, 10 - 0 = 10 or 10 - 3 =
// 7.
it.each([
  ['as it is seen', 0],
  ['less what was bought', 3],
])('leaves a spec its own stock that takes the name of another one, %s', async (_name, bought) => {
  const screen = await openList()
  const goods = screen.find(row => row.shopSpecType)
  goods.shopSpecType = '单支,10,9.9;整盒,99,88'
  await screen.app.open('createGoods', { Id: goods.id })
  await screen.settle()
  await screen.tap('删除第2组')
  await screen.fill('第1组规格名称', '整盒')
  takeFromStock(goods, '单支', bought)
  await screen.tap('保存')
  expect(goods.shopSpecType).toBe(`整盒,${10 - bought},9.9`)
})

// The first save arrives, so 整盒 stands in the record with 10 before 3 are bought: 10 - 3 = 7. The
// second save must take off those 3 once, from the row that held 单支, and leave 99 alone. 'ended'
// restarts the app between the saves; 'renamed' changes the name once more, and the 7 must follow
// the row to 大盒.
it.each<[names: string[], stored: string, then?: 'ended' | 'renamed']>([
  [['整盒'], '整盒,7,9.9'],
  // One has the name that another one had before.
  [['整盒', '大盒'], '整盒,7,9.9;大盒,99,88'],
  [['整盒', '单支'], '整盒,7,9.9;单支,99,88'],
  [['整盒'], '整盒,7,9.9', 'ended'],
  [['整盒'], '大盒,7,9.9', 'renamed'],
])('takes off what was bought since new names %s were saved whose answer got lost', async (names, stored, then) => {
  const screen = await openList()
  const goods = screen.find(row => row.shopSpecType)
  goods.shopSpecType = ['单支,10,9.9', '整盒,99,88'].slice(0, names.length).join(';')
  await screen.app.open('createGoods', { Id: goods.id })
  await screen.settle()
  for (const [at, name] of names.entries()) await screen.fill(`第${at + 1}组规格名称`, name)
  screen.losing.push('/yUsr1014/insertUsrShopGoodsPro')
  expectError('Failed to fetch')
  await screen.tap('保存')
  takeFromStock(goods, '整盒', 3)
  if (then === 'renamed') await screen.fill('第1组规格名称', '大盒')
  if (then === 'ended') {
    screen.phone.emit('background')
    const { tap } = await reloadApp(screen)
    for (const button of ['返回', '继续填写', '保存']) await tap(button)
  } else await screen.tap('保存')
  expect(goods.shopSpecType).toBe(stored)
})

it('takes off what was bought since a new stock was saved whose answer got lost', async () => {
  const screen = await openList()
  const goods = screen.find(row => row.shopSpecType)
  goods.shopSpecType = '单支,10,9.9'
  await screen.app.open('createGoods', { Id: goods.id })
  await screen.settle()
  await screen.fill('请输入库存数量', '20')
  screen.losing.push('/yUsr1014/insertUsrShopGoodsPro')
  expectError('Failed to fetch')
  await screen.tap('保存')
  // The record holds 20 by now, so 17 are left. Counted from the 10 that the form first read, the
  // fall of 3 would go unseen, which is why saveGoods reads the goods again after a failed write.
  takeFromStock(goods, '单支', 3)
  await screen.tap('保存')
  expect(goods.shopSpecType).toBe('单支,17,9.9')
})

it('costs no typed word when what it needs to know could not be read at first', async () => {
  const screen = await openList()
  for (const path of ['/usrShop/queryMyShop', '/sysAgreement/selectSysAgreement', '/usrFareTemplate/query'] as const) {
    screen.platform.delays.push({ path, answer: { code: 0 }, times: 1 })
  }
  await screen.tap('添加商品')
  await screen.fill('请输入商品名称', '羊毛毡')
  await screen.tap('保存')
  expect(screen.text()).toContain('开店信息查询失败，无法保存当前商品')
  await screen.fill('请输入核销费用', '2.50')
  await screen.tap('包邮模板')
  await screen.tap('包邮模板')
  await screen.tap('样品全国包邮')
  await screen.tap('保存')
  expect(screen.text()).toContain('请添加商品图片')
})

it('puts a goods on a mall only while the own store sells it', async () => {
  const screen = await openList()
  const goods = screen.find(row => row.auditState === 1 && row.mallType === '23' && row.state === 0)
  goods.shopState = 0
  await screen.tap('工匠商城')
  // Looks for the button inside the row of this goods, since other rows may offer 上架 too. Back is
  // pressed before the click has settled, and the list is still expected to be open afterwards.
  const shelve = async () => {
    const row = [...document.querySelectorAll('.sliding-rows li')].find(each =>
      each.textContent.includes(goods.goodsName),
    )
    ;[...row!.querySelectorAll('button')].find(button => button.textContent.trim() === '上架')!.click()
    screen.phone.pressBack()
    await screen.settle()
  }
  await shelve()
  expect(screen.route()).toBe('shopGoodsList')
  expect(screen.text()).toContain('请到店铺把该商品上架，再进行商城上架')
  expect(screen.sentTo('/usrShopGoods/updateShopState')).toEqual([])
  await screen.tap('确定')
  goods.shopState = 5
  await shelve()
  expect(goods.state).toBe(5)
})

it('offers a mall no more pieces than the store has left', async () => {
  const screen = await openList()
  const goods = screen.find(row => row.auditState === 1 && row.mallType === '23')
  const malls = JSON.stringify([{ value: 23, text: '工匠商城' }])
  await screen.app.open('upOnLineMallDetail', { MallList: malls, GId: goods.id, GImg: '', GName: goods.goodsName })
  await screen.settle()
  takeFromStock(goods, goods.shopSpecType!.split(',')[0]!, 5)
  await screen.tap('保存')
  expect(screen.text()).toContain('申请成功')
  // The second part of a spec is its stock. The form was opened before 5 were bought, so a store
  // that had 20 then must offer the mall 15.
  expect(goods.specType!.split(',')[1]).toBe(goods.shopSpecType!.split(',')[1])
})

it('asks for a grade before the first application to mall One', async () => {
  const screen = await openList()
  const goods = screen.find(row => !row.mallType && row.shopAuditState === 1)
  const malls = JSON.stringify([{ value: 8, text: '耗材商城' }])
  await screen.app.open('upOnLineMallDetail', { MallList: malls, GId: goods.id, GImg: '', GName: goods.goodsName })
  await screen.settle()
  // The classes are asked for once more when they are wanted.
  screen.platform.delays.push({ path: '/usrGoodsType/queryUsrGoodsTypeList', answer: { code: 0 }, times: 1 })
  await screen.tap('商城类型')
  await screen.tap('耗材商城')
  await screen.tap('商品分类')
  // Takes the first option of level after level until the picker is hidden. With no option on the
  // page the left side is undefined, not null, so the loop ends then as well.
  while (document.querySelector('.option')?.closest('[style*="display: none"]') === null) {
    document.querySelector<HTMLElement>('.option')!.click()
    await screen.settle()
  }
  await screen.tap('保存')
  await screen.tap('确定')
  await screen.tap('确定')
  expect(screen.text()).toContain('请选择一种店铺类型')
  await screen.tap('银牌商家')
  await screen.tap('确定')
  expect(goods).toMatchObject({ mallType: '8', auditState: 0, specType: goods.shopSpecType })
  expect(screen.sentTo('/usrShop/insertUsrShop')).toEqual([
    { typeId: '0', shopId: '1002', profitSharingType: '2', isLifeMall: 'T' },
  ])
})

it.each([
  [['红', '9999', '0.01'], undefined],
  [['红,', '1', '1'], "第1组的规格名称不能出现','符号"],
  [['红', '10000', '1'], '第1组的库存数量不能大于9999！'],
  [['红', '1.5', '1'], '第1组的库存数量必须是整数！'],
  [['红', '1', '0.00'], '第1组的商品价格为零'],
  [['红', '1', '1.234'], '第1组的商品价格必须是数字,小数最多精确到两位,最高位为百万！'],
])('judges the row %s', ([title = '', stock = '', price = ''], fault) => {
  expect(rowsFault([{ title, stock, price }], '商品价格为零', 9999)).toBe(fault)
})

it('refuses a name used twice', () => {
  const rows = ['红', '蓝', '红 '].map(title => ({ title, stock: '1', price: '1' }))
  // The third name ends in a blank, which is trimmed before comparing; the fault names the later
  // of the two, index 2 as group 3.
  expect(rowsFault(rows, '')).toBe('第3组的规格名称重复')
})

it('gives pictures a line of their own once, and leaves words alone', () => {
  const html = '<p>max-width<img src="a.png" style="max-width:100%"></p>'
  const once = withBlocks(html)
  expect(once).toBe('<p>max-width<img src="a.png" style="display:block;max-width:100%"></p>')
  // A second pass must change nothing, or a description saved again and again would gather styles.
  expect(withBlocks(once)).toBe(once)
})
