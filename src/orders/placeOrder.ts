/*
 * Places orders through `app.doOnce`, giving it a name, a `send` that posts the order and a `find`
 * that looks on the server for an order already made. A single goods is recognised among the
 * newest unpaid orders, a cart by its lines having left the unpaid list. Both finders answer in
 * the shape of a normal reply, so callers needn't know which way the result came.
 */
import type { App } from '@/core/app'
import type { FormOf } from '@/core/calls'
import type { Reply } from '@/core/reply'
import type { GoodsPurchase } from './calls'
import { ordersIn } from './orderLine'

interface Bought {
  goodsNo: string
  goodsSpesc?: string | null
  qty: number
  saleType: 1 | 2
}

/** The number of the unpaid order that was placed for a goods since then, by the server's clock. */
export async function findNewOrder(app: App, { goodsNo, goodsSpesc, qty, saleType }: Bought, since: number) {
  // Just page 1 of the unpaid orders is searched. A line must match in time, goods, specs and
  // quantity; its quantity is converted first, as it may be a text.
  const newest = { ...app.me.owner('companyNo', 'userNo'), sourceName: 'usrShopGoods', state: 0, saleType } as const
  const orders = ordersIn(await app.post('/userOrder/queryPurchaserOrderList', { ...newest, page: 1 }))
  return orders.find(({ lines }) =>
    lines.some(
      line =>
        line.orderDate >= since &&
        line.goodsNo === goodsNo &&
        line.goodsSpesc === goodsSpesc &&
        Number(line.qty) === qty,
    ),
  )?.orderNo
}

/** Orders a goods once, also when the answer is lost. */
export const placeOrder = (app: App, fields: GoodsPurchase) =>
  app.doOnce<Reply>({
    name: `order of ${fields.txtQty} ${fields.goodsNo} ${fields.goodsSpesc}`,
    isMoney: true,
    // A result that is already there is handed on instead of posting a second order.
    send: made => made ?? app.post('/userOrder/addUserOrder', fields),
    async find(since) {
      const msg = await findNewOrder(app, { ...fields, qty: fields.txtQty }, since)
      // The order number travels in `msg`.
      return msg ? { code: 1, msg } : undefined
    },
  })

/** Orders the lines of a settled cart once. */
export const placeCartOrders = (app: App, fields: FormOf<'/userOrder/addShopOrder'>) =>
  app.doOnce<Reply>({
    name: `orders of ${fields.orderNo}`,
    isMoney: true,
    send: made => made ?? app.post('/userOrder/addShopOrder', fields),
    async find() {
      const settled = { state: 0, payOrderNo: fields.orderNo } as const
      // An empty list means that no unpaid line is left under this number, so the orders exist. A
      // reply without a list proves nothing and gives undefined.
      const { list } = await app.post('/yUsr1010/queryUsrShoppingcar', settled)
      return list?.length === 0 ? { code: 1, msg: fields.orderNo } : undefined
    },
  })
