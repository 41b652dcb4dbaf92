/*
 * Drives the pages for a merchant's own goods classes against a simulated platform: making,
 * renaming, adding below and deleting. A test opens its own app, acts through visible labels, and
 * then checks the text, the route, the requests sent or the rows in `platform.db`. Entries in
 * `delays` force an answer or a status for a path, while `losing` names a path whose answer gets
 * lost after the server did its work. Steps within a test build on the rows made before them, so
 * their order matters.
 */
import { expect, it } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'

it('makes a class with others below it, renames one, and deletes it', async () => {
  const screen = await openApp('shopClassList', { as: 'friend' })
  await screen.tap('添加')
  await screen.fill('请输入分类名称', '  ')
  await screen.tap('保存')
  expect(screen.text()).toContain('请输入分类名称')
  // Sixteen characters are one more than the limit of 15 that the message names.
  await screen.fill('请输入分类名称', '一'.repeat(16))
  await screen.tap('保存')
  expect(screen.text()).toContain('分类名称过长，最多15字')
  // The tags belong to the name. Later steps find them as literal text, so a page that rendered
  // them as markup would fail there.
  await screen.fill('请输入分类名称', '<b>油石</b>')
  // The form starts with one empty row below the class, and this adds a second; two empty names
  // count as repeated.
  await screen.tap('添加二级分类')
  await screen.tap('保存')
  expect(screen.text()).toContain('二级分类名称不能重复，请确认')
  // Only the first row gets a name. The row left empty must not reach `typeList`, which holds a
  // single entry.
  await screen.fill('二级分类1', '陶瓷')
  await screen.tap('保存')
  expect(screen.sentTo('/usrGoodsType/insert')[0]).toMatchObject({ typeList: '[{"typeNameStr":"陶瓷"}]', level: '1' })

  await screen.tap('陶瓷')
  await screen.fill('请输入分类名称', '陶瓷纤维')
  // The refusal is used up after one request, so the dialog has to stay open and the same button
  // succeeds at the second tap.
  screen.platform.delays.push({ path: '/usrGoodsType/updateGoodsType', answer: { code: 0, msg: '系统繁忙' }, times: 1 })
  await screen.tap('确定')
  expect(screen.text()).toContain('系统繁忙')
  await screen.tap('确定')
  expect(screen.text()).toContain('修改成功')
  await screen.tap('<b>油石</b>')
  await screen.tap('添加二级')
  await screen.fill('请输入分类名称', '红宝石')
  await screen.tap('确定')
  expect(screen.text()).toMatch(/陶瓷纤维.*红宝石/s)
  await screen.tap('删除分类')
  expect(screen.text()).toContain('此操作将会把<b>油石</b>分类')
  await screen.tap('确定')
  expect(screen.route()).toBe('shopClassList')
  // 红宝石 stood below the deleted class, so deleting the upper one must take it along.
  expect(screen.platform.db.shopClasses.some(({ typeName }) => typeName === '红宝石')).toBe(false)
})

it('keeps a class that goods stand in', async () => {
  const screen = await openApp('shopClassList', { as: 'company' })
  // A class that a goods names in `topTypeCom` is in use, so its deletion is refused and the page
  // stays.
  const used = screen.platform.db.goods.find(({ companyNo }) => companyNo === '2001')!
  await screen.app.open('shopClassDetailOne', { Id: used.topTypeCom })
  await screen.settle()
  await screen.tap('删除分类')
  await screen.tap('确定')
  expect(screen.text()).toContain('此分类有商品正在使用，不能删除')
  expect(screen.route()).toBe('shopClassDetailOne')
})

it('makes and deletes a class once when the answer is lost, and one below it', async () => {
  const screen = await openApp('createClass', { as: 'friend' })
  // Counts rows by name: 0 would mean that nothing was stored, 2 that a repeated request stored it
  // twice.
  const count = (name: string) => screen.platform.db.shopClasses.filter(({ typeName }) => typeName === name).length
  await screen.fill('请输入分类名称', '金刚石锉')
  await screen.fill('二级分类1', '方锉')
  screen.losing.push('/usrGoodsType/insert')
  await screen.tap('保存')
  expect([count('金刚石锉'), count('方锉')]).toEqual([1, 1])
  expect(screen.route()).not.toBe('createClass')

  const { typeId } = screen.platform.db.shopClasses.find(({ typeName }) => typeName === '金刚石锉')!
  await screen.app.open('shopClassDetailOne', { Id: typeId })
  await screen.settle()
  await screen.tap('添加二级')
  await screen.fill('请输入分类名称', '圆锉')
  screen.losing.push('/usrGoodsType/insert')
  await screen.tap('确定')
  expect(screen.text()).toContain('添加成功')
  expect(count('圆锉')).toBe(1)

  screen.losing.push('/usrGoodsType/updateGoodsType')
  await screen.tap('圆锉')
  await screen.fill('请输入分类名称', '半圆锉')
  await screen.tap('确定')
  expect(screen.text()).toContain('半圆锉')
  // The dialog has to close although the answer was lost, because the new name is stored.
  expect(screen.text()).not.toContain('二级分类修改')

  screen.losing.push('/usrGoodsType/delete')
  await screen.tap('删除分类')
  await screen.tap('确定')
  expect(screen.text()).toContain('删除成功')
  expect(count('金刚石锉')).toBe(0)
})

it('keeps a class that was just added when its deletion never reaches the server', async () => {
  const screen = await openApp('shopClassList', { as: 'company', loose: ['numbers'] })
  const top = screen.platform.db.shopClasses.find(({ shopId }) => shopId === '2001')!
  await screen.app.open('shopClassDetailOne', { Id: top.typeId })
  await screen.settle()
  await screen.tap('添加二级')
  await screen.fill('请输入分类名称', '圆锉')
  await screen.tap('确定')
  // Unlike an entry in `losing`, this failure leaves the row in place, so the page must go on
  // showing the class and claim no success.
  screen.platform.delays.push({ path: '/usrGoodsType/delete', status: 500, times: 1 })
  await screen.tap('删除')
  expect(screen.text()).toContain('确认删除圆锉')
  await screen.tap('确定')
  expect(screen.text()).toContain('圆锉')
  expect(screen.text()).not.toContain('删除成功')
})

it('leaves a class in doubt as it is when another one of its name is made', async () => {
  const screen = await openApp('createClass', { as: 'company' })
  const { app, platform, losing, settle, tap, fill } = screen
  const create = async (lower: string) => {
    await fill('请输入分类名称', '新抛光')
    await fill('二级分类1', lower)
    await tap('保存')
  }
  expectError('Failed to fetch')
  losing.push('/usrGoodsType/insert')
  const path = '/usrGoodsType/queryUsrGoodsType'
  // The first entry changes neither answer nor status and lets one read pass; the second fails the
  // next read, so the page can't find out whether the lost insertion was stored.
  platform.delays.push({ path, times: 1 }, { path, status: 500, times: 1 })
  await create('湿抛')
  losing.length = 0
  // Going through another page makes the form start afresh.
  await app.replace('helpCenter')
  await app.replace('createClass')
  await settle()
  await create('干抛')
  // Each creation adds an upper class and one below it, so two of them give the last four rows.
  // Had the second reused the class in doubt, 新抛光 would stand here only once.
  const names = platform.db.shopClasses.slice(-4).map(({ typeName }) => typeName)
  expect(names).toEqual(['新抛光', '湿抛', '新抛光', '干抛'])
})
