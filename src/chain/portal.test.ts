/*
 * Runs the portal screen against a simulated platform and checks what it shows, sends and opens.
 * Faults are pushed to platform.delays by path: before the screen opens, through seed, to hit the
 * first reading, or afterwards to hit a refresh or a tap. Most checks read the screen's text; the
 * others look at the route, the stored keys or the forms sent. The cases cover refreshing,
 * starting from stored data, retrying, the filters of the feeds and where tiles and entries lead.
 */
import { expect, test, vi } from 'vitest'
import { openApp, stored } from '../../tests/openApp'
import { pullDown } from '../../tests/timers'

test('shows all sections and feeds, and keeps each one until its own new answer comes', async () => {
  const screen = await openApp('chainIndex')
  for (const text of ['模具厂', '人脉网', '行业资讯', '注塑模具设计师']) expect(screen.text()).toContain(text)
  expect(screen.text()).toMatch(/浏览：\d+\.\d+万/)

  // Sections and visit counter fail on the refresh, so their old content has to stay.
  for (const path of ['/chinaType/chinaTypeMenu', '/sysLogRecord/querySysLogRecord'] as const) {
    screen.platform.delays.push({ path, status: 500 })
  }
  // One tile less makes the new answer differ from the old one, which shows that the tiles did get
  // refreshed.
  screen.platform.db.portalTiles.splice(0, 1)
  pullDown(document.querySelector('.content')!)
  vi.useRealTimers()
  // Without this wait the checks below could pass on the screen as it was before the refresh.
  await screen.until(() => !screen.text().includes('人脉网'))
  expect(screen.text()).toContain('模具厂')
  expect(screen.text()).toMatch(/浏览：\d+\.\d+万/)
})

test('keeps its pictures when the server refuses new ones', async () => {
  const screen = await openApp('chainIndex')
  expect(document.querySelector('.cover-flow')).toBeTruthy()
  // This refusal is a readable reply with code 0, not a failed request; its message must not reach
  // the screen either.
  screen.platform.delays.push({ path: '/durazadCommon/queryChainPicList', answer: { code: 0, msg: '系统繁忙' } })
  pullDown(document.querySelector('.content')!)
  vi.useRealTimers()
  await screen.settle()
  expect(document.querySelector('.cover-flow')).toBeTruthy()
  expect(screen.text()).not.toContain('系统繁忙')
})

test('begins with what the last visit showed', async () => {
  const first = await openApp('chainIndex')
  // The copy has to be taken from the first visit and handed to the second one as its starting
  // keys.
  const keys = { portalSections: stored('portalSections') }
  first.leave()
  const screen = await openApp('chainIndex', {
    keys,
    // With the request failing, 模具厂 can come only from the stored sections.
    seed: (_db, platform) => platform.delays.push({ path: '/chinaType/chinaTypeMenu', status: 500, times: 1 }),
  })
  expect(screen.text()).toContain('模具厂')
  expect(screen.text()).not.toContain('点击重试')
})

test('offers to ask again for the sections that had no answer', async () => {
  const paths = [
    '/chinaType/chinaTypeMenu',
    '/sysAppMenu/queryClassAppMenu',
    '/sysLogRecord/querySysLogRecord',
  ] as const
  // Each path fails once, so the retry gets real answers.
  const screen = await openApp('chainIndex', {
    seed: (_db, platform) => paths.forEach(path => platform.delays.push({ path, status: 500, times: 1 })),
  })
  // The tiles are read by a path that isn't in the list, so they show although the three others
  // failed.
  expect(screen.text()).toContain('人脉网')
  expect(screen.text()).toContain('浏览：--')
  // A single tap has to bring back the sections, the news and the counter.
  await screen.tap('获取数据失败，点击重试')
  for (const text of ['模具厂', '行业资讯']) expect(screen.text()).toContain(text)
  expect(screen.text()).toMatch(/浏览：\d+\.\d+万/)
  expect(screen.text()).not.toContain('点击重试')
})

test('each feed has filters of its own, which the next pages repeat', async () => {
  const screen = await openApp('chainIndex')
  await screen.tap('采购')
  await screen.tap('热度')
  await screen.tap('招聘')
  // 截止 is the date label of demands, so its absence tells that the feed has changed.
  expect(screen.text()).not.toContain('截止:')
  await screen.tap('筛选')
  await screen.tap('兼职')
  await screen.tap('确定')
  expect(screen.sentTo('/compRecruit/querySearch').at(-1)).toMatchObject({ fullPartTime: '2' })
  await screen.tap('采购')
  // The sorting by 热度 was chosen before the visit to 招聘 and must still be sent after the return.
  const asked = screen.sentTo('/userPurchaseOrders/queryType').at(-1)
  expect(asked).toMatchObject({ industryTypeName: '模具生产 模具类 ', sidx: 't1.browse_qty', state: 'T', isChain: 'T' })

  await screen.tap('防水接线盒注塑模 1出2')
  expect(screen.route()).toBe('chainPurchasOrderDetail')
  // Stored keys are the route name followed by the parameter name. UserType 1 stands for a company
  // as publisher, PurchasSource 2 for the home page.
  expect(stored('chainPurchasOrderDetailUserType')).toBe('1')
  expect(stored('chainPurchasOrderDetailPurchasSource')).toBe('2')
})

// 人脉网 is for persons and 企业圈 for companies, so each row brings the wrong account, or none, to a
// tile.
test.each([
  ['a guest', undefined, '人脉网', '你尚未登录'],
  ['a company', 'company', '人脉网', '是否切换个人版'],
  ['an owner whose companies were not loaded yet', 'buyer', '企业圈', '是否切换企业版'],
  ['a person without a company', 'fresh', '企业圈', '您尚未创建企业'],
] as const)('a tile that belongs to one kind of account asks %s', async (_who, as, tile, question) => {
  const screen = await openApp('chainIndex', { as })
  await screen.tap(tile)
  expect(screen.text()).toContain(question)
})

test('says so when the companies of a person cannot be read', async () => {
  const screen = await openApp('chainIndex', { as: 'buyer' })
  // Pushed after the screen has opened, so it meets the query that the tap sends.
  screen.platform.delays.push({ path: '/usrCraftsmanCompany/queryAll', status: 500 })
  await screen.tap('企业圈')
  expect(screen.text()).toContain('获取信息失败')
})

test.each([
  ['模具厂', 'chainCompanyClassList', { chainCompanyClassListMenuName: '模具厂' }],
  ['保障', 'chainGuaranteesList', {}],
  ['订单', 'orderList', { orderListPId: '-1', orderListCId: '10016', orderListTitle: '模具' }],
  ['行业资讯', 'chainNewsList', {}],
] as const)('%s opens %s', async (entry, route, keys) => {
  const screen = await openApp('chainIndex')
  await screen.tap(entry)
  expect(screen.route()).toBe(route)
  for (const [key, value] of Object.entries(keys)) expect(stored(key)).toBe(value)
})
