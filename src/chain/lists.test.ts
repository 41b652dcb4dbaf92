/*
 * Tests the list screens of the industry: companies, guaranteed services, orders, the order search
 * and news. They open a screen on a local platform, choose filters, pull the list or come back
 * from a detail, and check the last request sent and the rows shown. A large part concerns the
 * phone's position, which may be known, weak, silent or changed between two requests. Others check
 * what a list keeps on the way back, and how comments and likes reach the article and its row.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Path } from '@/core/calls'
import { PositionError } from '@/phone/phone'
import { positionPatience } from '@/services/position'
import { expectError } from '../../tests/console'
import { openApp, stored } from '../../tests/openApp'
import { holdTime, pullDown } from '../../tests/timers'

type Screen = Awaited<ReturnType<typeof openApp>>

/**
 * The gesture is followed by a switch back to real timers, before the wait for the answers.
 */
async function pull(screen: Screen) {
  pullDown(document.querySelector('.content')!)
  vi.useRealTimers()
  await screen.settle()
}

/**
 * A stored key is the screen's name followed by the field's name, so these two hand over `MenuNo`
 * and `MenuName`.
 */
const menu = (no: number, name: string) => ({
  chainCompanyClassListMenuNo: `durazad100400${no}`,
  chainCompanyClassListMenuName: name,
})

// Each case gives a list, the request it begins with, and a row that appears once that request has
// been answered.
test.each([
  ['chainCompanyClassList', menu(1, '模具厂').chainCompanyClassListMenuNo, '/chinaType/category', '东莞晟阔模具'],
  ['chainGuaranteesList', '', '/chinaType/selectServiceGuarantee', '东莞模运通物流'],
  ['orderList', '', '/industryTypeFive/queryTypeName', '防水接线盒注塑模'],
  ['chainNewsList', '', '/newstype/queryNewsType', '塑胶模具钢本周报价'],
] as const)('%s starts from its first request again when that had no answer', async (route, _no, path: Path, row) => {
  const screen = await openApp(route, {
    keys: { ...menu(1, '模具厂'), orderListCId: 10016, orderListTitle: '模具' },
    seed: (_db, platform) => platform.delays.push({ path, status: 500, times: 1 }),
  })
  expect(screen.text()).toContain('点击重试')
  // A pull has to repeat the failed first request too, since the rows depend on it.
  await pull(screen)
  expect(screen.text()).toContain(row)
  expect(screen.text()).not.toContain('点击重试')
})

// The first row belongs to the whole trade and must disappear when the choice narrows the list;
// the other one must remain.
test.each([
  ['orderList', '热流道分流板返修', '个人', '顶针氮化 每周两炉'],
  ['chainCompanyClassList', '东莞晟阔模具', '注塑厂', '深圳匀塑智能终端'],
] as const)('%s shows the whole trade when nothing was handed over', async (route, row, choice, chosen) => {
  const screen = await openApp(route)
  expect(screen.text()).toContain('模具')
  expect(screen.text()).toContain(row)
  await screen.tap(route === 'orderList' ? '筛选' : '分类')
  await screen.tap(choice)
  expect(screen.text()).toContain(chosen)
  expect(screen.text()).not.toContain(row)
})

test('another class empties the list at once, and forgets the filters; the same one keeps all', async () => {
  const screen = await openApp('chainCompanyClassList', { keys: menu(1, '模具厂') })
  await screen.tap('分类')
  await screen.tap('压铸模具')
  expect(screen.sentTo('/chinaTypeDatails/query').at(-1)).toMatchObject({
    industryTypeName: '模具生产 模具类 模具厂 压铸模具',
  })
  expect(screen.text()).not.toContain('东莞晟阔模具')

  // Goes by way of the industry home, so that the list is opened anew with the keys of a menu
  // entry.
  const open = async (no: number, name: string) => {
    await screen.app.push('chainIndex')
    await screen.app.open('chainCompanyClassList', {
      MenuNo: menu(no, name).chainCompanyClassListMenuNo,
      MenuName: name,
    })
  }
  await open(1, '模具厂')
  await screen.settle()
  // This company shows that the class chosen earlier, 压铸模具, still applies after opening the same
  // entry again.
  expect(screen.text()).toContain('佛山鼎铸模具')

  // The delay leaves a moment in which the new classes are still on their way. The old rows must
  // be gone by then, and the filters must show their plain names.
  screen.platform.delays.push({ path: '/chinaType/category', ms: 50 })
  await open(3, '模具钢')
  await screen.until(() => screen.text().includes('城市附近分类'))
  expect(document.querySelector('.directory-row')).toBeNull()
  await screen.settle()
  expect(screen.text()).toContain('东莞钢仓模具钢材')
  expect(screen.text()).toContain('分类')
})

test('lists a company whose class is gone among the others', async () => {
  const rows = [
    { companyId: 1, companyNameCn: '无类模具' },
    { companyId: 2, companyNameCn: '有类模具' },
  ]
  const screen = await openApp('chainGuaranteesList', {
    seed: (_db, { delays }) => delays.push({ path: '/chinaTypeDatails/query', answer: { code: 1, rows } }),
  })
  // Neither row carries a class path, yet both must be listed, in the order given.
  expect(screen.text()).toMatch(/无类模具.*有类模具/s)
})

test('sends the whole path of a service that is guaranteed', async () => {
  const listData = [
    { industryName: '货物运输', parentName: '模具保障' },
    { industryName: '法律顾问', parentName: '企业保障' },
  ]
  const screen = await openApp('chainGuaranteesList', {
    seed: (_db, { delays }) =>
      delays.push({ path: '/chinaType/selectServiceGuarantee', answer: { code: 1, listData } }),
  })
  await screen.tap('分类')
  await screen.tap('法律顾问')
  // The first request takes the parent of the first service as the path of all. The choice then
  // sends its own parent, 企业保障, and not that of the first.
  expect(screen.sentTo('/chinaTypeDatails/query').map(({ industryTypeName }) => industryTypeName)).toEqual([
    '模具保障',
    '企业保障 法律顾问',
  ])
})

test('filters by region and distance, and says why without a position', async () => {
  const screen = await openApp('orderList', {
    keys: { orderListCId: 10016, orderListTitle: '模具' },
    phone: { position: { lat: 22.8021, lng: 113.8022 } },
  })
  await screen.tap('距离')
  await screen.tap('1km')
  const asked = () => screen.sentTo('/userPurchaseOrders/queryType').at(-1)
  // The distance goes out without its unit and the latitude as text. The handed class 10016
  // appears as its path.
  expect(asked()).toMatchObject({ distance: '1', lat: '22.8021', industryTypeName: '模具生产 模具类' })
  await screen.tap('筛选')
  await screen.tap('个人')
  expect(asked()).toMatchObject({ userType: '0' })
  screen.leave()

  const lost = await openApp('orderSearchList', { phone: { position: 'weak' } })
  await lost.tap('距离')
  expect(lost.text()).toContain('获取当前位置失败，请打开手机定位后重新进入本页面即可使用当前功能')
  // Without a position the list is still requested, with both coordinates empty.
  expect(lost.sentTo('/userPurchaseOrders/queryType')[0]).toMatchObject({ lat: '', lng: '' })
})

test('keeps its rows where a pull fails, though the phone has told its place since', async () => {
  const screen = await openApp('orderList')
  expectError('Failed to fetch')
  // The pull's request gets no answer; the rows read before must stay on the screen.
  screen.losing.push('/userPurchaseOrders/queryType')
  await pull(screen)
  expect(screen.text()).toContain('热流道分流板返修')
})

test('looks around the place where the list is pulled', async () => {
  const screen = await openApp('orderList', { phone: { position: { lat: 22.8021, lng: 113.8022 } } })
  await screen.tap('距离')
  await screen.tap('1km')
  screen.phone.position.take = async () => ({ lat: 23.1, lng: 113.3 })
  // A date of 0 makes the remembered position outdated, so the pull asks the phone again and sends
  // 23.1 in place of 22.8021.
  screen.app.caches.userPosition.date = 0
  await pull(screen)
  expect(screen.sentTo('/userPurchaseOrders/queryType').at(-1)).toMatchObject({ distance: '1', lat: '23.1' })
})

test('keeps to the chosen distance where the phone no longer tells its place, until that is taken away', async () => {
  const screen = await openApp('orderList', { phone: { position: { lat: 22.8021, lng: 113.8022 } } })
  const asked = () => screen.sentTo('/userPurchaseOrders/queryType').at(-1)
  await screen.tap('距离')
  await screen.tap('1km')
  screen.phone.position.take = () => Promise.reject(new PositionError('weak'))
  screen.app.caches.userPosition.date = 0
  // Pulled twice, because a failure must not discard the last known place either: the second
  // request still sends 22.8021 with the distance.
  await pull(screen)
  await pull(screen)
  expect(asked()).toMatchObject({ distance: '1', lat: '22.8021' })
  // Tapping the chosen distance again takes it away. The old place goes with it, and the reason
  // for having none is shown.
  await screen.tap('1km')
  expect(asked()).toMatchObject({ distance: '', lat: '' })
  expect(screen.text()).toMatch(/距离.*获取当前位置失败/s)
})

// The first case chooses a distance while the phone is still silent, and loses it when the wait
// ends. The second has the choices open when the wait ends, and taps one afterwards.
test.each([
  ['before', ['距离', '1km'], [], '无法获取当前位置'],
  ['while', ['距离'], ['1km'], '获取当前位置失败'],
])('keeps to no distance that is chosen %s the phone fails to tell its place', async (_, before, after, reason) => {
  // Time is held before the screen opens, so that the wait for the position runs on the held clock
  // and can be skipped below.
  holdTime()
  const screen = await openApp('orderList', { phone: { position: 'silent' } })
  for (const label of before) await screen.tap(label)
  vi.advanceTimersByTime(positionPatience)
  await screen.settle()
  for (const label of after) await screen.tap(label)
  expect(screen.sentTo('/userPurchaseOrders/queryType').at(-1)).toMatchObject({ distance: '' })
  expect(screen.text()).toMatch(new RegExp(`距离.*${reason}`, 's'))
})

test('a search stands as it was left, though the phone has told its place since', async () => {
  // With a height of 800 for each element the list reads more than two pages at once, which the
  // test needs to tell a full reload from a small one.
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(800)
  onTestFinished(() => height.mockRestore())
  const screen = await openApp('orderSearchList')
  const pages = () => screen.sentTo('/userPurchaseOrders/queryType').map(({ page }) => page)
  const read = pages()
  expect(read.length).toBeGreaterThan(2)
  // One latitude across the pages: a place that becomes known in between must not mix two orders
  // of rows.
  expect(new Set(screen.sentTo('/userPurchaseOrders/queryType').map(({ lat }) => lat)).size).toBe(1)
  await screen.tap('防水接线盒注塑模 1出2')
  screen.app.backPage()
  await screen.settle()
  // Coming back adds a single request, for page 1; the further pages aren't read again.
  expect(pages()).toEqual([...read, '1'])
})

test.each([
  ['orderSearchList', '防水接线盒注塑模 1出2'],
  ['chainCompanyClassList', '东莞晟阔模具'],
] as const)('%s asks the phone once more, and only once, for a place that it did not tell', async (route, row) => {
  const screen = await openApp(route, { phone: { position: 'weak' } })
  const asked = () => screen.phone.log.filter(entry => entry === 'position taken')
  expect(asked()).toHaveLength(1)
  await screen.tap(row)
  expect(screen.route()).not.toBe(route)
  screen.app.backPage()
  await screen.settle()
  expect(screen.route()).toBe(route)
  // One attempt at the first opening and one on the return, although neither gets a place.
  expect(asked()).toHaveLength(2)
})

test('the word searched for here is still there on the way back from a detail', async () => {
  // The handed word 模架 excludes the row that the typed word finds, so the two searches can't be
  // confused.
  const screen = await openApp('orderSearchList', { keys: { orderSearchListSearchText: '模架' } })
  expect(screen.text()).not.toContain('防水接线盒')
  await screen.fill('搜索', '接线盒')
  document.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }))
  await screen.settle()
  await screen.tap('防水接线盒注塑模 1出2')
  screen.app.backPage()
  await screen.settle()
  expect(screen.route()).toBe('orderSearchList')
  // The typed word replaces the handed one in the store, and the return searches for it.
  expect(stored('orderSearchListSearchText')).toBe('接线盒')
  expect(screen.text()).toContain('防水接线盒')
})

test('an own new comment can be replied to, by its author', async () => {
  const screen = await openApp('chainNewsDetail', { as: 'buyer', keys: { chainNewsDetailId: 901 } })
  await screen.tap('快来说出你此刻的想法吧...')
  await screen.fill('评论内容', '价格还会涨吗')
  await screen.tap('评论')
  await screen.tap('回复')
  await screen.fill('评论内容', '看下周')
  // The server takes it, but its answer gets lost.
  screen.losing.push('/yUsr1007/articleContentItemSave')
  await screen.tap('评论')
  // The lost answer must not lead to a third call.
  expect(screen.sentTo('/yUsr1007/articleContentItemSave')).toHaveLength(2)
  const [first, reply] = screen.sentTo('/yUsr1007/articleContentItemSave')
  // A comment on the article itself has the parent '-1' and addresses nobody, whereas the reply
  // names the author of the comment that was just written.
  expect(first).toMatchObject({ parentId: '-1', fromUid: '' })
  expect(reply).toMatchObject({ fromUid: '1001', fromName: '林工', typeId: '0' })
  // The reply is shown although its answer never came.
  expect(screen.text()).toContain('林工：看下周')

  await screen.tap('平台推送')
  await screen.tap('收藏')
  await screen.tap('点赞')
  expect(screen.platform.db.likes.portalNews!.some(({ fromId, no }) => fromId === '901' && no === '1001')).toBe(true)
  // A second tap takes the like back.
  await screen.tap('点赞')
  expect(screen.text()).toContain('取消成功')
})

test('the list of news counts what the reader has added to an article', async () => {
  const screen = await openApp('chainNewsList', { as: 'buyer' })
  const counts = () => {
    // The row is found by a part of its title, and its three numbers are read in the order views,
    // comments, likes.
    const row = [...document.querySelectorAll('.news-row')].find(({ textContent }) => textContent.includes('S136现货'))!
    return [...row.querySelectorAll('.counts > span')].map(({ textContent }) => Number(textContent))
  }
  const [views, talks, likes] = counts() as [number, number, number]
  await screen.tap('塑胶模具钢本周报价平稳，S136现货充足')
  await screen.tap('点赞')
  await screen.tap('快来说出你此刻的想法吧...')
  await screen.fill('评论内容', '还会涨吗')
  await screen.tap('评论')
  await screen.tap('平台推送')
  screen.app.backPage()
  await screen.settle()
  expect(screen.route()).toBe('chainNewsList')
  // The row follows the comment and the like by one each, while the number of views stays as it
  // was.
  expect(counts()).toEqual([views, talks + 1, likes + 1])
})
