/*
 * Runs payments through the app against a local platform: a way to pay is tapped on the phone's
 * sheet, digits on the keypad, and then the route, the requests sent and the platform's records
 * are checked. `startPayment` prepares an unpaid order and asks for its payment. Trouble comes
 * from `delays`, which slow or replace the answer of a path, and from `losing`, which lets answers
 * get lost. Later tests order through `useOrderPayment`, and one table checks where `endPayment`
 * leads for each return tag and outcome.
 */
import { expect, it, vi } from 'vitest'
import type { Path } from '@/core/calls'
import type { RouteName } from '@/core/routes'
import type { Delay } from '../../local-platform/platform'
import { balanceOf } from '../../local-platform/records/wallet/ledger'
import { sendMoney } from '../../local-platform/seeds/wallet/bills'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions } from '../../tests/openApp'
import { endPayment, returnTags, type PayOutcome, type ReturnTag } from './returnTags'
import { useOrderPayment } from './useOrderPayment'

type Client = Awaited<ReturnType<typeof openApp>>

/** An order of the user that waits for its payment. */
function unpaidOrder({ app, platform }: Client, amt: number) {
  // Takes an order that the platform already holds and changes it in place, so the platform sees
  // the new owner and sum. A later call may pick the same order again while it is still unpaid.
  const order = platform.db.orders.find(({ state, sourceName }) => state === 0 && sourceName === 'usrShopGoods')!
  // The empty numbers come first: `owner` then fills in the one that the account has, and the
  // other is cleared of any earlier buyer.
  const buyer = { companyNo: '', usrNo: '', ...app.me.owner('companyNo', 'usrNo') }
  return Object.assign(order, buyer, { amt, postage: 0 })
}

/** Opens a screen that asks for the payment of an order. */
async function startPayment(options: OpenOptions & { route?: RouteName; tag?: ReturnTag } = {}) {
  const { route = 'confirmOrderMessageOne', tag = 'goodsOrderDetail' } = options
  const screen = await openApp(route, { as: 'buyer', ...options })
  const { app, platform } = screen
  const { orderNo } = unpaidOrder(screen, 1038.92)
  // Must be set before `paymentModel` runs, which copies the tag into the payment as its `sign`.
  app.storage.set('fromUrl', tag)
  // The price is added up in floats and may carry an error behind its last digit; 1038.92 must be
  // shown and sent all the same.
  const payment = { payOrderNo: orderNo, orderNo, price: 0.05 + 1038.87, pageName: route }
  // Not awaited: it doesn't end before a way to pay has been chosen on the sheet.
  void app.paymentModel(payment)
  await screen.settle()
  return {
    ...screen,
    payment,
    // Looked up on each call, so that a test reads the state the order has by then.
    order: () => platform.db.orders.find(order => order.orderNo === orderNo)!,
    async choose(way: string) {
      screen.phone.tap(way)
      await screen.settle()
    },
    async type(digits: string) {
      for (const digit of digits) await screen.tap(digit)
    },
  }
}

it('pays from the balance after a first wrong password, and keeps no password', async () => {
  const screen = await startPayment()
  const before = balanceOf(screen.platform, '1001')
  expect(screen.phone.log).toContain('sheet: 支付宝, 微信, 余额, 取消')
  await screen.choose('余额')
  expect(screen.text()).toContain('￥1038.92')

  await screen.type('111111')
  expect(screen.text()).toContain('支付密码错误')
  expect(screen.order().state).toBe(0)

  // Five digits, then the last one is deleted: 2468 and 10 make 246810. The sixth digit sends the
  // password without a further key.
  await screen.type('24681')
  await screen.tap('删除')
  await screen.type('10')
  expect(screen.order()).toMatchObject({ state: 5, payType: 4 })
  // The ledger counts in thousandths: 1038.92 becomes 1,038,920.
  expect(before - balanceOf(screen.platform, '1001')).toBe(1_038_920)
  // The whole list is compared, so it also shows that the wrong password led to no payment
  // request.
  expect(screen.sentTo('/zarnpay/balancePay')).toEqual([
    { payOrderNo: screen.order().orderNo, usrAmt: '1038.92', entityName: 'userOrder', usrNo: '1001' },
  ])
  expect(screen.route()).toBe('myOrderDetailThree')
  expect(screen.app.handed('myOrderDetailThree').OrderNo).toBe(screen.order().orderNo)
  // The password may stay neither in the storage nor in the state that the keypads share.
  expect(JSON.stringify([{ ...localStorage }, screen.app.caches.index])).not.toContain('246810')
})

it('has an account without a pay password choose one first', async () => {
  const screen = await startPayment({
    as: 'fresh',
    // Account 1003 needs money as well as a password: 2000 covers the 1038.92.
    seed: (_, platform) => void sendMoney(platform, '1001', '1003', 2000),
  })
  await screen.choose('余额')
  await screen.type('135790')
  expect(screen.text()).toContain('请再次确认支付密码')
  await screen.type('135791')
  expect(screen.text()).toContain('两次输入的密码不一致，请重新输入')
  // After the mismatch the choice starts from the beginning, so these twelve digits are the new
  // password and its confirmation in one go.
  await screen.type('135790135790')
  // One request alone: the pair that didn't match was never sent.
  expect(screen.sentTo('/usrCraftsman/insrtPaymentPassword')).toEqual([
    { paymentPassword: '135790', craftsmanId: '1003' },
  ])
  // Choosing a password pays nothing yet. The keypad for the payment opens next and wants it typed
  // once more.
  await screen.type('135790')
  expect(screen.order().state).toBe(5)
})

it.each(['取消', 'the back key', 'a tap beside the keys'])('opens the unpaid order after %s', async way => {
  const screen = await startPayment()
  if (way === '取消') await screen.choose(way)
  else {
    await screen.choose('余额')
    if (way === 'the back key') screen.phone.pressBack()
    else await screen.tap('请输入支付密码')
    await screen.settle()
  }
  // Each way ends as not paid, and the tag `goodsOrderDetail` then opens the order by its state,
  // which is still 0.
  expect(screen.route()).toBe('myOrderDetailTwo')
  expect(screen.order().state).toBe(0)
  expect(screen.text()).not.toContain('请输入支付密码')
})

it('ignores the back key and further keys while a payment is on its way', async () => {
  const screen = await startPayment()
  await screen.choose('余额')
  // Holds the answer back for 30 ms, so that the back key falls between the request and its
  // answer.
  screen.platform.delays.push({ path: '/zarnpay/balancePay', ms: 30 })
  const typed = screen.type('246810')
  // Typing isn't awaited above; the key must not be pressed before the request is out.
  await screen.until(() => screen.sentTo('/zarnpay/balancePay').length)
  screen.phone.pressBack()
  await typed
  expect(screen.sentTo('/zarnpay/balancePay')).toHaveLength(1)
  expect(screen.route()).toBe('myOrderDetailThree')
})

it('says that a payment was refused, also where the server has no words for it', async () => {
  const screen = await startPayment()
  await screen.choose('余额')
  // Only one answer is replaced. The question about the order that follows a refusal gets a real
  // answer, which says that it is unpaid.
  screen.platform.delays.push({ path: '/zarnpay/balancePay', answer: { code: 0 }, times: 1 })
  await screen.type('246810')
  expect(screen.text()).toContain('操作失败')
  expect(screen.order().state).toBe(0)
})

it.each([
  [{ answer: { code: 0, msg: '余额不足' } }, '余额不足'],
  [{ status: 500 }, '没有可用的网络服务'],
])('is not silent about a payment whose order the server refuses to show: %j', async (outcome, said) => {
  expectError('The server refused')
  const screen = await startPayment()
  await screen.choose('余额')
  // With the order refused too, `hasPaid` can tell neither paid nor unpaid, so the payment must
  // remain in doubt.
  screen.platform.delays.push(
    { path: '/zarnpay/balancePay', ...outcome },
    { path: '/userOrder/queryOneOrder', answer: { code: 0, msg: '系统繁忙' } },
  )
  await screen.type('246810')
  expect(screen.text()).toContain(said)
  // Doubts are stored per account, here under the number 1001.
  expect(localStorage.paymentsInDoubt1001).toContain(screen.order().orderNo)
})

it('takes an order that is paid already for paid', async () => {
  const screen = await startPayment()
  await screen.choose('余额')
  // Paid by other means while the keypad is open. Whatever `balancePay` answers, `hasPaid` finds
  // state 5 and that counts as success.
  screen.order().state = 5
  await screen.type('246810')
  expect(screen.text()).toContain('支付成功')
  expect(screen.route()).toBe('myOrderDetailThree')
})

it('pays nothing under a number that an order no longer has, says so, and asks nobody about it later', async () => {
  const screen = await startPayment()
  await screen.choose('余额')
  const old = { ...screen.payment, sign: '', entityName: 'userOrder' }
  // The order now goes by another number, so nothing is found under the one that the keypad pays.
  screen.order().payOrderNo = '9'
  await screen.type('246810')
  expect(screen.text()).toContain('订单不存在或已支付')
  // Puts the payment back in doubt without `awaitedUntil` or `sentAt`. Both count as 0, so nothing
  // is left to wait for, and the server's plain no lets `mayPay` agree without a question.
  localStorage.paymentsInDoubt1001 = JSON.stringify([old])
  expect(await screen.app.mayPay()).toBe(true)
})

it('warns of no payment from the balance that has turned out not to have arrived', async () => {
  expectError('Failed to fetch')
  const screen = await startPayment({ tag: 'vipCenter' })
  await screen.choose('余额')
  screen.platform.delays.push({ path: '/zarnpay/balancePay', status: 500, times: 1 })
  await screen.type('246810')
  screen.phone.pressBack()
  // An hour on, well past the five minutes in which a slow server may still take the payment. The
  // doubt is dropped once the server says that it is unpaid.
  const later = Date.now() + 3_600_000
  vi.spyOn(Date, 'now').mockReturnValue(later)
  expect(await screen.app.mayPay()).toBe(true)
  vi.restoreAllMocks()
  // From here a payment still in doubt would be one of unknown outcome and bring up the warning.
  // Its absence shows that the doubt is gone.
  screen.losing.push('/userOrder/queryOneOrder')
  // Not awaited, as it would hang on the question if one were asked.
  void screen.app.mayPay()
  await screen.settle()
  expect(screen.text()).not.toContain('继续支付可能会重复扣款')
})

// The first row fails although its code is 1, as its message holds no form. The rows for the
// balance fail earlier than a payment: the app can't find out whether the account has a password,
// so no keypad opens.
it.each<[string, Path, Partial<Delay>, string]>([
  ['支付宝', '/zarnpay/aliPay', { answer: { code: 1, msg: '系统繁忙' } }, '系统繁忙'],
  ['微信', '/zarnpay/wxPay', { answer: { code: 0, msg: '微信支付维护中' } }, '微信支付维护中'],
  ['微信', '/zarnpay/wxPay', { status: 500 }, '支付失败'],
  ['支付宝', '/zarnpay/aliPay', { status: 500 }, '获取信息失败！'],
  ['余额', '/usrCraftsman/queryCraftsmanById', { status: 500 }, '没有可用的网络服务'],
  ['余额', '/usrCraftsman/queryCraftsmanById', { answer: { code: 0, msg: '系统繁忙' } }, '系统繁忙'],
  ['余额', '/usrCraftsman/queryCraftsmanById', { answer: {} }, '获取数据失败'],
])('treats a payment by %s that cannot start as a cancelled one', async (way, path, delay, message) => {
  expectError('The server refused')
  const screen = await startPayment()
  screen.platform.delays.push({ path, ...delay })
  await screen.choose(way)
  expect(screen.text()).toContain(message)
  expect(screen.route()).toBe('myOrderDetailTwo')
})

it('asks for one payment at a time', async () => {
  const screen = await startPayment()
  // This one can be awaited although the sheet is still open: a second request is dropped, not
  // queued.
  await screen.app.paymentModel(screen.payment)
  expect(screen.phone.log.filter(line => line.startsWith('sheet'))).toHaveLength(1)
})

it('checks the pay password before a cash-out', async () => {
  const screen = await openApp('cashOutAliPayOne', { as: 'company' })
  screen.app.verifyPayPassword('1038.92')
  await screen.settle()
  expect(screen.text()).toContain('￥1038.92')
  const verified: string[] = []
  // Takes the place of the screen's own callback, so the test sees the result and no cash-out
  // follows.
  screen.app.screen.value!.callbacks.payVerifyResult = () => verified.push('yes')
  for (const digit of '246810') await screen.tap(digit)
  expect(screen.sentTo('/usrCompany/selectPaymentPassword')).toEqual([{ paymentPassword: '246810', companyId: '2001' }])
  expect(verified).toEqual(['yes'])
})

it.each([
  ['重试', 'cashOutAliPayOne', '￥1038.92'],
  ['忘记密码？', 'payConfig', ''],
])('lets the user choose after a wrong password: %s', async (choice, route, text) => {
  const screen = await openApp('cashOutAliPayOne', { as: 'company' })
  screen.app.verifyPayPassword('1038.92')
  await screen.settle()
  for (const digit of '111111') await screen.tap(digit)
  expect(screen.text()).toContain('支付密码错误')
  await screen.tap(choice)
  expect(screen.route()).toBe(route)
  // An empty text is found in any screen, so this line tells something for the retry alone: the
  // keypad is still there with its sum.
  expect(screen.text()).toContain(text)
})

it('creates an order once and asks for its payment', async () => {
  const screen = await openApp('vipCenter', { as: 'buyer' })
  const { isBusy, pay } = screen.use(useOrderPayment)
  const create = vi.fn(async () => ({ code: 1, msg: unpaidOrder(screen, 98).orderNo }))
  void pay({ create, tag: 'vipCenter', price: 98 })
  // Comes before the first call has its order, and must not create a second one.
  void pay({ create, tag: 'vipCenter', price: 98 })
  await screen.settle()
  expect(create).toHaveBeenCalledOnce()
  // Stays busy while the sheet waits for a choice, and is free again once the keypad is open.
  expect(isBusy.value).toBe(true)
  expect(screen.app.storage.get('fromUrl')).toBe('vipCenter')
  screen.phone.tap('余额')
  await screen.settle()
  expect(screen.text()).toContain('￥98')
  expect(isBusy.value).toBe(false)
})

it('orders nothing more to be paid until the user knows what became of a payment whose answer was lost', async () => {
  expectError('Failed to fetch')
  // With this tag a payment that isn't completed leaves the user on the same screen, where he can
  // order again.
  const screen = await startPayment({ tag: 'vipCenter' })
  await screen.choose('余额')
  // The platform takes the payment, but neither its answer nor the one about the order arrives, so
  // the app can't know.
  screen.losing.push('/zarnpay/balancePay', '/userOrder/queryOneOrder')
  await screen.type('246810')
  screen.phone.pressBack()

  const create = vi.fn(async () => ({ code: 1, msg: unpaidOrder(screen, 98).orderNo }))
  const { pay } = screen.use(useOrderPayment)
  const order = async () => {
    void pay({ create, tag: 'vipCenter', price: 98 })
    await screen.settle()
  }
  await order()
  expect(screen.text()).toContain('之前的付款￥1038.92暂时无法确认结果，继续支付可能会重复扣款')
  await screen.tap('稍后再付')
  // Now the order can be read again. The payment turns out to have got through, is ended as paid,
  // and this attempt orders nothing either.
  screen.losing.length = 0
  await order()
  expect(screen.text()).toContain('之前的付款￥1038.92已成功')
  expect(create).not.toHaveBeenCalled()
  // No doubt is left by the third attempt, so the order is created at last.
  await order()
  expect(create).toHaveBeenCalledOnce()
})

it('pays an unpaid order again under a new number', async () => {
  const screen = await openApp('myOrderList', { as: 'buyer' })
  const order = unpaidOrder(screen, 98)
  const { orderNo } = order
  void screen.use(useOrderPayment).pay({
    // The server answers with a new number in `data`. The gateway is asked under that one, while
    // `orderNo` still names the order to open afterwards.
    create: () => screen.app.post('/userOrder/updateOrderPayOrderNo', { orderNo }),
    numberIn: 'data',
    orderNo,
    tag: 'goodsOrderDetail',
    price: 98,
  })
  await screen.settle()
  screen.phone.tap('微信')
  await screen.settle()
  const { payOrderNo } = order
  expect(payOrderNo).not.toBe(orderNo)
  expect(screen.sentTo('/zarnpay/wxPay')).toMatchObject([{ out_trade_no: payOrderNo }])
  expect(screen.app.handed('wxPay').wxOrderNo).toBe(orderNo)
})

it.each([
  [{ answer: { code: 0, msg: '库存不足' } }, '库存不足'],
  [{ answer: { code: 0, msg: '' } }, '提交失败'],
  [{ status: 500 }, '没有可用的网络服务，请检查网络配置'],
])('asks for no payment of an order that was refused, and says why: %o', async (delay, message) => {
  const screen = await openApp('vipCenter', { as: 'buyer' })
  const path = '/userOrder/updateOrderPayOrderNo'
  screen.platform.delays.push({ path, ...delay })
  const create = () => screen.app.post(path, { orderNo: unpaidOrder(screen, 98).orderNo })
  await screen.use(useOrderPayment).pay({ create, tag: 'vipCenter', price: 98, numberIn: 'data' })
  expect(screen.app.$toast.text.value).toBe(message)
  expect(screen.phone.log.join()).not.toContain('sheet')
  // A refused order leaves no return tag behind for a later payment to pick up.
  expect(screen.app.storage.get('fromUrl')).toBe('')
})

const stays = ''
/**
 * Written the way `end` reports: the screen, then the stored keys in alphabetical order.
 */
const ofPersons = 'myOrderList myOrderListSeller=0 updateIsMyOrderList=1'
const ofCompanies = 'myOrderList myOrderListSeller=1 updateIsMyOrderList=1'
const mall = 'mallCenterOneOrderList updateIsMyOrderList=1'
/**
 * Puts the tab's key behind the screen's name: tab 2 of `ofPersons` gives `myOrderList
 * myOrderListIndex=2 myOrderListSeller=0 updateIsMyOrderList=1`.
 */
const onTab = (list: string, tab: number) => list.replace(' ', ` ${list.split(' ')[0]}Index=${tab} `)
const unlocked = (screen: string) => [
  `${screen} ${screen}Back=1`,
  stays,
  `${screen} ${screen}Back=1`,
  `${screen} ${screen}Back=0`,
]
const told = 'payResult'
/** Not opened once more where it lies beneath. */
const back = 'back to '

/** Where each outcome leads, and with which keys: paid from the balance, not paid, gateway done, gateway cancelled. */
const ends: Record<Exclude<ReturnTag, 'goodsOrderDetail'>, string[]> = {
  platformOrder: [onTab(ofCompanies, 2), onTab(ofCompanies, 1), ofCompanies, ofCompanies],
  mallCenterOnePlatformOrder: [onTab(mall, 2), onTab(mall, 1), mall, mall],
  integralMallOrder: ['integralMallMain', 'integralMallMain', ofPersons, 'integralMallMain'],
  vipCenter: ['vipCenter vipCenterPass=1', stays, 'vipCenter vipCenterPass=1', 'vipCenter'],
  myRightsAndInterests: [told, stays, 'myRightsAndInterests', 'myRightsAndInterests'],
  submitShopDeposit: [`${back}consoleMain`, stays, `${back}consoleMain`, `${back}consoleMain`],
  chainPurchasOrderDetail: unlocked('chainPurchasOrderDetail'),
  chainProjectDetail: unlocked('chainProjectDetail'),
  chainFinanceDetail: unlocked('chainFinanceDetail'),
  jobhuntDetail: [told, ...unlocked('jobhuntDetail').slice(1)],
  userCoursesDetail: [told, stays, 'userCoursesDetail', 'userCoursesDetail'],
  redEnvelopesPay: Array(4).fill(`${back}circlesCenter circlesCenterUpdate=1`),
  usrTransfer: [`${told} succ`, `${told} fail`, 'my', 'my'],
}
/**
 * In the order of the columns in `ends`, which are found by position.
 */
const outcomes: PayOutcome[] = ['balancePaid', 'notPaid', 'gatewayDone', 'gatewayCancelled']

it('leads where each return tag says', async () => {
  const { app } = await openApp('usrAddress', { as: 'buyer' })
  const end = async (sign: string, outcome: PayOutcome, shopType = '4') => {
    const moved: string[] = []
    // Moves are noted but not made, so the same screen and callback serve each round.
    app.replace = async target => void moved.push(target)
    app.returnTo = target => void moved.push(back + target)
    // `fromUrl` counts as empty beforehand, so clearing it isn't reported, but a tag left in it
    // would be.
    const before = { ...localStorage, fromUrl: '' }
    const calls: string[] = []
    app.screen.value!.callbacks.payResult = result => calls.push([told, result].filter(Boolean).join(' '))
    const payment = {
      pageName: '',
      sign,
      payOrderNo: '1',
      orderNo: '1',
      price: 1,
      entityName: '',
      shopType,
      mallType: '',
    }
    await endPayment(app, outcome, payment)
    // Only keys with a changed value count. `mallCenterOneOrderListUpdate` is left out because it
    // is set together with `updateIsMyOrderList`, which is reported.
    const written = Object.entries({ ...localStorage }).filter(
      ([key, value]) => !['mask', 'mallCenterOneOrderListUpdate'].includes(key) && before[key as 'fromUrl'] !== value,
    )
    // Without this the next round would write the same value again, and it would pass for
    // unchanged.
    for (const [key] of written) localStorage.removeItem(key)
    return [...calls, ...moved, ...written.map(([key, value]) => `${key}=${value}`).sort()].join(' ')
  }

  for (const [tag, expected] of Object.entries(ends)) {
    for (const [column, outcome] of outcomes.entries()) {
      expect(await end(tag, outcome), `${tag}, ${outcome}`).toBe(expected[column])
    }
  }
  expect(Object.keys(returnTags)).toEqual(expect.arrayContaining(Object.keys(ends)))
  // The same tag leads to the ordinary list when the shop type is 0; the rounds above used 4.
  expect(await end('mallCenterOnePlatformOrder', 'gatewayDone', '0')).toBe(ofPersons)
  expect(await end('', 'gatewayDone')).toBe('my')
  expect(await end('unheardOf', 'balancePaid')).toBe(stays)
})

// State 20 opens no detail here, since `goodsOrderLink` names no further states that it takes. The
// list comes instead, and shop type 23 selects the one of the mall.
it.each([
  [{ state: 55 }, 'myOrderDetailOne'],
  [{ state: 0 }, 'myOrderDetailTwo'],
  [{ state: 5 }, 'myOrderDetailThree'],
  [{ state: 10 }, 'myOrderDetailFour'],
  [{ state: 20 }, 'myOrderList', '订单状态异常，无法查看详情'],
  [{ state: 20, shopType: '23' }, 'mallCenterOneOrderList', '订单状态异常，无法查看详情'],
  [{ state: 0, isOff: true }, 'myOrderList', '该订单有商品状态发生改变，请刷新'],
])('opens an order by its state: %o', async ({ isOff, ...fields }: Record<string, unknown>, target, message = '') => {
  const screen = await startPayment()
  Object.assign(screen.order(), fields)
  // An unpaid order is refused when one of its goods has left the shelf, which `shopState` 0 says
  // for goods from the seller's own shop.
  if (isOff) screen.platform.db.goods.find(({ goodsNo }) => goodsNo === screen.order().goodsNo)!.shopState = 0
  // Cancelling is enough to get there: the order is read anew, so the state set above decides, not
  // the outcome of the payment.
  await screen.choose('取消')
  expect(screen.route()).toBe(target)
  expect(screen.text()).toContain(message)
})
