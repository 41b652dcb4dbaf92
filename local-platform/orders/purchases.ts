import type { FormOf } from '@/core/calls'
import { amountOf } from '@/helpers/money'
import type { Db, FieldsOf, World } from '../platform'
import { findCompany } from '../records/account/accounts'
import { findGoodsByNo, sellerOf, type Goods } from '../records/mall/goods'
import { takeFromStock, termsOf } from '../records/mall/terms'
import { buyerOf, factoryDirect, nextLineId, nextOrderNo, timeToPay, type Order } from '../records/orders/order'
import { bookPoints } from '../records/points/entries'

export type PurchaseForm = FieldsOf<FormOf<'/userOrder/addUserOrder'>>

declare module '../platform' {
  interface Db {
    /** Lines whose goods are kept for their buyer until he has paid, oldest first. */
    keptGoods: { orderId: string; until: number }[]
  }
}

interface Purchase extends Partial<Order> {
  goods: Goods
  goodsSpesc: string
  qty: number
  price: string
  isShop: string
}

/** Where a receiver, "name,phone,address", has his parcels sent to. */
export const placeOf = (receiver: string) => receiver.split(',').slice(2).join(',')

/**
 * The unit price of a purchase, or why it can't be made.
 * @param pieces how many of them are wanted at once, on this line and others
 */
export function checkPurchase(
  db: Db,
  purchase: Purchase,
  pieces = purchase.qty,
): { fault: string } | { fault?: undefined; price: string } {
  const { goods, goodsSpesc, qty, price, isShop, saleType, usrNo, companyNo } = purchase
  const isFactoryDirect = saleType === factoryDirect
  const isInMall = isShop === '5' && !isFactoryDirect
  if (goods.shopState !== 5 || (isInMall && goods.state !== 5)) return { fault: '商品已下架' }
  if (!(Number.isInteger(qty) && qty >= 1)) return { fault: '商品数量有误' }
  const userNo = usrNo || findCompany(db, companyNo ?? '')?.craftsmanId
  const terms = termsOf(db, goods, { spec: goodsSpesc, quantity: qty, isShop, userNo })
  if (!terms) return { fault: '商品规格已失效' }
  if (pieces > terms.stock) return { fault: terms.stock ? `库存不足，仅剩${terms.stock}件` : '库存不足' }
  if (isFactoryDirect) return { price: String(terms.prices.at(-1)) }
  return terms.prices.includes(Number(price)) ? { price } : { fault: '商品价格已发生变化，请刷新后重新下单' }
}

export function addOrder(db: Db, now: number, { goods, ...fields }: Purchase): Order {
  const orderNo = fields.orderNo ?? nextOrderNo(db)
  const order: Order = {
    payOrderNo: orderNo,
    companyNo: '',
    usrNo: '',
    isType: goods.companyNo ? '1' : '0',
    shopType: '0',
    saleType: '1',
    postMode: '1',
    shopPointNo: '',
    address: '',
    remark: '',
    postage: 0,
    state: 0,
    orderDate: now,
    ...fields,
    orderNo,
    orderId: nextLineId(db),
    sourceName: 'usrShopGoods',
    fromUserNo: sellerOf(goods),
    goodsNo: goods.goodsNo,
    goodsName: goods.goodsName,
    goodsImage: goods.goodsImage,
    amt: amountOf(fields.price, fields.qty),
  }
  db.orders.push(order)
  return order
}

/** Sells what is ordered. */
export function sell(db: Db, now: number, purchase: Purchase) {
  takeFromStock(purchase.goods, purchase.goodsSpesc, purchase.qty)
  const line = addOrder(db, now, purchase)
  if (line.saleType !== factoryDirect) db.keptGoods.push({ orderId: line.orderId, until: now + timeToPay })
  return line
}

/** What was ordered is sold to others, and the points for it go back. */
export function putBack({ db, now }: World, lines: Order[]) {
  for (const line of lines) {
    // Of services an order holds whatever its form said.
    if (line.sourceName !== 'usrShopGoods') continue
    if (line.integralQty) bookPoints(db, buyerOf(line), Number(line.integralQty), '订单已关闭，积分退回', now())
    const goods = findGoodsByNo(db, line.goodsNo)
    if (goods) takeFromStock(goods, line.goodsSpesc, -line.qty)
  }
}
