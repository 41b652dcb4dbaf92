/*
 * Builds an order line for something that isn't goods and adds it to the orders. The ledger reads
 * those lines, so pushing one is all it takes to move a balance. Fields passed in are spread last
 * and win over every default.
 */
import type { World } from '../../platform'
import { day } from '../../times'
import { nextLineId, nextOrderNo, type Order } from '../orders/order'
import { platformNo } from './ledger'

/**
 * A number that starts with 2 fills companyNo and any other fills usrNo; the other field stays
 * empty, so an order has one owner.
 */
export const ownerFields = (no: string) =>
  no.startsWith('2') ? { companyNo: no, usrNo: '' } : { companyNo: '', usrNo: no }

const noGoods = {
  goodsNo: '',
  goodsImage: '',
  goodsSpesc: '',
  postage: 0,
  isShop: '',
  isType: '',
  shopType: '',
  saleType: '',
  postMode: '',
  shopPointNo: '',
  address: '',
  remark: '',
}

export interface Booking {
  from: string
  to?: string
  amt: number
  /** How many days ago. */
  age: number
}

/** Something other than goods that was paid for, from the balance unless the fields say otherwise. */
export function book(
  { db, now }: World,
  sourceName: string,
  goodsName: string,
  { from, to = platformNo, amt, age }: Booking,
  fields: Partial<Order> = {},
) {
  const orderNo = nextOrderNo(db)
  // With an age of 3, both orderDate and payDate lie three days before now.
  const time = now() - age * day
  const order: Order = {
    ...noGoods,
    ...ownerFields(from),
    orderNo,
    payOrderNo: orderNo,
    orderId: nextLineId(db),
    sourceName,
    goodsName,
    fromUserNo: to,
    amt,
    price: String(amt),
    qty: 1,
    state: 5,
    payType: 4,
    orderDate: time,
    payDate: time,
    ...fields,
  }
  db.orders.push(order)
  return order
}
