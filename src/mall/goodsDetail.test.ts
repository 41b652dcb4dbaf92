/*
 * Runs the goods detail screens of the malls and shops against a local platform whose records,
 * delays and lost answers each test can change. Most tests go through `open`, tap what a buyer
 * would tap, and then check the visible text, the route, the requests sent, the cart or the draft
 * handed to the checkout. The platform's goods rows are shared with the running app, so editing
 * one between two taps plays a change that somebody else has made. Steps that wait on purpose need
 * the clock moved before their outcome can be checked.
 */
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { GoodsDetailRoute } from '@/services/goods'
import type { Db, Platform } from '../../local-platform/platform'
import { takeFromStock } from '../../local-platform/records/mall/terms'
import { payBy } from '../../tests/buying'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions, stored } from '../../tests/openApp'
import { holdTime, pullDown } from '../../tests/timers'
import { takeDraft, type Checkout } from './draft'

/**
 * One value from each of three groups of specs; the order matters, because the draft is compared
 * with this list as it stands.
 */
const mill = ['10mm', '100mm', 'TiN金色涂层']

/**
 * Opens a detail screen with the number and id that it reads from its stored keys.
 * `shopGoodsDetail` reads them under `shopGoods`, the other routes under their own name. The
 * merged keys come last, so that `options.keys` adds to them instead of replacing them, and `as:
 * undefined` in the options overrides the buyer and gives a guest.
 */
async function open(route: GoodsDetailRoute, id: number, options: OpenOptions = {}) {
  const keyOf = route === 'shopGoodsDetail' ? 'shopGoods' : route
  const keys = { [`${keyOf}No`]: `SP${id}`, [`${keyOf}Id`]: id, ...options.keys }
  const screen = await openApp(route, { as: 'buyer', ...options, keys })
  // The platform's own row and no copy: tests change it to alter what later requests answer. Row
  // ids are texts, hence the conversion.
  const goods = screen.platform.db.goods.find(row => row.id === String(id))!
  return {
    ...screen,
    goods,
    // Taps one after the other, as a later choice may depend on what an earlier one has rendered.
    // It takes the text of any button, not just of specs.
    async choose(...values: string[]) {
      for (const value of values) await screen.tap(value)
    },
    /** Lets time pass that the screen waits on purpose. */
    async pass(ms: number) {
      // Settling comes after the clock has moved, because a timer that fires may itself start a
      // request or a change of route.
      vi.advanceTimersByTime(ms)
      await screen.settle()
    },
  }
}

/**
 * Operation centre goods can be reached from the centre's shop or from the mall. The same goods
 * 151 is then bought with `shopType` and `isShop` 0 and 0, or 8 and 5.
 */
const centreShop = { keys: { operationCenterGoodsDetailForm: 'shop' } }
const centreMall = { keys: { operationCenterGoodsDetailForm: 'mall' } }

// Columns: route, goods, specs, `shopType`, `isShop`, checkout, `saleType`, options. The last two
// rows differ in the buyer alone: goods 101 from a shop goes to another checkout when a company
// buys it.
it.each<[GoodsDetailRoute, number, string[], number, number, Checkout, number, OpenOptions?]>([
  ['mallTwoGoodsDetail', 207, ['10mm', '150mm'], 4, 5, 'confirmOrderMessageOne', 1],
  ['mallThreeGoodsDetail', 301, mill, 1, 5, 'confirmOrderMessageOne', 1],
  ['mallFourGoodsDetail', 401, ['30mm'], 2, 5, 'confirmOrderMessageOne', 1],
  ['mallFiveGoodsDetail', 511, ['9KW'], 3, 5, 'factoryOrder', 2],
  ['eShopGoodsDetail', 301, mill, 0, 0, 'confirmOrderMessageOne', 1],
  ['mallOneGoodsDetail', 101, ['6瓶装'], 8, 5, 'mallCenterOneConfirmOrder', 1],
  ['mallSixGoodsDetail', 601, ['黑色'], 23, 5, 'mallCenterOneConfirmOrder', 1],
  ['operationCenterGoodsDetail', 151, ['单瓶'], 8, 5, 'mallCenterOneConfirmOrder', 1, centreMall],
  ['operationCenterGoodsDetail', 151, ['单瓶'], 0, 0, 'mallCenterOneConfirmOrder', 1, centreShop],
  ['shopGoodsDetail', 101, ['6瓶装'], 0, 0, 'mallCenterOneConfirmOrder', 1],
  ['shopGoodsDetail', 101, ['6瓶装'], 0, 0, 'confirmOrderMessageOne', 1, { as: 'companyTwo' }],
])(
  '%s %i sells at one price in sheet, cart and draft',
  async (route, id, specs, shopType, isShop, checkout, saleType, options) => {
    const screen = await open(route, id, options)
    await screen.tap('加入购物车')
    await screen.choose(...specs)
    await screen.fill('数量', '12')
    // Drops the currency sign, so "￥9.5" gives 9.5. A range such as "￥9.5~13.7" would give NaN and
    // fail below, so the sheet must have settled on one price.
    const shown = Number(document.querySelector('.sheet .price')!.textContent.slice(1))
    await screen.tap('确定')
    expect(screen.text()).toContain('加入购物车成功！')
    const [line] = screen.platform.db.cart
    // The cart keeps these fields as texts, while the draft further down carries the same ones as
    // numbers.
    expect(line).toMatchObject({
      qty: 12,
      saleType: String(saleType),
      shopType: String(shopType),
      isShop: String(isShop),
    })
    expect(Number(line!.price)).toBe(shown)

    await screen.tap(saleType === 2 ? '工厂直购' : '立即购买')
    // Time is held before the tap, so that the 500 ms between confirming and the checkout pass
    // when the test says so.
    holdTime()
    await screen.tap('确定')
    await screen.pass(500)
    expect(screen.route()).toBe(checkout)
    const { goods, ...draft } = takeDraft(screen.app, checkout)!
    expect(draft).toMatchObject({ saleType, shopType, isShop, goodsNo: `SP${id}` })
    // Where the sheet shows 9.5, the member price of goods 151, the draft holds the number; at
    // other prices it holds text, so 99 would have to arrive as "99".
    expect(goods[0]).toMatchObject({ gCount: 12, gPrice: shown === 9.5 ? 9.5 : String(shown) })
    const { gSpec } = goods[0]
    // A goods with one level of specs hands over a plain text, the others a list of names and
    // values. Both are brought to a list of values before comparing.
    expect(typeof gSpec === 'string' ? [gSpec] : gSpec.map(({ value }) => value)).toEqual(specs)
  },
)

// The history becomes detail, `my`, detail. Going back within the 500 ms lands on `my`, and the
// pending move to the checkout must not carry the buyer away from there.
it('stays where the buyer went meanwhile', async () => {
  const screen = await open('mallThreeGoodsDetail', 301)
  void screen.app.push('my')
  await screen.settle()
  void screen.app.push('mallThreeGoodsDetail')
  await screen.settle()
  await screen.tap('立即购买')
  await screen.choose(...mill)
  holdTime()
  await screen.tap('确定')
  screen.phone.pressBack()
  await screen.settle()
  await screen.pass(500)
  expect(screen.route()).toBe('my')
})

/**
 * Builds a seed that clears one of the two shelves: `state` is the mall's, `shopState` that of the
 * seller's shop. On sale is 5.
 */
const off = (field: 'state' | 'shopState', id: number) => (db: Db) => {
  db.goods.find(goods => goods.id === String(id))![field] = 0
}

const gone = '该商品状态已发生变化，无法查看详情'

// Each route asks its own shelf: the mall routes look at `state`, the shop route at `shopState`.
// The page itself still opens; the refusal comes with the tap, before the sheet with its quantity
// appears.
it.each<[string, GoodsDetailRoute, number, ReturnType<typeof off>, string]>([
  ['off the mall', 'mallThreeGoodsDetail', 301, off('state', 301), '加入购物车'],
  ['off its shop', 'eShopGoodsDetail', 301, off('shopState', 301), '立即购买'],
  ['off the mall', 'mallOneGoodsDetail', 101, off('state', 101), '立即购买'],
])('tells of goods that are %s in %s', async (_, route, id, seed, button) => {
  const screen = await open(route, id, { seed })
  await screen.tap(button)
  expect(screen.text()).toContain(gone)
  expect(screen.text()).not.toContain('购买数量')
})

it('opens the sheet at once, and sells nothing before the goods has been found on its shelf', async () => {
  const screen = await open('mallFourGoodsDetail', 401)
  // Holds back just the next reading of the goods, the one that the tap below sets off.
  screen.platform.delays.push({ path: '/yUsr1008/getUsrShopDetails', ms: 50, times: 1 })
  // The taps are collected, not awaited, so that the test can look at the sheet and take the goods
  // down while the answer is still on its way.
  const taps = [screen.tap('加入购物车')]
  await nextTick()
  expect(screen.text()).toContain('购买数量')
  screen.goods.state = 0
  taps.push(screen.tap('30mm'), screen.tap('确定'))
  await Promise.all(taps)
  expect(screen.text()).toContain(gone)
  expect(screen.sentTo('/yUsr1010/addUserOrder')).toEqual([])
})

// Three rounds of choosing must give three cart lines, although the sheet is confirmed four times.
// A lost answer to the adding still ends in success, without a second line. In the last round the
// reading of the cart is lost, and confirming once more must add one line, not two.
it('puts a goods into the cart once for each tap, also when answers are lost', async () => {
  const screen = await open('mallFourGoodsDetail', 401)
  const { platform, losing } = screen
  async function choose() {
    await screen.tap('加入购物车')
    await screen.choose('30mm')
  }
  await choose()
  await screen.tap('确定')
  expectError('LostAnswer')
  losing.push('/yUsr1010/addUserOrder')
  await choose()
  await screen.tap('确定')
  expect(screen.text()).toContain('加入购物车成功！')
  expect(platform.db.cart).toHaveLength(2)

  await choose()
  losing.push('/yUsr1010/queryUsrShoppingcar')
  await screen.tap('确定')
  losing.length = 0
  await screen.tap('确定')
  expect(platform.db.cart).toHaveLength(3)
})

// The counterpart of the refusals above: with `state` at 0 but `shopState` untouched, the shop
// goes on selling.
it('sells in a shop what only its mall has taken down', async () => {
  const screen = await open('eShopGoodsDetail', 301, { seed: off('state', 301) })
  await screen.tap('立即购买')
  expect(screen.text()).toContain('购买数量')
})

// Here the sheet is opened from the line of specs instead of a buy button, and the goods leaves
// the shelf after the spec was chosen, so the check has to happen on confirming.
it('looks at the shelves again before it buys from the line of specs', async () => {
  const screen = await open('shopGoodsDetail', 101)
  await screen.tap('请选择')
  await screen.tap('单瓶')
  screen.goods.shopState = 0
  await screen.tap('确定')
  expect(screen.text()).toContain(gone)
})

// The second tap on the same row clears the choice, so confirming asks for a spec again.
it('gives up a spec row that is tapped again', async () => {
  const screen = await open('shopGoodsDetail', 101)
  await screen.tap('请选择')
  await screen.choose('单瓶', '单瓶')
  await screen.tap('确定')
  expect(screen.text()).toContain('请选择商品规格')
})

it('buys one again once "-" is tapped beside an emptied quantity', async () => {
  const screen = await open('shopGoodsDetail', 101)
  await screen.tap('请选择')
  await screen.fill('数量', '')
  // The button of the stepper bears no text to tap by, so it is clicked directly.
  document.querySelector<HTMLElement>('.van-stepper__minus')!.click()
  await screen.settle()
  expect(document.querySelector<HTMLInputElement>('.van-stepper__input')!.value).toBe('1')
})

it('shows a price that has changed, and keeps what was chosen, before it buys', async () => {
  const screen = await open('mallOneGoodsDetail', 101)
  await screen.tap('立即购买')
  await screen.choose('6瓶装')
  await screen.fill('数量', '3')
  // Keeps name and stock and swaps the price: "6瓶装,439,72" would become "6瓶装,439,99". The sheet
  // must then show 99, keep the quantity of 3 and stay on the page until the buyer confirms anew.
  screen.goods.specType = screen.goods.specType!.replace(/(6瓶装,\d+),[\d.]+/, '$1,99')
  await screen.tap('确定')
  expect(screen.text()).toContain('商品价格已发生变化，请确认后再购买')
  expect(screen.route()).toBe('mallOneGoodsDetail')
  expect(document.querySelector('.sheet .price')!.textContent).toBe('￥99')
  expect(document.querySelector<HTMLInputElement>('.sheet .van-stepper__input')!.value).toBe('3')
})

// The last column is the button tapped after the refusal; that tap has to bring up the new price,
// and one more confirmation then succeeds.
it.each<[GoodsDetailRoute, number, string, string]>([
  ['mallOneGoodsDetail', 101, '6瓶装', '加入购物车'],
  ['mallFourGoodsDetail', 401, '30mm', '确定'],
])('%s shows the new price of a goods that the cart has refused at the old one', async (route, id, spec, again) => {
  const screen = await open(route, id)
  await screen.tap('加入购物车')
  await screen.choose(spec)
  const price = () => document.querySelector('.sheet .price')!.textContent
  const before = price()
  const { goods } = screen
  // The two goods keep their prices in different fields, and the optional chaining lets the same
  // lines serve both. The tiers are emptied too, because a tier that holds the quantity goes
  // before the combination's own price and would hide the 99.
  goods.specType = goods.specType?.replace(/(6瓶装,\d+),[\d.]+/, '$1,99')
  for (const sku of goods.comShopSpecList ?? []) sku.price = 99
  goods.usrGoodsSpecBatchList = []
  await screen.tap('确定')
  expect(screen.text()).toContain('加入购物车失败！')
  await screen.tap(again)
  expect(screen.text()).toContain('商品价格已发生变化，请确认后再购买')
  expect(price()).not.toBe(before)
  await screen.tap('确定')
  expect(screen.text()).toContain('加入购物车成功！')
})

// The goods starts with 439 in stock; 400 are taken while the buyer is in the cart, and 39 must
// show on his return.
it('shows what is left of a goods to whoever comes back to it from the cart', async () => {
  const screen = await open('mallOneGoodsDetail', 101)
  await screen.tap('购物车')
  takeFromStock(screen.goods, '6瓶装', 400)
  screen.phone.pressBack()
  await screen.settle()
  await screen.tap('加入购物车')
  await screen.choose('6瓶装')
  expect(screen.text()).toContain('库存数量：39')
})

it('sells what others have given back to whoever found none left', async () => {
  const seed = (db: Db) => void (db.goods.find(({ id }) => id === '101')!.specType = '红色,0,12.5')
  const screen = await open('mallOneGoodsDetail', 101, { seed })
  await screen.tap('加入购物车')
  await screen.choose('红色', '确定')
  expect(screen.text()).toContain('商品数量不能大于库存数量')
  screen.goods.specType = '红色,5,12.5'
  // The spec is not tapped again: the choice of 红色 outlives closing the sheet, while the stock is
  // read afresh, 5 instead of 0.
  await screen.choose('取 消', '加入购物车', '确定')
  expect(screen.text()).toContain('加入购物车成功！')
})

// Both rows cost 12.5, so comparing prices alone would not notice that 蓝色 is gone. The 500 ms are
// let pass to show that no move to the checkout was pending.
it('buys nothing once the chosen spec is gone, also at the same price', async () => {
  const rows = '红色,10,12.5;蓝色,10,12.5'
  const seed = (db: Db) => void (db.goods.find(({ id }) => id === '101')!.specType = rows)
  const screen = await open('mallOneGoodsDetail', 101, { seed })
  await screen.tap('立即购买')
  await screen.choose('蓝色')
  screen.goods.specType = rows.replace('蓝色', '绿色')
  holdTime()
  await screen.tap('确定')
  await screen.pass(500)
  expect(screen.text()).toContain('商品规格已发生变化，请确认后再购买')
  expect(screen.route()).toBe('mallOneGoodsDetail')
})

// A quantity of 99999 exceeds the stock in every row, so the rows without specs also show that a
// missing spec is reported before the stock.
it.each<[GoodsDetailRoute, number, string[], string]>([
  ['mallThreeGoodsDetail', 301, [], '请选择你要购买的规格'],
  ['mallThreeGoodsDetail', 301, mill, '商品数量不能大于库存数量'],
  ['mallOneGoodsDetail', 101, [], '请选择商品规格'],
  ['mallOneGoodsDetail', 101, ['单瓶'], '商品数量不能大于库存数量'],
])('%s %i refuses %j', async (route, id, specs, refusal) => {
  const screen = await open(route, id)
  await screen.tap('加入购物车')
  await screen.choose(...specs)
  await screen.fill('数量', '99999')
  await screen.tap('确定')
  expect(screen.text()).toContain(refusal)
  expect(screen.sentTo('/yUsr1010/addUserOrder')).toEqual([])
})

it.each<[GoodsDetailRoute, number, OpenOptions]>([
  ['mallFourGoodsDetail', 401, { as: 'company' }],
  ['mallOneGoodsDetail', 102, { as: 'friend' }],
])('%s refuses its own seller', async (route, id, options) => {
  const screen = await open(route, id, options)
  await screen.tap('加入购物车')
  // This route notices the seller on confirming, the other one already on the first tap.
  if (route === 'mallFourGoodsDetail') await screen.tap('确定')
  expect(screen.text()).toContain('购买失败，不能购买自己发布的商品')
  await screen.tap('收藏')
  expect(screen.text()).toContain('无法收藏自己的商品')
})

it('asks guests to sign in, shows them the goods and records their look', async () => {
  const screen = await open('mallThreeGoodsDetail', 301, { as: undefined })
  expect(screen.text()).toContain('￥18.5~72.1')
  expect(screen.sentTo('/sysBrowseLog/insertBrowse')).toMatchObject([{ formUsrId: 'null', isType: '0' }])
  const linkLogin = vi.spyOn(screen.app, 'linkLogin')
  for (const button of ['立即购买', '购物车', '收藏', '客服']) await screen.tap(button)
  expect(linkLogin).toHaveBeenCalledTimes(4)
})

// With `saleType` 2 the sheet still opens and can be closed, but it offers no button to confirm.
it('looks but does not sell where a mall trades through the platform only', async () => {
  const seed = (db: Db) => void (db.goods.find(({ id }) => id === '101')!.saleType = 2)
  const screen = await open('mallOneGoodsDetail', 101, { seed })
  await screen.tap('加入购物车')
  expect(screen.text()).toContain('取 消')
  expect(screen.text()).not.toContain('确定')
})

it.each<[string, string, OpenOptions]>([
  ['members at their price', '￥9.5~13.7', {}],
  ['companies at the base price', '￥10~14.4', { as: 'companyTwo' }],
])('sells to %s', async (_, price, options) => {
  const screen = await open('operationCenterGoodsDetail', 151, options)
  expect(screen.text()).toContain(price)
})

/**
 * Fails one request for the identities; the next one is answered normally.
 */
const loseIdentities = ({ delays }: Platform) =>
  void delays.push({ path: '/usrCraftsman/selectUserIdentity', status: 500, times: 1 })

/**
 * Buys a single one and reads the price from the draft, which tells what is really charged and not
 * just what the page shows.
 */
async function priceOfOne(screen: Awaited<ReturnType<typeof open>>) {
  await screen.tap('立即购买')
  await screen.choose('单瓶')
  holdTime()
  await screen.tap('确定')
  await screen.pass(500)
  return takeDraft(screen.app, 'mallCenterOneConfirmOrder')!.goods[0].gPrice
}

it('shows base prices when the identities cannot be read', async () => {
  const screen = await open('operationCenterGoodsDetail', 151, { seed: (_, platform) => loseIdentities(platform) })
  expect(screen.text()).toContain('￥10~14.4')
})

// The page has opened on base prices, as in the test before. Buying asks for the identities again,
// and so ends at 9.5 instead of 10.
it('sells to members at their price also when the first answer about them got lost', async () => {
  const screen = await open('operationCenterGoodsDetail', 151, { seed: (_, platform) => loseIdentities(platform) })
  expect(await priceOfOne(screen)).toBe(9.5)
})

it('asks who the buyer is once more when a member goods is pulled', async () => {
  const screen = await open('operationCenterGoodsDetail', 151, { as: 'fresh' })
  expect(screen.text()).toContain('￥10~14.4')
  screen.platform.db.members['1003'] = { usrVip: 'T' }
  pullDown(document.querySelector('.content')!)
  await screen.settle()
  expect(screen.text()).toContain('￥9.5~13.7')
})

/**
 * Becomes a member the way a buyer does, by paying in `vipCenter` on top of the open goods.
 * `spoil` runs after the payment, so that it hits the reading on the way back. Leaving may take
 * more than one step, hence the loop.
 */
async function openAndBecomeMember(spoil?: (platform: Platform) => void) {
  const screen = await open('operationCenterGoodsDetail', 151, { as: 'fresh' })
  expect(screen.text()).toContain('￥10~14.4')
  await screen.app.push('vipCenter')
  await screen.settle()
  for (const name of ['同意会员服务协议', '支付298元']) await screen.tap(name)
  await payBy(screen, '支付宝')
  spoil?.(screen.platform)
  while (screen.route() === 'vipCenter') {
    screen.app.back()
    await screen.settle()
  }
  return screen
}

it('sells at the price of members to whoever has become one since he opened the goods', async () => {
  const screen = await openAndBecomeMember()
  expect(screen.text()).toContain('￥9.5~13.7')
})

it('sells to a new member at his price also when the first answer about him got lost', async () => {
  const screen = await openAndBecomeMember(loseIdentities)
  expect(await priceOfOne(screen)).toBe(9.5)
})

it('tells nobody of a lost answer who has gone back meanwhile', async () => {
  const { app, phone, platform, settle, route } = await openApp('helpCenter', { as: 'buyer' })
  expectError('LostAnswer')
  platform.delays.push({ path: '/yUsr1008/getUsrShopDetails', ms: 200, status: 500, times: 1 })
  await app.open('mallThreeGoodsDetail', { No: 'SP301', Id: '301' })
  phone.pressBack()
  await settle()
  expect(route()).toBe('helpCenter')
  expect(app.$toast.text.value).toBe('')
})

it('keeps and gives up a favourite', async () => {
  const screen = await open('mallThreeGoodsDetail', 301)
  // A function, since the favourites have to be looked up anew after each tap.
  const kept = () => screen.platform.db.favourites.filter(({ msgId }) => msgId === '301')
  await screen.tap('收藏')
  expect(screen.text()).toContain('收藏成功')
  expect(kept()).toMatchObject([{ collectionType: 'usrShopGoods', usrNo: '1001' }])
  await screen.tap('收藏')
  expect(screen.text()).toContain('取消成功')
  expect(kept()).toEqual([])
})

// The question whether the goods is a favourite is answered 50 ms late, and the tap comes first.
// It must count as keeping the goods.
it('keeps what was tapped as a favourite before its state was known', async () => {
  const { app, platform, tap, text, until } = await openApp('helpCenter', { as: 'buyer' })
  platform.delays.push({ path: '/usrCollection/queryCollection', ms: 50, times: 1 })
  void app.open('mallThreeGoodsDetail', { No: 'SP301', Id: '301' })
  await until(() => text().includes('收藏'))
  await tap('收藏')
  expect(text()).toContain('收藏成功')
})

it('counts no pictures where a goods has none', async () => {
  const seed = (db: Db) => void (db.goods.find(({ id }) => id === '101')!.goodsImage = '')
  const screen = await open('mallOneGoodsDetail', 101, { seed })
  // Without this wait the check below would also pass on a page that has not rendered its pictures
  // yet.
  await screen.until(() => document.querySelector('.van-swipe'))
  expect(screen.text()).not.toContain('/0')
})

it('counts a view of three seconds only', async () => {
  holdTime()
  const views = async (ms: number) => {
    const screen = await open('mallThreeGoodsDetail', 301)
    vi.advanceTimersByTime(ms)
    void screen.app.push('my')
    await screen.settle()
    // After 2900 ms on the page another 3000 pass elsewhere, 5900 in all. The count must still be
    // 0, so leaving has to stop the clock of the view.
    await screen.pass(3000)
    return screen.sentTo('/usrShopGoodsBrowse/insert').length
  }
  expect([await views(2900), await views(3000)]).toEqual([0, 1])
})

it('speaks of a range where the page says the price is open', async () => {
  const screen = await open('mallFourGoodsDetail', 413)
  expect(screen.text()).toContain('详谈')
  const share = vi.spyOn(screen.app, 'shareService')
  await screen.tap('分享')
  const [, content, card, source] = share.mock.calls[0]!
  // The shared text names the figure, 880, while the card keeps the open price of the page. In the
  // link `userType` carries the goods number, in the card it is 1.
  expect(content.content).toMatch(/^￥880 模仁加工/)
  expect(content.link).toMatch(/pageType=goodsDetailTwo&sourceId=413&userType=SP413&invitationCode=1001&sourceType=1&/)
  expect(content.link).toMatch(/&defaultArgumentOne=3&defaultArgumentTwo=2&defaultArgumentThree=$/)
  expect(card).toMatchObject({ goodsPrice: '详谈', shopType: 5, mallType: 2, userType: 1 })
  expect(source).toEqual({ pageName: 'mallFourGoodsDetail' })
})

it.each<[GoodsDetailRoute, number, string, string, string[]]>([
  ['mallThreeGoodsDetail', 301, '店铺', 'eShopIndex', ['2101', '1', '恒立标准件']],
  ['mallOneGoodsDetail', 101, '进店', 'shopIndex', ['1101', '0', '周师傅五金耗材']],
  ['operationCenterGoodsDetail', 151, '进店', 'operationCenter', ['1105', '0', '长安运营中心']],
])('%s leads to the shop', async (route, id, button, shop, keys) => {
  const screen = await open(route, id, { phone: { position: { lat: 22.81, lng: 113.79 } } })
  await screen.tap(button)
  expect(screen.route()).toBe(shop)
  expect(['UserId', 'UserType', 'ShopName'].map(key => stored(shop + key))).toEqual(keys)
})

it('says when no operation centre serves the place', async () => {
  const screen = await open('operationCenterGoodsDetail', 151, { phone: { position: { lat: 30, lng: 121 } } })
  await screen.tap('进店')
  expect(screen.text()).toContain('该店铺不属于当前地区，无法进店')
})

// Goods 301 stands here twice: from the mall it brings 5 and 1 to the chat, from the seller's shop
// 0 and 0.
it.each<[GoodsDetailRoute, number, string[]]>([
  ['mallThreeGoodsDetail', 301, ['2101', '恒立标准件', '5', '1']],
  ['eShopGoodsDetail', 301, ['2101', '恒立标准件', '0', '0']],
  ['operationCenterGoodsDetail', 151, ['1105', '长安运营中心', '5', '100']],
  ['shopGoodsDetail', 101, ['1101', '周师傅五金耗材', '0', '0']],
])('%s takes the goods along to its seller', async (route, id, keys) => {
  const screen = await open(route, id, centreMall)
  await screen.tap('客服')
  await screen.until(() => screen.route() === 'shopChatToS')
  const read = (key: string) => stored(`shopChatToSGoods${key}`)
  expect(['UserId', 'UserName', 'ShopType', 'MallType'].map(read)).toEqual(keys)
  expect(read('No')).toBe(`SP${id}`)
  await screen.until(() => screen.text().includes(screen.goods.goodsName))
})

it('leads to all comments on the goods, and back in one step', async () => {
  const screen = await open('mallThreeGoodsDetail', 301)
  await screen.tap('查看全部')
  expect(screen.route()).toBe('goodsAppraisals')
  expect(screen.sentTo('/yUsr1007/queryConment')).toMatchObject([{ shareId: 'SP301', page: '1' }])
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.route()).toBe('mallThreeGoodsDetail')
})

it('says of a goods that is gone why there is nothing to see', async () => {
  const answer = { code: 1, usrShopGoods: null, mainPageList: null }
  const screen = await open('mallFourGoodsDetail', 401, {
    // No `times` is given, so each reading gets this answer. The row itself stays in the database,
    // where `open` still finds it.
    seed: (_, { delays }) => void delays.push({ path: '/yUsr1008/getUsrShopDetails', answer }),
  })
  expect(screen.text()).toContain('该信息已被删除')
})

// Unlike the single lost answer above, this failure lasts until the delays are cleared. Until then
// buying is refused, rather than charging 10 to someone who may be due 9.5.
it('sells to nobody at the base price who may be a member', async () => {
  const screen = await open('operationCenterGoodsDetail', 151, {
    seed: (_, { delays }) => void delays.push({ path: '/usrCraftsman/selectUserIdentity', status: 500 }),
  })
  expectError('LostAnswer')
  await screen.tap('加入购物车')
  await screen.choose('单瓶')
  await screen.tap('确定')
  expect(screen.text()).toContain('没有可用的网络服务')
  expect(screen.platform.db.cart).toEqual([])
  screen.platform.delays = []
  await screen.tap('确定')
  expect(screen.platform.db.cart).toMatchObject([{ price: '9.5' }])
})

it('tells nobody who has left a goods that it could not be read anew', async () => {
  const path = '/yUsr1008/getUsrShopDetails'
  const { app, platform, pass, route, sentTo, until } = await open('mallFourGoodsDetail', 401)
  const asked = sentTo(path).length
  platform.delays.push({ path, answer: { code: 0 }, ms: 100 })
  pullDown(document.querySelector('.content')!)
  // Leaves only once the new request is out; otherwise its failing answer might not reach a screen
  // that is already left.
  await until(() => sentTo(path).length > asked)
  void app.push('helpCenter')
  await until(() => route() === 'helpCenter')
  await pass(100)
  expect(app.$toast.text.value).toBe('')
})
