/*
 * Checks the two halls, first as plain functions and data, then as screens opened against a local
 * platform. The table feeds tilesOf with numbered classes, while the screen tests tap through the
 * page and compare the text, the stored keys and the requests that sentTo gives back. Failures are
 * staged by putting answers or status codes into the platform's `delays`, mostly in `seed`, so
 * that they wait before the first request goes out. Order matters in these tests, since counts of
 * requests are taken before a tap and compared after it.
 */
import { expect, it } from 'vitest'
import { voraClass } from '@/data/industries/voraClass'
import { findPath, pathText } from '@/data/tree'
import { createPlatform } from '../../local-platform/createPlatform'
import { expectError } from '../../tests/console'
import { openApp, reloadApp, stored } from '../../tests/openApp'
import type { HallClass } from './hallCalls'
import { halls, tilesOf } from './halls'

/**
 * The number becomes the id as text, and the table below turns it back into a number to compare.
 */
const classOf = (number: number): HallClass => ({
  industryId: String(number),
  parentId: '1',
  industryName: '',
  imgName: '',
})
/**
 * Ids start at 1, which leaves 0 to the trade and 99 to the first class, so that a tile's number
 * tells where it came from.
 */
const classes = (count: number) => Array.from({ length: count }, (_, at) => classOf(at + 1))
const trade = classOf(0)

// With 11 followed, both halls cut the list to 9. The trade makes that 10 tiles in pAndSMain,
// which leaves no place for the entry behind them; pAndSMainTwo stays at 9 and keeps it. With none
// followed, 99 stands in just where there is no trade.
it.each([
  ['pAndSMain', 0, [0], true],
  ['pAndSMain', 8, [0, 1, 2, 3, 4, 5, 6, 7, 8], true],
  ['pAndSMain', 11, [0, 1, 2, 3, 4, 5, 6, 7, 8, 9], false],
  ['pAndSMainTwo', 0, [99], true],
  ['pAndSMainTwo', 11, [1, 2, 3, 4, 5, 6, 7, 8, 9], true],
] as const)('%s shows for %i followed classes %j', (name, count, shown, hasMore) => {
  const found = tilesOf(halls[name], trade, classes(count), classOf(99))
  expect([found.tiles.map(({ industryId }) => Number(industryId)), found.hasMore]).toEqual([shown, hasMore])
})

it('leads from each class that the demo accounts follow to three demands or more', () => {
  const { db } = createPlatform()
  // Accounts may follow the same class, so the ids are made unique before each is turned into the
  // path text that demands carry.
  const paths = [...new Set(Object.values(db.hallChannels).flat())].map(id => pathText(findPath(voraClass, Number(id))))
  const open = db.demands.filter(({ state }) => state === 'T').map(({ industryTypeName }) => industryTypeName)
  const poor = paths.filter(path => open.filter(each => each.includes(path)).length < 3)
  // Comparing the poor paths with an empty list makes a failure name them. The count guards
  // against passing on almost no data.
  expect([paths.length > 10, poor]).toEqual([true, []])
})

it('each hall asks for what it holds, and another tap on its kind only loads the first one anew', async () => {
  const wide = await openApp('pAndSMain', { as: 'buyer' })
  const path = '/userPurchaseOrders/queryType'
  const first = wide.sentTo(path)
  const names = 'state lng lat userType distance address keywordName sidx page'.split(' ')
  // Sets compare the names without their order. The match is exact, so a narrowing field such as
  // industryTypeName would fail here: this hall asks for all industries.
  expect(new Set(Object.keys(first.at(-1)!))).toEqual(new Set(names))
  await wide.tap('采购')
  // One request more, because this hall has reloadsKind set; the other hall below must stay at the
  // same count.
  expect(wide.sentTo(path)).toHaveLength(first.length + 1)
  await wide.tap('供应')
  expect(wide.text()).toMatch(/发布时间:.*东莞市/)
  expect(stored('pAndSMainPageType')).toBe('pAndSMain')
  wide.leave()

  const own = await openApp('pAndSMainTwo', { as: 'buyer' })
  // The edition's chainType setting goes along as industryTypeName for demands, and as
  // industryNameRest for supplies further down.
  expect(own.sentTo(path).at(-1)).toMatchObject({ industryTypeName: '模具生产 模具类 ', state: 'T' })
  const count = own.sentTo(path).length
  await own.tap('采购')
  expect(own.sentTo(path)).toHaveLength(count)
  await own.tap('供应')
  expect(own.sentTo('/userSupplyOrder/querySearch').at(-1)).toMatchObject({ industryNameRest: '模具生产 模具类 ' })
  expect(stored('pAndSMainPageType')).toBe('pAndSMainTwo')
})

it('opens a demand without an end as a demand', async () => {
  const { tap, text, route, platform } = await openApp('pAndSMain', {
    as: 'buyer',
    // Removes the key itself, so the demand arrives without the field rather than with an empty
    // one.
    seed: db => db.demands.forEach(demand => Reflect.deleteProperty(demand, 'endDate')),
  })
  expect(text()).not.toContain('截止时间')
  await tap(platform.db.demands.find(({ state }) => state === 'T')!.materialName)
  expect(route()).toBe('chainPurchasOrderDetail')
  expect(text()).not.toContain('截止时间')
})

// A refused permission costs the message and the sorting by distance, but the list must still
// load.
it('tells that the right to the position is refused, and lists all the same', async () => {
  const { text, tap, app } = await openApp('pAndSMain', { phone: { refusals: { ACCESS_FINE_LOCATION: 'refused' } } })
  expect(app.$toast.text.value).toContain('您拒绝访问设备位置权限')
  expect(text()).toContain('热流道分流板返修')
  await tap('距离')
  expect(app.$toast.text.value).toContain('重新下拉刷新本页面')
})

it('narrows both kinds to persons, and gives the choice back', async () => {
  const { tap, text, sentTo } = await openApp('pAndSMain', { as: 'buyer' })
  expect(text()).toContain('热流道分流板返修')
  await tap('筛选')
  await tap('个人')
  expect(text()).toContain('顶针氮化 每周两炉')
  expect(text()).not.toContain('热流道分流板返修')
  // The choice of persons was made among demands and has to hold for supplies as well.
  await tap('供应')
  expect(text()).toContain('慢走丝代工')
  expect(text()).not.toContain('转让360吨注塑机')
  await tap('个人')
  await tap('清除')
  await tap('确定')
  // Clearing sends userType as an empty text; the field isn't dropped from the request.
  expect(sentTo('/userSupplyOrder/querySearch').at(-1)).toMatchObject({ userType: '' })
})

it('keeps followed classes once the server has them, and asks before a change is lost', async () => {
  const screen = await openApp('pAndSMain', { as: 'buyer' })
  const { tap, text, platform, app, settle } = screen
  await tap('更多')
  await tap('添加模架')
  // The account already follows 8 classes, the `most` of this hall, so a ninth is refused until
  // one is removed.
  expect(app.$toast.text.value).toBe('最多可添加8个')
  await tap('移除模具维修')
  await tap('添加模架')
  app.backPage()
  await settle()
  expect(text()).toContain('操作尚未保存')
  await tap('取消')
  // Refuses the first attempt to save. The settings must stay open with the change in them, so
  // that the second tap can send it again.
  platform.delays.push({ path: '/zrClassChannel/insertZrClassChannelApp', answer: { code: 0 }, times: 1 })
  await tap('完成')
  expect(text()).toContain('操作失败')
  expect(text()).toContain('设置')
  await tap('完成')
  expect(text()).not.toContain('设置')

  const again = await reloadApp(screen)
  // The added class comes after those that were kept.
  expect(again.text()).toMatch(/注塑机.*模具运输.*模架/s)
  expect(again.text()).not.toContain('模具维修')
  // One class out and one in leaves 8, now on the platform and not just on the screen.
  expect(again.platform.db.hallChannels['1001 1']).toHaveLength(8)
})

it('offers no class that stands before the followed ones anyway', async () => {
  const { tap } = await openApp('pAndSMain', { as: 'buyer', settings: { chainTypeId: '10141' } })
  await tap('更多')
  const offered = document.querySelector('.sub-page')!.textContent
  // The class that the chainTypeId setting puts in front is missing from the offer, while another
  // is still there, which shows that the offer was loaded at all.
  expect([offered.includes('导柱导套'), offered.includes('模架')]).toEqual([true, false])
})

it('shows the classes of the last visit, but changes them only once they were read', async () => {
  expectError('The server refused')
  // A single remembered class is put in storage, whereas the server holds 8, so the two sources
  // can be told apart at the end.
  const { tap, text, sentTo, platform } = await openApp('pAndSMain', {
    as: 'buyer',
    keys: { pAndSMainSections: JSON.stringify({ classes1001: [{ ...classOf(10_141), industryName: '模架' }] }) },
    // Nine refusals outlast the readings made on opening and at the first tap; the queue is
    // emptied by hand later.
    seed: (_db, { delays }) =>
      delays.push({ path: '/zrClassChannel/selectZrClassChannel', answer: { code: 0 }, times: 9 }),
  })
  expect(text()).toContain('模架')
  await tap('更多')
  expect(text()).toContain('获取分类失败')
  expect(text()).not.toContain('最多可添加')
  // Empties the array in place, as the platform goes on using this same one.
  platform.delays.length = 0
  await tap('更多')
  await tap('完成')
  const { typeStr } = sentTo('/zrClassChannel/insertZrClassChannelApp').at(-1)!
  // Eight classes are saved, not the remembered one. Had the stored list been taken for the
  // followed one, saving would have wiped out the rest.
  expect(JSON.parse(String(typeStr))).toHaveLength(8)
})

it('reads all that is missing above the list at one tap', async () => {
  const paths = ['/durazadCommon/queryPicList', '/zrClassChannel/selectZrClassChannel'] as const
  const { text, tap, platform } = await openApp('pAndSMain', {
    as: 'buyer',
    seed: (_db, { delays }) => delays.push(...paths.map(path => ({ path, status: 500, times: 1 }))),
  })
  // Both failures are used up by now, so the single tap that follows has two readings to repeat.
  expect(platform.delays).toEqual([])
  await tap('获取数据失败')
  expect(text()).not.toContain('获取数据失败')
  expect(text()).toContain('模具运输')
  expect(document.querySelector('.carousel')).toBeTruthy()
})

it('publishes from the sheet of the hall, and comes back to it', async () => {
  const { tap, route, text, app, settle } = await openApp('pAndSMain', { as: 'company' })
  await tap('发布')
  app.backPage()
  await settle()
  // The first step back closes the sheet and stays on the route.
  expect([route(), text().includes('发布采购')]).toEqual(['pAndSMain', false])
  await tap('发布')
  await tap('发布采购')
  expect([route(), stored('createPurchasId'), stored('createPurchasForm')]).toEqual(['createPurchas', '0', 'pAndSMain'])
  app.backPage()
  await settle()
  expect([route(), text().includes('发布采购')]).toEqual(['pAndSMain', false])
})

it('keeps the words of a visit, the empty one, too', async () => {
  const { tap, fill, text, route, app, settle, sentTo } = await openApp('pAndSMain')
  const search = async (word: string) => {
    await tap('搜索')
    await fill('搜索', word)
    // Unlike submit(), requestSubmit() fires the submit event, on which a handler in the page
    // depends.
    document.querySelector<HTMLFormElement>('.sub-page form')!.requestSubmit()
    await settle()
    expect(route()).toBe('orderSearchList')
    expect(sentTo('/userPurchaseOrders/queryType').at(-1)).toMatchObject({ searchText: word })
    app.backPage()
    await settle()
  }
  await tap('搜索')
  expect(text()).toContain('没有搜索记录')
  app.backPage()
  await settle()
  await search('氮化')
  await search('')
  await search('氮化')
  await tap('搜索')
  const words = [...document.querySelectorAll('.sub-page section button')].map(({ textContent }) => textContent.trim())
  // Three searches leave two words: the repeated one is kept once, and the empty one counts as a
  // word.
  expect(words).toEqual(['氮化', ''])
})

it('draws others for each entry from the friends, and keeps what was asked of them on the way back', async () => {
  const { tap, text, route, app, settle, sentTo } = await openApp('pushUserList', {
    as: 'buyer',
    // Whoever is drawn hasn't asked by himself.
    seed: db => (db.friends = db.friends.filter(({ status }) => status !== 0)),
  })
  const path = '/usrCraftsman/queryRandomFriend'
  expect(sentTo(path)).toHaveLength(1)
  await tap('+ 好友')
  expect(text()).toContain('已申请')
  await app.push('helpCenter')
  await settle()
  app.back()
  await settle()
  // Going forward and back draws nobody new: still one request, and the mark of the one who was
  // asked is there.
  expect([route(), sentTo(path).length, text().includes('已申请')]).toEqual(['pushUserList', 1, true])
  app.back()
  await settle()
  await app.open('pushUserList', { Status: 1 })
  await settle()
  // Opened anew after leaving, the page draws again and the mark is gone.
  expect([sentTo(path).length, text().includes('已申请')]).toEqual([2, false])
})
