/*
 * Plays a shop that handles its sold orders, in a whole app against the local platform.
 * `openDetail` picks an order from the database and opens one of its detail screens; `openList`
 * opens the list and gives helpers for its tabs and cards. The tests then type, tap and go back,
 * and compare what is shown with the requests sent and the rows in the database. Several of them
 * lose or replace answers, or change rows behind an open screen, to see that an order is sent once
 * and shown as the server has it.
 */
import { expect, it } from 'vitest'
import type { RouteName } from '@/core/routes'
import type { Role } from '../../local-platform/demo'
import { askForInvoice } from '../../local-platform/orders/invoices'
import type { Db } from '../../local-platform/platform'
import { nameOf } from '../../local-platform/records/account/accounts'
import { openCase, takeStep } from '../../local-platform/records/orders/cases'
import { buyerOf, linesOf, type Order } from '../../local-platform/records/orders/order'
import { expectError } from '../../tests/console'
import { openApp, stored, type OpenOptions } from '../../tests/openApp'

/** The newest order of the company's shop that fits; with several lines it is the first one of them. */
const orderOf = (db: Db, fits: Partial<Order>, owner = '2001') =>
  db.orders.findLast(line =>
    Object.entries({ saleType: '1', fromUserNo: owner, ...fits }).every(([field, value]) => line[field] === value),
  )!.orderNo

/**
 * Starts on an unrelated screen, because the order number is known only once the database is
 * seeded. The order is then handed over and its detail pushed on top, which also gives the back
 * button somewhere to go.
 */
async function openDetail(route: RouteName, fits: Partial<Order>, { seed, ...options }: OpenOptions = {}) {
  let orderNo = ''
  const screen = await openApp('usrAddress', {
    as: 'company',
    seed(db, platform) {
      // Picked before the test's own seed runs, so changes made there can't alter which order is
      // opened.
      orderNo = orderOf(db, fits)
      seed?.(db, platform)
    },
    ...options,
  })
  // The cast only settles the type of the handed-over fields; at run time the real route name is
  // used.
  screen.app.handOver(route as 'shopsOrderDetailOne', { OrderNo: orderNo })
  await screen.app.push(route)
  await screen.settle()
  // These have to be the platform's own rows, not copies: tests read them after a shipment, and
  // one changes them to play another phone.
  const lines = linesOf(screen.platform.db, orderNo)
  return {
    ...screen,
    orderNo,
    lines,
    // Without white space a label and its value can be matched as one text, however the markup
    // splits them.
    shown: () => screen.text().replaceAll(/\s/g, ''),
    toast: () => screen.app.$toast.text.value,
    // Counts every request to send, including those that were refused or whose answer was lost.
    shipments: () => screen.sentTo('/userOrder/updateState'),
  }
}

async function fillParcel({ fill }: { fill: (label: string, text: string) => unknown }, name: string, number: string) {
  await fill('快递名称', name)
  await fill('快递单号', number)
}

const personal = { invoiceType: '1', invoiceTitle: '王海', invoiceTitleType: '1' }

/**
 * Makes a seed that opens a refund case on the order which `openDetail` finds for the same state
 * and delivery mode. The state under test is then written straight over the case, without walking
 * through the steps that lead there.
 */
const refund = (finallyState: number) => (db: Db) => {
  const line = linesOf(db, orderOf(db, { state: 5, postMode: '1' }))
  const sale = openCase(db, line, { orderState: 5, cause: '拍错了' }, 0)
  sale.finallyState = finallyState
}

it('sends a parcel once, also on a double tap, and the buyer finds its number', async () => {
  const screen = await openDetail('shopsOrderDetailThree', { state: 5, postMode: '1' })
  // Starting values for the two counters checked below: one shipment must turn 3 and 0 into 2 and
  // 1.
  screen.app.setCount('num19', 3)
  screen.app.setCount('num20', 0)
  await screen.tap('填写快递单号')
  await screen.tap('确认')
  expect(screen.toast()).toBe('请输入快递名称')
  // Each pair breaks one rule: a name of 11 characters, no number, a number of 51 characters, and
  // a hyphen in the number. None of them may reach the server, as the single shipment expected
  // below shows.
  for (const [name, number, fault] of [
    ['一二三四五六七八九十一', 'SF1', '快递名称在10个字以内'],
    ['顺丰速运', '', '请输入快递单号'],
    ['顺丰速运', 'S'.repeat(51), '快递单号在50个字以内'],
    ['顺丰速运', 'SF-1', '快递单号只能是数字和字母'],
  ] as const) {
    await fillParcel(screen, name, number)
    await screen.tap('确认')
    expect(screen.toast()).toBe(fault)
  }
  // Only the number is typed again; the name is still there from the last round of the loop.
  await screen.fill('快递单号', 'SF2026A')
  const confirm = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '确认')!
  // Two clicks with nothing awaited between them, so the second comes before the first request can
  // be answered.
  confirm.click()
  confirm.click()
  await screen.settle()
  expect(screen.shipments()).toEqual([
    { orderNo: screen.orderNo, state: '10', expressName: '顺丰速运', expressNumber: 'SF2026A' },
  ])
  expect(screen.toast()).toBe('填写成功')
  expect(screen.shown()).toContain('快递名称：顺丰速运快递单号：SF2026A')
  expect(screen.shown()).not.toContain('填写快递单号')
  expect(screen.app.caches.mNum.num19[0].num).toBe(2)
  expect(screen.app.caches.mNum.num20[0].num).toBe(1)
  // An order may have several lines, and all of them must be marked as sent with a date.
  expect(screen.lines).toSatisfy((lines: Order[]) =>
    lines.every(({ state, shipmentsDate }) => state === 10 && shipmentsDate),
  )

  // Leaves for the chat and returns, to see that the screen still shows the parcel and doesn't
  // offer to send it again.
  await screen.tap('联系买家')
  await screen.app.backPage()
  await screen.settle()
  expect(screen.shown()).toContain('快递单号：SF2026A')
  expect(screen.shown()).not.toContain('填写快递单号')

  // The shop's app is left before the buyer's opens on the same platform, so the buyer reads what
  // the shop has just written.
  screen.leave()
  const buyer = await openApp('myOrderDetailFour', {
    as: 'buyer',
    platform: screen.platform,
    keys: { myOrderDetailFourOrderNo: screen.orderNo },
  })
  expect(buyer.text()).toContain('SF2026A')
})

it('keeps what was typed after a refusal, and finds a shipment whose answer was lost', async () => {
  const screen = await openDetail('shopsOrderDetailThree', { state: 5, postMode: '1' })
  // Refuses one request only; the next one gets through.
  screen.platform.delays.push({ path: '/userOrder/updateState', answer: { code: 0 }, times: 1 })
  await screen.tap('填写快递单号')
  await fillParcel(screen, '中通快递', 'ZT1')
  await screen.tap('确认')
  expect(screen.toast()).toBe('填写失败')
  // Opened, cancelled and opened again without typing: the confirmation below can succeed only if
  // both fields were kept.
  await screen.tap('填写快递单号')
  await screen.tap('取消')
  await screen.tap('填写快递单号')
  // The shipment takes effect but its answer doesn't arrive, so success has to be found out by
  // reading the order.
  screen.losing.push('/userOrder/updateState')
  await screen.tap('确认')
  expect(screen.toast()).toBe('填写成功')
  expect(screen.lines[0]).toMatchObject({ state: 10, expressName: '中通快递', expressNumber: 'ZT1' })
  // One refused and one lost request; the lost one must not be followed by a third.
  expect(screen.shipments()).toHaveLength(2)
})

it('shows the parcel that was sent when its number is corrected after a lost answer', async () => {
  const screen = await openDetail('shopsOrderDetailThree', { state: 5, postMode: '1' })
  await screen.tap('填写快递单号')
  await fillParcel(screen, '中通快递', 'ZT1')
  // With the details lost as well, the app can't find out whether the parcel was sent.
  screen.losing.push('/userOrder/updateState', '/userOrder/queryDetails')
  expectError('Failed to fetch')
  await screen.tap('确认')
  // Ends the losses, so that the second attempt can learn what became of the first.
  screen.losing.length = 0
  await screen.tap('填写快递单号')
  await screen.fill('快递单号', 'ZT2')
  await screen.tap('确认')
  // The first number has already taken effect. The screen must say that the later change did not,
  // and go on showing ZT1 rather than ZT2.
  expect(screen.text()).toContain('之后的修改未生效')
  await screen.tap('确定')
  expect(screen.shown()).toContain('快递单号：ZT1')
})

// An open request (5) and a finished refund (15) stop the shipment, each with its own message; a
// refused refund (70) lets it go on.
it.each([
  [5, '当前订单用户已经发起退款，请先处理才能进行进一步操作'],
  [15, '当前订单进行退款无法进行操作'],
  [70, undefined],
])('looks at the refund of an order before it is sent: %i', async (finallyState, refusal) => {
  const screen = await openDetail('shopsOrderDetailThree', { state: 5, postMode: '1' }, { seed: refund(finallyState) })
  await screen.tap('填写快递单号')
  if (refusal) expect(screen.toast()).toBe(refusal)
  expect(screen.app.layers.isOpen('popoverAll')).toBe(!refusal)
  // Tells the two outcomes apart once more: with the form open, back only closes it and the detail
  // stays; without it, back leaves the detail.
  screen.phone.pressBack()
  await screen.settle()
  expect(screen.route()).toBe(refusal ? 'usrAddress' : 'shopsOrderDetailThree')
})

it.each([
  ['2', '用户自提：'],
  ['3', '自提点地址：'],
  ['4', '联系买家'],
])('marks an order of delivery mode %s as sent', async (postMode, place) => {
  const screen = await openDetail('shopsOrderDetailThree', { state: 5, postMode })
  expect(screen.shown()).toContain(place)
  await screen.tap('点击此处标记发货')
  // These modes have no express parcel, so the request carries the order and its new state,
  // nothing else.
  expect(screen.shipments()).toEqual([{ orderNo: screen.orderNo, state: '10' }])
  expect(screen.toast()).toBe('标记成功')
  expect(screen.shown()).not.toContain('点击此处标记发货')
  expect(stored('shopsOrderListDeleteOrderNo')).toBe(screen.orderNo)
})

it('reads a pick-up point again that could not be read', async () => {
  const screen = await openDetail(
    'shopsOrderDetailFour',
    { state: 10, postMode: '3' },
    {
      // Fails a single time, so the retry tapped below gets the real pick-up point.
      seed: (_, { delays }) =>
        delays.push({ path: '/usrPickupPoint/selectGoodsShopPointDetails', status: 500, times: 1 }),
    },
  )
  // While the address is missing there must be no link to a map either.
  expect(screen.shown()).not.toContain('地图查看')
  await screen.tap('获取失败，点击重试')
  expect(screen.shown()).toMatch(/自提点地址：.+地图查看/)
})

// Each row gives the end of the route name, the order to look for, the texts that must show and
// those that must not. The 2 after a time label is the first digit of a year, which proves that a
// date follows.
it.each([
  ['One', { state: 20, postMode: '1', expressName: '顺丰速运' }, ['物流公司：顺丰速运', '成交时间：2'], ['快递名称：']],
  ['Two', { state: 0, postMode: '3' }, ['订单备注：', '创建时间：2'], ['配送方式：', '自提点地址：', '付款时间']],
  ['Four', { state: 10, postMode: '1' }, ['快递名称：顺丰速运', '付款时间：2'], ['物流公司：', '发货时间']],
  ['Four', { state: 10, postMode: '4' }, ['配送方式：商家配送'], ['快递名称：']],
] as const)('tells a shop about its order: %s %j', async (which, fits, told, untold) => {
  const screen = await openDetail(`shopsOrderDetail${which}`, fits)
  for (const text of told) expect(screen.shown()).toContain(text)
  for (const text of untold) expect(screen.shown()).not.toContain(text)
  // Not even the unpaid pick-up order asks for its point, because that stage shows no delivery.
  expect(screen.sentTo('/usrPickupPoint/selectGoodsShopPointDetails')).toHaveLength(0)
  expect(screen.shown()).toContain('收款:￥')
})

it('writes to the buyer, and opens the invoice that is asked for with the name of the shop', async () => {
  const screen = await openDetail(
    'shopsOrderDetailThree',
    { state: 5, postMode: '1' },
    {
      // The invoice is asked for on the same order that `openDetail` has picked, before the app
      // opens.
      seed: (db, { now }) => askForInvoice(db, now(), orderOf(db, { state: 5, postMode: '1' }), personal),
    },
  )
  const { companyNo, usrNo } = screen.lines[0]!
  await screen.tap('点击查看发票信息')
  expect(screen.route()).toBe('shopPrintBillDetailOne')
  expect(stored('shopPrintBillDetailShopName')).toBe('精锐模具')
  expect(stored('shopPrintBillDetailOneId')).toBe(String(screen.platform.db.invoices.at(-1)!.id))
  screen.app.back()
  await screen.settle()
  await screen.tap('联系买家')
  // A buyer who ordered for a company is written to by its number with type 1, a person by the
  // user number with type 0.
  expect(screen.sentTo('/usrChatObject/insertShopChat')).toEqual([
    { createNo: companyNo || usrNo, createType: companyNo ? '1' : '0', objectNo: '2001', objectType: '1' },
  ])
  expect(screen.route()).toBe('shopChatToC')
})

it('shows what another phone of the shop has sent meanwhile', async () => {
  const screen = await openDetail('shopsOrderDetailThree', { state: 5, postMode: '1' })
  await screen.tap('填写快递单号')
  // Plays the other phone: the rows change behind the open form. Sending then fails, and the
  // screen must replace its old state with the parcel of the other phone.
  for (const line of screen.lines) Object.assign(line, { state: 10, expressName: '德邦', expressNumber: 'DB1' })
  await fillParcel(screen, '顺丰', 'SF1')
  await screen.tap('确认')
  expect(screen.toast()).toBe('填写失败')
  expect(screen.shown()).toContain('德邦')
  expect(screen.shown()).not.toContain('填写快递单号')
})

it('says so when the account of a buyer is gone', async () => {
  const screen = await openDetail('shopsOrderDetailThree', { state: 5, postMode: '1' })
  // The reply counts as a success but holds no buyer, so the code alone is not enough to open a
  // chat.
  screen.platform.delays.push({ path: '/userOrder/queryOrder', answer: { code: 1, data: null } })
  await screen.tap('联系买家')
  expect(screen.toast()).toBe('获取买家信息失败')
})

async function openList(as: Role = 'company', options: OpenOptions = {}) {
  const screen = await openApp('shopsOrderList', { as, ...options })
  // Looked up anew on each call, since cards can be replaced when the list changes.
  const cards = () => [...document.querySelectorAll<HTMLElement>('.order-card')]
  const pages = () => screen.sentTo('/userOrder/queryPurchaserOrderList')
  // Matched by a part of the text, because a tab can hold its count as well.
  const tab = (name: string) =>
    [...document.querySelectorAll<HTMLElement>('.tabs button')].find(({ textContent }) => textContent.includes(name))!
  return {
    ...screen,
    cards,
    pages,
    asked: () => pages().at(-1)!,
    badge: (name: string) => tab(name).querySelector('i')?.textContent,
    async choose(name: string) {
      tab(name).click()
      await screen.settle()
    },
    async openCard(orderNo: string) {
      cards()
        .find(({ textContent }) => textContent.includes(orderNo))!
        .querySelector('button')!
        .click()
      await screen.settle()
    },
  }
}

it('lists what a shop has sold by state, and counts all of it only', async () => {
  const screen = await openList()
  // `toEqual` admits no further field with a value: on the first tab no state is asked for at all.
  expect(screen.asked()).toEqual({
    fromUserNo: '2001',
    searchText: '',
    saleType: '1',
    sourceName: 'usrShopGoods',
    postMode: '',
    page: '1',
  })
  expect(screen.text()).toContain('店铺订单')
  expect(document.querySelector('[aria-label=配送方式]')).toBeNull()
  await screen.choose('待发货')
  expect(screen.asked()).toMatchObject({ state: '5' })
  const count = screen.badge('待发货')
  expect(Number(count)).toBeGreaterThan(5)
  // Choosing the tab that is already open must not send another request.
  const before = screen.pages().length
  await screen.choose('待发货')
  expect(screen.pages()).toHaveLength(before)
  await screen.fill('搜索', '没有这种商品')
  document.querySelector<HTMLFormElement>('.search-bar')!.requestSubmit()
  await screen.settle()
  expect(screen.cards()).toHaveLength(0)
  // The count stands for all orders in that state, so a search that finds nothing leaves it as it
  // was.
  expect(screen.badge('待发货')).toBe(count)
})

it('finds what a buyer has bought by his name', async () => {
  const screen = await openList()
  const { db } = screen.platform
  const [order] = db.orders.filter(({ fromUserNo, state }) => fromUserNo === '2001' && state === 5)
  const buyer = nameOf(db, buyerOf(order!))
  await screen.fill('搜索', buyer)
  document.querySelector<HTMLFormElement>('.search-bar')!.requestSubmit()
  await screen.settle()
  expect(screen.text()).toContain(order!.orderNo)
})

it('keeps the delivery mode of a store until all orders are shown', async () => {
  const screen = await openList('friend')
  await screen.choose('待收货')
  await screen.tap('配送方式')
  await screen.tap('商家配送')
  expect(screen.asked()).toMatchObject({ state: '10', postMode: '4' })
  // Another state keeps the delivery mode 4; only the tab of all orders, chosen next, clears it.
  await screen.choose('待发货')
  expect(screen.asked()).toMatchObject({ state: '5', postMode: '4' })
  await screen.choose('全部')
  expect(screen.asked()).toMatchObject({ postMode: '' })
})

it('drops an order that was sent from the list of those to send', async () => {
  const screen = await openList()
  await screen.choose('待发货')
  const orderNo = orderOf(screen.platform.db, { state: 5, postMode: '3' })
  await screen.openCard(orderNo)
  expect(screen.route()).toBe('shopsOrderDetailThree')
  // Taken before the shipment and compared at the end: the order has to vanish from the list
  // without the list being loaded again.
  const before = screen.pages().length
  await screen.tap('点击此处标记发货')
  screen.app.back()
  await screen.settle()
  expect(screen.route()).toBe('shopsOrderList')
  expect(
    screen
      .cards()
      .map(({ textContent }) => textContent)
      .join(),
  ).not.toContain(orderNo)
  expect(screen.pages()).toHaveLength(before)
})

it('tells among all orders which one was just sent', async () => {
  const screen = await openList()
  // Must be among the cards already on screen, so it is picked by the text shown and not just by
  // its state.
  const { orderNo } = screen.platform.db.orders.find(
    ({ orderNo, state, postMode }) => state === 5 && postMode === '1' && screen.text().includes(orderNo),
  )!
  const card = () => screen.cards().find(({ textContent }) => textContent.includes(orderNo))!.textContent
  await screen.openCard(orderNo)
  await screen.tap('填写快递单号')
  await fillParcel(screen, '顺丰速运', 'SF1')
  await screen.tap('确认')
  screen.app.back()
  await screen.settle()
  expect(card()).toContain('待收货')
})

/**
 * What happens to an order after the list was drawn, so that its card is out of date when it is
 * tapped.
 */
interface Change {
  state: number
  isRefunded?: boolean
  isOffShelf?: boolean
}

// States 0, 5 and 10 have a detail of their own; the other states tried here share the last one.
// An accepted refund leads to its after-sale case instead, and goods off the shelf keep an unpaid
// order from opening.
it.each<[Change, RouteName]>([
  [{ state: 0 }, 'shopsOrderDetailTwo'],
  [{ state: 5 }, 'shopsOrderDetailThree'],
  [{ state: 10 }, 'shopsOrderDetailFour'],
  [{ state: 90 }, 'shopsOrderDetailOne'],
  [{ state: 20 }, 'shopsOrderDetailOne'],
  [{ state: 35 }, 'shopsOrderDetailOne'],
  [{ state: 5, isRefunded: true }, 'postSaleServiceOne'],
  [{ state: 0, isOffShelf: true }, 'shopsOrderList'],
])('opens an order of the shop by its state now: %j', async ({ state, isRefunded, isOffShelf }, route) => {
  const screen = await openList()
  const { db, now } = screen.platform
  const orderNo = /638201\d{6}/.exec(screen.cards()[0]!.textContent)![0]
  const lines = linesOf(db, orderNo)
  // Changed only in the database: the card still shows the old state, so the right screen can come
  // only from asking the server again.
  for (const line of lines) line.state = state
  // The case is opened with 5 and moved on to 10, a refund under way.
  if (isRefunded) takeStep(db, openCase(db, lines, { orderState: 5 }, now()), { orderState: 10 }, now())
  if (isOffShelf) db.goods.find(({ goodsNo }) => goodsNo === lines[0]!.goodsNo)!.shopState = 0
  await screen.openCard(orderNo)
  expect(screen.route()).toBe(route)
  if (isRefunded) expect(stored('postSaleServiceOrderSalesNo')).toBe(db.sales.at(-1)!.orderSalesNo)
  if (isOffShelf) expect(screen.app.$toast.text.value).toBe('该订单有商品状态发生改变，订单已失效')
})

it('counts the factory-direct orders that the shop has not looked at yet', async () => {
  const { app } = await openApp('consoleMain', { as: 'company' })
  const form = { fromUserNo: '2001', saleType: 2, sourceName: 'usrShopGoods' } as const
  const count = async () => Number((await app.post('/userOrder/queryOrderStateNum', form)).data?.factoryNum)
  expect(await count()).toBeGreaterThan(0)
  // Sets the app's own counter to the server's count, so that its fall to 0 is really seen.
  app.setCount('num13', await count())
  await app.push('shopsFactoriesOrderList')
  // Asked repeatedly, because the server's count may fall only after the list has opened.
  await expect.poll(count).toBe(0)
  expect(app.caches.mNum.num13[0].num).toBe(0)
})

it('shows factory-direct orders, which open by their goods', async () => {
  const screen = await openApp('shopsFactoriesOrderList', { as: 'company' })
  const card = document.querySelector('.order-card')!
  expect(card.textContent).toContain('已完成')
  card.querySelector('time')!.click()
  card.querySelector<HTMLElement>('.order-goods button')!.click()
  await screen.settle()
  expect(screen.route()).toBe('shopsFactoriesOrderDetail')
  // The factory stage shows the time of creation but, like an unpaid order, nothing about
  // delivery.
  expect(screen.text()).toContain('创建时间')
  expect(screen.text()).not.toContain('配送方式')
})
