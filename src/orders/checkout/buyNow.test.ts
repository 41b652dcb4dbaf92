/*
 * Drives the checkout screens through a locally run platform and compares what the user sees with
 * the requests sent and the orders then stored. Most tests start with `open`, which lays a
 * checkout over the address book, hand it a draft, tap by visible text and let the screen settle.
 * The platform is steered by two mutable lists: `delays` makes the answers of a path late or
 * failing, and `losing` drops the answers of a path although the request has taken effect. Tests
 * of a retry empty `losing` before the second tap, or that tap would fail like the first.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { RouteName } from '@/core/routes'
import { handOverDraft, type Checkout, type OrderDraft } from '@/mall/draft'
import { findGoods } from '../../../local-platform/records/mall/goods'
import { parcelTemplateOf } from '../../../local-platform/records/shop/freight'
import { fillInvoice, payFromBalance } from '../../../tests/buying'
import { expectError } from '../../../tests/console'
import { openApp, type OpenOptions, reloadApp, stored } from '../../../tests/openApp'

// One test moves `Date.now` ahead; without this the later tests would run on that frozen clock.
afterEach(() => vi.restoreAllMocks())

/**
 * Structured specs like these reach the server as JSON text, while a plain string such as that of
 * `spray` is sent as it is.
 */
const specs = [
  { name: '外径', value: '10mm' },
  { name: '总长', value: '100mm' },
  { name: '涂层', value: 'AlTiN紫黑涂层' },
]
/**
 * `gPrice` is the price of one piece: 7 × 39.7 = 277.9, before any freight.
 */
const mill: OrderDraft = {
  shopName: '恒立标准件',
  saleType: 1,
  isShop: 5,
  isType: 1,
  goodsUser: '2101',
  shopType: 1,
  goodsNo: 'SP301',
  goods: [{ gImg: '', gName: '55度钨钢铣刀', gSpec: specs, gCount: 7, gPrice: '39.7' }],
}
/** Sold by a person in the buyer's town, at a price that sums badly. */
const spray: OrderDraft = {
  ...mill,
  isType: 0,
  goodsUser: '1002',
  shopType: 8,
  goodsNo: 'SP102',
  goods: [{ gImg: '', gName: '防锈剂', gSpec: '整箱', gCount: 7, gPrice: '146.66' }],
}

/**
 * The result has two views of ordering: `orders()` gives the requests that were sent, `order()`
 * the newest record in the database. A test about duplicates or lost answers has to choose the
 * right one.
 */
async function open(checkout: Checkout, draft: OrderDraft, options: OpenOptions = {}) {
  const screen = await openApp('usrAddress', {
    as: 'buyer',
    ...options,
    // Standing after `...options`, this seed replaces the one in the options and so has to call it
    // itself. It does so last, so that a test can override the price set here, which otherwise
    // equals that of `spray`.
    seed(db, platform) {
      findGoods(db, '102')!.specType = '整箱,90,146.66'
      options.seed?.(db, platform)
    },
  })
  // The promise is not awaited; `settle()` is what waits until the checkout is ready.
  void handOverDraft(screen.app, draft, checkout)
  await screen.settle()
  return {
    ...screen,
    // Looked up anew at each call, so after a second order it no longer gives the first.
    order: () => screen.platform.db.orders.at(-1)!,
    orders: () => screen.sentTo('/userOrder/addUserOrder'),
    toast: () => screen.app.$toast.text.value,
  }
}
it('orders and pays what the screen shows', async () => {
  const screen = await open('mallCenterOneConfirmOrder', spray, {
    seed: db => Object.assign(findGoods(db, '102')!, { usrNo: '1101', templateId: parcelTemplateOf('1101') }),
  })
  // Read before paying, because the payment raises this number by the 7 pieces sold.
  const sold = Number(findGoods(screen.platform.db, '102')!.salesQty)
  // The goods cost 7 × 146.66 = 1026.62; with the freight of 12 the total is 1038.62.
  expect(screen.text()).toContain('付款:￥1026.62')
  expect(screen.text()).toContain('共7件，合计：￥1038.62')
  expect(screen.text()).toContain('长安镇振安路8号精密模具园B栋')
  await screen.tap('付款')
  expect(screen.orders()).toMatchObject([
    {
      goodsSpesc: '整箱',
      txtQty: '7',
      postage: '12',
      postMode: '1',
      usrNo: '1001',
      address: '林工,13800001001,广东省 东莞市 长安镇-振安路8号精密模具园B栋3楼东侧收货处',
    },
  ])
  // The order's `amt` holds the goods alone and the freight stands beside it, whereas the balance
  // payment below takes both, 1038.62.
  expect(screen.order()).toMatchObject({ amt: 1026.62, postage: 12, state: 0 })
  await payFromBalance(screen)
  expect(screen.sentTo('/zarnpay/balancePay')).toMatchObject([{ usrAmt: '1038.62' }])
  expect(screen.order().state).toBe(5)
  expect(findGoods(screen.platform.db, '102')!.salesQty).toBe(String(sold + 7))
  expect(screen.route()).toBe('myOrderDetailThree')
  expect(screen.app.storage.get('updateIsMyOrderList')).toBe('1')
})

it.each([
  ['/yUsr1010/queryUsrAddr', { code: 0 }],
  ['/usrFareTemplate/orderUsrFareTemplateOne', { code: 2, msg: '1' }],
] as const)('tells nobody who has left the checkout what %s refuses', async (path, answer) => {
  const screen = await openApp('usrAddress', { as: 'buyer' })
  screen.platform.delays.push({ path, answer, ms: 100 })
  void handOverDraft(screen.app, mill, 'confirmOrderMessageOne')
  // The address book beneath the checkout has already read the addresses once, so only a second
  // request to that path is the checkout's own. Freight is asked for by the checkout alone, so
  // there the first one counts.
  await screen.until(() => screen.sentTo(path).length > (path === '/yUsr1010/queryUsrAddr' ? 1 : 0))
  // Emptied once the request is out, so that whatever is asked after leaving isn't refused as
  // well.
  screen.platform.delays.length = 0
  screen.app.back()
  await screen.settle()
  expect(screen.route()).toBe('usrAddress')
  expect(screen.app.$toast.text.value).toBe('')
})

it('creates one order however often the button is tapped', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  const button = [...document.querySelectorAll<HTMLElement>('.btn.main')].at(-1)!
  // Two clicks without a pause test the time while the first order is under way; the third, after
  // settling, tests the time when it has been made.
  button.click()
  button.click()
  await screen.settle()
  button.click()
  await screen.settle()
  expect(screen.orders()).toHaveLength(1)
  expect(JSON.parse(screen.orders()[0]!.goodsSpesc as string)).toEqual(specs)
  // Declining the payment doesn't undo the order: the app moves on to the detail of an unpaid
  // order, whereas paid ones lead to `myOrderDetailThree`.
  screen.phone.tap('取消')
  await screen.settle()
  expect(screen.route()).toBe('myOrderDetailTwo')
})

it('finds the order whose answer was lost, and makes no second one', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  const before = screen.platform.db.orders.length
  // Both answers have to be lost. `placeOrder` searches the purchaser's order list for an order
  // whose answer is missing, so with that list readable the first tap could already find it.
  screen.losing.push('/userOrder/addUserOrder', '/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  await screen.tap('付款')
  expect(screen.toast()).toBe('没有可用的网络服务，请检查网络配置')
  screen.losing.length = 0
  // Nothing was corrected in between, so the order found now counts as the one meant and is paid
  // instead of being sent again.
  await screen.tap('付款')
  await payFromBalance(screen)
  expect(screen.route()).toBe('myOrderDetailThree')
  expect(screen.platform.db.orders.length).toBe(before + 1)
})

it('shows an order whose answer was lost in the list that was left before', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  const show = async (route: RouteName) => {
    void screen.app.push(route)
    await screen.settle()
  }
  await show('myOrderList')
  await screen.tap('企业')
  await screen.tap('待付款')
  const shown = () => document.querySelectorAll('.order-card').length
  // Counted after the tabs are chosen, since the same list is compared at the end. The new order
  // must appear there although no answer ever told of it, which is why `orderOnce` announces a
  // change even after a failure.
  const before = shown()
  void handOverDraft(screen.app, mill, 'confirmOrderMessageOne')
  await screen.settle()
  screen.losing.push('/userOrder/addUserOrder', '/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  await screen.tap('付款')
  screen.losing.length = 0
  await show('myOrderList')
  expect(shown()).toBe(before + 1)
})

// `corrects` are the taps that lead to the field and `ends` those that close its form or forms
// again, ahead of the payment.
it.each([
  { corrects: ['订单备注'], field: '订单备注', text: '放门卫', ends: ['确定'] },
  { corrects: ['开具发票', '发票抬头'], field: '请输入抬头名称', text: '林师傅', ends: ['确定', '完成'] },
])('orders anew with the $field that was corrected since an answer was lost', async change => {
  const screen = await open('confirmOrderMessageOne', mill)
  // An invoice is saved before the first try in both cases, so that the second case has a title to
  // correct and the first changes nothing but the remark.
  await screen.tap('开具发票')
  await fillInvoice(screen)
  await screen.tap('完成')
  screen.losing.push('/userOrder/addUserOrder', '/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  await screen.tap('付款')
  screen.losing.length = 0
  for (const name of change.corrects) await screen.tap(name)
  await screen.fill(change.field, change.text)
  for (const name of [...change.ends, '付款']) await screen.tap(name)
  await payFromBalance(screen)
  const { orders, invoices } = screen.platform.db
  const [earlier, order] = orders.slice(-2)
  // The earlier order no longer matches what is entered, so `placeOrder` deletes it (state 35)
  // before it sends the new one, which is then paid (state 5).
  expect([earlier!.state, order!.state]).toEqual([35, 5])
  expect([order!.remark, invoices.at(-1)!.invoiceTitle]).toContain(change.text)
})

it('orders anew at the price that has changed since an answer was lost', async () => {
  const screen = await open('mallCenterOneConfirmOrder', spray)
  screen.losing.push('/userOrder/addUserOrder', '/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  await screen.tap('付款')
  screen.losing.length = 0
  // The price changes on both sides: on the platform here, and in the draft handed over next. If
  // only one changed, the platform would refuse the order. The new amount is 7 × 130 = 910, so the
  // unpaid order at 146.66 apiece can't be taken for the one meant.
  findGoods(screen.platform.db, '102')!.specType = '整箱,90,130'
  void handOverDraft(
    screen.app,
    { ...spray, goods: [{ ...spray.goods[0], gPrice: '130' }] },
    'mallCenterOneConfirmOrder',
  )
  await screen.settle()
  await screen.tap('付款')
  await payFromBalance(screen)
  expect(screen.order()).toMatchObject({ amt: 910, state: 5 })
})

it('orders anew when the time to pay what an answer was lost about is over', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  screen.losing.push('/userOrder/addUserOrder', '/userOrder/queryPurchaserOrderList')
  expectError('Failed to fetch')
  await screen.tap('付款')
  screen.losing.length = 0
  // Kept in a variable, because `order()` will give the replacement later. The state is read from
  // this same object at the end, so the platform has to change its records in place.
  const earlier = screen.order()
  // Worked out before the spy is set, as a mock that called `Date.now` itself would never end. 31
  // minutes are past the time to pay, so the matching order counts as closed and is replaced.
  const later = Date.now() + 31 * 60_000
  vi.spyOn(Date, 'now').mockImplementation(() => later)
  await screen.tap('付款')
  await payFromBalance(screen)
  expect([earlier.state, screen.order().state]).toEqual([35, 5])
})

it('leads to the side of the list where a paid order stands that cannot be read', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  await screen.tap('付款')
  // Lost only from here on, so the order itself is made normally and just its detail can't be read
  // after the payment.
  screen.losing.push('/userOrder/queryDetails')
  expectError('Failed to fetch')
  await payFromBalance(screen)
  expect(screen.route()).toBe('myOrderList')
  expect(screen.text()).toContain('55度钨钢铣刀')
  // The list is asked for with the `isType` of the draft, 1 for `mill`; on the other side of the
  // list the order would be missing.
  expect(screen.sentTo('/userOrder/queryPurchaserOrderList').at(-1)).toMatchObject({ isType: '1' })
})

it('leads to the order when the page is reloaded before its payment', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  await screen.tap('付款')
  // The order exists but is unpaid when the page is loaded again, so the app has to come back to
  // that order and not to a checkout that could order a second time.
  const next = await reloadApp(screen)
  expect(next.route()).toBe('myOrderDetailTwo')
  expect(next.text()).toContain('55度钨钢铣刀')
  expect(screen.orders()).toHaveLength(1)
})

it('asks for the freight to the newest address and orders only with its answer', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  // The freight for the first address was answered while the checkout opened; these two late
  // answers are for the two addresses chosen next.
  screen.platform.delays.push({ path: '/usrFareTemplate/orderUsrFareTemplateOne', ms: 30, times: 2 })
  await screen.tap('林工')
  const choose = (place: string) =>
    [...document.querySelectorAll<HTMLElement>('.sheet .address')].find(row => row.textContent.includes(place))!.click()
  choose('天山区')
  // 5 ms are well within the 30 ms of the delay, so the first choice is still unanswered: the
  // total shows no amount, and the second choice overtakes it.
  await new Promise(resolve => setTimeout(resolve, 5))
  expect(document.querySelector('footer')!.textContent).toContain('合计：--')
  choose('阳明街道')
  // Tapped while the freight is still awaited: the order has to wait for the answer to the last
  // address and carry its freight of 8.
  await screen.tap('付款')
  expect(screen.sentTo('/usrFareTemplate/orderUsrFareTemplateOne').map(({ addr }) => String(addr).slice(0, 3))).toEqual(
    ['广东省', '新疆维', '浙江省'],
  )
  expect(screen.orders()).toMatchObject([{ postage: '8' }])
  expect(screen.order().address).toContain('阳明街道')
})

// Four ways to fail: an HTTP error, a refusal with a message, one without, and an empty body. The
// user sees the same text for each.
it.each([{ status: 500 }, { answer: { code: 0, msg: '5分钟后再试' } }, { answer: { code: 0 } }, { answer: '' }])(
  'asks once more when the freight could not be read, and never orders without it: %j',
  async failure => {
    expectError('The server refused')
    const screen = await open('confirmOrderMessageOne', mill, {
      // Two failures cover the request on opening and the repeated one at the first tap on pay.
      // The second tap asks a third time, gets 8 and orders.
      seed: (_, platform) =>
        void platform.delays.push({ path: '/usrFareTemplate/orderUsrFareTemplateOne', ...failure, times: 2 }),
    })
    expect(screen.text()).toContain('运费:￥--')
    expect(document.querySelector('footer')!.textContent).toContain('合计：--')
    await screen.tap('付款')
    expect(screen.orders()).toEqual([])
    expect(screen.toast()).toBe('获取物流费用信息失败')
    await screen.tap('付款')
    expect(screen.orders()).toMatchObject([{ postage: '8' }])
  },
)

it('sends nothing to an address that is not served', async () => {
  const screen = await open('confirmOrderMessageOne', mill)
  await screen.tap('林工')
  // This address lies outside the area served. Choosing it only warns; the tap on pay is what
  // refuses, with a text of its own.
  await screen.tap('张师傅')
  expect(screen.toast()).toBe('你选择的订单中有不配送当前地址的商品，原因：因距离远导致的运费上升，请确认')
  await screen.tap('付款')
  expect(screen.toast()).toBe('商家暂时不支持配送当前所选地址，请重新选择收货地址')
  expect(screen.orders()).toEqual([])
})

// The last column tells whether the invoice saved earlier outlives leaving its reopened form. Only
// the back key in the mall's checkout keeps it; the other ways drop the invoice altogether.
it.each([
  ['confirmOrderMessageOne', 'back key', false],
  ['confirmOrderMessageOne', 'arrow', false],
  ['mallCenterOneConfirmOrder', 'back key', true],
  ['mallCenterOneConfirmOrder', 'arrow', false],
] as const)('%s sends only a saved invoice; when its form is left by %s: %s', async (checkout, way, isKept) => {
  const screen = await open(checkout, checkout === 'confirmOrderMessageOne' ? mill : spray)
  const leave = () => {
    if (way === 'back key') screen.phone.pressBack()
    else document.querySelector<HTMLElement>('.sub-page [aria-label="返回"]')!.click()
    return screen.settle()
  }
  await screen.tap('开具发票')
  await screen.tap('完成')
  expect(screen.toast()).toBe('请选择发票类型')
  await fillInvoice(screen)
  await screen.tap('完成')
  expect(screen.text()).toContain('普通发票-个人')

  // The saved invoice is personal. The switch to a company is left unfinished and must not reach
  // the order in any of the cases.
  await screen.tap('开具发票')
  await screen.tap('企业')
  await leave()
  expect(screen.text().includes('普通发票-个人')).toBe(isKept)
  await screen.tap('付款')
  const { invoiceTitle, invoiceTitleType } = screen.orders()[0]!
  expect([invoiceTitle, invoiceTitleType]).toEqual(isKept ? ['林工', '1'] : [undefined, undefined])
  expect(screen.platform.db.invoices.some(({ orderNo }) => orderNo === screen.order().orderNo)).toBe(isKept)
})

it('reads the address and the kinds of invoices again with one tap', async () => {
  expectError(': 502')
  const addresses = '/yUsr1010/queryUsrAddr'
  const screen = await open('confirmOrderMessageOne', mill, {
    seed: (_, { delays }) =>
      delays.push(
        // The first one is for the address book, over which the checkout opens.
        { path: addresses, times: 1 },
        { path: addresses, status: 502, times: 1 },
        { path: '/usrShop/queryInvoiceType', status: 502, times: 1 },
      ),
  })
  expect(screen.text()).not.toContain('开具发票')
  // One tap repeats both failed reads; the invoice row, hidden while its kinds were unknown,
  // appears together with the address.
  await screen.tap('获取数据失败，点击重试')
  expect(screen.text()).toContain('本次不开具发票')
  expect(screen.text()).not.toContain('点击重试')
})

it('takes no freight for an order that is collected, also when its answer comes later', async () => {
  const screen = await open('mallCenterOneConfirmOrder', spray, {
    seed: db => (db.shops.find(({ shopId }) => shopId === '1002')!.postMode = '2,3,1'),
  })
  const choose = async (mode: string) => {
    await screen.tap('配送方式')
    await screen.tap(mode)
    await screen.tap('确定')
  }
  // Goods for 1026.62 and a freight of 8. Once the order is collected the total falls back to
  // 1026.62, although a freight was asked for again.
  expect(screen.text()).toContain('合计：￥1034.62')
  // The shop's first mode goes with another address, whose freight is asked for all the same.
  await screen.tap('林工')
  await screen.tap('浙江省')
  expect(screen.sentTo('/usrFareTemplate/orderUsrFareTemplateOne')).toHaveLength(2)
  expect(screen.text()).toContain('提货地址广东省 东莞市 长安镇 振安路88号模具城A区')
  expect(screen.text()).toContain('合计：￥1026.62')

  await choose('自提点')
  await screen.tap('请选择')
  await screen.tap('振安路自提点')
  await screen.tap('确定')
  expect(screen.text()).toContain('自提点广东省 东莞市 长安镇 振安东路152号')
  await screen.tap('付款')
  expect(screen.orders()).toMatchObject([{ postMode: '3', shopPointNo: '702', postage: '0' }])
  expect(screen.order()).toMatchObject({ postage: 0, amt: 1026.62 })
})

it('orders what is collected also when the server is too busy to name a freight', async () => {
  expectError('The server refused')
  const screen = await open('mallCenterOneConfirmOrder', spray, {
    seed(db, { delays }) {
      db.shops.find(({ shopId }) => shopId === '1002')!.postMode = '1,2'
      // The same kind of refusal stops an order sent by express, but one fetched in the shop needs
      // no freight and goes out with 0.
      delays.push({ path: '/usrFareTemplate/orderUsrFareTemplateOne', answer: { code: 0, msg: '系统繁忙' } })
    },
  })
  for (const name of ['配送方式', '到店自提', '确定', '付款']) await screen.tap(name)
  expect(screen.orders()).toMatchObject([{ postMode: '2', postage: '0' }])
})

it('refuses what is collected for no address that was chosen before', async () => {
  const screen = await open('mallCenterOneConfirmOrder', spray, {
    seed(db) {
      // Under this freight template 张师傅's address isn't served, so the first tap on pay sends
      // nothing.
      findGoods(db, '102')!.templateId = parcelTemplateOf('2101')
      db.shops.find(({ shopId }) => shopId === '1002')!.postMode = '2,1'
    },
  })
  for (const name of ['林工', '张师傅', '付款']) await screen.tap(name)
  expect(screen.orders()).toEqual([])
  // The late answer keeps the freight of the new address open while pay is tapped, which shows
  // that the refusal of the earlier address no longer counts.
  screen.platform.delays.push({ path: '/usrFareTemplate/orderUsrFareTemplateOne', ms: 30 })
  await screen.tap('张师傅')
  const places = [...document.querySelectorAll<HTMLElement>('.sheet .address')]
  places.find(({ textContent }) => textContent.includes('阳明街道'))!.click()
  await screen.tap('付款')
  expect(screen.orders()).toMatchObject([{ postMode: '2' }])
})

it('lets a merchant deliver within its city only, also after the address was changed', async () => {
  const screen = await open('mallCenterOneConfirmOrder', spray, {
    seed(db, platform) {
      // Mode 4 is delivery by the merchant, allowed only when the receiver's address contains the
      // shop's `cityAddr`. An address in 浙江省 doesn't, so the refusal comes at the change of
      // address and again at the payment.
      db.shops.find(({ shopId }) => shopId === '1002')!.postMode = '4,1'
      // A tap reads it again.
      platform.delays.push({ path: '/usrShop/queryMyShop', status: 500, times: 1 })
    },
  })
  await screen.tap('配送方式')
  await screen.tap('商家配送')
  await screen.tap('确定')
  await screen.tap('林工')
  await screen.tap('浙江省')
  const refusal = '当前地址不支持配送，当前商家仅支持"广东省 东莞市 长安镇"地区的配送服务'
  expect(screen.toast()).toBe(refusal)
  await screen.tap('付款')
  expect(screen.toast()).toBe(refusal)
  expect(screen.orders()).toEqual([])
})

it('tells why an order was refused and can be paid again', async () => {
  const screen = await open('mallCenterOneConfirmOrder', spray, {
    // Runs after the seed in `open`, so the platform asks 150 while the draft still says 146.66,
    // and the order is refused.
    seed: db => (findGoods(db, '102')!.specType = '整箱,90,150'),
  })
  await screen.tap('付款')
  expect(screen.text()).toContain('商品价格已发生变化')
  // The phone's log shows that no payment was begun for the refused order.
  expect(screen.phone.log.join()).not.toContain('sheet')
})

it('offers a new address when there is no other', async () => {
  // This user has no address yet, so paying brings up a message. The back key closes that message,
  // not the checkout.
  const screen = await open('confirmOrderMessageOne', mill, { as: 'fresh' })
  await screen.tap('付款')
  expect(screen.text()).toContain('请选择收货地址！')
  screen.phone.pressBack()
  await screen.tap('点击新增收货地址')
  expect(screen.text()).toContain('是否新增地址？')
  await screen.tap('确定')
  expect(screen.route()).toBe('usrAddress')
})

it.each(['mallCenterOneConfirmOrder', 'factoryOrder'] as const)('%s goes back without goods', async checkout => {
  const screen = await openApp('usrAddress', { as: 'buyer' })
  // Pushed as a bare route, without the draft that `handOverDraft` would bring.
  await screen.app.push(checkout)
  await screen.settle()
  expect(screen.app.$toast.text.value).toBe('获取商品信息失败')
  expect(screen.route()).toBe('usrAddress')
})

it('orders directly from the factory, without a payment', async () => {
  const draft: OrderDraft = { ...mill, saleType: 2, isShop: 0, shopType: 0 }
  const screen = await open('factoryOrder', draft)
  // The count here is of goods lines, so one line of 7 pieces shows as 1, while `txtQty` below is
  // 7. No freight is added to 277.9.
  expect(screen.text()).toContain('共1件，合计金额：￥277.9元')
  await screen.tap('下单')
  expect(screen.orders()).toMatchObject([{ saleType: '2', isShop: '5', isType: '1', shopType: '0', txtQty: '7' }])
  expect(screen.order()).toMatchObject({ amt: 277.9, postage: 0, saleType: '2' })
  // The checkout stays until the message about the order is confirmed; only then does the detail
  // open.
  expect(screen.route()).toBe('factoryOrder')
  await screen.tap('确定')
  expect(screen.route()).toBe('myOrderDetailFive')
  expect(stored('myOrderDetailFiveOrderNo')).toBe(screen.order().orderNo)
  // The detail has taken the checkout's place, so the back key leads to the address book and not
  // to a form that was already sent.
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.route()).toBe('usrAddress')
})
