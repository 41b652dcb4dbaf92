/*
 * Checks how a buyer asks for a refund, a return or an exchange: what is offered for a received
 * line, what the forms accept and what is sent. Each test picks a fresh order line without a case
 * while the platform is being seeded, can play earlier steps of a case on it, and hands the line
 * to the screen through stored keys. Requests are compared with that line, and the database tells
 * whether a request was really taken. The last part does the same for the refund of a whole order,
 * which depends on the order's state.
 */
import { expect, it } from 'vitest'
import { linesOf, type Order } from '../../../local-platform/records/orders/order'
import { playSale } from '../../../local-platform/seeds/orders/salesCases'
import type { Db } from '../../../local-platform/platform'
import { expectError } from '../../../tests/console'
import { openApp, reloadApp, stored, type OpenOptions } from '../../../tests/openApp'

/**
 * With a single line in the order, a refund of the whole order and a case about the line concern
 * the same goods.
 */
const isWhole = (line: Order, db: Db) => linesOf(db, line.orderNo).length === 1

/** A received goods of the buyer without any case. */
const findLine = (db: Db) =>
  db.orders.find(
    line =>
      line.usrNo === '1001' &&
      line.state === 20 &&
      Number(line.endSalesDate) > Date.now() &&
      line.qty > 1 &&
      isWhole(line, db) &&
      !db.sales.some(({ orderNo }) => orderNo === line.orderNo),
  )!

/**
 * Gives the keys that the screens read, each field behind the prefix myOrderOutList, such as
 * myOrderOutListGQty for the quantity.
 */
const keysOf = ({ orderId, orderNo, goodsNo, goodsName, price, qty }: Order) => {
  const keys = { OrderId: orderId, OrderNo: orderNo, GNo: goodsNo, GQty: qty, GPrice: price, GName: goodsName }
  const GSpesc = JSON.stringify([{ name: '默认', value: '10mm' }])
  return Object.fromEntries(
    Object.entries({ ...keys, GSpesc, GImg: '/mill.svg' }).map(([field, value]) => [`myOrderOutList${field}`, value]),
  )
}

async function open(
  route: 'myOrderOutList' | 'myOrderOutTwo' | 'myOrderOutThree' | 'myOrderOutFour',
  options: OpenOptions & { steps?: number[] } = {},
) {
  let line!: Order
  // Handed over empty and filled by the seed. It works because the seed runs before the keys are
  // stored, and because the same object is filled, not replaced.
  const keys: Record<string, string | number> = {}
  const screen = await openApp(route, {
    as: 'buyer',
    keys,
    ...options,
    seed(db, platform) {
      line = findLine(db)
      Object.assign(keys, keysOf(line))
      // Plays the earlier course of a case, so the screen finds the line as it would be after
      // those steps.
      if (options.steps) playSale(db, line, { steps: options.steps, cause: '刃口有崩缺' }, platform.now())
    },
  })
  return { ...screen, line, toast: () => screen.app.$toast.text.value }
}

const refund = '我要退款(无需退货)'
const back = '我要退货退款'
const exchange = '我要换货'

// A refused refund of the whole order (5, 70) hinders nothing. A refused refund only (40, 70)
// can't be asked for again but leaves the other two. A refused return (20, 70) ends everything. A
// finished exchange (80) allows a refund or a return but no second exchange. An empty reason
// checks nothing, as any text contains it.
it.each([
  [undefined, [refund, back, exchange], ''],
  [[5], [], '当前订单你已经发起退款申请，请等待商家处理后才能再次申请售后'],
  [[5, 10], [], '当前订单商家已同意退款，无法进行操作'],
  [[5, 70], [refund, back, exchange], ''],
  [[40], [], '当前订单你已经发起退款申请，请等待商家处理后才能再次申请售后'],
  [[40, 45], [], '当前订单商家已同意退款，无法进行操作'],
  [[40, 70], [back, exchange], ''],
  [[20, 25], [], '当前订单你已经发起退货退款申请，请等待商家处理'],
  [[20, 70], [], '商家已拒绝你的退货退款申请'],
  [[50, 55], [], '当前订单你已经发起换货申请，请等待商家处理'],
  [[50, 55, 60, 75, 80], [refund, back], ''],
])('offers what may be asked for after %j', async (steps, offered, reason) => {
  const screen = await open('myOrderOutList', { steps })
  expect([refund, back, exchange].filter(title => screen.text().includes(title))).toEqual(offered)
  expect(screen.text()).toContain(reason)
})

it('asks again for services that could not be read', async () => {
  expectError('Failed to fetch')
  const screen = await open('myOrderOutList', { line: 'lost' })
  expect(screen.text()).toContain('获取数据失败')
  // The screen holds the same options object, so this brings the connection back.
  screen.options.line = undefined
  await screen.tap('获取数据失败，点击重试')
  await screen.tap(back)
  expect(screen.route()).toBe('myOrderOutTwo')
})

/**
 * The title is both the row to tap and the label of the input that it opens.
 */
async function enter(screen: Pick<Awaited<ReturnType<typeof open>>, 'tap' | 'fill'>, title: string, text: string) {
  await screen.tap(title)
  await screen.fill(title, text)
  await screen.tap('确定')
}

it.each([
  ['myOrderOutTwo', 20, '退款原因', '退货数量'],
  ['myOrderOutThree', 50, '换货原因', '换货数量'],
  ['myOrderOutFour', 40, '退款原因', '退货数量'],
] as const)('sends %s once, with all that was entered', async (route, kind, cause, quantity) => {
  const screen = await open(route)
  const { line } = screen
  await screen.tap('提交申请')
  expect(screen.toast()).toBe(`请输入${cause}`)

  await enter(screen, cause, '刃口有崩缺')
  // A refused number leaves the input open, hence 取消 before the next try. The limit is the bought
  // quantity, so one more than that is too many, and 00 counts as zero.
  for (const [typed, fault] of [
    ['1.5', '你输入的不是整数'],
    [String(line.qty + 1), `${quantity}不能大于已购买数量`],
    ['00', `${quantity}不能是0`],
  ] as const) {
    await enter(screen, quantity, typed)
    expect(screen.toast()).toBe(fault)
    await screen.tap('取消')
  }
  // Entered as 01 but expected as 1 in the request below.
  await enter(screen, quantity, '01')
  // Set to 0 first, so that the 1 at the end can only come from this request.
  screen.app.storage.setAll({ myPostSaleServiceListUpdate: 0, mallCenterOnePostSaleServiceListUpdate: 0 })
  // Not awaited, so the second tap comes while the first is still at work. Either may fail once
  // the screen has gone, which doesn't matter here.
  screen.tap('提交申请').catch(() => {})
  await screen.tap('提交申请').catch(() => {})

  const sent = screen.sent.filter(({ path }) => path === '/sysOrderSales/insert')
  expect(sent).toHaveLength(1)
  // An exchange returns no money and sends no amount. For the others it is the price times the
  // quantity of 1.
  const amount = kind === 50 ? [] : [['amt', String(Number(line.price))]]
  // Compared as a list of pairs, so the order of the fields counts too.
  expect(sent[0]!.entries).toEqual([
    ['cause', '刃口有崩缺'],
    ['orderState', String(kind)],
    ['orderNo', line.orderNo],
    ['goodNo', line.goodsNo],
    ['qty', '1'],
    ['specType', '[{"name":"默认","value":"10mm"}]'],
    ...amount,
    ['orderId', line.orderId],
    ['chainTypeId', screen.app.settings.chainTypeId],
  ])
  expect(screen.platform.db.sales.at(-1)).toMatchObject({ orderState: kind, orderId: line.orderId, qty: 1 })
  expect(screen.route()).not.toBe(route)
  expect([stored('myPostSaleServiceListUpdate'), stored('mallCenterOnePostSaleServiceListUpdate')]).toEqual(['1', '1'])
})

it.each([
  ['the cause and the number', true],
  ['only the number', false],
])('asks for no more goods than entered when the phone ended the page after %s', async (_name, isCauseKnown) => {
  const screen = await open('myOrderOutTwo')
  if (isCauseKnown) await enter(screen, '退款原因', '刃口有崩缺')
  await enter(screen, '退货数量', '1')
  // The phone sends the page to the background, then the app is loaded afresh; what was entered
  // has to survive this.
  screen.phone.emit('background')
  const reloaded = await reloadApp(screen)
  if (!isCauseKnown) await enter(reloaded, '退款原因', '刃口有崩缺')
  await reloaded.tap('提交申请')
  // The line was chosen with a quantity above 1, so a number lost on the way would show up here.
  expect(reloaded.sentTo('/sysOrderSales/insert')).toMatchObject([{ cause: '刃口有崩缺', qty: '1' }])
})

it('keeps what was entered when it is refused or gets no answer, and finds a request that was taken', async () => {
  expectError('Failed to fetch')
  const screen = await open('myOrderOutTwo')
  const { delays, db } = screen.platform
  const count = db.sales.length
  await enter(screen, '退款原因', '刃口有崩缺')

  // Nobody knows of a case while its reading is refused.
  delays.push({ path: '/sysOrderSales/querySysOrderOne', answer: { code: 0 }, times: 1 })
  // An unreadable case isn't taken for no case, so the request stops before anything is sent.
  await screen.tap('提交申请')
  expect(screen.toast()).toBe('获取订单信息失败')
  delays.push({ path: '/sysOrderSales/insert', answer: { code: 0 }, times: 1 })
  await screen.tap('提交申请')
  expect(screen.toast()).toBe('操作失败')
  expect([screen.route(), db.sales.length]).toEqual(['myOrderOutTwo', count])
  expect(screen.text()).toContain('刃口有崩缺')

  // With the reading lost as well, the request doesn't get as far as the insert, and the count of
  // cases stays.
  screen.losing.push('/sysOrderSales/insert', '/sysOrderSales/querySysOrderOne')
  await screen.tap('提交申请')
  expect(screen.text()).toContain('刃口有崩缺')
  expect(db.sales).toHaveLength(count)
  // Removes the reading from the lost paths, while the insert stays lost. The request is now sent,
  // and the case is found by reading although its answer never came.
  screen.losing.pop()
  await screen.tap('提交申请')
  expect(db.sales).toHaveLength(count + 1)
  expect(screen.route()).not.toBe('myOrderOutTwo')
})

it('asks for a second return of the same goods in vain', async () => {
  const screen = await open('myOrderOutTwo', { steps: [20, 70] })
  await screen.tap('提交申请')
  // Even a refused return blocks a second one for the same line.
  expect(screen.toast()).toBe('你已经提交过申请，不能重复提交')
  expect(screen.sentTo('/sysOrderSales/insert')).toEqual([])
})

/** The refund of a whole order. */
async function openRefund(state: number, steps?: number[]) {
  let orderNo = ''
  const keys: Record<string, string | number> = {}
  const screen = await openApp('myOrderOutOne', {
    as: 'buyer',
    keys,
    seed(db, platform) {
      const line = findLine(db)
      orderNo = line.orderNo
      // Earlier steps are played on a paid order (5); the state that the test wants is set after
      // them, so they can't change it.
      line.state = steps ? 5 : state
      if (steps) playSale(db, line, { steps, cause: '拍错了' }, platform.now())
      line.state = state
      Object.assign(keys, { myOrderOutOneOrderNo: orderNo, myOrderOutOneYFamt: line.amt, myOrderOutOneNum: 1 })
    },
  })
  return { ...screen, orderNo }
}

// No cause is entered in any row, so being asked for it means that the order's state and its cases
// were accepted. 55 counts as received and 20 merely as changed; a running refund (5) blocks a new
// one, a refused one (70) doesn't.
it.each([
  [55, undefined, '该订单已经确认收货，请返回列表刷新再进行相关操作'],
  [20, undefined, '该订单已经发生改变，当前操作无效'],
  [10, [5], '你已经提交过申请，不能重复提交'],
  [5, undefined, '请输入退款原因'],
  [10, [5, 70], '请输入退款原因'],
])('says of an order in state %i after %j: %s', async (state, steps, answer) => {
  const screen = await openRefund(state, steps)
  await screen.tap('提交申请')
  expect(screen.app.$toast.text.value).toBe(answer)
})

it('asks for the refund of an order by its state, and lets the lists know', async () => {
  const screen = await openRefund(10)
  await screen.tap('退款原因')
  await screen.fill('退款原因', '拍错了')
  await screen.tap('确定')
  await screen.tap('提交申请')
  // orderState is the kind of the case, 5 here, while userOrderState carries the state of the
  // order, 10.
  expect(screen.sentTo('/sysOrderSales/insert')).toMatchObject([
    { cause: '拍错了', orderState: '5', userOrderState: '10', orderNo: screen.orderNo },
  ])
  expect(stored('updateIsMyOrderList')).toBe('1')
})
