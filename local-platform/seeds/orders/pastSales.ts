import { addOrder } from '../../orders/purchases'
import type { Db } from '../../platform'
import { sellerOf, type Goods } from '../../records/mall/goods'
import { nextOrderNo, type Order } from '../../records/orders/order'
import { day, hour } from '../../times'
import { soldTo, specOf, timesOf } from '../seededOrders'

/** An order of one goods that has come to a state. */
function addSale(
  db: Db,
  now: number,
  sale: { goods: Goods; buyer: string; state: number; orderDate: number; qty: number; more?: Partial<Order> },
) {
  const { goods, buyer, state, orderDate, qty, more } = sale
  const orderNo = nextOrderNo(db)
  return addOrder(db, now, {
    ...specOf(goods, qty),
    ...timesOf(orderNo, state, orderDate, more?.postMode),
    goods,
    orderNo,
    state,
    qty,
    postage: more?.postMode ? 0 : 8,
    ...soldTo(db, buyer),
    ...(goods.state === 5 ? { isShop: '5', shopType: goods.mallType } : { isShop: '0', shopType: '0' }),
    ...more,
  })
}

/** The state that an order has reached after less than so many days. */
const steps = [
  [1, 5],
  [4, 10],
  [12, 20],
  [Infinity, 55],
] as const
const stateAfter = (age: number) => steps.find(([days]) => age < days * day)![1]

/** What the merchants of the demonstration have sold: some orders a day for two months, fewer in the year before. */
const merchants = [
  { owner: '2001', buyers: ['1002', '2104', '1201', '2002', '1206', '2105', '1207', '2101', '1211'], perDay: 2 },
  { owner: '1002', buyers: ['1201', '1203', '1001', '1208', '1209', '2105', '1212'], perDay: 0.7 },
]

export function seedPastSales(db: Db, now: number) {
  for (const { owner, buyers, perDay } of merchants) {
    const shelf = db.goods.filter(goods => sellerOf(goods) === owner && goods.shopState === 5 && goods.saleType === 1)
    for (let number = 0, age = 0.6 * hour; age < 365 * day; number++) {
      const goods = shelf[(number * 5) % shelf.length]!
      const buyer = buyers[(number * 7) % buyers.length]!
      const qty = 5 * (((number * 11) % 9) + 1)
      addSale(db, now, { goods, buyer, state: stateAfter(age), orderDate: now - age, qty })
      const isRecent = age < 60 * day
      age += ((number % 3) + 0.5) * (day / perDay) * (isRecent ? 0.67 : 4)
    }
  }
}

const collectors = [
  '1201',
  '1202',
  '1203',
  '1204',
  '1205',
  '1206',
  '1208',
  '1210',
  '1211',
  '1207',
  '1209',
  '1212',
  '2104',
]

/** Parcels at the point of the demo user: on their way, stored, and handed out over some months. */
export function seedParcels(db: Db, now: number) {
  const shelf = db.goods.filter(
    ({ mallType, isOc, state, saleType }) =>
      ['8', '23', '4'].includes(mallType) && isOc === 'F' && state === 5 && saleType === 1,
  )
  const ages = [
    ...Array.from({ length: 12 }, (_, at) => ({ state: 10, age: (5 + at * 4) * hour })),
    ...Array.from({ length: 6 }, (_, at) => ({ state: 90, age: 2 * day + at * 9 * hour })),
    ...Array.from({ length: 45 }, (_, at) => ({ state: 20, age: 4 * day + at * 2.3 * day })),
  ]
  for (const [index, { state, age }] of ages.entries()) {
    addSale(db, now, {
      goods: shelf[(index * 7) % shelf.length]!,
      buyer: collectors[(index * 5) % collectors.length]!,
      state,
      orderDate: now - age,
      qty: ((index * 3) % 8) + 1,
      more: { postMode: '3', shopPointNo: '702' },
    })
  }
}
