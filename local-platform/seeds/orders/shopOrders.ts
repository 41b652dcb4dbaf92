/*
 * Gives two sellers the orders they have to deal with now. For each, `seedShop` adds one order per
 * scene, then factory-direct orders if the seller is a company, and last an invoice request for
 * one of the paid ones. A single counter runs through all of it and decides buyer, quantity,
 * remark and goods, so a scene added in front changes those of every later order.
 */
import { askForInvoice } from '../../orders/invoices'
import { addOrder } from '../../orders/purchases'
import type { Db } from '../../platform'
import { sellerOf, type Goods } from '../../records/mall/goods'
import { linesOf, nextOrderNo, type Order } from '../../records/orders/order'
import { day, hour, minute } from '../../times'
import { soldTo, specOf, timesOf } from '../seededOrders'

/**
 * Seven buyers and five remarks: the same pair comes back only after 35 orders.
 */
const buyers = ['2104', '1203', '2103', '1206', '1208', '2105', '1211']
const remarks = [
  '请随货附检测报告',
  '',
  '导柱导套请一对一试配后再包装，外箱写明模号M2607-18，周五之前要装模，来不及请先打电话',
  '',
  '',
]

/**
 * The only mode with freight: 12 on the first line of an order, nothing on further ones.
 */
const express = { postMode: '1' }
const inShop = { postMode: '2' }
const atPoint = { postMode: '3', shopPointNo: '701' }
const byMerchant = { postMode: '4' }

/** What waits for a merchant, and what is on its way, in each mode of delivery. */
const scenes: [state: number, age: number, more: Partial<Order>, goods?: number][] = [
  [0, 4 * minute, express],
  [0, 11 * minute, atPoint, 2],
  [0, 19 * minute, express],
  [5, 35 * minute, express, 3],
  [5, 1.2 * hour, atPoint],
  [5, 2 * hour, inShop, 2],
  [5, 3.5 * hour, byMerchant],
  [5, 5 * hour, express],
  [5, 9 * hour, express, 2],
  [10, 1.1 * day, byMerchant],
  [10, 1.3 * day, inShop],
  [10, 1.5 * day, atPoint, 2],
  [10, 1.8 * day, express, 4],
  [90, 2.2 * day, atPoint],
  [20, 3.1 * day, atPoint, 2],
  [20, 3.4 * day, express, 3],
  [55, 4.2 * day, byMerchant],
]
/** How long ago factory-direct orders were placed. */
const factoryAges = [0.4, 3, 8, 20, 27, 50, 74, 100, 130, 190, 260, 400, 610, 900].map(hours => hours * hour)

function seedShop(db: Db, now: number, owner: string) {
  // Must not be empty: the goods are picked by remainder of its length, and `shelf[0]` is read
  // below.
  const shelf = db.goods.filter(goods => sellerOf(goods) === owner && goods.shopState === 5)
  // Raised only at the end of `order`, so `some`, called just before, picks for the same number.
  let number = 0

  function order(goods: Goods[], state: number, age: number, more: Partial<Order>) {
    const orderNo = nextOrderNo(db)
    const buyer = buyers[number % buyers.length]!
    for (const [index, each] of goods.entries()) {
      // From 1 to 20, different for each line: the second line of order 2 has (14 + 3) % 20 + 1 =
      // 18.
      const qty = ((number * 7 + index * 3) % 20) + 1
      addOrder(db, now, {
        ...specOf(each, qty),
        ...timesOf(orderNo, state, now - age, more.postMode),
        goods: each,
        orderNo,
        state,
        isShop: '0',
        qty,
        postage: index || more.postMode !== '1' ? 0 : 12,
        remark: remarks[number % remarks.length],
        ...soldTo(db, buyer),
        ...more,
      })
    }
    number++
    return orderNo
  }

  // Neighbours on the shelf, starting three places further for each order: two goods for order 4
  // are at 12 and 13. On a shelf shorter than `count` the same goods would come twice.
  const some = (count: number) => Array.from({ length: count }, (_, at) => shelf[(number * 3 + at) % shelf.length]!)
  // Keeps the numbers in the order of the scenes, which the invoice request below counts on.
  const orderNos = scenes.map(([state, age, more, count = 1]) => order(some(count), state, age, more))
  if (shelf[0]!.companyNo) {
    // What is passed here overrides the values set in `order`, so the postage is 0 in spite of the
    // express mode. Orders of one and two goods alternate, starting with two at number 17.
    for (const age of factoryAges) order(some(1 + (number % 2)), 0, age, { ...express, saleType: '2', postage: 0 })
  }

  // The fourth scene, a paid order of three goods. Moving scenes about makes this another order.
  // The title is the part of the address before the first comma.
  const [{ address: userAddress }] = linesOf(db, orderNos[3]!) as [Order]
  const invoiceTitle = userAddress.split(',')[0]!
  askForInvoice(db, now, orderNos[3]!, { invoiceType: '1', invoiceTitle, invoiceTitleType: '1', userAddress })
}

/** What the merchants of the demonstration have to do. */
export function seedShopOrders(db: Db, now: number) {
  for (const owner of ['2001', '1002']) seedShop(db, now, owner)
}
