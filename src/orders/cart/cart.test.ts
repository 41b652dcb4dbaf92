/*
 * Runs the carts, their checkouts and the ordering of factory-direct goods against a local
 * platform, and checks both what the screen shows and what the platform has stored. The first
 * tests give termsOfLine hand-made lines and compare price and state. The others start the app
 * through `open`, which fills the buyer's cart, then tap through it by the labels on the screen.
 * Many of them queue an answer in `platform.delays` or name a path in `screen.losing` before the
 * step that calls it, so the order of these lines matters. They then check that settled lines
 * return to the cart and that nothing is ordered twice.
 */
import { expect, it, vi } from 'vitest'
import type { RouteName } from '@/core/routes'
import { positionPatience } from '@/services/position'
import { findGoods } from '../../../local-platform/records/mall/goods'
import type { CartLine } from '../../../local-platform/orders/carts'
import type { Role } from '../../../local-platform/demo'
import type { Db } from '../../../local-platform/platform'
import { fillInvoice, payFromBalance } from '../../../tests/buying'
import { expectError } from '../../../tests/console'
import { openApp, type OpenOptions, reloadApp } from '../../../tests/openApp'
import { holdTime, pullDown } from '../../../tests/timers'
import { termsOfLine, type CartGoods, type CartRecord } from './cartLine'

/**
 * Specs are compared as JSON text, so the combinations, the tiers and the lines below must share
 * this very string.
 */
const small = JSON.stringify([{ name: '直径', value: '4mm' }])
const large = JSON.stringify([{ name: '直径', value: '8mm' }])
/**
 * A tier holds from minQty on, and a null maxQty leaves it open above: 150 small pieces fall into
 * the tier from 100 and cost 6.
 */
const tier = (specName: string, minQty: number, maxQty: number | null, price: string) => ({
  specName,
  minQty,
  maxQty,
  unit: '支',
  price,
})
/**
 * The defaults make a line bought in a mall (isShop 5), whose goods are on sale there and whose
 * mallType equals its shopType. A test names just what differs. The price '9' occurs in none of
 * the price lists, so a result of 9 shows that the line's own price was used.
 */
const line = (fields: Partial<CartRecord>, goods: Partial<CartGoods>): CartRecord => ({
  orderId: '1',
  orderNo: '',
  goodsNo: '',
  goodsName: '',
  qty: 1,
  price: '9',
  isShop: 5,
  isType: 1,
  shopType: 4,
  ...fields,
  usrShopGoods: { id: '1', goodsNo: '', goodsName: '', goodsImage: '', mallType: 4, state: 5, shopState: 5, ...goods },
})

/**
 * The tiers of large end at 99 while those of small go on without an end, so the same high
 * quantity leads to a tier for one and back to the combination's price for the other.
 */
const combinations = {
  comShopSpecList: [
    { specName: small, qty: 9, price: '12' },
    { specName: large, qty: 9, price: '20' },
  ],
  usrGoodsSpecBatchList: [tier(small, 10, 99, '8'), tier(large, 10, 99, '15'), tier(small, 100, null, '6')],
}
// 5 small pieces are below the tiers and cost the combination's 12; 10 already get the tier's 8,
// as its lower end counts. 150 large ones are past 99, so they cost 20 again rather than 15. A
// spec that no combination has falls back on the line's own 9 and stays valid.
it.each([
  [small, 5, 12],
  [small, 10, 8],
  [small, 150, 6],
  [large, 10, 15],
  [large, 150, 20],
  [JSON.stringify([{ name: '直径', value: '6mm' }]), 5, 9],
])('prices %s at %i pieces', (goodsSpesc, quantity, price) => {
  expect(termsOfLine(line({ goodsSpesc }, combinations), quantity)).toEqual({ price, state: 'valid' })
})

/**
 * Rows are divided by ";" and their columns by ",". The third column is the common price, and the
 * three after it belong to the three identities in order. Empty columns, as in the second row,
 * give no member price. The shop has its own rows and price beside those of the mall.
 */
const rows = {
  specType: '单瓶,50,100,90,95,80;整箱,50,1200,,,',
  shopSpecType: '单瓶,50,110',
  price: '100',
  shopPrice: '110',
}
/**
 * Makes the list of three identities, with 'T' at the given positions; holding(0, 2) gives T, F,
 * T.
 */
const holding = (...held: number[]) => [0, 1, 2].map(index => ({ t: '', v: held.includes(index) ? 'T' : 'F' }))
// The lowest price among the identities held is taken: positions 0 and 2 offer 90 and 80, so 80 is
// paid. Position 1 alone gives 95. The second row has no member prices, so even all three
// identities leave it at 1200. With isShop 0 the shop's 110 counts.
it.each([
  [{ goodsSpesc: '单瓶' }, [], 100],
  [{ goodsSpesc: '单瓶' }, holding(0, 2), 80],
  [{ goodsSpesc: '单瓶' }, holding(1), 95],
  [{ goodsSpesc: '整箱' }, holding(0, 1, 2), 1200],
  [{ goodsSpesc: '单瓶', isShop: 0 }, [], 110],
])('prices a spec row: %j, %j', (fields, identities, price) => {
  expect(termsOfLine(line(fields, rows), 3, identities)).toEqual({ price, state: 'valid' })
})

// "off" means that the goods aren't on sale where the line was bought: `state` decides for the
// mall and `shopState` for the shop, so each can change without touching lines of the other.
// "invalid" means that the line no longer has a price or a place there. The zeros come both as
// numbers and as text, and both forms must count.
it.each([
  ['a row that is gone', { goodsSpesc: '六瓶' }, rows, 'invalid'],
  ['no spec', { goodsSpesc: null }, rows, 'invalid'],
  ['a price taken away', { goodsSpesc: '单瓶' }, { ...rows, price: '0' }, 'invalid'],
  ['off the mall', { goodsSpesc: '单瓶' }, { ...rows, state: 0 }, 'off'],
  ['off the mall, bought in the shop', { goodsSpesc: '单瓶', isShop: '0' }, { ...rows, state: 0 }, 'valid'],
  ['off the shop', { goodsSpesc: '单瓶', isShop: '0' }, { ...rows, shopState: '0' }, 'off'],
  ['a combination off the mall', { goodsSpesc: small }, { ...combinations, state: '0' }, 'off'],
  ['the same bought in the shop', { goodsSpesc: small, isShop: 0 }, { ...combinations, state: '0' }, 'valid'],
  ['moved to another mall', { goodsSpesc: small }, { ...combinations, mallType: 1 }, 'invalid'],
])('knows whether a line can be bought: %s', (_, fields, goods, state) => {
  expect(termsOfLine(line(fields, goods), 1).state).toBe(state)
})

/**
 * Gives a spec text that the goods really have, so that the line can be priced. Goods with
 * combinations use the one at `at`; the others use the name of their first row, and `at` has no
 * effect.
 */
const specOf = (db: Db, id: string, at = 0) => {
  const goods = findGoods(db, id)!
  return goods.comShopSpecList ? String(goods.comShopSpecList[at]!.specName) : goods.specType!.split(',')[0]!
}

/** Lines of 1001: two sellers of companies' goods, one factory direct, two persons' stores, mall One. */
function fillCart(db: Db) {
  // Ids count up from the cart's length, so an empty cart gets 50001 to 50007, and the tests name
  // lines by these numbers. The price '1' is far from what the goods cost, so a right sum on the
  // screen must come from the goods themselves.
  const add = (id: string, fields: Partial<CartLine>) =>
    db.cart.push({
      orderId: String(50_001 + db.cart.length),
      orderNo: '',
      payOrderNo: '',
      companyNo: '',
      userNo: '1001',
      goodsNo: `SP${id}`,
      goodsName: findGoods(db, id)!.goodsName,
      goodsSpesc: specOf(db, id),
      amt: 0,
      postage: 0,
      qty: 9,
      price: '1',
      saleType: '1',
      isType: '1',
      shopType: '1',
      isShop: '5',
      state: 1,
      ...fields,
    })
  // Nine pieces are one short of the next tier, so a single step of the stepper changes the price.
  add('301', {})
  add('302', { qty: 3 })
  add('203', { saleType: '2', shopType: '4', qty: 1 })
  // The goods 151 are added twice with these fields, once bought in the shop and once in mall One,
  // so the two carts must be kept apart by isShop and shopType.
  const persons = { isType: '0', qty: 2 }
  add('103', { ...persons, isShop: '0', shopType: '0' })
  add('151', { ...persons, isShop: '0', shopType: '0' })
  add('101', { ...persons, shopType: '8' })
  add('151', { ...persons, shopType: '8' })
}

async function open(route: RouteName, options: OpenOptions = {}) {
  const screen = await openApp(route, {
    as: 'buyer',
    ...options,
    // The cart is filled before the test's own seed runs, so that seed can change or replace the
    // lines. This property has to follow the spread options, which would otherwise put their seed
    // in its place.
    seed(db, platform) {
      fillCart(db)
      options.seed?.(db, platform)
    },
  })
  return {
    ...screen,
    // A function, since the text changes during a test; a plain value would stay at what it was
    // when the screen opened.
    toast: () => screen.app.$toast.text.value,
    settlements: () => screen.sentTo('/yUsr1010/settlingUsrShoppingcar'),
    async pay() {
      await screen.tap('去支付')
      await payFromBalance(screen)
    },
    /** The row of this name of the first shop. */
    async tapFirst(label: string) {
      // Each shop of a checkout has rows with the same labels, and this takes the first that
      // begins with the label. The plain `tap` reaches the last shop's row in these tests, as the
      // remark in 'orders each shop as the buyer wants it' shows.
      const rows = [...document.querySelectorAll<HTMLElement>('.row .main')]
      rows.find(row => row.textContent.startsWith(label))!.click()
      await screen.settle()
    },
    async click(selector: string, at = 0) {
      document.querySelectorAll<HTMLElement>(selector)[at]!.click()
      await screen.settle()
    },
  }
}

// The tenth piece lowers the price from 18.5 to 17. The goods then cost 10 × 17 + 3 × 36 = 278,
// and the freights of 8 and 12 make it 298, which is paid in one sum for two orders.
it('settles companies goods at their tier prices, and one payment pays the orders of both shops', async () => {
  const screen = await open('shopCar')
  await screen.tap('企业')
  expect(screen.text()).toContain('￥18.5')
  await screen.click('.van-stepper__plus')
  expect(screen.text()).toContain('￥17')
  await screen.tap('全选')
  expect(screen.text()).toMatch(/全选\(2\)\s+合计：￥278/)
  await screen.tap('结算')
  expect(screen.settlements()).toEqual([{ ids: '50001;50002', qtys: '10;3', prices: '17;36', usrNo: '1001' }])
  expect(screen.route()).toBe('platformOrder')

  // Reads the database anew at each call, because the orders only come into being with the
  // payment.
  const orders = () => screen.platform.db.orders.slice(-2)
  expect(screen.text()).toContain('共2件，合计金额：￥298元')
  await screen.pay()
  expect(screen.sentTo('/zarnpay/balancePay')).toMatchObject([{ usrAmt: '298' }])
  expect(orders()).toMatchObject([
    { amt: 170, postage: 8, state: 5, fromUserNo: '2101', shopType: '1' },
    { amt: 108, postage: 12, state: 5, fromUserNo: '2102' },
  ])
  expect(new Set(orders().map(({ orderNo }) => orderNo)).size).toBe(2)
  expect(screen.route()).toBe('myOrderList')
  expect(screen.app.storage.get('carOrderNo')).toBe('')
})

it('reads combinations once that the cart does not bring along', async () => {
  const screen = await open('mallTwoGoodsCar', {
    seed(db, platform) {
      const goods = findGoods(db, '301')!
      // Two lines of the same goods with different specs, both without their combinations. One
      // request must serve both, and each must still find its own price: 18.5 and 27.5.
      const bare = db.cart.slice(0, 1).flatMap(row => [row, { ...row, orderId: '9', goodsSpesc: specOf(db, '301', 4) }])
      const list = bare.map(row => ({ ...row, usrShopGoods: { ...goods, comShopSpecList: null } }))
      const answer = { list: [{ usrShop: { shopName: '恒立标准件' }, list }] }
      platform.delays.push({ path: '/yUsr1010/queryUsrShoppingcar', answer, times: 1 })
    },
  })
  expect(screen.sentTo('/yUsr1008/getUsrShopDetails')).toHaveLength(1)
  expect(screen.text()).toMatch(/￥18\.5[\s\S]*￥27\.5/)
})

it('lists what is gone by now, which can only be taken out', async () => {
  const screen = await open('mallTwoGoodsCar', {
    seed(db, platform) {
      const [first, second] = db.cart as [CartLine, CartLine]
      // The first line carries no goods at all, which makes it invalid; the second has its goods
      // and is still priced, at 36.
      const lines = [first, { ...second, usrShopGoods: findGoods(db, '302') }]
      const list = lines.map(row => ({ usrShop: null, list: [row] }))
      platform.delays.push({ path: '/yUsr1010/queryUsrShoppingcar', answer: { list }, times: 1 })
    },
  })
  expect(screen.text()).toMatch(/55度钨钢铣刀[\s\S]*已失效[\s\S]*￥36/)
  await screen.click('.cart-row .mark')
  await screen.tap('结算')
  expect(screen.text()).toContain('你选中有已失效的商品，请重新选择！')
  await screen.tap('确定')
  await screen.tap('编辑')
  await screen.tap('删除')
  await screen.tap('是')
  expect(screen.sentTo('/yUsr1010/deleteUsrshoppingcar')).toEqual([{ str: '50001' }])
})

it('gives settled lines back when the buyer leaves, and when the app was ended at the checkout', async () => {
  const screen = await open('shopCar')
  await screen.tap('企业')
  await screen.tap('全选')
  await screen.tap('结算')
  expect(screen.route()).toBe('platformOrder')
  // The first attempt to give the lines back is refused. The second call counted below is the
  // repeated one, and the goods are in the cart again only because of it.
  screen.platform.delays.push({
    path: '/yUsr1010/UpdateUsrShoppingcar',
    answer: { code: 0, msg: '系统繁忙' },
    times: 1,
  })
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.route()).toBe('shopCar')
  expect(screen.text()).toContain('恒立标准件')
  expect(screen.sentTo('/yUsr1010/UpdateUsrShoppingcar')).toHaveLength(2)

  await screen.tap('全选')
  await screen.tap('结算')
  const { platform, app } = screen
  // Only the stored settlement number tells the next start of the app what to give back. It must
  // be empty afterwards, or the same lines would be given back again.
  const keys = { carOrderNo: app.storage.get('carOrderNo'), shopCarSeller: 1 }
  screen.leave()
  const next = await openApp('shopCar', { as: 'buyer', platform, keys })
  expect(next.text()).toContain('恒立标准件')
  expect(next.app.storage.get('carOrderNo')).toBe('')

  // The phone has forgotten where it was: the platform gives them back once the time to pay is over.
  await next.tap('全选')
  await next.tap('结算')
  next.leave()
  // The old clock is taken out first, since a new one that called `platform.now` would call itself
  // without end. The added 1,801,000 ms are thirty minutes and one second.
  const { now } = platform
  platform.now = () => now() + 1_801_000
  const last = await openApp('shopCar', { as: 'buyer', platform, keys: { shopCarSeller: 1 } })
  expect(last.text()).toContain('恒立标准件')
})

it('gives settled lines back to a buyer whose session ended at the checkout, whoever signs in before him', async () => {
  expectError('SignedOut')
  const screen = await open('shopCar')
  for (const name of ['企业', '全选', '结算']) await screen.tap(name)
  screen.platform.delays.push({ path: '/userOrder/addShopOrder', status: 401, times: 1 })
  await screen.tap('去支付')
  await screen.tap('确定')
  await screen.until(() => screen.phone.log.includes('reload'))

  const { platform } = screen
  // Each sign-in takes over what the local storage holds at that moment, so whatever the ended
  // session noted passes through the friend's session and his signing out, and must still be there
  // for the buyer.
  const signIn = (as: Role) =>
    openApp('shopCar', {
      as,
      platform,
      keys: { ...Object.fromEntries(Object.entries(localStorage)), shopCarSeller: 1 },
    })
  const friend = await signIn('friend')
  friend.app.loginOut()
  await friend.settle()
  const next = await signIn('buyer')
  expect(next.text()).toContain('恒立标准件')
})

it('opens the checkout of a settlement whose answer was lost', async () => {
  const screen = await open('mallTwoGoodsCar')
  await screen.tap('全选')
  // The platform does settle the lines and just the answer gets lost, so the app has to find the
  // settlement by itself instead of reporting a failure.
  screen.losing.push('/yUsr1010/settlingUsrShoppingcar')
  await screen.tap('结算')
  expect(screen.route()).toBe('platformOrder')
  expect(screen.text()).toContain('55度钨钢铣刀')
})

it('keeps the goods of a checkout that is refused its lines at first', async () => {
  expectError('The server refused')
  const screen = await open('mallTwoGoodsCar')
  await screen.tap('全选')
  // Queued after the cart has been read, so that the refusal meets the checkout's own reading of
  // its lines.
  screen.platform.delays.push({ path: '/yUsr1010/queryUsrShoppingcar', answer: { code: 0 }, times: 1 })
  await screen.tap('结算')
  expect(screen.route()).toBe('platformOrder')
  await screen.tap('获取数据失败，点击重试')
  expect(screen.text()).toContain('55度钨钢铣刀')
})

it('settles what was chosen although the list was pulled just before', async () => {
  const screen = await open('mallTwoGoodsCar')
  const list = document.querySelector('.scroll .content')!
  // A pull of 300 pixels, made by hand. The events must come as start, move and end, and an object
  // keeps its keys in that order.
  for (const [type, pageY] of Object.entries({ touchstart: 100, touchmove: 400, touchend: 400 })) {
    const touches = [{ pageX: 0, pageY }]
    list.dispatchEvent(Object.assign(new Event(type, { cancelable: true }), { touches, changedTouches: touches }))
  }
  await screen.tap('全选')
  const { call } = screen.platform
  screen.platform.call = async (path, ...rest) => {
    const answer = await call(path, ...rest)
    // The lines are settled by now and only the answer waits for 1.5 seconds, which leaves the
    // reading begun by the pull time to finish in between. That reading must not give back the
    // settlement under way, hence the empty list of calls at the end.
    if (path === '/yUsr1010/settlingUsrShoppingcar') await new Promise(resolve => setTimeout(resolve, 1500))
    return answer
  }
  await screen.tap('结算')
  expect(screen.route()).toBe('platformOrder')
  expect(screen.text()).toContain('55度钨钢铣刀')
  expect(screen.sentTo('/yUsr1010/UpdateUsrShoppingcar')).toEqual([])
})

it('settles the quantities that are shown, also when an answer was lost', async () => {
  expectError('Failed to fetch')
  const screen = await open('mallTwoGoodsCar')
  await screen.tap('全选')
  // With both answers lost the app can't tell whether the nine pieces were settled. After one more
  // piece the checkout must show ten at 17, not the earlier settlement.
  screen.losing.push('/yUsr1010/settlingUsrShoppingcar', '/yUsr1010/queryUsrShoppingcar')
  await screen.tap('结算')
  // The array is emptied in place: `open` returns a copy of the screen that shares it, so
  // assigning a new array here would not reach the first one.
  screen.losing.length = 0
  await screen.click('.van-stepper__plus')
  await screen.tap('结算')
  expect(screen.text()).toMatch(/铣刀[^￥]*￥17[\s\S]*x10/)
})

// With 'G7' the app starts with an older settlement whose return is refused twice; with an empty
// number there is none. In both cases the later settlement, of which no answer came, has to be
// given back after the reload, leaving no line in state 0.
it.each(['', 'G7'])('gives lines back that may have been settled, though %j was refused before', async carOrderNo => {
  expectError('Failed to fetch')
  const refused = { path: '/yUsr1010/UpdateUsrShoppingcar', answer: { code: 0 }, times: 2 } as const
  const screen = await open('mallTwoGoodsCar', {
    keys: { carOrderNo },
    seed: (_, { delays }) => void (carOrderNo && delays.push(refused)),
  })
  await screen.tap('全选')
  screen.losing.push('/yUsr1010/settlingUsrShoppingcar', '/yUsr1010/queryUsrShoppingcar')
  await screen.tap('结算')
  expect(screen.toast()).toContain('没有可用的网络服务')
  screen.losing.length = 0
  const next = await reloadApp(screen)
  expect(next.text()).toContain('全选(0)')
  expect(next.platform.db.cart.filter(({ state }) => state === 0)).toEqual([])
})

it('orders each shop as the buyer wants it', async () => {
  const screen = await open('mallOneGoodsCar')
  await screen.tap('全选')
  // Two lines of two pieces each: this cart counts pieces, while shopCar shows 2 for its two lines
  // of 10 and 3.
  expect(screen.text()).toContain('全选(4)')
  await screen.tap('结算')
  // 1101 lies in another town, 1105 sends for nothing; a member pays less there.
  expect(screen.text()).toContain('合计金额：￥50.8元')

  await screen.tap('订单备注')
  await screen.fill('请输入订单备注', '放门卫')
  await screen.tap('确定')
  await screen.tapFirst('配送方式')
  await screen.tap('到店自提')
  await screen.tap('确定')
  // Collecting at the first shop takes off its freight of 12, so 50.8 becomes 38.8. The second
  // shop's freight was 0 already.
  expect(screen.text()).toContain('合计金额：￥38.8元')
  await screen.pay()
  const [form] = screen.sentTo('/userOrder/addShopOrder')
  // The list has an entry for each shop in the order of the checkout, even where no remark was
  // made; leaving out the empty one would move the remark to the first shop.
  expect(form!.remarkStr).toBe('[{"remark":""},{"remark":"放门卫"}]')
  expect(screen.platform.db.orders.slice(-2)).toMatchObject([
    { postMode: '2', postage: 0, remark: '', shopType: '8', state: 5 },
    { postMode: '1', postage: 0, remark: '放门卫', shopType: '8', state: 5 },
  ])
  expect(screen.route()).toBe('mallCenterOneOrderList')
  expect(screen.app.storage.get('mallCenterOnePlatformOrderMallType')).toBe('8')
})

it('delivers as chosen, also when the freight is only known at the payment', async () => {
  const path = '/usrFareTemplate/orderUsrFareTemplate'
  const screen = await open('mallOneGoodsCar', {
    seed: (_, platform) => void platform.delays.push({ path, status: 500, times: 1 }),
  })
  await screen.tap('全选')
  await screen.tap('结算')
  await screen.tapFirst('配送方式')
  await screen.tap('到店自提')
  await screen.tap('确定')
  // The first shop is set already, so these taps go to the second one. The freight is then asked
  // for a second time at the payment, and its answer must not put a postage on the order that is
  // collected.
  for (const name of ['配送方式', '自提点', '确定', '振安路自提点', '确定', '去支付']) await screen.tap(name)
  expect(screen.sentTo(path)).toHaveLength(2)
  expect(screen.platform.db.orders.slice(-2)).toMatchObject([
    { postMode: '2', postage: 0 },
    { postMode: '3', shopPointNo: '702' },
  ])
})

it('orders what is collected also when the server is too busy to name a freight', async () => {
  expectError('The server refused')
  // This refusal has no `times`, unlike the single ones elsewhere, so the freight stays unknown at
  // both attempts to pay.
  const busy = { path: '/usrFareTemplate/orderUsrFareTemplate', answer: { code: 0, msg: '系统繁忙' } } as const
  const screen = await open('mallOneGoodsCar', { seed: (_, { delays }) => void delays.push(busy) })
  const collect = async () => {
    for (const name of ['到店自提', '确定', '去支付']) await screen.tap(name)
  }
  await screen.tap('全选')
  await screen.tap('结算')
  await screen.tapFirst('配送方式')
  // Now one shop's goods are collected but the other's are still sent by express, so the unknown
  // freight stops the payment. Once both are collected, no freight is needed and the orders go
  // through.
  await collect()
  expect(screen.toast()).toBe('获取物流费用信息失败')
  await screen.tap('配送方式')
  await collect()
  const collected = { postMode: '2', postage: 0 }
  expect(screen.platform.db.orders.slice(-2)).toMatchObject([collected, collected])
})

it('offers one shop no pick-up points that were looked for near another', async () => {
  const screen = await open('mallOneGoodsCar', { phone: { position: 'silent' } })
  await screen.tap('全选')
  await screen.tap('结算')
  holdTime()
  await screen.tapFirst('配送方式')
  await screen.tap('自提点')
  await screen.tap('确定')
  // The first search for a position runs out of patience here, before the other shop's choice is
  // opened.
  await vi.advanceTimersByTimeAsync(positionPatience)
  await screen.tap('配送方式')
  // The position arrives late, while the other shop's choice is open. It belongs to the first
  // search and must not bring up that search's pick-up points.
  screen.phone.fix({ lat: 22.8, lng: 113.8 })
  await screen.settle()
  expect(screen.text()).not.toContain('请选择你想要的自提点')
})

it('keeps remarks and invoices when another address is chosen, and refuses one that is not served', async () => {
  const screen = await open('shopCar')
  await screen.tap('企业')
  await screen.tap('全选')
  await screen.tap('结算')
  await screen.tap('订单备注')
  await screen.fill('请输入订单备注', '附报告')
  await screen.tap('确定')
  await screen.tap('开具发票')
  await fillInvoice(screen)
  await screen.tap('完成')

  await screen.tap('林工')
  await screen.tap('张师傅')
  // An address that isn't served is still taken over, with a note at the goods, and only the
  // payment is refused. The buyer can then choose another without losing what was filled in.
  expect(screen.text()).toContain('不支持配送当前所选地址')
  await screen.tap('去支付')
  expect(screen.toast()).toBe('你选择的订单中有不配送当前地址的商品，请确认')
  await screen.tap('张师傅')
  await screen.tap('浙江省')
  expect(screen.text()).not.toContain('不支持配送当前所选地址')
  expect(screen.text()).toContain('普通发票-个人')
  await screen.pay()
  const order = screen.platform.db.orders.at(-1)!
  expect(order).toMatchObject({ remark: '附报告', postage: 12, fromUserNo: '2102' })
  expect(screen.platform.db.invoices.at(-1)).toMatchObject({ orderNo: order.orderNo, invoiceTitle: '林工' })
})

it('asks again for the freight that a busy server has refused', async () => {
  expectError('The server refused')
  const screen = await open('shopCar')
  const freight = '/usrFareTemplate/orderUsrFareTemplate'
  screen.platform.delays.push({ path: freight, answer: { code: 0, msg: '系统繁忙' }, times: 1 })
  await screen.tap('企业')
  await screen.tap('全选')
  await screen.tap('结算')
  // Code 0 from a busy server must not be read as "not delivered there", which would block the
  // address. The freight stays open and is asked for again at the payment, where the 12 arrives.
  expect(screen.toast()).not.toContain('不配送')
  await screen.pay()
  expect(screen.sentTo(freight)).toHaveLength(2)
  expect(screen.platform.db.orders.at(-1)).toMatchObject({ state: 5, postage: 12 })
})

/** Pays, but no answer comes, though both shops got their orders. */
async function loseOrders(options?: OpenOptions) {
  const screen = await open('shopCar', options)
  await screen.tap('企业')
  await screen.tap('全选')
  await screen.tap('结算')
  expectError('Failed to fetch')
  // Losing the second answer too keeps the app from learning at once that the orders exist. It has
  // to find out at a later step, which is what the tests built on this look at.
  screen.losing.push('/userOrder/addShopOrder', '/yUsr1010/queryUsrShoppingcar')
  await screen.tap('去支付')
  screen.losing.length = 0
  return { ...screen, placed: () => screen.platform.db.orders.slice(-2) }
}

it('sends orders whose answer was lost to the address that is chosen then', async () => {
  const screen = await loseOrders()
  await screen.tap('林工')
  await screen.tap('浙江省')
  expect(screen.text()).toContain('共2件')
  await screen.pay()
  expect(screen.placed().map(({ address, state }) => [address.split(' ')[0], state])).toEqual([
    ['林工,13800001001,浙江省', 5],
    ['林工,13800001001,浙江省', 5],
  ])
  // One call in all: the new address is written into the orders that exist, and the payment is for
  // these.
  expect(screen.sentTo('/userOrder/addShopOrder')).toHaveLength(1)
})

it('shows the cart also when the server refuses to tell what was settled', async () => {
  const screen = await open('shopCar', {
    keys: { settledCartLines1001: '1' },
    seed(_db, platform) {
      const { call } = platform
      // Refuses just the reading of settled lines (state 0) and passes on everything else. The
      // stored note makes the app ask for them, and the refusal must not keep the cart itself from
      // showing.
      platform.call = async (path, entries, device) =>
        path === '/yUsr1010/queryUsrShoppingcar' && new Map(entries).get('state') === '0'
          ? { status: 200, body: { code: 0, msg: '没有数据' } }
          : call(path, entries, device)
    },
  })
  await screen.tap('企业')
  expect(screen.text()).toContain('恒立标准件')
})

it('takes no cart for ordered that was answered with nothing', async () => {
  const screen = await open('shopCar')
  await screen.tap('企业')
  await screen.tap('全选')
  await screen.tap('结算')
  // The order fails, and the look at the settled lines then brings no list. That is no proof that
  // they were ordered, so the next payment has to send the order again, which makes two calls.
  screen.platform.delays.push(
    { path: '/userOrder/addShopOrder', status: 500, times: 1 },
    { path: '/yUsr1010/queryUsrShoppingcar', answer: '', times: 1 },
  )
  await screen.tap('去支付')
  await screen.pay()
  expect(screen.sentTo('/userOrder/addShopOrder')).toHaveLength(2)
  expect(screen.platform.db.orders.slice(-2)).toMatchObject([{ state: 5 }, { state: 5 }])
})

it('shows what orders whose answer was lost cost at another address before it is paid', async () => {
  const screen = await loseOrders({
    seed(db) {
      db.addresses.find(({ address }) => address.startsWith('浙江省'))!.address = '海南省 海口市 龙华区-金贸西路8号'
    },
  })
  await screen.tap('林工')
  await screen.tap('海南省')
  // Nine pieces at 18.5 and three at 36 make 274.5, and the old freights of 8 and 12 still count.
  // Only the payment step brings in the new ones, 18 and 22, which give 314.5.
  expect(screen.text()).toContain('合计金额：￥294.5元')
  await screen.tap('去支付')
  expect(screen.toast()).toBe('运费已按收货地址更新')
  expect(screen.text()).toContain('合计金额：￥314.5元')
  // The payment is open already after the tap above, so `pay`, which would tap the button once
  // more, isn't used.
  await payFromBalance(screen)
  expect(screen.placed()).toMatchObject([
    { postage: 18, state: 5 },
    { postage: 22, state: 5 },
  ])
})

// Orders can be paid for thirty minutes, so 31 are just past it. Either way the app must not ask
// for money, and leads to the list of orders instead.
it.each([
  ['their time to pay is over', { orderDate: Date.now() - 31 * 60_000 }],
  ['they were paid on another phone', { state: 5 }],
])('leads to orders whose answer was lost, and asks for no payment, when %s', async (_, change) => {
  const screen = await loseOrders()
  for (const order of screen.placed()) Object.assign(order, change)
  await screen.tap('去支付')
  expect(screen.toast()).toContain('已付款或已关闭')
  expect(screen.route()).toBe('myOrderList')
})

it('leads to orders whose answer was lost also after a reload, when they were paid on another phone', async () => {
  const screen = await loseOrders()
  for (const order of screen.placed()) order.state = 5
  // After the reload the app has to learn from the platform that the orders are paid, and must not
  // open the checkout again.
  const next = await reloadApp(screen)
  expect(next.route()).toBe('myOrderList')
  expect(next.text()).toContain('恒立标准件')
})

it('shows orders whose answer was lost also when the buyer comes back from his address book', async () => {
  const screen = await loseOrders()
  await screen.tap('林工')
  await screen.tap('点击新增')
  expect(screen.route()).toBe('usrAddress')
  screen.phone.pressBack()
  await screen.settle()
  // The settled lines have become orders, so the checkout has to show these when it is opened
  // again; its sum is the 274.5 for the goods with the freight of 20.
  expect(screen.text()).toContain('共2件，合计金额：￥294.5元')
  await screen.tap('林工')
  await screen.tap('浙江省')
  await screen.pay()
  const paid = { address: expect.stringContaining('浙江省'), state: 5 }
  expect(screen.placed()).toMatchObject([paid, paid])
  expect(screen.sentTo('/userOrder/addShopOrder')).toHaveLength(1)
})

it('leads to orders whose answer was lost when they cannot take over a new remark', async () => {
  const screen = await loseOrders()
  await screen.tap('订单备注')
  await screen.fill('请输入订单备注', '附报告')
  await screen.tap('确定')
  await screen.tap('去支付')
  expect(screen.toast()).toContain('之后的修改未全部生效')
  expect(screen.route()).toBe('myOrderList')
  // Unlike an address, a remark can't be added to orders that exist. They stay unpaid in state 0,
  // and the buyer decides in the list.
  expect(screen.placed()).toMatchObject([{ state: 0 }, { state: 0 }])
})

it('drops the kind of invoice that was picked for another shop', async () => {
  const screen = await open('shopCar', {
    seed: db => (db.shops.find(({ shopId }) => shopId === '2101')!.invoiceType = '3'),
  })
  await screen.tap('企业')
  await screen.tap('全选')
  await screen.tap('结算')
  await screen.tap('开具发票')
  await fillInvoice(screen)
  // The form is left without being finished. Its title is still there for the first shop, but the
  // kind of invoice has to be chosen again, since the shops may issue different kinds.
  screen.phone.pressBack()
  await screen.settle()
  await screen.tapFirst('开具发票')
  const form = document.querySelector('.sub-page')!.textContent
  expect(form).toContain('请选择发票类型')
  expect(form).toContain('发票抬头林工')
})

it('settles nothing while a chosen line cannot be bought', async () => {
  const screen = await open('mallOneGoodsCar', { seed: db => (findGoods(db, '101')!.state = 0) })
  expect(screen.text()).toContain('商品已下架')
  await screen.tap('结算')
  expect(screen.toast()).toBe('请选择商品进行结算！')
  // Choosing all includes the line that is off the mall. The whole settlement is refused then,
  // rather than going on with the remaining line.
  await screen.tap('全选')
  await screen.tap('结算')
  expect(screen.toast()).toBe('你选中有已下架的商品，请重新选择')
  expect(screen.settlements()).toEqual([])
})

it('shows the one piece that an emptied quantity stands for', async () => {
  const screen = await open('mallOneGoodsCar')
  const field = document.querySelector<HTMLInputElement>('.van-stepper__input')!
  field.focus()
  field.value = ''
  field.dispatchEvent(new Event('input'))
  await screen.settle()
  // The field may stay empty while it has the focus, so that a new number can be typed; the 1
  // appears when it is left.
  expect(field.value).toBe('')
  field.blur()
  await screen.settle()
  expect(field.value).toBe('1')
})

it('shows why the server refuses a settlement, keeps the choice, and reads what it costs now', async () => {
  const screen = await open('mallOneGoodsCar')
  await screen.tap('全选')
  // Changed after the cart was read, so the screen still has the old price and the platform
  // refuses it. The cart must then read the prices again while keeping the choice, or the second
  // attempt would fail in the same way.
  findGoods(screen.platform.db, '101')!.specType = '单瓶,50,12'
  await screen.tap('结算')
  expect(screen.text()).toContain('商品价格已发生变化')
  expect(screen.text()).toContain('全选(4)')
  expect(screen.route()).toBe('mallOneGoodsCar')
  await screen.tap('确定')
  await screen.tap('结算')
  expect(screen.route()).not.toBe('mallOneGoodsCar')
})

it('reads the identities again when the cart is pulled', async () => {
  expectError('The member identities are unknown')
  const path = '/usrCraftsman/selectUserIdentity'
  const screen = await open('mallOneGoodsCar', {
    // Without the identities the member prices are unknown, so the cart shows an error in place of
    // the goods. Pulling must ask for the identities again and not just for the lines.
    seed: (_, platform) => void platform.delays.push({ path, answer: { code: 0 }, times: 1 }),
  })
  expect(screen.text()).toContain('获取数据失败！')
  expect(screen.text()).not.toContain('长安运营中心')
  screen.phone.pressBack()
  pullDown(document.querySelector('.content')!)
  await screen.settle()
  expect(screen.text()).toContain('长安运营中心')
})

it('deletes the chosen lines after a question', async () => {
  const screen = await open('mallOneGoodsCar')
  await screen.tap('编辑')
  await screen.tap('删除')
  expect(screen.toast()).toBe('请选择要删除的商品')
  await screen.click('.cart-row .mark')
  await screen.tap('删除')
  await screen.tap('确定')
  // Only the first of the two lines is marked, so one id is sent. The label for editing is back
  // afterwards, which shows that the deletion has ended that mode.
  expect(screen.sentTo('/yUsr1010/deleteUsrshoppingcar')).toEqual([{ str: '50006' }])
  expect(screen.text()).not.toContain('周师傅')
  expect(screen.text()).toContain('编辑')
})

it('orders factory-direct goods at once', async () => {
  const screen = await open('shopCar')
  await screen.tap('企业')
  await screen.tap('工厂直购')
  await screen.tap('下单')
  expect(screen.toast()).toBe('请选择商品进行结算')
  await screen.tap('全选')
  await screen.tap('下单')
  // Choosing the address is the last step here: the lines are settled and ordered in one call,
  // with neither a checkout nor a payment.
  await screen.tap('阳明街道')
  expect(screen.toast()).toBe('下单成功')
  expect(screen.platform.db.orders.at(-1)).toMatchObject({ saleType: '2', amt: 1980, goodsNo: 'SP203' })
  expect(screen.text()).toContain('没有数据记录')
})

type Screen = Awaited<ReturnType<typeof open>>

async function loseDirectOrder(fill?: (screen: Screen) => unknown) {
  const screen = await open('shopCar')
  // Runs before the tabs are opened, so a test can still replace the lines that will be ordered.
  await fill?.(screen)
  for (const name of ['企业', '工厂直购', '全选', '下单']) await screen.tap(name)
  expectError('Failed to fetch')
  // The first call places the order, and the second is the list of orders in which the app could
  // find it. With both lost, the buyer only sees a failure although the order exists.
  screen.losing.push('/yUsr1010/settlingUsrShoppingcar', '/userOrder/queryPurchaserOrderList')
  await screen.tap('阳明街道')
  screen.losing.length = 0
  return screen
}

it('sends factory-direct orders whose answer was lost to the address that is chosen then', async () => {
  const screen = await loseDirectOrder()
  await screen.tap('下单')
  await screen.tap('振安路8号')
  expect(screen.toast()).toBe('下单成功')
  // The order found by then takes over the new address.
  expect(screen.platform.db.orders.at(-1)!.address).toContain('振安路8号')
})

it('tells of factory-direct orders whose answer was lost when the goods are put into the cart once more', async () => {
  const put = ({ app, platform }: Screen) =>
    app.post('/yUsr1010/addUserOrder', {
      id: '203',
      totalGood: 1,
      price: 1,
      spec: specOf(platform.db, '203'),
      entityName: 'usrShopGoods',
      isShop: 5,
      isType: 1,
      saleType: 2,
      shopType: 4,
      userNo: '1001',
    })
  // The seeded lines are replaced by one that is added with the same call as later on. The two
  // additions are therefore alike, and only the line itself tells the new goods from those already
  // ordered.
  const screen = await loseDirectOrder(cart => {
    cart.platform.db.cart = []
    return put(cart)
  })
  const { db } = screen.platform
  const count = db.orders.length
  await screen.tap('下单')
  await screen.tap('点击新增')
  // Added while the address book is open, so the cart finds the new line when the buyer comes
  // back.
  await put(screen)
  screen.phone.pressBack()
  await screen.settle()
  for (const name of ['全选', '下单', '阳明街道']) await screen.tap(name)
  expect(screen.text()).toContain('上一次的订单已提交成功')
  // The count was taken after the lost order, so it includes that one. The new line must not be
  // ordered silently, nor be mistaken for the old one: the buyer is told first.
  expect(db.orders).toHaveLength(count)
})

it('tells of factory-direct orders whose answer was lost when another quantity is ordered', async () => {
  const screen = await loseDirectOrder()
  await screen.click('.van-stepper__plus')
  await screen.tap('下单')
  await screen.tap('阳明街道')
  // One piece was ordered and two are asked for now. The existing order can't take over a
  // quantity, so the buyer is sent to his orders, and the line leaves the cart.
  expect(screen.text()).toContain('上一次的订单已提交成功，之后的修改未全部生效，请到“购物订单”查看')
  expect(screen.text()).toContain('没有数据记录')
})

it('opens on the side of the goods that was put in last', async () => {
  const screen = await open('shopCar', { keys: { shopCarSeller: 1, shopCarSaleType: 2 } })
  // The last request counts, as it is the one for the side that is shown; the stored numbers reach
  // the platform as text.
  expect(screen.sentTo('/yUsr1010/queryUsrShoppingcar').at(-1)).toMatchObject({ isType: '1', saleType: '2' })
})

it('lets a company see what it took from persons too', async () => {
  const screen = await open('shopCar', {
    as: 'company',
    // Moves all lines to the company and empties userNo, so they can only be found by companyNo.
    // Both tabs must therefore ask for the company, also the one with goods from persons.
    seed: db => db.cart.forEach(row => Object.assign(row, { companyNo: '2001', userNo: '' })),
  })
  expect(screen.text()).toContain('恒立标准件')
  await screen.tap('个人')
  expect(screen.text()).toContain('周师傅五金耗材')
})
