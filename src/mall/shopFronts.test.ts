/*
 * Runs the fronts of shops, and the lists of one class behind them, against a platform whose data
 * and answers the tests can change. A test hands over the owner by keys, taps its way through the
 * screens and then compares the text, the route, the requests or the database. Several of them
 * queue a refused or failing answer just before the step that is to meet it, so the order of those
 * lines matters.
 */
import { expect, it, vi } from 'vitest'
import { openApp } from '../../tests/openApp'
import { holdTime, pullDown } from '../../tests/timers'

it.each([
  ['shopIndex', '1101', 0, 'shopGoodsDetail'],
  ['shopIndex', '2101', 1, 'eShopGoodsDetail'],
  ['eShopIndex', '2101', 1, 'eShopGoodsDetail'],
] as const)('%s shows the shop of %s, and its goods by the kind of owner', async (front, no, kind, detail) => {
  // The second case shows a company's shop on the front shopIndex: the detail page follows the
  // kind of owner, not the front.
  const keys = { [`${front}UserId`]: no, [`${front}UserType`]: kind }
  const { app, platform, tap, text, route, sentTo } = await openApp(front, { as: 'buyer', keys })
  const [query] = sentTo('/goodsMail/queryGoodsList')
  expect(query).toMatchObject({ [kind ? 'companyNo' : 'usrNo']: no, shopState: '5' })
  expect(query).not.toHaveProperty('mallType')
  await tap('价格')
  // Without its first character a price is read up to the first sign that isn't part of a number,
  // so a range such as ￥8~12 counts as 8.
  const prices = [...document.querySelectorAll('.goods-card .price')].map(price =>
    parseFloat(price.textContent.slice(1)),
  )
  expect(prices).toEqual(prices.toSorted((one, other) => other - one))
  await tap('收藏')
  expect(platform.db.favourites.at(-1)).toMatchObject({ collectionType: 'usrShop', msgId: no })
  await tap('已收藏')
  expect(app.$toast.text.value).toBe('已取消收藏')
  // Goods of this owner that are also on the page, as only those can be tapped.
  const shown = platform.db.goods.find(
    row => [row.companyNo, row.usrNo].includes(no) && text().includes(row.goodsName),
  )!
  await tap(shown.goodsName)
  expect(route()).toBe(detail)
})

it('keeps no favourite of the former shop when that of the next cannot be read', async () => {
  const keys = { eShopIndexUserId: '2101', eShopIndexUserType: 1 }
  const { app, platform, tap, settle, text } = await openApp('eShopIndex', { as: 'buyer', keys })
  await tap('收藏')
  expect(text()).toContain('已收藏')
  // Queued after the first shop has been read, so that the refusal meets the query for 2102.
  platform.delays.push({ path: '/usrCollection/queryCollection', answer: { code: 0 } })
  await app.push('helpCenter')
  await app.open('eShopIndex', { UserId: '2102', UserType: 1, ShopName: '' })
  await settle()
  expect(text()).not.toContain('已收藏')
  await tap('收藏')
  // The tap has to add a favourite for 2102; with the former state kept it would have been taken
  // as giving one up.
  expect(platform.db.favourites.at(-1)).toMatchObject({ msgId: '2102' })
})

it('tells a store without classes from one whose classes could not be read', async () => {
  const { tap, text } = await openApp('shopIndex', {
    as: 'buyer',
    keys: { shopIndexUserId: '1101', shopIndexUserType: 0 },
    // An empty list of classes is an answer, whereas classesOfShop returns undefined for a
    // refusal; the page words the two differently.
    seed: db => (db.shopClasses = db.shopClasses.filter(({ shopId }) => shopId !== '1101')),
    loose: ['nulls'],
  })
  await tap('分类查看')
  expect(text()).toContain('没有分类数据记录')
})

it('waits for the classes neither with a front nor with the goods of one class', async () => {
  const path = '/usrGoodsType/queryUsrGoodsType'
  const keys = { eShopIndexUserId: '2101', eShopIndexUserType: 1 }
  const { app, platform, tap, settle, text, sentTo } = await openApp('eShopIndex', {
    as: 'buyer',
    keys,
    // This failure is used up by the front, whose retry then succeeds.
    seed: (_, { delays }) => delays.push({ path, status: 500, times: 1 }),
  })
  await tap('分类查看')
  await tap('获取数据失败，点击重试')
  // The second failure is for the list's own read of the classes. Queued any earlier, it would hit
  // the front's retry instead.
  platform.delays.push({ path, status: 500, times: 1 })
  await tap('平底铣刀')
  await settle()
  const { midTypeCom } = sentTo('/goodsMail/queryGoodsList').at(-1)!
  const listed = platform.db.goods.find(goods => goods.midTypeCom === midTypeCom)!
  expect(text()).toContain(listed.goodsName)
  expect(app.layers.isOpen('mask')).toBe(false)

  // They move nothing when they come.
  const lines = () => document.querySelector('.category-bar')!.childElementCount
  // The retry line stands in the bar while the classes are missing; the count must be the same
  // once they are there.
  const before = lines()
  await tap('获取数据失败，点击重试')
  expect(text()).toContain('球头铣刀')
  expect(lines()).toBe(before)
})

it.each([
  ['another shop', '2001', '冷作模具钢'],
  ['the same shop', '2101', '球头铣刀'],
])('shows the goods of a class where it was opened, also on the way back from one of %s', async (_, no, name) => {
  const keys = { eShopIndexUserId: '2101', eShopIndexUserType: 1 }
  const { app, phone, route, tap, settle, text } = await openApp('eShopIndex', { as: 'buyer', keys })
  await tap('分类查看')
  await tap('平底铣刀')
  const first = text()
  // The same two screens now lie on the stack twice, with different owners or classes, so neither
  // may rely on what was stored last.
  await app.open('eShopIndex', { UserId: no, UserType: 1, ShopName: '' })
  await settle()
  await tap(name)
  expect(text()).not.toBe(first)
  for (const screen of ['eShopIndex', 'eShopClassGoodsList']) {
    phone.pressBack()
    await settle()
    expect(route()).toBe(screen)
  }
  expect(text()).toBe(first)
})

it('lists a class that the merchant has added since the others were read', async () => {
  const keys = { eShopIndexUserId: '2101', eShopIndexUserType: 1 }
  const { platform, phone, tap, settle, text } = await openApp('eShopIndex', { as: 'buyer', keys })
  await tap('分类查看')
  await tap('平底铣刀')
  phone.pressBack()
  await settle()
  const { db } = platform
  db.shopClasses.push({ typeId: 'new', typeName: '新到商品', parentTypeId: '-1', shopId: '2101' })
  // One of the shop's own goods moves to the new class, which would otherwise have nothing to
  // list.
  const added = db.goods.find(({ companyNo, topTypeCom }) => companyNo === '2101' && topTypeCom !== '9001')!
  Object.assign(added, { topTypeCom: 'new', midTypeCom: '' })
  // The last scroll area belongs to the screen on top.
  pullDown([...document.querySelectorAll('.content')].at(-1)!)
  await settle()
  await tap('新到商品')
  expect(text()).toContain(added.goodsName)
  expect(document.querySelector('.category-bar [aria-current=true]')!.textContent).toBe('新到商品')
})

it.each([
  ['shopIndex', '1101', 2],
  ['eShopIndex', '2101', 1],
] as const)('%s shows what was found, and its order as it stands', async (front, no, times) => {
  const keys = { [`${front}UserId`]: no, [`${front}UserType`]: no === '2101' ? 1 : 0 }
  const { tap, fill, text, sentTo } = await openApp(front, { as: 'buyer', keys })
  await tap('推荐')
  // 推荐 is the order at the start. shopIndex loads again on the tap, which makes two queries with
  // the opening; eShopIndex has keepsOrder and stays at one.
  expect(sentTo('/goodsMail/queryGoodsList')).toHaveLength(times)
  await tap('分类查看')
  await tap('搜索')
  // The orders appear only with a result, even an empty one.
  expect(text()).not.toContain('推荐')
  await fill('请输入要搜索的商品', '没有这种商品')
  await tap('确定')
  expect(text()).toMatch(/推荐.*没有数据记录/s)
})

it.each([
  ['mallCenterTwoMain', '/goodsMail/queryGoodsType'],
  ['eShopIndex', '/userOrder/queryUsrShopSales'],
] as const)('tells nobody who has left %s that %s was refused', async (front, path) => {
  const keys = { eShopIndexUserId: '2101', eShopIndexUserType: 1 }
  const { app, platform, settle, route, sentTo, until } = await openApp('helpCenter', { as: 'buyer', keys })
  platform.delays.push({ path, answer: { code: 0 }, ms: 100 })
  // With time held, the refusal can't arrive until the clock is moved on by its 100 ms, after the
  // front has been left.
  holdTime()
  void app.push(front)
  // Going back before the request is sent would leave no answer to ignore.
  await until(() => route() === front && sentTo(path).length)
  app.back()
  await until(() => route() === 'helpCenter')
  vi.advanceTimersByTime(100)
  await settle()
  expect(app.$toast.text.value).toBe('')
})
