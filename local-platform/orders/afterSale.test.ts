/*
 * Drives after-sale cases through the platform's calls, as the app would, and checks both the case
 * and the order line after each step. Every test starts from a fresh platform with one received
 * line, whose buyer also owns the selling shop, so a single session can play both sides. The
 * helpers read the shared line and the newest case at the moment they are called, so a test may
 * change the line or the asker first.
 */
import { beforeEach, expect, it } from 'vitest'
import type { Path } from '@/core/calls'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import type { Platform } from '../platform'
import type { Order } from '../records/orders/order'
import { specOf } from '../seeds/seededOrders'
import { addOrder } from './purchases'

const hour = 3_600_000
let platform: Platform
let line: Order
let asker: string

beforeEach(() => {
  platform = createPlatform()
  asker = '1001'
  const { db, now } = platform
  const goods = db.goods.find(({ companyNo, saleType }) => companyNo === '2001' && saleType === 1)!
  const received = { state: 20, receivingDate: now(), endSalesDate: now() + hour }
  // Three pieces, received just now and returnable for another hour, so that a request for one
  // piece passes every check unless a test changes the line.
  line = addOrder(db, now(), { ...specOf(goods), ...received, goods, usrNo: '1001', qty: 3, isShop: '5' })
})

async function ask(path: Path, form: object) {
  const entries = Object.entries(form).map(([name, value]) => [name, String(value)] as const)
  // Buyer and owner of the shop.
  const { body } = await platform.call(path, entries as [string, string][], { session: sessionOf(platform.db, asker) })
  return body as { code: string | number; data: never; listData: { orderState: number }[] }
}

const latest = () => platform.db.sales.at(-1)!
/**
 * The code may come as text or as a number, hence the conversion; 1 means accepted.
 */
const isTaken = async (fields: object) => Number((await ask('/sysOrderSales/insert', fields)).code) === 1

const request = (orderState: number) => {
  const { orderNo, orderId, goodsNo: goodNo, price, state: userOrderState } = line
  // A refund concerns the whole order and must name the state the buyer saw; the other kinds name
  // one line and ask for one piece at its price.
  const about = orderState === 5 ? { userOrderState, amt: line.amt } : { orderId, goodNo, qty: 1, amt: Number(price) }
  return isTaken({ cause: '刃口有崩缺', orderState, orderNo, ...about })
}
/**
 * Sends the fields of every step at once, so the same helper serves both sides; what counts is the
 * step's code.
 */
const step = (orderState: number) => {
  const { orderNo, orderSalesNo } = latest()
  const told = { buyAddressee: '王海', buyTelephone: '13800001103', buyAddr: '模具城A区' }
  const parcel = { buyExpressName: '顺丰速运', buyExpressNumber: 'SF1', cause: '已使用' }
  return isTaken({ orderNo, orderState, orderSalesNo, ...told, ...parcel })
}

/** Each step, what the case then is, and the state of the line. */
it.each([
  [
    5,
    5,
    [
      [5, 5],
      [10, 15, 70],
    ],
  ],
  [
    5,
    10,
    [
      [5, 10],
      [70, 70, 10],
    ],
  ],
  [
    20,
    20,
    [
      [20, 70],
      [25, 25, 70],
      [30, 30, 70],
      [35, 35, 70],
    ],
  ],
  [
    20,
    55,
    [
      [20, 70],
      [25, 25, 70],
      [30, 30, 70],
      [70, 70, 55],
    ],
  ],
  [
    40,
    20,
    [
      [40, 70],
      [45, 45, 70],
    ],
  ],
  [
    50,
    20,
    [
      [50, 70],
      [55, 55, 70],
      [60, 60, 70],
      [75, 75, 70],
      [80, 80, 20],
    ],
  ],
  [
    50,
    20,
    [
      [50, 70],
      [70, 70, 20],
    ],
  ],
] as const)('takes a case of kind %i along its way, each step once', async (kind, state, [[, asked], ...others]) => {
  line.state = state
  expect(await request(kind)).toBe(true)
  expect(line.state).toBe(asked)
  expect(await request(kind)).toBe(false)
  for (const [code, becomes, lineState] of others) {
    expect(await step(code)).toBe(true)
    expect([latest().finallyState, line.state]).toEqual([becomes, lineState])
    expect(await step(code)).toBe(false)
  }
  expect(latest().history.map(({ orderState }) => orderState)).toEqual([kind, ...others.map(([code]) => code)])
  // Even a refusal, which an open case could take, no longer moves a finished one.
  expect(await step(70)).toBe(false)
})

it('lets a refused exchange be followed by a return, and a refused return by nothing', async () => {
  await request(50)
  await step(70)
  // A second exchange is blocked by the refused one, but a return is another kind and still
  // allowed. Once a return exists, it blocks all three kinds.
  expect(await request(50)).toBe(false)
  expect(await request(20)).toBe(true)
  await step(70)
  for (const kind of [20, 40, 50]) expect(await request(kind)).toBe(false)
})

it.each([
  [5, '/local/ship'],
  [10, '/userOrder/changestate'],
])('moves no order of state %i on while it is being refunded', async (state, path) => {
  line.state = state
  const moveOn = () => ask(path as Path, { orderNo: line.orderNo, state: 20 })
  await request(5)
  // The open refund holds the order; after the shop's refusal in step 70 the same call goes
  // through.
  expect(Number((await moveOn()).code)).toBe(0)
  await step(70)
  expect(Number((await moveOn()).code)).toBe(1)
})

it('leaves an order to its buyer and its shop', async () => {
  const { orderNo, orderId } = line
  await request(50)
  asker = '1002'
  expect(await step(55)).toBe(false)
  const details = await ask('/userOrder/queryDetails', { orderNo })
  expect(details.listData).toEqual([])
  // State 10 is where the buyer moves an order on in the test above, so the state alone doesn't
  // explain the refusal here.
  Object.assign(line, { state: 10 })
  for (const [path, form] of [
    ['/userOrder/changestate', { state: 20 }],
    ['/userOrder/queryOrder', { orderId }],
    ['/sysInvoice/selectSysInvoice', {}],
    ['/userOrder/queryPurchaserOrderList', { fromUserNo: '2001' }],
  ] as const) {
    // The path is compared along with the code so that a failure shows which call let the stranger
    // in.
    expect([path, Number((await ask(path, { orderNo, ...form })).code)]).toEqual([path, 0])
  }
})

it.each([20, 70])(
  'ends the time for returns of a received order on request, its line being in state %i',
  async state => {
    Object.assign(line, { state, endSalesDate: platform.now() + hour })
    expect(Number((await ask('/local/ship' as Path, { orderNo: line.orderNo })).code)).toBe(1)
    expect(line.endSalesDate).toBeLessThanOrEqual(platform.now())
  },
)

it('takes no service back: who sold it may have spent the money', async () => {
  // State 5 would allow a refund of goods, so the refusal comes from the sourceName alone.
  Object.assign(line, { sourceName: 'userProject', state: 5 })
  expect(await request(5)).toBe(false)
})

it('opens no case of a kind that nobody can answer', async () => {
  // Every plain object inherits this name, so a simple lookup among the known kinds would find
  // something; only an own key may count.
  expect(await request('constructor' as never)).toBe(false)
  expect(line.state).toBe(20)
})
