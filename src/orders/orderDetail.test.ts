/*
 * Drives the five order detail screens as a buyer against the local platform. Each test opens a
 * screen through `open`, which seeds the order's lines first, then taps by the visible text and
 * checks the toast, the route, the stored keys or the requests sent. Several tests change the
 * records once the screen is open, to play another phone or the shop acting in the meantime.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { RouteName } from '@/core/routes'
import type { Db } from '../../local-platform/platform'
import { openCase } from '../../local-platform/records/orders/cases'
import { linesOf, type Order } from '../../local-platform/records/orders/order'
import { openApp, type OpenOptions, stored } from '../../tests/openApp'

// Puts the real clock back after the countdown test, so the moved time doesn't reach the tests
// that follow.
afterEach(() => vi.restoreAllMocks())

const unpaid = '638201070013'
const paid = '638201070015'
const shipped = '638201070017'
const received = '638201070007'

async function open(
  which: 'One' | 'Two' | 'Three' | 'Four' | 'Five',
  orderNo: string,
  change: Partial<Order> = {},
  options: OpenOptions = {},
) {
  // The route also names the stored key: for 'Two' the order number goes in as
  // `myOrderDetailTwoOrderNo`.
  const route: RouteName = `myOrderDetail${which}`
  const screen = await openApp(route, {
    as: 'buyer',
    keys: { [`${route}OrderNo`]: orderNo },
    ...options,
    // Stands after the spread options and so replaces their `seed`, which is therefore called by
    // hand. It runs last and can override `change`.
    seed(db, platform) {
      for (const line of linesOf(db, orderNo)) Object.assign(line, change)
      options.seed?.(db, platform)
    },
  })
  // `lines` are the records of the platform itself, so setting a state on them changes what the
  // server answers next.
  return {
    ...screen,
    lines: linesOf(screen.platform.db, orderNo),
    toast: () => screen.app.$toast.text.value,
    key: (name: string) => stored(name),
  }
}

it('sums an order exactly and shows what it is about', async () => {
  // 146.66 × 7 makes 1026.62, and the freight of 12.3 brings it to 1038.92.
  const screen = await open('Two', unpaid, { amt: 146.66 * 7, postage: 12.3, address: '林工,138,东莞市,A栋,3楼' })
  const text = screen.text().replaceAll('\n', '')
  expect(text).toContain('运费:￥12.3')
  expect(text).toContain('付款:￥1038.92')
  expect(text).toContain('东莞市,A栋,3楼')
  expect(text).toContain('配送方式：快递')
  expect(text).toContain(`订单编号：${unpaid}`)
})

it('shows a freight of 0 where the factory sends without one', async () => {
  const screen = await open('Five', unpaid, { postage: null as never, amt: 42 })
  expect(screen.text().replaceAll(/\s/g, '')).toContain('运费:￥0付款:￥42')
})

it('counts down until the time to pay is over', async () => {
  // The order is 29 minutes old here and 31 once the clock is moved, so the time to pay has to end
  // between the two.
  const screen = await open('Two', unpaid, { orderDate: Date.now() - 29 * 60_000 })
  expect(screen.text()).toContain('此订单将在')
  // Worked out before the spy is set, since a call of `Date.now` within the mock would end up in
  // the mock again.
  const later = Date.now() + 120_000
  vi.spyOn(Date, 'now').mockImplementation(() => later)
  await screen.until(() => screen.text().includes('已失效'))
})

it('deletes an unpaid order and tells the list', async () => {
  const screen = await open('Two', unpaid)
  await screen.tap('删除')
  // The line is kept and marked with state 35.
  expect(screen.lines[0]!.state).toBe(35)
  expect(screen.toast()).toBe('已删除')
  expect(screen.key('updateIsMyOrderList')).toBe('1')
  expect(screen.route()).not.toBe('myOrderDetailTwo')
})

it('pays nothing whose goods have left the shelf, and opens what was paid meanwhile', async () => {
  const screen = await open('Two', unpaid)
  const goods = screen.platform.db.goods.find(({ goodsNo }) => goodsNo === screen.lines[0]!.goodsNo)!
  // The screen has already read the goods as on sale, so the tap must notice the change by itself.
  goods.state = 0
  await screen.tap('付款')
  expect(screen.toast()).toBe('该订单有商品状态发生改变，订单已失效')
  // The goods go back on the shelf first, so the second tap meets only the order's new state.
  goods.state = 5
  screen.lines[0]!.state = 5
  await screen.tap('付款')
  expect(screen.route()).toBe('myOrderDetailThree')
  // Covers both taps: neither got as far as preparing a payment.
  expect(screen.sentTo('/userOrder/updateOrderPayOrderNo')).toHaveLength(0)
})

it('offers a refund until the order is sent', async () => {
  const screen = await open('Three', paid)
  // The button stays on the open screen, so only a fresh look at the order can stop the refund.
  screen.lines[0]!.state = 10
  await screen.tap('申请退款')
  expect(screen.toast()).toBe('该订单已经发货，请返回列表刷新再进行相关操作')
  screen.lines[0]!.state = 5
  await screen.tap('申请退款')
  expect(screen.route()).toBe('myOrderOutOne')
})

it.each([
  ['638201070004', {}, '已申请退款'],
  [paid, { shopType: '11' }, ''],
])('offers no refund for order %s %j', async (orderNo, change, instead) => {
  const screen = await open('Three', orderNo, change)
  // Joins the texts of the bars at the bottom; with no bar at all the result is ''.
  expect([...document.querySelectorAll('.dock')].map(bar => bar.textContent.trim()).join()).toBe(instead)
  // Proves that the order was shown, as an empty page would also have no bar.
  expect(screen.text()).toContain('订单信息')
})

it('confirms the receipt once and copies the parcel number', async () => {
  const screen = await open('Four', shipped)
  await screen.tap(`SF${shipped}`)
  expect(screen.phone.log).toContain(`copied: SF${shipped}`)
  await screen.tap('确认收货')
  expect(screen.lines[0]).toMatchObject({ state: 55, commentState: 'F' })
  expect(screen.toast()).toBe('操作成功')
  expect(screen.key('updateIsMyOrderList')).toBe('1')
})

it.each<[shown: string, (db: Db, lines: Order[]) => unknown]>([
  ['已申请退款', (db, lines) => openCase(db, lines, { orderState: 5, cause: '不想要了' }, Date.now())],
  ['交易完成', (_, lines) => lines.forEach(line => (line.state = 20))],
])('shows what another phone has done where the receipt is confirmed in vain: %s', async (shown, act) => {
  const screen = await open('Four', shipped)
  // Runs after the screen has opened, so the button to confirm is still there to be tapped in
  // vain. The failure must then bring in the new state.
  act(screen.platform.db, screen.lines)
  await screen.tap('确认收货')
  expect(screen.toast()).toBe('操作失败')
  expect(screen.text()).toContain(shown)
  expect(screen.text()).not.toContain('确认收货')
})

it('asks for after-sale service only within its time, by the server', async () => {
  // An end date of 0 lies long in the past.
  const screen = await open('One', received, { endSalesDate: 0 })
  await screen.tap('申请售后')
  expect(screen.toast()).toBe('已超出售后服务时间，请联系店铺客服进行处理')
  await screen.tap('申请售后')
  // The second tap is answered without asking the server for its time again.
  expect(screen.sentTo('/userOrder/queryCurrentTime')).toHaveLength(1)
})

it('opens no after-sale service over the screen that the buyer has gone back to', async () => {
  const screen = await open('One', received)
  // Builds a history in which going back from the detail leads to 'my'.
  await screen.app.push('my')
  await screen.app.push('myOrderDetailOne')
  await screen.settle()
  // Holds the answer back long enough for the buyer to leave before it arrives.
  screen.platform.delays.push({ path: '/userOrder/queryCurrentTime', ms: 300 })
  // Not awaited yet, because the tap finishes only after the delayed answer.
  const asked = screen.tap('申请售后')
  // Going back before the request is out would test nothing, so its sending is awaited first.
  await screen.until(() => screen.sentTo('/userOrder/queryCurrentTime').length)
  screen.app.back()
  await asked
  expect(screen.route()).toBe('my')
})

it('hands a line over to its after-sale service and its appraisal', async () => {
  // Ends an hour from now, so the service is still open.
  const screen = await open('One', received, { endSalesDate: Date.now() + 3_600_000 })
  const [line] = screen.lines
  await screen.tap('申请售后')
  expect(screen.route()).toBe('myOrderOutList')
  expect(
    ['OrderId', 'OrderNo', 'GNo', 'GQty', 'GPrice', 'GName'].map(key => screen.key(`myOrderOutList${key}`)),
  ).toEqual([line!.orderId, received, line!.goodsNo, String(line!.qty), line!.price, line!.goodsName])
  // A spec that is plain text becomes a list of one entry, named '默认'.
  expect(JSON.parse(screen.key('myOrderOutListGSpesc'))).toEqual([{ name: '默认', value: line!.goodsSpesc }])
})

// The refusal without a cause expects the button's '确定' right after the sentence, which shows that
// neither a reason nor the word null slips in between.
it.each([
  [{ state: 0 }, '商家尚未处理，请稍后查询'],
  [{ state: 10, cause: '<img src=x>税号有误' }, '商家拒绝了你的申请，原因：<img src=x>税号有误'],
  [{ state: 10, cause: null }, '商家拒绝了你的申请确定'],
  [
    { state: 5, invoiceType: '1', sellExpressName: '顺丰<b>', sellExpressNumber: 'SF1' },
    '物流公司：顺丰<b>物流单号：SF1',
  ],
])('shows what became of an invoice: %j', async (invoice, text) => {
  const screen = await open('One', received, {}, { seed: db => Object.assign(db.invoices[0]!, invoice) })
  await screen.tap('查看结果')
  expect(screen.text().replaceAll('\n', '')).toContain(text)
  // The cause has to appear as text; had it been taken as markup, this image would exist.
  expect(document.querySelector('img[src=x]')).toBeNull()
})

it('tells what the shop has made of an invoice since the order was read', async () => {
  const screen = await open('One', received, {}, { seed: db => Object.assign(db.invoices[0]!, { state: 0 }) })
  // Changed after the order was read with state 0, so the tap has to fetch the invoice anew.
  Object.assign(screen.platform.db.invoices[0]!, { state: 10, cause: '税号有误' })
  await screen.tap('查看结果')
  expect(screen.text()).toContain('商家拒绝了你的申请，原因：税号有误')
})

it('copies the number of the letter with the invoice, not that of the goods', async () => {
  const invoice = { state: 5, sellExpressNumber: 'YT77' }
  const screen = await open('One', received, {}, { seed: db => Object.assign(db.invoices[0]!, invoice) })
  await screen.tap('查看结果')
  await screen.tap('复制单号')
  expect(screen.phone.log).toContain('copied: YT77')
})

it('asks the seller in a chat, with a notice by SMS', async () => {
  const screen = await open('Five', received)
  // This screen leaves out the way of delivery, which the second one shows.
  expect(screen.text()).not.toContain('配送方式')
  await screen.tap('联系商家')
  expect(screen.sentTo('/usrChatObject/insertShopChat')).toMatchObject([
    { createNo: '1001', createType: '0', objectNo: screen.lines[0]!.fromUserNo, objectType: '0' },
  ])
  expect(screen.route()).toBe('shopChatToS')
  expect(screen.key('shopChatToSGoodsIsLink')).toBe('0')
})

it('opens the order of an address by its state', async () => {
  // Any screen of a signed-in buyer would do as a start; the test is about the route pushed next.
  const screen = await openApp('usrAddress', { as: 'buyer' })
  await screen.app.push('platformOrderDetail', { orderNo: shipped })
  await screen.settle()
  // Only the order number was given, so the screen was chosen by the state read for it.
  expect(screen.route()).toBe('myOrderDetailFour')
})
