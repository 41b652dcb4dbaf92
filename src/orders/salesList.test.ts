/*
 * Runs the buyer's list of after-sale cases in a whole app against the local platform. The first
 * test follows the requests that tabs and a changed mall type cause; the second clicks cards and
 * checks both the screen that opens and the stored keys it is given.
 */
import { expect, it } from 'vitest'
import { openApp, stored } from '../../tests/openApp'

const open = () => openApp('mallCenterOnePostSaleServiceList', { as: 'buyer' })

it('lists the cases of a mall by what was asked for', async () => {
  const screen = await open()
  const texts = () => [...document.querySelectorAll('.order-card')].map(card => card.textContent)
  expect(screen.sentTo('/userOrder/queryAfterSaleOrderList')).toMatchObject([
    { 'userNo ': '1001', shopType: '8', orderState: '5', page: '1' },
  ])
  // Takes just the state word out of each card, so this checks the order of the cards as well.
  expect(texts().map(text => /同意退款|拒绝退款|待处理/.exec(text)![0])).toEqual(['待处理', '拒绝退款', '同意退款'])
  await screen.tap('退货退款')
  expect(texts()[0]).toMatch(/请你发货.*合计：￥51.2/)
  await screen.tap('换货')
  // Both tabs ask the same path: returns with an empty `orderState`, exchanges with 50.
  expect(screen.sentTo('/userOrder/queryDistinctExchange').map(({ orderState }) => orderState)).toEqual(['', '50'])

  await screen.app.push('usrAddress')
  // The mall type is changed while another screen is on top. On the way back the list must ask
  // again with 23 but stay on its exchange tab.
  screen.app.storage.set('mallCenterOnePlatformOrderMallType', 23)
  screen.app.back()
  await screen.settle()
  expect(screen.sentTo('/userOrder/queryDistinctExchange').at(-1)).toMatchObject({ shopType: '23', orderState: '50' })
})

// The second column is the card's position: two cards under the same tab can lead to different
// screens.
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
  // The case is looked up by the number that the click stored, so the remaining keys are checked
  // against that very case.
  const sale = screen.platform.db.sales.find(
    ({ orderSalesNo }) => orderSalesNo === key('postSaleOrderOutOrderSalesNo'),
  )!
  expect(screen.route()).toBe(target)
  expect(key(`${target}OrderNo`)).toBe(sale.orderNo)
  // `OrderId` is checked just for returns and exchanges, not on the refund tab.
  if (tab !== '退款') expect(key(`${target}OrderId`)).toBe(sale.orderId)
  const [line] = screen.platform.db.orders.filter(({ orderNo }) => orderNo === sale.orderNo)
  expect(key('postSaleOrderOutGoodsUser')).toBe(line!.fromUserNo)
})
