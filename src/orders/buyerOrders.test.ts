/*
 * Tests the buyer's lists of orders, for the personal and company stores and for the two malls.
 * Each test of a list goes through open(), which starts the app elsewhere, writes the keys and
 * only then enters the list. The helpers it returns look at the cards, the last query and the
 * platform's records, so a test can compare what is shown with what is stored. Many tests change a
 * record directly or lose an answer, to see how the list copes with another phone or a bad
 * network.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { RouteName } from '@/core/routes'
import { linesOf } from '../../local-platform/records/orders/order'
import { payFromBalance } from '../../tests/buying'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions, stored } from '../../tests/openApp'
import { timeToPay } from './timeToPay'

/** The first order of the personal stores: unpaid, expired, paid, ... */
const [unpaid, expired, paid, , shipped, refused, received] = Array.from(
  { length: 12 },
  (_, at) => `${638201070001 + at}`,
)
const inMallOne = '638201070025'
const atPickupPoint = '638201070037'

// Several tests replace the clock or the height of elements, which would otherwise reach into the
// tests after them.
afterEach(() => vi.restoreAllMocks())

/** A list that doesn't fill its screen loads on by itself. */
const showAllPages = () => vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(800)

async function open(route: RouteName = 'myOrderList', { keys = {}, ...options }: OpenOptions = {}) {
  // Starts on the address screen, because the list has to be entered after the keys are written.
  const screen = await openApp('usrAddress', { as: 'buyer', ...options })
  // The start of the app has its own say about these keys.
  for (const [key, value] of Object.entries(keys)) localStorage.setItem(key, String(value))
  await screen.app.push(route)
  await screen.settle()
  // Looks the cards up at each call, as the list may have been drawn anew since the last one.
  const cards = () => [...document.querySelectorAll<HTMLElement>('.order-card')]
  // Gives the stored lines themselves, so that setting a state on them changes what the server
  // answers next.
  const order = (orderNo: string) => linesOf(screen.platform.db, orderNo)
  return {
    ...screen,
    order,
    // Only the newest query counts: entering the list has already sent one before a tab is tapped.
    asked: () => screen.sentTo('/userOrder/queryPurchaserOrderList').at(-1)!,
    toast: () => screen.app.$toast.text.value,
    texts: () => cards().map(card => card.textContent),
    /** Taps a button of the order whose card stands at this place. */
    async tapIn(at: number, label: string) {
      // The place counts from 0 among the cards shown now, so it shifts when an order before it is
      // taken out.
      const buttons = [...cards()[at]!.querySelectorAll('button')]
      buttons.find(button => button.textContent.trim() === label)!.click()
      await screen.settle()
    },
  }
}

it.each([
  [0, '此订单将在30:00关闭，请尽快支付'],
  [1493, '此订单将在5:07关闭，请尽快支付'],
  [1741, '此订单将在00:59关闭，请尽快支付'],
  [1800, '此订单将在00:00关闭，请尽快支付'],
  [1801, '已失效'],
])('says how long an order of %i seconds may be paid', (age, text) => {
  // An order may be paid for 1800 seconds: at an age of 1493 there are 307 left, shown as 5:07. At
  // exactly 1800 it still reads 00:00, and one second later it has expired.
  expect(timeToPay(1_000_000, 1_000_000 + age * 1000).text).toBe(text)
})

it('counts down by the server, also after the phone has slept', async () => {
  const screen = await open()
  // Either 24 or 25 minutes will do, since time passes while the app starts.
  expect(screen.texts()[0]).toMatch(/此订单将在2[45]:\d\d关闭/)
  expect(screen.texts()[1]).toContain('已失效')
  // Ten minutes later at one stroke, so 24 or 25 minutes must turn into 14 or 15. A countdown that
  // only counted its own ticks would stay behind.
  const slept = Date.now() + 600_000
  vi.spyOn(Date, 'now').mockImplementation(() => slept)
  await screen.until(() => /此订单将在1[45]:/.test(screen.texts()[0]!))
})

it('lists what was bought from persons and from companies, by state', async () => {
  const screen = await open()
  expect(screen.asked()).toMatchObject({ userNo: '1001', state: '', shopType: '0', isType: '0', page: '1' })
  expect(screen.texts()).toHaveLength(10)
  await screen.tap('企业')
  expect(screen.asked()).toMatchObject({ isType: '1' })
  // The shopType goes along only for purchases from persons. For companies it must be absent, not
  // empty.
  expect(screen.asked().shopType).toBeUndefined()
  await screen.tap('待发货')
  expect(screen.asked()).toMatchObject({ isType: '1', state: '5' })
  expect(screen.texts()).toHaveLength(2)
  expect(screen.texts()[1]).toContain('已申请退款')
  // This tab is asked for by commentState, unlike the one before it, which goes by state.
  await screen.tap('待评价')
  expect(screen.asked()).toMatchObject({ commentState: 'F' })
})

it('shows a company both its sides, companies first', async () => {
  const screen = await open('myOrderList', { as: 'company' })
  // A company is asked for by companyNo, and its list opens with isType 1, where a person's opens
  // with 0.
  expect(screen.asked()).toMatchObject({ companyNo: '2001', isType: '1' })
  await screen.tap('个人')
  expect(screen.asked()).toMatchObject({ companyNo: '2001', isType: '0' })
  expect(screen.texts()).toHaveLength(8)
})

it('opens on what was paid, and loads anew only when asked', async () => {
  // Index 2 is the tab with state 5, and seller 1 the side of the companies, as the first query
  // shows.
  const keys = { myOrderListIndex: 2, updateIsMyOrderList: 1, myOrderListSeller: 1 }
  const screen = await open('myOrderList', { keys })
  expect(screen.asked()).toMatchObject({ state: '5', isType: '1' })
  // Watched only from here on, so that the opening itself is not counted.
  const startOver = vi.spyOn(screen.app.screen.value!, 'startOver')
  const visitOther = async () => {
    await screen.app.push('usrAddress')
    screen.app.back()
    await screen.settle()
  }
  // The key written before the opening must no longer have an effect, so coming back keeps the
  // list. Once it is set again, the next return starts over, on the same tab and side.
  await visitOther()
  expect(startOver).not.toHaveBeenCalled()
  screen.app.storage.set('updateIsMyOrderList', 1)
  await visitOther()
  expect(startOver).toHaveBeenCalledOnce()
  expect(screen.asked()).toMatchObject({ state: '5', isType: '1' })
})

it('shows in place what a shop has done meanwhile', async () => {
  const screen = await open()
  expect(screen.texts()[2]).toContain('待发货')
  await screen.app.push('usrAddress')
  // Changed while another screen covers the list, so only the return can bring the new state in.
  screen.order(paid!).forEach(line => (line.state = 10))
  screen.app.back()
  await screen.settle()
  expect(screen.texts()[2]).toContain('待收货')
})

it('deletes and confirms only after a question, and takes out that order alone', async () => {
  const screen = await open()
  await screen.tapIn(1, '删除')
  expect(screen.text()).toContain('确定要删除订单吗?')
  await screen.tap('取消')
  // The question was answered with no, so the order must still be unpaid in the records.
  expect(screen.order(expired!)[0]!.state).toBe(0)
  await screen.tapIn(1, '删除')
  await screen.tap('确定')
  expect(screen.toast()).toBe('已删除')
  // Deleting keeps the record and gives it state 35.
  expect(screen.order(expired!)[0]!.state).toBe(35)
  // The unpaid order before it is still first, and nine of the ten cards remain.
  expect(screen.texts()[0]).toContain('此订单将在')
  expect(screen.texts()).toHaveLength(9)

  await screen.tap('待收货')
  await screen.tapIn(0, '确认收货')
  await screen.tap('确定')
  // With the receipt the order becomes state 20 and open for an appraisal, which is what F means
  // to the tab of appraisals.
  expect(screen.order(shipped!)[0]).toMatchObject({ state: 20, commentState: 'F' })
  expect(screen.toast()).toBe('确认成功')
})

it('leaves a long list of orders where it stands when a later one is received', async () => {
  // The height is needed only until all pages are there. It is put back so that what follows runs
  // under normal measures.
  const height = showAllPages()
  const screen = await open()
  height.mockRestore()
  const before = screen.texts()
  const isShipped = (text: string) => text.includes('确认收货')
  async function receive(at: number) {
    await screen.tapIn(at, '确认收货')
    await screen.tap('确定')
    return screen.texts()[at]
  }
  // The first shipped order must change at its own place. The s flag lets the pattern run across
  // line breaks.
  expect(await receive(before.findIndex(isShipped))).toMatch(/交易完成.*待评价$/s)
  // So it does when the list can't be read again.
  screen.losing.push('/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  // The last shipped order is taken now. Its card must show the receipt although reading the list
  // fails, and no card may get lost.
  expect(await receive(before.findLastIndex(isShipped))).toContain('交易完成')
  expect(screen.texts()).toHaveLength(before.length)
})

it('says that a tap got no answer, and finds a receipt that was confirmed without one', async () => {
  const screen = await open('myOrderList', { keys: { myOrderListIndex: 3 } })
  // Loses the confirmation as well as both ways to learn of it, so the app can't know that the
  // order was received.
  screen.losing.push('/userOrder/changestate', '/userOrder/queryDetails', '/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  await screen.tapIn(0, '确认收货')
  await screen.tap('确定')
  expect(screen.toast()).toBe('没有可用的网络服务，请检查网络配置')
  // Emptying the array in place gives the platform its answers back. Assigning a new one would not
  // reach it.
  screen.losing.length = 0
  await screen.tapIn(0, '确认收货')
  await screen.tap('确定')
  expect(screen.toast()).toBe('确认成功')
  // The second attempt found the order already received and did not confirm it again.
  expect(screen.sentTo('/userOrder/changestate')).toHaveLength(1)
})

it.each([
  ['付款', unpaid!, 35, '订单状态异常，无法查看详情'],
  ['删除', unpaid!, 35, '删除失败'],
  ['确认收货', shipped!, 20, '确认失败'],
])('%s: lets go of an order that another phone has dealt with', async (label, orderNo, state, toast) => {
  const screen = await open()
  await screen.tap(label === '确认收货' ? '待收货' : '待付款')
  const count = screen.texts().length
  // Plays the other phone: the records change while the card still shows the former state.
  for (const line of screen.order(orderNo)) line.state = state
  await screen.tapIn(0, label)
  // Paying asks no question first, the other two do.
  if (label !== '付款') await screen.tap('确定')
  // Beside the message, exactly one card must have gone from the tab.
  expect([screen.toast(), screen.texts().length]).toEqual([toast, count - 1])
})

it('offers no second refund after a refusal, and nothing for given goods', async () => {
  const screen = await open('myOrderList', { keys: { myOrderListIndex: 3 } })
  const [, again, points] = screen.texts()
  // The refused order is still on its way with state 10, so it stays in this tab. Its card ends
  // with the button for the receipt, with no refund offered.
  expect(screen.order(refused!)[0]!.state).toBe(10)
  expect(again).toMatch(/确认收货$/)
  expect(again).not.toContain('申请退款')
  expect(points).not.toContain('申请退款')
})

it('pays an unpaid order again with the sum that it shows', async () => {
  const screen = await open()
  // Takes the sum from the card itself, so that the payment is compared with what the buyer saw.
  const [, sum] = /实付款:￥([\d.]+)/.exec(screen.texts()[0]!)!
  await screen.tapIn(0, '付款')
  await payFromBalance(screen)
  expect(screen.sentTo('/zarnpay/balancePay')).toMatchObject([{ usrAmt: sum }])
  expect(screen.order(unpaid!)[0]!.state).toBe(5)
  expect(screen.route()).toBe('myOrderDetailThree')
  // Left behind by the payment so that the list loads anew on the next visit.
  expect(screen.app.storage.get('updateIsMyOrderList')).toBe('1')
})

it('tells why an order can no longer be paid', async () => {
  const screen = await open()
  // The second card has expired but still has its button. The refusal must come before any payment
  // is sent.
  await screen.tapIn(1, '付款')
  expect(screen.text()).toContain('订单超时未支付，已关闭')
  expect(screen.sentTo('/zarnpay/balancePay')).toHaveLength(0)
})

it('sends an unpaid order to another address, once the address book could be read', async () => {
  const screen = await open()
  expectError('Failed to fetch')
  screen.losing.push('/yUsr1010/queryUsrAddr')
  await screen.tapIn(0, '修改地址')
  expect(screen.toast()).toContain('没有可用的网络服务')
  // Takes the only entry out again, so the address book can be read from now on.
  screen.losing.pop()
  // The first address is refused and the second accepted, both from the same card: a refusal must
  // leave the way open for another choice.
  for (const [town, answer] of [
    ['乌鲁木齐', '商品不支持配送当前所选地址'],
    ['阳明街道', '修改地址成功'],
  ] as const) {
    await screen.tapIn(0, '修改地址')
    const rows = [...document.querySelectorAll<HTMLElement>('.sheet .address')]
    rows.find(each => each.textContent.includes(town))!.click()
    await screen.settle()
    expect(screen.toast()).toBe(answer)
  }
  expect(screen.order(unpaid!)[0]!.address).toContain('阳明街道')
})

it('pays the freight to the new address, also when the answer to the change was lost', async () => {
  const far = '海南省 海口市 龙华区-金贸西路8号'
  // The address has to be replaced before the app starts, since the address book is read from
  // these records.
  const screen = await open('myOrderList', { seed: db => void (db.addresses[0]!.address = far) })
  const [line] = screen.order(unpaid!)
  // Kept as a number, because the line is the live record and its postage changes with the
  // address.
  const before = line!.postage
  expectError('Failed to fetch')
  // Only the answer is lost. The message of success and the higher postage show that the change
  // was carried out and noticed.
  screen.losing.push('/userOrder/modifySave')
  await screen.tapIn(0, '修改地址')
  await screen.tap('海南省')
  expect(screen.toast()).toBe('修改地址成功')
  expect(line!.postage).toBeGreaterThan(before)
  await screen.tapIn(0, '付款')
  await payFromBalance(screen)
  expect(line!.state).toBe(5)
})

it('hands the whole order over to the refund', async () => {
  const screen = await open('myOrderList', { keys: { myOrderListIndex: 3 } })
  await screen.tapIn(0, '申请退款')
  const get = (key: string) => stored(`myOrderOutOne${key}`)
  const [line] = screen.order(shipped!)
  // The keys are stored as text, hence '2' and '412.1'. The goods themselves go through the app's
  // cache, one entry for each of the two lines.
  expect([get('OrderNo'), get('Num'), get('YFamt')]).toEqual([shipped, '2', '412.1'])
  expect(screen.app.caches.myOrderOutOneCache).toMatchObject([{ gName: line!.goodsName, gPrice: line!.price }, {}])
  expect(screen.route()).toBe('myOrderOutOne')
})

it('lists an order as another phone has received it, once this one was refused that', async () => {
  showAllPages()
  const screen = await open('myOrderList')
  const at = screen.texts().findLastIndex(text => text.includes('确认收货'))
  // A page holds ten cards, so a place from 10 on lies beyond the first page, which reading only
  // that page again would not reach.
  expect(at).toBeGreaterThanOrEqual(10)
  document.querySelectorAll('.order-card')[at]!.querySelector('button')!.click()
  await screen.settle()
  expect(screen.route()).toBe('myOrderDetailFour')
  // The detail is already open when the order is received elsewhere, so the tap on its button is
  // bound to be refused.
  for (const line of screen.order(stored('myOrderDetailFourOrderNo'))) line.state = 20
  await screen.tap('确认收货')
  screen.phone.pressBack()
  await screen.settle()
  // Looks at the same place as before: the card has to be updated without moving.
  expect(screen.texts()[at]).not.toContain('确认收货')
})

it('shows a membership at no price, without state or way on', async () => {
  showAllPages()
  const screen = await open('myOrderList')
  const card = screen.texts().find(text => text.includes('积分商城'))!
  // The pattern ends right after the price, so a state or a button behind it would fail the test.
  expect(card).toMatch(/年度会员.*标准规格.*x1.*实付款:￥0$/)
})

it('keeps the orders of the two malls apart, and the tab that was left', async () => {
  const keys = { mallCenterOnePlatformOrderMallType: 23, mallCenterOneOrderListIndex: 2 }
  const screen = await open('mallCenterOneOrderList', { keys })
  expect(screen.asked()).toMatchObject({ shopType: '23', isType: '0', state: '5' })
  await screen.tap('全部')
  await screen.app.push('usrAddress')
  // The mall changes while the list is covered. On return it asks for the new one, with the empty
  // state of the tab tapped last and not that of the stored index.
  screen.app.storage.set('mallCenterOnePlatformOrderMallType', 8)
  screen.app.back()
  await screen.settle()
  expect(screen.asked()).toMatchObject({ shopType: '8', state: '' })
})

it('looks at earlier refunds before a mall order is asked back', async () => {
  const screen = await open('mallCenterOneOrderList', { keys: { mallCenterOneOrderListIndex: 3 } })
  // A refused refund doesn't stand in the way, but the open one after it does. Its state comes as
  // text here, the other as a number.
  const answer = { code: 1, listData: [{ finallyState: 70 }, { finallyState: '5' }] }
  // Given out once, so the second tap gets the platform's own answer and may go on to the refund.
  screen.platform.delays.push({ path: '/sysOrderSales/querySysOrderOne', answer, times: 1 })
  await screen.tapIn(0, '申请退款')
  expect(screen.toast()).toBe('当前订单已经发起退款，请等待商家处理')
  await screen.tapIn(0, '申请退款')
  expect(screen.route()).toBe('myOrderOutOne')
})

it('changes the address of a mall order only when it comes by express', async () => {
  const screen = await open('mallCenterOneOrderList', {
    seed: db => linesOf(db, inMallOne).forEach(line => (line.postMode = '3')),
  })
  // The seed has set postMode to 3 for this order, and the refusal comes at once, without any
  // address being chosen.
  await screen.tapIn(0, '修改地址')
  expect(screen.toast()).toBe('当前订单配送方式暂时不支持更换地址操作')
})

it.each([
  [received!, 'myOrderDetailOne'],
  [paid!, 'myOrderDetailThree'],
  ['638201070009', 'postSaleOrderOutOne'],
  ['638201070010', 'myOrderDetailOne'],
])('opens order %s on its own screen', async (orderNo, target) => {
  const screen = await open()
  // The first ten orders are listed by number, so the last two digits give the place: 07 is the
  // card at 6.
  const at = Number(orderNo.slice(-2)) - 1
  await screen.tapIn(at, linesOf(screen.platform.db, orderNo)[0]!.goodsName)
  expect(screen.route()).toBe(target)
  expect(stored(`${target}OrderNo`)).toBe(orderNo)
})

it('opens a refund by the number of its card when the order read again has none', async () => {
  const screen = await open()
  const { db, delays } = screen.platform
  // Copies of the lines, so that only the answer lacks the number of the case while the records
  // keep it.
  const listData = linesOf(db, '638201070009').map(line => ({ ...line, orderSaleState: 5, orderSalesNo: null }))
  delays.push({ path: '/userOrder/queryDetails', answer: { code: 1, listData }, times: 1 })
  await screen.tapIn(8, listData[0]!.goodsName)
  expect(screen.route()).toBe('postSaleOrderOutOne')
  // The number is looked up in the records, as the answer can't have supplied it. It must
  // therefore come from the card.
  const sale = db.sales.find(({ orderNo }) => orderNo === '638201070009')!
  expect(stored('postSaleOrderOutOrderSalesNo')).toBe(sale.orderSalesNo)
})

it('shows where an order waits to be fetched, and since when', async () => {
  const screen = await open('mallCenterOneOrderList', {
    seed: db => (db.orders = linesOf(db, atPickupPoint)),
  })
  // The seed leaves no other order, so its card is the first.
  await screen.tapIn(0, screen.order(atPickupPoint)[0]!.goodsName)
  expect(screen.route()).toBe('myOrderDetailFour')
  expect(screen.text()).toContain('广东省 东莞市 长安镇 模具城A区6号')
  expect(screen.text()).toMatch(/入库时间：\s*\d{4}-/)
  // An order waiting at a pickup point can't be confirmed from here, though it opens on the same
  // screen as a shipped one.
  expect(screen.text()).not.toContain('确认收货')
})
