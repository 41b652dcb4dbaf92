/*
 * Checks the lists of after-sale cases for a buyer, a mall and a shop: what they ask the server
 * for, what their cards show, which screen a card opens and when a list loads anew. Expected
 * values are mostly looked up in the platform's database, so they follow the seeded orders.
 * Changes made in the app go through takeSalesStep, while changes by the other side are written
 * straight into the database, unknown to the app. One test calls takeSalesStep without touching a
 * screen, to see what a lost answer does.
 */
import { expect, it } from 'vitest'
import type { Db } from '../../../local-platform/platform'
import { openCase, takeStep } from '../../../local-platform/records/orders/cases'
import { expectError } from '../../../tests/console'
import { openApp, stored } from '../../../tests/openApp'
import { takeSalesStep } from './salesCase'

const open = () => openApp('mallCenterOnePostSaleServiceList', { as: 'buyer' })

it('lists the cases of a mall by what was asked for', async () => {
  const screen = await open()
  const texts = () => [...document.querySelectorAll('.order-card')].map(card => card.textContent)
  expect(screen.sentTo('/userOrder/queryAfterSaleOrderList')).toMatchObject([
    { 'userNo ': '1001', shopType: '8', orderState: '5', page: '1' },
  ])
  // Takes the first of the three words on each card; a card with none of them would make the test
  // throw.
  expect(texts().map(text => /同意退款|拒绝退款|待处理/.exec(text)![0])).toEqual(['待处理', '拒绝退款', '同意退款'])
  await screen.tap('退货退款')
  expect(texts()[0]).toMatch(/请你发货.*合计：￥51.2/)
  await screen.tap('换货')
  // Returns are asked for with an empty orderState, exchanges with 50. The empty one lets cases of
  // kind 20 and 40 share the tab 退货退款.
  expect(screen.sentTo('/userOrder/queryDistinctExchange').map(({ orderState }) => orderState)).toEqual(['', '50'])
  expect(texts()[0]).not.toContain('合计')

  await screen.app.push('usrAddress')
  // The mall's type changes while the list is out of sight. On return it has to ask with the new
  // type, yet stay on the tab for exchanges.
  screen.app.storage.set('mallCenterOnePlatformOrderMallType', 23)
  screen.app.back()
  await screen.settle()
  expect(screen.sentTo('/userOrder/queryDistinctExchange').at(-1)).toMatchObject({ shopType: '23', orderState: '50' })
})

// The second and third row use the same tab: its first card is a return (Two), its second a refund
// only (Four).
it.each([
  ['退款', 0, 'postSaleOrderOutOne'],
  ['退货退款', 0, 'postSaleOrderOutTwo'],
  ['退货退款', 1, 'postSaleOrderOutFour'],
  ['换货', 0, 'postSaleOrderOutThree'],
])('opens a case of "%s" on its own screen', async (tab, at, target) => {
  const screen = await open()
  await screen.tap(tab)
  document.querySelectorAll<HTMLElement>('.order-card')[at]!.querySelector<HTMLElement>('.cover')!.click()
  await screen.settle()
  const key = (name: string) => stored(name)
  // The case is looked up by the number that the tap has stored, so the checks below prove that
  // the other keys belong to the same case.
  const sale = screen.platform.db.sales.find(
    ({ orderSalesNo }) => orderSalesNo === key('postSaleOrderOutOrderSalesNo'),
  )!
  expect(screen.route()).toBe(target)
  expect(key(`${target}OrderNo`)).toBe(sale.orderNo)
  // The refund under 退款 concerns a whole order, so no single line is expected for it.
  if (tab !== '退款') expect(key(`${target}OrderId`)).toBe(sale.orderId)
  const [line] = screen.platform.db.orders.filter(({ orderNo }) => orderNo === sale.orderNo)
  expect(key('postSaleOrderOutGoodsUser')).toBe(line!.fromUserNo)
})

/**
 * Read from the page on each call, so it gives the cards as they are after the latest loading.
 */
const cards = () => [...document.querySelectorAll('.order-card')].map(card => card.textContent)

it('shows a buyer what persons and companies sold, and loads anew after each of its steps', async () => {
  const screen = await openApp('myPostSaleServiceList', { as: 'buyer' })
  const asked = () => screen.sentTo('/userOrder/queryDistinctExchange')
  await screen.tap('换货')
  // An array is matched with its length too, so this also says that one request was sent.
  expect(asked()).toMatchObject([{ userNo: '1001', orderState: '50', isType: '0', shopType: '0', page: '1' }])
  await screen.tap('企业')
  expect(asked().at(-1)).toMatchObject({ orderState: '50', isType: '1' })
  expect(asked().at(-1)).not.toHaveProperty('shopType')

  // State 55 means that the shop has agreed to an exchange and the buyer has to send the goods,
  // here to a company (isType 1).
  const sale = screen.platform.db.sales.find(
    ({ orderNo, finallyState }) =>
      finallyState === 55 &&
      screen.platform.db.orders.some(row => row.orderNo === orderNo && row.usrNo === '1001' && row.isType === '1'),
  )!
  const waiting = cards().filter(text => text.includes('请你发货')).length
  // The list must be out of sight during the step. State 60 is one of the buyer's own steps, so
  // takeSalesStep marks the lists as outdated, and going back loads them.
  await screen.app.push('usrAddress')
  const { orderNo, orderSalesNo } = sale
  const parcel = { buyExpressName: '顺丰速运', buyExpressNumber: 'SF1', remark: '' }
  expect(await takeSalesStep(screen.app, { orderNo, orderSalesNo, orderState: 60, ...parcel })).toMatchObject(parcel)
  screen.app.back()
  await screen.settle()
  // The case went from 55 to 60, so one card fewer asks the buyer to send.
  expect(cards().filter(text => text.includes('请你发货'))).toHaveLength(waiting - 1)
})

/** A buyer wants to return what a person's own store has sold. */
function askForReturn(db: Db, buyer: { companyNo: string } | { usrNo: string }) {
  const isMeant = { sourceName: 'usrShopGoods', isType: '0', shopType: '0', state: 20 }
  const line = db.orders.find(row => Object.entries(isMeant).every(([field, value]) => row[field] === value))!
  // Both buyer fields are emptied before one is set, so the line belongs either to a company or to
  // a person, not to its seeded buyer as well.
  Object.assign(line, { companyNo: '', usrNo: '', ...buyer })
  return openCase(db, [line], { orderState: 20, cause: '尺寸不符' }, Date.now())
}
const returnTo = { orderState: 25, buyAddressee: '周师傅', buyTelephone: '13800000000', buyAddr: '深圳市' }

it('leads a company to a return that a person has agreed to', async () => {
  const screen = await openApp('myPostSaleServiceList', {
    as: 'company',
    // The step is taken while seeding, so the list finds the return at 25 when it first loads.
    seed: db => void takeStep(db, askForReturn(db, { companyNo: '2001' }), returnTo, Date.now()),
  })
  await screen.tap('退货退款')
  await screen.tap('个人')
  document.querySelector<HTMLElement>('.order-card .cover')!.click()
  await screen.settle()
  expect(screen.route()).toBe('postSaleOrderOutTwo')
  expect(screen.text()).toContain('我已发货')
})

it('shows what the shop has done since the list was left', async () => {
  const screen = await openApp('myPostSaleServiceList', { as: 'buyer' })
  const sale = askForReturn(screen.platform.db, { usrNo: '1001' })
  await screen.tap('退货退款')
  expect(cards()[0]).toContain('待处理')
  await screen.app.push('my')
  // Written past the app, so nothing marks the list as outdated. It is then opened by a push, not
  // by going back, and has to ask again by itself.
  takeStep(screen.platform.db, sale, returnTo, Date.now())
  await screen.app.push('myPostSaleServiceList')
  await screen.settle()
  expect(cards()[0]).toContain('请你发货')
})

it('takes a step once, also when its answer is lost', async () => {
  expectError('Failed to fetch')
  const { app, platform, losing, sentTo } = await openApp('postSaleServiceList', { as: 'company' })
  const { orderNo, orderSalesNo, history } = platform.db.sales.find(
    ({ orderNo, finallyState }) =>
      finallyState === 5 && platform.db.orders.some(row => row.orderNo === orderNo && row.fromUserNo === '2001'),
  )!
  // The platform takes the step but its answer doesn't arrive; takeSalesStep then finds the step
  // in the case's history and gives that row.
  losing.push('/sysOrderSales/insert')
  const agree = () => takeSalesStep(app, { orderNo, orderSalesNo, orderState: 10 })
  expect(await agree()).toMatchObject({ orderState: 10 })
  losing.pop()
  // Now the answer arrives, and it is a refusal, because the case has already left state 5.
  expect(await agree()).toBe(false)
  // Two requests were sent, but the history holds the request and a single step.
  expect(history.map(({ orderState }) => orderState)).toEqual([5, 10])
  expect(sentTo('/sysOrderSales/insert')).toHaveLength(2)
})

it('lists what a shop has to answer, by kind and by what is searched for', async () => {
  const screen = await openApp('postSaleServiceList', { as: 'company' })
  const asked = () => screen.sentTo('/userOrder/queryAfterSaleOrderList')
  expect(asked()).toMatchObject([{ fromUserNo: '2001', orderState: '5', searchText: '', page: '1' }])
  screen.app.setCount('num15', 7)
  await screen.settle()
  expect(screen.text()).toMatch(/退货退款\s*7/)
  // The tab's label includes its counter. It is the open tab already, so tapping it sends no
  // second request.
  await screen.tap(`退款${screen.app.caches.mNum.num14[0].num}`)
  expect(asked()).toHaveLength(1)
  const { orderNo } = screen.platform.db.sales.find(
    ({ orderNo, orderState }) =>
      orderState === 5 && screen.platform.db.orders.some(row => row.orderNo === orderNo && row.fromUserNo === '2001'),
  )!
  await screen.fill('搜索', orderNo)
  // Unlike submit(), requestSubmit() fires the submit event that the search listens to.
  document.querySelector<HTMLFormElement>('.search-bar')!.requestSubmit()
  await screen.settle()
  expect(cards()).toHaveLength(1)
  document.querySelector<HTMLElement>('.order-card .cover')!.click()
  await screen.settle()
  expect([screen.route(), stored('postSaleServiceOneOrderNo')]).toEqual(['postSaleServiceOne', orderNo])
  expect(stored('postSaleServiceShopName')).toBe('精锐模具')
})
