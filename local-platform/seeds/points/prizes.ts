/*
 * Fills the prizes and the points orders of the demonstration, with dates counted back from the
 * clock's present. Prizes come first: a handwritten row of single wins, then two draws that a loop
 * shares out over twelve accounts. Four mall orders and one membership order for account 1001
 * follow. The mall orders look their goods up in db.goods, so the seeds listed in needs have to
 * run before this one.
 */
import { addMembershipOrder } from '../../orders/exchange'
import { addOrder } from '../../orders/purchases'
import type { Db, Seed } from '../../platform'
import { addPrize, atPoint, byParcel, pickupCodeOf } from '../../points/prizes'
import { giftsMall, pointsMall } from '../../records/mall/goods'
import { day } from '../../times'
import { marketing } from '../courses/marketing'
import { orders } from '../orders/orders'
import { boughtBy, specOf, timesOf } from '../seededOrders'
import { memberships } from '../wallet/memberships'
import { pointsGoods } from './goods'

function seedPrizes(db: Db, now: number) {
  db.wonPrizes = []
  // Age is in days and may be a fraction: 1.5 is 36 hours ago. The fields in more are spread last,
  // so a luckId given there replaces the '2'.
  const won = (no: string, age: number, [productName, picture, goodsType]: [string, string, number], more = {}) =>
    addPrize(db, now - age * day, {
      no,
      luckId: '2',
      productName,
      productImage: `reward-${picture}.svg`,
      goodsType,
      ...more,
    })
  const parcel = { postMode: byParcel, address: boughtBy(1001).address.split(',').join(' ') }
  const toFetch = { postMode: atPoint }

  won('1001', 55, ['安全帽', 'helmet', 2], { ...toFetch, state: 2 })
  won('1001', 48, ['17寸双层工具箱', 'toolbox', 2], { postMode: byParcel, state: 2 })
  won('1001', 27, ['50元代金券', 'voucher', 6])
  won('1001', 21, ['100积分', 'coins', 4])
  won('1001', 18, ['316不锈钢保温杯', 'flask', 2], {
    ...parcel,
    orderState: 5,
    expressName: '顺丰速运',
    expressNumber: 'SF1430268857712',
  })
  won('1001', 11, ['数显卡尺', 'caliper', 2], { ...toFetch, shopId: '701', state: 1 })
  // This is the seventh call of won on an emptied list, and the code is made from '7'; the
  // eleventh call has '11' likewise. A prize inserted further up shifts these places, so both
  // numbers would have to move with it.
  won('1002', 6, ['数显游标卡尺 0-150mm', 'caliper', 2], { ...toFetch, shopId: '702', qrCode: pickupCodeOf('7') })
  won('1001', 6, ['30元话费', 'phone', 5])
  won('1001', 5, ['17寸双层工具箱', 'toolbox', 2], { ...parcel, orderState: '0' })
  won('1001', 4, ['5元红包', 'envelope', 3])
  won('1001', 3, ['保温杯', 'flask', 2], { ...toFetch, shopId: '701', qrCode: pickupCodeOf('11') })
  won('1001', 2, ['安全帽', 'helmet', 2], { postMode: byParcel })
  won('1001', 1, ['数显卡尺', 'caliper', 2], toFetch)

  const luck: [string, string, number][] = [
    ['数显卡尺', 'caliper', 2],
    ['5元红包', 'envelope', 3],
    ['保温杯', 'flask', 2],
    ['30元话费', 'phone', 5],
    ['100积分', 'coins', 4],
    ['工具箱', 'toolbox', 2],
  ]
  // The luckId shifts the start in the table, so that an account wins different things in the two
  // draws: 1201 gets index 1, then index 2. The remainder by six wraps round: 1206 gets (5 + 1) %
  // 6 = 0 in draw 1.
  for (const luckId of ['1', '2'])
    for (let at = 0; at < 12; at++)
      won(String(1201 + at), 1.5 - at / 10, luck[(at + Number(luckId)) % luck.length]!, { luckId, state: 1 })
}

/** What 林工 got in the malls of points and gifts before. */
function seedPointsOrders(db: Db, now: number) {
  const scenes: [mallType: string, name: string, age: number, state: number][] = [
    [giftsMall, '数显卡尺', 160, 55],
    [pointsMall, 'ABS安全帽', 64, 55],
    [pointsMall, '内六角扳手', 33, 10],
    [giftsMall, '会员定制保温杯', 12, 10],
  ]
  for (const [shopType, name, age, state] of scenes) {
    // The first row of that mall whose name contains the text is taken; if none does, specOf gets
    // undefined.
    const goods = db.goods.find(row => row.mallType === shopType && row.goodsName.includes(name))!
    const orderDate = now - age * day
    const order = addOrder(db, now, {
      ...boughtBy(1001),
      goods,
      shopType,
      isShop: '5',
      goodsSpesc: specOf(goods).goodsSpesc,
      price: '0',
      qty: 1,
      state,
      ...(goods.integralQty && { integralQty: goods.integralQty }),
    })
    // timesOf needs the orderNo that addOrder has just given out, so the dates can be worked out
    // only now.
    Object.assign(order, timesOf(order.orderNo, state, orderDate))
  }
  const orderDate = now - 165 * day
  addMembershipOrder(db, now, '21', { ...boughtBy(1001), orderDate, payDate: orderDate })
}

export const prizes = {
  needs: [orders, pointsGoods, marketing, memberships],
  seed(db, clock) {
    seedPrizes(db, clock.now())
    seedPointsOrders(db, clock.now())
  },
} satisfies Seed
