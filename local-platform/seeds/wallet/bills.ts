/*
 * Gives the demo accounts a wallet history by booking transfers, sales, points, red envelopes,
 * memberships, deposits, services and cash-outs. The tables at the top hold the plain facts, with
 * ages in days before now, and the seed turns each row into an order or a booking. Points and
 * envelopes are not listed here: they are read from what the needed seeds left in the database, so
 * that the wallet agrees with them. Most bookings go through one local helper that shares a single
 * world, while envelope shares get a clock of their own.
 */
import { received } from '@/messaging/transfer'
import { addOrder } from '../../orders/purchases'
import type { Seed, World } from '../../platform'
import { nameOf } from '../../records/account/accounts'
import { inYuan, payOut } from '../../records/circles/envelopes'
import { sellerOf } from '../../records/mall/goods'
import type { Order } from '../../records/orders/order'
import { book, type Booking } from '../../records/wallet/booking'
import { platformNo } from '../../records/wallet/ledger'
import { day, minute } from '../../times'
import { posts } from '../circles/posts'
import { storeOf1001 } from '../mall/storeOf1001'
import { orders } from '../orders/orders'
import { pointsEntries } from '../points/entries'
import { soldTo, specOf } from '../seededOrders'

/** A transfer that was accepted. */
export const sendMoney = (world: World, from: string, to: string, amt: number, age = 0) =>
  book(world, 'usrTransfer', '好友转账', { from, to, amt, age }, { state: received })

/** Money that friends gave and got: who, how much, how many days ago. */
const transfers: [from: string, to: string, amt: number, age: number][] = [
  ['1205', '1001', 36800, 2.2],
  ['1001', '1202', 480, 3.1],
  ['1201', '1001', 1200, 5.4],
  ['1001', '1203', 86.5, 6.2],
  ['1001', '1204', 1500, 9.3],
  ['1201', '1001', 500, 12.6],
  ['1001', '1202', 962, 14.1],
  ['1101', '1001', 2000, 16.5],
  ['1001', '1207', 350, 18.2],
  ['1001', '1203', 120, 20.4],
  ['1209', '1001', 64.25, 25.3],
  ['2101', '1001', 28000, 36.1],
  ['1001', '1208', 3200, 35.7],
  ['1205', '1002', 6800, 38.2],
  ['1002', '1201', 260, 4.3],
  ['2105', '2001', 168000, 33.4],
  ['2104', '2001', 42600, 7.2],
  ['2104', '2002', 68000, 44.2],
  ['2104', '2003', 9200, 45.3],
  ['2001', '1204', 5200, 10.1],
]

/** Goods that the demo accounts have sold. */
const sales: [seller: string, buyer: string, state: 20 | 55, age: number, qty: number][] = [
  ['1001', '1002', 55, 3.4, 2],
  ['1001', '1201', 55, 9.1, 40],
  ['1001', '1002', 20, 4.6, 1],
  ['2001', '2002', 55, 4.2, 300],
  ['2001', '2003', 20, 6.3, 480],
  ['2001', '2002', 55, 15.8, 60],
  ['2001', '2002', 55, 42.5, 800],
]

export const bills = {
  needs: [storeOf1001, orders, posts, pointsEntries],
  seed(db, clock) {
    const world = { db, now: () => clock.now() }
    const pay = (sourceName: string, name: string, booking: Booking, fields?: Partial<Order>) =>
      book(world, sourceName, name, booking, fields)

    // A row has the order of sendMoney's parameters after world, so changing one means changing
    // the other.
    for (const transfer of transfers) sendMoney(world, ...transfer)

    for (const [seller, buyer, state, age, qty] of sales) {
      // A seller in the sales table needs at least one of these goods: with an empty shelf the
      // index below is NaN and goods is undefined, which the exclamation mark hides from the type
      // checker.
      const shelf = db.goods.filter(goods => sellerOf(goods) === seller && goods.saleType === 1)
      // The age picks the goods, so the choice is the same on each run: an age of 9.1 on a shelf
      // of 4 gives 9 % 4 = 1, the second one.
      const goods = shelf[Math.floor(age) % shelf.length]!
      const orderDate = clock.now() - age * day
      // All later dates count from the order date. A sale of 3.4 days ago was received 1.4 days
      // ago, and its endSalesDate is still 5.6 days ahead.
      addOrder(db, orderDate, {
        ...soldTo(db, buyer),
        ...specOf(goods, qty),
        goods,
        qty,
        state,
        payType: 4,
        shopType: goods.mallType,
        isShop: '5',
        commentState: 'F',
        payDate: orderDate + minute,
        shipmentsDate: orderDate + day / 4,
        receivingDate: orderDate + 2 * day,
        endSalesDate: orderDate + 9 * day,
      })
    }

    // Turns a stored time back into the age in days that a booking takes.
    const ageOf = (time: number) => (clock.now() - time) / day
    // Only top-ups cost money, so other points entries leave no bill. A hundred points are one
    // yuan: an integral of 500 is booked as 5.
    for (const { no: from, remark, integral, integralDate } of db.pointsEntries) {
      if (remark === '积分充值')
        pay('usrIntegral', remark, { from, amt: integral / 100, age: ageOf(integralDate) }, { payType: 1 })
    }
    // The whole envelope is charged to its owner at the time of the post, then each share that was
    // taken is paid out. An envelope without its post would throw here.
    for (const { postId, owner: from, total, taken } of db.envelopes) {
      const { publishDate } = db.posts.find(({ id }) => id === postId)!
      pay('usrRedEnvelope', '动态红包', { from, amt: inYuan(total), age: ageOf(publishDate) }, { sourceNo: postId })
      for (const { no, amount, time } of taken) {
        // This clock stands still at the moment the share was taken, so the payment isn't dated to
        // the time of seeding.
        payOut({ db, now: () => time }, `${nameOf(db, from)}的红包`, no, amount)
      }
    }

    // Points at the package with id 112 of membership type 11, whose price of 98 is the amount
    // booked below; keep them in step.
    const season = { sourceNo: '11', goodsNo: '112' }
    pay('usrVipType', 'VIP开通', { from: '1001', amt: 298, age: 13 }, { sourceNo: '21', payType: 2 })
    pay('usrVipTypePlatform', '会员开通', { from: '1001', amt: 98, age: 8.2 }, season)
    pay('usrVipTypePlatform', '会员开通', { from: '2001', amt: 98, age: 13.4 }, season)
    pay('sysLuck', '中奖红包', { from: platformNo, to: '1001', amt: 5, age: 4 }, { state: 55 })
    pay('usrCompanyMoney', '店铺保证金', { from: '2001', amt: 1000, age: 14.2 }, { payType: 2 })
    pay('usrCraftsmanMoney', '门店保证金', { from: '1002', amt: 1000, age: 11.2 })
    for (const from of ['1001', '2001']) {
      pay('userProject', '项目增值服务', { from, amt: 0.1, age: 5.8 })
      pay('investment', '找投资增值服务', { from, amt: 0.1, age: 9.6 }, { payType: 1 })
    }
    pay('usrCvDelivery', '求职增值服务', { from: '2001', amt: 2, age: 3.3 })

    const cashOut = { goodsNo: '13800001001', payType: 6 }
    const own = { from: '1001', amt: 3000, age: 10.5 }
    pay('usrCraftsman', '林建国', own, { ...cashOut, state: 55 })
    // Unlike the other two cash-outs this one, about 2.4 hours old, names no state and passes
    // payDate as undefined.
    pay('usrCraftsman', '林建国', { ...own, amt: 500, age: 0.1 }, { ...cashOut, payDate: undefined })
    pay('usrCompany', '林建国', { from: '2001', amt: 20000, age: 12.7 }, { ...cashOut, state: 55 })
  },
} satisfies Seed
