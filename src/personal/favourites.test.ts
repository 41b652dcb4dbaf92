/*
 * These tests walk the favourites list `myCollection` through the app as a user would, by tapping
 * tabs, rows and buttons. They then check the route, the stored keys or the text on screen. Where
 * the server's part matters, a test picks records from `screen.platform.db` or queues a refusal in
 * `screen.platform.delays`. Several go on to a record's own screen and back, since collecting and
 * giving up there must agree with the list.
 */
import { expect, it, test } from 'vitest'
import { expectError } from '../../tests/console'
import { openApp, stored } from '../../tests/openApp'
import { tapRow } from '../../tests/slidRows'

it.each([
  ['资讯', '随形水路让注塑周期缩短三成', 'chainNewsDetail', { chainNewsDetailId: '902' }],
  ['看点', '试模十问：从短射到飞边', 'collegeDetail', { collegeDetailId: '702' }],
  ['商品', '', 'eShopGoodsDetail', { eShopGoodsDetailId: '305' }],
  [
    '课程',
    '热流道选型 针阀还是开放',
    'userCoursesDetail',
    { userCoursesDetailUserId: '2313', userCoursesDetailUserType: '1' },
  ],
  [
    '项目',
    '可降解餐盒模具工厂扩产',
    'chainProjectDetail',
    { chainProjectDetailUId: '1201', chainProjectDetailUType: '0' },
  ],
  [
    '研发',
    '求薄壁件翘曲的在线补偿方案',
    'chainInnovateDetail',
    { chainInnovateDetailId: '851', chainInnovateDetailUId: '3002' },
  ],
] as const)('opens a favourite under %s', async (tab, name, route, keys) => {
  const screen = await openApp('myCollection', { as: 'buyer' })
  await screen.tap(tab)
  // The goods row of the table has no name, so whatever stands first in the list is tapped.
  await screen.tap(name || document.querySelector('.managed-row h2, .managed-row button')!.textContent.trim())
  expect(screen.route()).toBe(route)
  // What a screen is handed is stored under its route name plus the key: `Id` for
  // `chainNewsDetail` is found as `chainNewsDetailId`. Keys outside the table aren't compared.
  expect(Object.fromEntries(Object.keys(keys).map(key => [key, stored(key)]))).toEqual(keys)
})

test('keeps a favourite until the server has given it up', async () => {
  const screen = await openApp('myCollection', { as: 'company' })
  const names = () => [...document.querySelectorAll('.sliding-rows li')].map(row => row.textContent)
  await screen.tap('研发')
  expect(names()).toHaveLength(2)
  // Only one deletion is refused, so the same tap succeeds when it is repeated below.
  screen.platform.delays.push({ path: '/usrCollection/deleteCollection', answer: { code: 0 }, times: 1 })
  await tapRow(screen, 0, '删除')
  expect(screen.text()).toContain('删除失败')
  expect(names()).toHaveLength(2)
  // Both taps aim at row 0, because the second favourite moves up once the first is gone.
  await tapRow(screen, 0, '删除')
  await tapRow(screen, 0, '删除')
  expect(screen.text()).toContain('没有数据记录')
  // This tab has no `read` in `favouriteKinds`, yet it must show the same empty text.
  await screen.tap('企业')
  expect(screen.text()).toContain('没有数据记录')
})

test('shows no longer what was given up on its own screen', async () => {
  const screen = await openApp('myCollection', { as: 'buyer' })
  const name = '随形水路让注塑周期缩短三成'
  await screen.tap(name)
  // The article is a favourite already, so this tap gives it up.
  await screen.tap('收藏')
  expect(screen.text()).toContain('取消成功')
  screen.app.backPage()
  await screen.settle()
  expect(screen.route()).toBe('myCollection')
  expect(screen.text()).not.toContain(name)
})

test('keeps a favourite of which the server refuses to tell on its own screen', async () => {
  const screen = await openApp('myCollection', { as: 'buyer' })
  const name = '随形水路让注塑周期缩短三成'
  // A refusal says nothing about whether the article is collected; taken for a no, it would remove
  // the row on the way back.
  screen.platform.delays.push({ path: '/usrCollection/queryCollection', answer: { code: 0, msg: '系统繁忙' } })
  await screen.tap(name)
  screen.app.backPage()
  await screen.settle()
  expect(screen.text()).toContain(name)
})

test('shows what was collected since it was opened', async () => {
  const screen = await openApp('myCollection', { as: 'buyer' })
  const { news, favourites } = screen.platform.db
  // The article must not be a favourite yet, or the tap below would give it up.
  const { newsId, title } = news.find(({ newsId }) => !favourites.some(({ msgId }) => msgId === newsId))!
  screen.app.backPage()
  await screen.app.open('chainNewsDetail', { Id: newsId })
  await screen.settle()
  await screen.tap('收藏')
  await screen.app.push('myCollection')
  await screen.settle()
  expect(screen.text()).toContain(title)
})

test('opens a goods for points where it is exchanged, and no other there', async () => {
  const screen = await openApp('integralMallMain', { as: 'buyer' })
  const name = '塞尺 0.02-1.00mm 十七片 锰钢可弯折'
  const { goods, favourites } = screen.platform.db
  const sold = goods.find(({ id, shopState }) => shopState === 5 && favourites.some(({ msgId }) => msgId === id))!
  // As a string `'0'` is truthy, so this goods catches a check of the points that doesn't convert
  // them to a number first.
  Object.assign(sold, { integralQty: '0' })
  await screen.tap(name)
  await screen.tap('收藏')
  for (const [tapped, route] of [
    [name, 'integralGoodsDetail'],
    [sold.goodsName, sold.companyNo ? 'eShopGoodsDetail' : 'shopGoodsDetail'],
  ] as const) {
    await screen.app.push('myCollection')
    await screen.settle()
    await screen.tap('商品')
    await screen.tap(tapped)
    expect(screen.route()).toBe(route)
  }
})

test('lets a record be collected again that was given up in the list', async () => {
  const screen = await openApp('myCollection', { as: 'buyer' })
  const name = '随形水路让注塑周期缩短三成'
  const { newsId } = screen.platform.db.news.find(({ title }) => title === name)!
  await screen.tap(name)
  screen.app.backPage()
  await screen.settle()
  // `tapRow` takes an index, so the row is looked up by its text.
  const rows = [...document.querySelectorAll('.sliding-rows li')]
  await tapRow(
    screen,
    rows.findIndex(row => row.textContent.includes(name)),
    '删除',
  )
  // With this request lost, the article's screen can't learn the new state from the server. If the
  // first visit's answer still counted, the tap would give the article up instead of collecting
  // it.
  screen.losing.push('/usrCollection/queryCollection')
  expectError('Failed to fetch')
  await screen.app.open('chainNewsDetail', { Id: newsId })
  await screen.settle()
  await screen.tap('收藏')
  expect(screen.text()).toContain('收藏成功')
})
