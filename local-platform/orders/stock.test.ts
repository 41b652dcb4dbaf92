/*
 * Runs orders through a local platform and checks how many pieces are left to sell after each
 * step. Each test starts from a new platform, on which user 1001 has just been sold two pieces
 * from the shop of company 2001, still unpaid. Requests go through the platform's own paths in the
 * session of 1001, while stock() reads the count again whenever it is called. The clock stands
 * still unless a test moves it, so expiry can be checked to the exact tick.
 */
import { beforeEach, expect, it } from 'vitest'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import type { Platform } from '../platform'
import { takeFromStock, termsOf } from '../records/mall/terms'
import { timeToPay, type Order } from '../records/orders/order'
import { pointsOf } from '../records/points/entries'
import { specOf } from '../seeds/seededOrders'
import type { CartLine } from './carts'
import { sell } from './purchases'

let platform: Platform
let time: number
let line: Order
let stock: () => number
let before: number

// The platform reads its clock through a closure over time, so raising that variable in a test
// moves the platform on as well.
beforeEach(() => {
  platform = createPlatform()
  time = platform.now()
  platform.now = () => time
  const { db } = platform
  const goods = db.goods.find(({ companyNo, saleType }) => companyNo === '2001' && saleType === 1)!
  const bought = { ...specOf(goods), isShop: '5', qty: 2 }
  stock = () => termsOf(db, goods, { spec: bought.goodsSpesc, quantity: 1, isShop: '5' })!.stock
  // This has to be read ahead of sell: the two pieces of the order then show as before - 2 in the
  // tests.
  before = stock()
  line = sell(db, time, { ...bought, goods, usrNo: '1001', address: '王海,13800001103,广东省 东莞市,模具城' })
})

/** Buyer and owner of the shop. */
const call = (path: string, form: object) =>
  platform.call(path, Object.entries({ orderNo: line.orderNo, ...form }), { session: sessionOf(platform.db, '1001') })

/**
 * Looks for the order number in the whole answer as text, and in the first page only.
 */
async function listed(side: object) {
  const { body } = await call('/userOrder/queryPurchaserOrderList', { page: '1', ...side })
  return JSON.stringify(body).includes(line.orderNo)
}

// At exactly timeToPay the goods are still held; one tick later they are free. The order then
// leaves the list of the shop but stays in that of its buyer. Deleting it afterwards must not
// return the two pieces again, which would make before + 2.
it('keeps goods for half an hour, then ends the order for its shop and sells them to others', async () => {
  const shop = { fromUserNo: '2001' }
  time += timeToPay
  expect([await listed(shop), stock()]).toEqual([true, before - 2])
  time++
  expect([await listed(shop), await listed({ userNo: '1001' }), stock()]).toEqual([false, true, before])
  await call('/userOrder/delete', { state: '35' })
  expect(stock()).toBe(before)
})

it('takes goods back that were refunded before they were sent, not those that are under way', async () => {
  for (const [state, left] of [
    [10, before - 2],
    [5, before],
  ] as const) {
    // Emptied so that the first case in the table is the one this round opens; otherwise the
    // second round would decide the case of the first again.
    platform.db.sales = []
    line.state = state
    const request = { orderState: '5', userOrderState: String(state), amt: String(line.amt), cause: '不想要了' }
    await call('/sysOrderSales/insert', request)
    // Asking for a refund moves no goods. Only the second request, which names the case by its
    // number, can bring them back, and does so for state 5 but not for state 10.
    expect(stock()).toBe(before - 2)
    await call('/sysOrderSales/insert', { orderState: '10', orderSalesNo: platform.db.sales[0]!.orderSalesNo })
    expect(stock()).toBe(left)
  }
})

// The service order names the goods and spec of the first order and 1000 points. Deleting it must
// leave both counts alone: the first order still holds its two pieces, hence before - 2.
it('gives neither goods nor points back for a service', async () => {
  const { goodsNo, goodsSpesc } = line
  const service = { sourceName: 'userProject', sourceNo: 801, fromUserNo: 'zarn', txtQty: 1, price: 0.1 }
  const form = { usrNo: '1001', ...service, goodsNo, goodsSpesc, integralQty: 1000 }
  const points = pointsOf(platform.db, '1001')
  const { body } = await call('/userOrder/addUserOrder', form)
  await call('/userOrder/delete', { orderNo: (body as { msg: string }).msg, state: '35' })
  expect([stock(), pointsOf(platform.db, '1001')]).toEqual([before - 2, points])
})

// Both rows ask for the same spec, so their quantities count together. With 10 left, 10 and 1 make
// 11 and are refused, though either would do alone; 9 and 1 make 10 and pass.
it('sells no more pieces than there are, also where they stand on two lines of a cart', async () => {
  const { db } = platform
  const { goodsSpesc: spec, price } = line
  const goods = db.goods.find(({ goodsNo }) => goodsNo === line.goodsNo)!
  const added = { id: goods.id, spec, price, totalGood: '1', isShop: '5', saleType: '1', userNo: '1001' }
  await call('/yUsr1010/addUserOrder', added)
  await call('/yUsr1010/addUserOrder', added)
  const [ids, left] = [db.cart.slice(-2).map(({ orderId }) => orderId), stock()]
  async function settle(...qtys: number[]) {
    const prices = qtys.map(quantity => termsOf(db, goods, { spec, quantity, isShop: '5' })!.prices[0])
    const form = { ids: ids.join(';'), qtys: qtys.join(';'), prices: prices.join(';'), usrNo: '1001' }
    return (await call('/yUsr1010/settlingUsrShoppingcar', form)).body
  }
  expect(await settle(left, 1)).toMatchObject({ msg: expect.stringContaining(`仅剩${left}件`) })
  expect(await settle(left - 1, 1)).toMatchObject({ code: '1' })
})

// Taking 5 from 2 stops at 0, while the shop's own 8 goes down to 3. The last number of each spec
// stays 9.
it('leaves nothing, not less, in a mall that offers fewer pieces than the own shop has sold', () => {
  const goods = { ...platform.db.goods[0]!, specType: '红,2,9', shopSpecType: '红,8,9' }
  takeFromStock(goods, '红', 5)
  expect([goods.specType, goods.shopSpecType]).toEqual(['红,0,9', '红,3,9'])
})

// A gateway may report success after the time to pay is over. The order then stays at state 0 and
// its pieces stay on sale.
it('lets nobody pay for goods that are sold to others again', async () => {
  time += timeToPay + 1
  await call('/zarnpay/returnurl', { out_trade_no: line.payOrderNo, trade_status: 'TRADE_SUCCESS' })
  expect([line.state, stock()]).toEqual([0, before])
})

it('calls no order paid at a gateway that is paid under a new number elsewhere', async () => {
  // The old payment number is copied before the update, so the gateway reports on a number that no
  // order carries any more.
  const { orderNo, payOrderNo } = line
  await call('/userOrder/updateOrderPayOrderNo', { orderNo })
  const { body } = await call('/zarnpay/returnurl', { out_trade_no: payOrderNo, trade_status: 'TRADE_SUCCESS' })
  expect([line.state, body]).toEqual([0, expect.stringContaining('订单不存在或已支付')])
})

// B belongs to another user and stands last in the cart, just where splice would cut if a second
// search for A gave the index -1.
it('settles a line of the cart that is named twice no more than once, in place of that of somebody else', async () => {
  const { db } = platform
  const own = { ...line, orderId: 'A', userNo: '1001', saleType: '2', state: 1 } as unknown as CartLine
  db.cart = [own, { ...own, orderId: 'B', userNo: '1002' }]
  const settlement = { ids: 'A;A', qtys: '1;1', prices: `${own.price};${own.price}`, address: line.address }
  await call('/yUsr1010/settlingUsrShoppingcar', { userNo: '1001', ...settlement })
  expect(db.cart.map(({ orderId }) => orderId)).toContain('B')
})
