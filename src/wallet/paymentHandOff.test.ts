/*
 * Takes a payment out to Alipay or WeChat and back, and checks where the user lands and what the
 * app remembers. handOff brings an unpaid order to the gateway's screen; after that each test
 * chooses the order of events: pay settles it on the platform, load moves the gateway's page to an
 * address, and comeBack returns the user to the app. Payments with an unknown result are kept in
 * local storage under paymentsInDoubt and the user's number, and mayPay consults them before the
 * next payment. reloadApp starts the app again to show what outlives a restart.
 */
import { expect, it, vi } from 'vitest'
import type { GatewayName } from '@/payments/gateways'
import { openOrder } from '@/payments/openOrder'
import type { ReturnTag } from '@/payments/returnTags'
import { expectError } from '../../tests/console'
import { openApp, reloadApp } from '../../tests/openApp'
import { holdTime } from '../../tests/timers'

const ways = { aliPay: '支付宝', wxPay: '微信' }

/** Opens the gateway for an order that waits for its payment. */
async function handOff(gateway: GatewayName, tag: ReturnTag = 'goodsOrderDetail', shopType?: number) {
  const screen = await openApp('confirmOrderMessageOne', { as: 'buyer' })
  const { app, phone, platform, settle } = screen
  const order = platform.db.orders.find(({ usrNo, state }) => usrNo === '1001' && state === 0)!
  // The order gets the same amount that is handed to paymentModel below, so both sides speak of
  // 1038.92.
  const { orderNo } = Object.assign(order, { amt: 1038.92, postage: 0 })
  app.storage.set('fromUrl', tag)
  // Awaited only after the tap, because the promise waits for the choice of a gateway; awaiting it
  // here would hang.
  const payment = app.paymentModel({ payOrderNo: orderNo, orderNo, price: 1038.92, shopType })
  await settle()
  phone.tap(ways[gateway])
  await payment
  await settle()
  expect(screen.route()).toBe(gateway)
  const page = phone.page!

  return {
    ...screen,
    orderNo,
    // Tells the platform alone that the order is paid. The app knows nothing of it until it asks.
    pay: () =>
      platform.call('/zarnpay/returnurl', [
        ['out_trade_no', orderNo],
        ['trade_status', 'TRADE_SUCCESS'],
      ]),
    async load(address: string) {
      page.onLoad!(address)
      await settle()
    },
    async comeBack() {
      phone.emit('pause')
      phone.emit('resume')
      phone.emit('foreground')
      await settle()
    },
    queries: () => screen.sentTo('/userOrder/queryOneOrder'),
  }
}

it('runs the Alipay form in the packaged page and follows its return address', async () => {
  const screen = await handOff('aliPay')
  expect(screen.sentTo('/zarnpay/aliPay')).toMatchObject([{ jAmt: '1038.92', out_trade_no: screen.orderNo }])
  expect(screen.phone.page).toMatchObject({ id: 'aliPay', address: 'static/pay/aliPay.html', shown: true })
  expect(localStorage.payDivHtml).toContain('<form')
  // The form is left in storage for the packaged page and must not end up in the app's own
  // document.
  expect(document.querySelector('form')).toBeNull()

  await screen.load('http://gateway/cashier')
  // The cashier's address is not the return address, so it starts no query.
  expect(screen.queries()).toEqual([])
  // The balance had been tried before, under another number.
  const tried = { orderNo: screen.orderNo, payOrderNo: '1', price: 1038.92 }
  // Same order, other payment number: once the order proves to be paid, this entry must go too, or
  // the user would be warned of it later.
  screen.app.storage.set('paymentsInDoubt1001', JSON.stringify([tried]))
  await screen.pay()
  await screen.load('http://local/zarnpay/returnurl?total=1038.92')
  expect(localStorage.paymentsInDoubt1001).toBeUndefined()
  expect(screen.queries()).toEqual([{ orderNo: screen.orderNo }])
  expect(screen.route()).toBe('myOrderDetailThree')
  expect(screen.app.$toast.text.value).toBe('支付成功')
  expect(screen.phone.page).toBeUndefined()
  expect(screen.app.storage.get('fromUrl')).toBe('')
})

it('asks about a WeChat payment when the user comes back', async () => {
  const screen = await handOff('wxPay')
  expect(screen.phone.page).toMatchObject({ id: 'wxPay', address: 'static/pay/wxPay.html', shown: false })
  expect(localStorage.wxPayStr).toBe(`http://local/zarnpay/wxPayList?wxUrl=weixin://wap/pay?prepayid=${screen.orderNo}`)
  await screen.pay()
  await screen.comeBack()
  expect(screen.phone.page).toBeUndefined()
  // Coming back does not tell whether the user has paid, so he is asked first, and the query waits
  // for his tap.
  expect(screen.text()).toContain('请在微信内完成支付，如果你已支付成功，请点击"已完成支付"按钮')
  await screen.tap('已完成支付')
  expect(screen.route()).toBe('myOrderDetailThree')
})

it('takes an order for paid that its shop has sent before the buyer comes back', async () => {
  const screen = await handOff('wxPay')
  await screen.pay()
  // The state has moved on past the payment, so a check for one exact state would miss that the
  // order is paid. It also leads to another detail screen than a freshly paid order.
  screen.platform.db.orders.find(({ orderNo }) => orderNo === screen.orderNo)!.state = 10
  await screen.comeBack()
  await screen.tap('已完成支付')
  expect(screen.route()).toBe('myOrderDetailFour')
})

it.each(['aliPay', 'wxPay'] as const)('leaves a cancelled payment by %s without a query', async gateway => {
  const screen = await handOff(gateway)
  await screen.comeBack()
  if (gateway === 'aliPay') await screen.tap('取消支付')
  else screen.phone.pressBack()
  await screen.settle()
  expect(screen.route()).toBe('myOrderDetailTwo')
  expect(screen.queries()).toEqual([])
  // A payment cancelled without a query leaves no doubt behind, so the next one may start without
  // a warning.
  expect(await screen.app.mayPay()).toBe(true)
})

it('asks twice for a payment that has not arrived, then says so, also before the next one', async () => {
  holdTime()
  const screen = await handOff('aliPay', 'vipCenter')
  await screen.load('http://local/zarnpay/returnurl')
  // The return address is loaded twice, but the second load must not start another query.
  await screen.load('http://local/zarnpay/returnurl')
  expect(screen.queries()).toHaveLength(1)
  // The second and last query follows after two seconds of held time.
  await vi.advanceTimersByTimeAsync(2000)
  await screen.settle()
  expect(screen.queries()).toHaveLength(2)
  expect(screen.text()).toContain('订单尚未支付，如已支付，请稍后查询')
  await screen.tap('确定')
  expect(screen.route()).toBe('vipCenter')
  // An empty Pass means that the screen is not told of a successful payment.
  expect(screen.app.handed('vipCenter').Pass).toBe('')
  // It may still arrive.
  void screen.app.mayPay()
  // mayPay is not awaited above, as it waits for the user's answer to the warning.
  await screen.settle()
  expect(screen.text()).toContain('之前的付款￥1038.92暂时无法确认结果，继续支付可能会重复扣款')
})

it('warns of a payment at a gateway when the phone has ended the app there, until it arrives', async () => {
  const screen = await handOff('wxPay', 'vipCenter')
  // Starts on another screen than the gateway's, so only the stored payment can bring the warning.
  const restarted = await reloadApp({ ...screen, route: () => 'my' })
  void restarted.app.mayPay()
  await restarted.settle()
  expect(restarted.text()).toContain('之前的付款￥1038.92暂时无法确认结果')
  await restarted.tap('稍后再付')
  await screen.pay()
  // The earlier payment has arrived, so the user is told of it and no new payment starts.
  expect(await restarted.app.mayPay()).toBe(false)
  expect(restarted.text()).toContain('之前的付款￥1038.92已成功')
})

it('moves nobody whose first screen is still on its way when such a payment is found', async () => {
  const screen = await handOff('wxPay')
  const { app, route, settle, text } = await reloadApp({ ...screen, route: () => 'my' })
  await screen.pay()
  // The chat connection may be there before the screen's files.
  app.screen.value = undefined
  await app.settlePayments()
  await settle()
  expect(route()).toBe('my')
  expect(text()).toContain('之前的付款￥1038.92已成功')
})

it('says nothing of a late payment whose order the buyer has opened since', async () => {
  const screen = await handOff('wxPay')
  await screen.pay()
  // Opening the paid order settles the doubt, so mayPay has nothing left to report.
  await openOrder(screen.app, screen.orderNo)
  expect(await screen.app.mayPay()).toBe(true)
  expect(screen.text()).not.toContain('之前的付款')
})

it('asks again when the result cannot be read, and keeps the tag until it leaves', async () => {
  const screen = await handOff('wxPay')
  await screen.comeBack()
  screen.platform.delays.push({ path: '/userOrder/queryOneOrder', status: 500, times: 1 })
  await screen.tap('已完成支付')
  expect(screen.text()).toContain('支付确认')
  // The tag decides where the user goes after the payment. If it were cleared by a failed query,
  // the second attempt could not find the way.
  expect(screen.app.storage.get('fromUrl')).toBe('goodsOrderDetail')
  await screen.pay()
  await screen.tap('已完成支付')
  expect(screen.route()).toBe('myOrderDetailThree')
})

it.each([false, true])(
  'asks to sign in again, and forgets no payment, where the session has ended (reloaded: %s)',
  async isReloaded => {
    const screen = await handOff('wxPay')
    await screen.pay()
    await screen.comeBack()
    expectError('SignedOut')
    // Without a count both paths keep answering 401, for the query after the tap as well as for
    // those after a reload.
    screen.platform.delays.push(
      { path: '/userOrder/queryOneOrder', status: 401 },
      { path: '/userOrder/queryDetails', status: 401 },
    )
    const { text, until } = isReloaded ? await reloadApp(screen) : screen
    // The reloaded app asks by itself; the running one asks only after the tap.
    if (!isReloaded) await screen.tap('已完成支付')
    await until(() => text().includes('登录已过期'))
    expect(text()).not.toContain('支付确认')
    expect(localStorage.paymentsInDoubt1001).toContain(screen.orderNo)
  },
)

it('still warns of a payment when the user leaves before anybody knows its result', async () => {
  const screen = await handOff('wxPay')
  await screen.comeBack()
  screen.platform.delays.push({ path: '/userOrder/queryOneOrder', status: 500, times: 1 })
  await screen.tap('已完成支付')
  // Here a query was sent and failed before the user cancelled, so the payment stays in doubt,
  // unlike one cancelled without a query.
  await screen.tap('取消支付')
  void screen.app.mayPay()
  await screen.settle()
  expect(screen.text()).toContain('之前的付款￥1038.92暂时无法确认结果')
})

it('does not hold the user where the order cannot be read', async () => {
  const screen = await handOff('wxPay')
  await screen.comeBack()
  // Cancelling opens the order's detail, which needs the order. As it cannot be read, the list
  // takes its place.
  screen.platform.delays.push({ path: '/userOrder/queryDetails', status: 500 })
  await screen.tap('取消支付')
  expect(screen.text()).toContain('获取订单信息失败')
  expect(screen.route()).toBe('myOrderList')
  expect(screen.sentTo('/userOrder/queryPurchaserOrderList')).toHaveLength(1)
})

it.each([
  ['aliPay', true],
  ['wxPay', true],
  ['aliPay', false],
] as const)('opens the gateway again after a reload unless it is paid (%s: %s)', async (gateway, isPaid) => {
  const screen = await handOff(gateway)
  if (isPaid) await screen.pay()
  const reloaded = await reloadApp(screen)
  expect(reloaded.route()).toBe(isPaid ? 'myOrderDetailThree' : gateway)
  expect(!reloaded.phone.page).toBe(isPaid)
})

it('ignores an answer that comes after the user has gone', async () => {
  const screen = await handOff('wxPay', 'vipCenter')
  await screen.pay()
  await screen.comeBack()
  screen.platform.delays.push({ path: '/userOrder/queryOneOrder', ms: 200 })
  // Not awaited, so that the user can leave while the answer is still 200 ms away.
  const answered = screen.tap('已完成支付')
  await screen.until(() => screen.queries().length)
  // Resuming brings the question back during the query, which makes leaving possible.
  screen.phone.emit('resume')
  await screen.until(() => screen.text().includes('取消支付'))
  screen.phone.pressBack()
  await answered
  expect(screen.route()).toBe('vipCenter')
  // The answer says paid, but it came after the user had left, so it must neither move him nor
  // hand over a success.
  expect(screen.app.handed('vipCenter').Pass).toBe('')
})

it('asks after ten seconds when WeChat does not open', async () => {
  holdTime()
  const screen = await handOff('wxPay')
  // No event of the phone comes here; the time alone brings up the question.
  await vi.advanceTimersByTimeAsync(10_000)
  await screen.settle()
  expect(screen.text()).toContain('支付确认')
})

it("leads orders of the shops' cart to their own list", async () => {
  const screen = await handOff('wxPay', 'mallCenterOnePlatformOrder')
  screen.app.storage.set('pagePayDataList', JSON.stringify({ shopType: 0 }))
  await screen.comeBack()
  await screen.tap('取消支付')
  expect(screen.route()).toBe('myOrderList')
})

it("leads orders of the shops' cart to their own list also after a reload", async () => {
  // The shop type goes in with the payment here, instead of through pagePayDataList, and has to be
  // known again after the reload.
  const screen = await handOff('wxPay', 'mallCenterOnePlatformOrder', 0)
  await screen.pay()
  const reloaded = await reloadApp(screen)
  expect(reloaded.route()).toBe('myOrderList')
})
