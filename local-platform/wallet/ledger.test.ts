/*
 * Checks that an account's balance, its monthly sums and its lists of movements tell the same
 * story. Before each test a new platform gets a month of trades around account 1003, and the
 * expected numbers are worked out from these. Most tests ask through `ask`, which signs in as the
 * account in `userNo` unless told otherwise; some also change the tables or read the ledger
 * directly.
 */
import { beforeEach, expect, it } from 'vitest'
import type { Path } from '@/core/calls'
import { fmtDate } from '@/helpers/dates'
import { sumOf } from '@/helpers/money'
import type { LedgerDetail } from '@/wallet/calls'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import { addOrder } from '../orders/purchases'
import type { Platform } from '../platform'
import type { Order } from '../records/orders/order'
import { book } from '../records/wallet/booking'
import { effectOn, ledger } from '../records/wallet/ledger'
import { playSale } from '../seeds/orders/salesCases'
import { sendMoney } from '../seeds/wallet/bills'

const me = '1003'
const friend = '1002'
const shop = '2101'
let platform: Platform

/** Each account reads its own. */
const ask = async (path: Path, form: { [field: string]: unknown; userNo?: string }, as = form.userNo ?? me) => {
  const { body } = await platform.call(
    path,
    Object.entries(form).map(([name, value]) => [name, String(value)]),
    { session: sessionOf(platform.db, as) },
  )
  return body as { code: unknown; data: never; rows: LedgerDetail[] }
}

/**
 * Adds an order for one piece that counts as paid just now, whoever sells it: the first seeded
 * goods are borrowed and given to `seller`.
 */
function trade(seller: string, buyer: string, price: string, fields: Partial<Order>) {
  const goods = { ...platform.db.goods[0]!, companyNo: '', usrNo: seller }
  const now = platform.now()
  const paid = { payType: 4, payDate: now, receivingDate: now, endSalesDate: now + 1 }
  const place = { isShop: '0', shopType: '0', goodsSpesc: '' }
  // `fields` comes last, so a caller can replace a default, as `shopType: '11'` does with '0'.
  return addOrder(platform.db, now, { goods, usrNo: buyer, qty: 1, price, ...place, ...paid, ...fields })
}

/** A month of somebody who had nothing before. */
beforeEach(() => {
  platform = createPlatform()
  const { db, now } = platform
  // Three decimals here and in 30.005 below would show any rounding on the way: together they must
  // still end at exactly 496.78.
  sendMoney(platform, friend, me, 500.125)
  sendMoney(platform, me, friend, 12.34)
  trade(shop, me, '100', { state: 5, postage: 8 })
  playSale(db, trade(shop, me, '60.3', { state: 5 }), { steps: [5, 10], cause: '' }, now())
  // Brings in 196, which is 200 less a fee of 2 %.
  trade(me, friend, '200', { state: 55 })
  // Not complete yet: its 68.6 (70 less 2 %) shows up as `stayIncomeNum` and not in the balance.
  trade(me, friend, '70', { state: 10 })
  const course = { sourceName: 'zrClassCourse', collegeName: '电极设计', fromUsrNo: '2001', fromUsrType: 1 } as const
  const numbers = { orderNo: 'K1', payOrderNo: 'K1', sourceNo: '1', orderType: 0 as const, companyNo: '', usrNo: me }
  db.courseOrders.push({ ...course, ...numbers, amt: 49, state: 5, payType: 4, orderDate: now(), payDate: now() })
  book(platform, 'usrCraftsman', '林建新', { from: me, amt: 30.005, age: 0 }, { state: 55, payType: 6 })
  // Has no payment date and must not count: with these 400 the balance would be 96.78.
  book(platform, 'usrCraftsman', '林建新', { from: me, amt: 400, age: 0 }, { state: 0, payType: 6, payDate: undefined })
})
// 500.125 - 12.34 - 108 - 60.3 + 60.3 + 196 - 49 - 30.005
const balance = 496.78

/**
 * The field by which each ledger names the receiving side of a movement.
 */
const ledgers = { userOrder: 'fromUserNo', usrCollegeOrder: 'fromUsrNo' } as const
type Name = keyof typeof ledgers

async function flowOf(name: Name, no: string) {
  const range = { userNo: no, startDate: '', endDate: fmtDate(platform.now()), payType: 4 }
  const { data } = await ask(`/${name}/infoMonthUsrOrder`, { ...range, [ledgers[name]]: no })
  const { rows } = await ask(`/${name}/queryUserBalanceList`, { ...range, page: 1 })
  return { sums: data as Record<string, number>, rows }
}

it('explains a balance by the fund flow', async () => {
  const flows = [await flowOf('userOrder', me), await flowOf('usrCollegeOrder', me)]
  expect(await ask('/usrCraftsman/queryCraftsmanById', { craftsmanId: me })).toMatchObject({ useAmt: balance })
  // Income is 500.125 + 60.3 refunded + 196 = 756.425; spending is 12.34 + 108 + 60.3 + 30.005 =
  // 210.645. Less the 49 for the course, that leaves 496.78.
  expect(flows.map(({ sums }) => sums)).toEqual([
    { incomeNum: 756.425, payOutNum: 210.645, stayIncomeNum: 68.6 },
    { incomeNum: 0, payOutNum: 49, stayIncomeNum: 0 },
  ])
  const amounts = flows
    .flatMap(({ rows }) => rows)
    .map(({ fromUserNo, fromUsrNo, amt, colseAmt }) => {
      // A receiver gets what is left after the fee (`colseAmt`), while a payer pays the full
      // `amt`.
      return (fromUserNo ?? fromUsrNo) === me ? Number(colseAmt) : -amt
    })
  // Seven rows of orders and one course. The sale of 70 that is still open and the unpaid 400 are
  // not among them.
  expect(amounts).toHaveLength(8)
  expect(sumOf(...amounts)).toBe(balance)
})

it('tells payer and payee the same amounts in lists and details', async () => {
  for (const name of ['userOrder', 'usrCollegeOrder'] as const) {
    for (const row of (await flowOf(name, me)).rows) {
      const sides = await Promise.all(
        [0, 1].map(transactionType =>
          ask(`/${name}/queryOrderDetails`, { orderNo: row.orderNo, merchantType: 2, transactionType }),
        ),
      )
      // Whichever `transactionType` is asked for, the details must repeat both amounts of the row
      // in the list.
      for (const { data } of sides) expect(data).toMatchObject({ amt: row.amt, colseAmt: row.colseAmt })
    }
  }
})

// Each case has a filter, the account, the sums and the number of rows. For the shopping, 168.3 is
// 108 + 60.3, and the refund of 60.3 is the third row; for the store, the open sale is listed
// beside the complete one.
it.each([
  [{ sourceName: 'usrTransfer' }, me, { incomeNum: 500.125, payOutNum: 12.34 }, 2],
  [{ sourceName: 'usrShopGoods', isType: 0, shopType: 0 }, me, { incomeNum: 60.3, payOutNum: 168.3 }, 3],
  [{ sourceName: 'usrShopGoodsStore', inOrOut: 'in' }, me, { incomeNum: 196, stayIncomeNum: 68.6 }, 2],
] as const)('sums up the month of %j', async (kind, userNo, sums, count) => {
  // Keeps year and month and puts the first day behind them: 2030-05-17 becomes 2030-05-01.
  const month = { userNo, orderDate: `${fmtDate(platform.now()).slice(0, 7)}-01`, ...kind }
  expect((await ask('/userOrder/infoMonthUsrOrder', { ...month, fromUserNo: userNo })).data).toMatchObject(sums)
  expect((await ask('/userOrder/queryUserBalanceList', { ...month, page: 1 })).rows).toHaveLength(count)
})

it('finds what was paid in the mall of points among the shopping', async () => {
  // The order has `shopType` '11' while the query asks for 0, and it must be listed all the same.
  trade(shop, me, '9.9', { state: 5, shopType: '11' })
  const orderDate = `${fmtDate(platform.now()).slice(0, 7)}-01`
  const shopping = { userNo: me, orderDate, sourceName: 'usrShopGoods', isType: 0, shopType: 0, page: 1 }
  expect((await ask('/userOrder/queryUserBalanceList', shopping)).rows.map(({ amt }) => amt)).toContain(9.9)
})

it('takes back from a seller what was refunded after the sale was complete', async () => {
  const { db, now } = platform
  const sale = db.orders.find(
    order => order.fromUserNo === me && order.state === 55 && order.sourceName === 'usrShopGoods',
  )
  // Moves the payment 40 days back, so that the refund happens long after the sale.
  sale!.payDate! -= 40 * 86_400_000
  playSale(db, sale!, { steps: [40, 45], cause: '' }, now())
  // 496.78 less the whole price of 200, although the sale brought in only 196.
  expect(await ask('/usrCraftsman/queryCraftsmanById', { craftsmanId: me })).toMatchObject({ useAmt: 296.78 })
  const refund = (await flowOf('userOrder', me)).rows.find(({ sourceName }) => sourceName === 'usrShopGoodsRefund')
  // The refund carries its own date, within the last day, and not that of the payment 40 days
  // earlier.
  expect(Number(refund!.payDate)).toBeGreaterThanOrEqual(now() - 86_400_000)
})

it('has never let a demo account spend more than it had', () => {
  // Both ledgers are merged by time, because what comes in through one may be spent through the
  // other. The sort is stable: movements of the same moment stay in the order of the ledgers.
  const movements = [...ledger(platform, 'userOrder'), ...ledger(platform, 'usrCollegeOrder')].toSorted(
    (one, other) => one.time - other.time,
  )
  for (const no of ['1001', '1002', '2001', '2002', '2003']) {
    let balance = 0
    for (const each of movements) {
      balance += effectOn(no, each)
      // Checked after each movement, as a final sum could hide a debt in between; the message
      // names the account and the movement.
      expect(balance, `${no}: ${each.name}`).toBeGreaterThanOrEqual(0)
    }
  }
})

it('shows movements to those whose money they moved, and to nobody else', async () => {
  const { rows } = await flowOf('usrCollegeOrder', me)
  const { orderNo } = rows[0]!
  const codes = async (as: string) => {
    // The form asks for the same account each time and only the session changes, so the difference
    // in the answers comes from who is signed in.
    const list = await ask('/usrCollegeOrder/queryUserBalanceList', { userNo: me, payType: 4, page: 1 }, as)
    const detail = await ask('/usrCollegeOrder/queryOrderDetails', { orderNo }, as)
    return [Boolean(list.rows), Boolean(detail.data)]
  }
  expect([await codes(me), await codes(friend), await codes('')]).toEqual([
    [true, true],
    [false, false],
    [false, false],
  ])
})

it('sums up a statement of courses as its rows stand, and bills without the fee', async () => {
  const teacher = '1001'
  const range = { userNo: teacher, startDate: fmtDate(platform.now() - 4 * 86_400_000), endDate: '', payType: 4 }
  const { rows } = await ask('/usrCollegeOrder/queryUserBalanceList', { ...range, page: 1 })
  const earned = rows.filter(({ fromUsrNo }) => fromUsrNo === teacher)
  const sumsOf = async (fields: object) =>
    (await ask('/usrCollegeOrder/infoMonthUsrOrder', { ...range, ...fields })).data
  // With fewer than two rows the sums below would not prove that anything is added up.
  expect(earned.length).toBeGreaterThan(1)
  // Asked with `fromUsrNo`, the call sums up the full prices; without it, in the next check, what
  // is left after the fee.
  expect(await sumsOf({ fromUsrNo: teacher })).toMatchObject({ incomeNum: sumOf(...earned.map(({ amt }) => amt)) })
  expect(await sumsOf({})).toMatchObject({ incomeNum: sumOf(...earned.map(({ colseAmt }) => colseAmt!)) })
})

it('takes nobody for a member of the malls once his membership has ended', async () => {
  const identity = () => ask('/usrCraftsman/selectUserIdentity', { userNo: '1001' })
  expect(await identity()).toMatchObject({ map: { usrVip: 'T' } })
  const end = platform.db.vipUntil['1001']!
  // One millisecond past the end is enough; the table itself is left as it was.
  platform.now = () => end + 1
  expect(await identity()).toMatchObject({ map: {} })
  // Needed beside the line above, since `map: {}` matches a map with any fields in it, `usrVip`
  // included.
  expect(await identity()).not.toMatchObject({ map: { usrVip: 'T' } })
})
