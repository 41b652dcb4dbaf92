import type { App } from '@/core/app'
import type { FormOf } from '@/core/calls'
import type { Reply } from '@/core/reply'
import type { GivenPurchase, GoodsPurchase, OrderQuery } from '../calls'
import { isMembership, ordersIn, type GoodsOrderLine } from '../orderLine'

interface Bought {
  goodsNo: string
  goodsSpesc?: string | null
  qty: number
  saleType: 1 | 2
}

/** The number of the newest own order with such a line that was placed since then, by the server's clock. */
async function findOwnOrder(
  app: App,
  since: number,
  isMeant: (line: GoodsOrderLine) => boolean,
  filter: Partial<OrderQuery> = {},
) {
  const newest = { ...app.me.owner('companyNo', 'userNo'), sourceName: 'usrShopGoods', ...filter } as const
  const orders = ordersIn(await app.post('/userOrder/queryPurchaserOrderList', { ...newest, page: 1 }))
  return orders.find(({ lines }) => lines.some(line => line.orderDate >= since && isMeant(line)))?.orderNo
}

/** That of the unpaid order of a goods. */
export const findNewOrder = (app: App, { goodsNo, goodsSpesc, qty, saleType }: Bought, since: number) =>
  findOwnOrder(
    app,
    since,
    line => line.goodsNo === goodsNo && line.goodsSpesc === goodsSpesc && Number(line.qty) === qty,
    { state: 0, saleType },
  )

/** Orders a goods once, also when the answer is lost. */
export const placeOrder = (app: App, fields: GoodsPurchase) =>
  app.doOnce<Reply>({
    name: `order of ${fields.txtQty} ${fields.goodsNo} ${fields.goodsSpesc}`,
    isMoney: true,
    send: made => made ?? app.post('/userOrder/addUserOrder', fields),
    async find(since) {
      const msg = await findNewOrder(app, { ...fields, qty: fields.txtQty }, since)
      return msg ? { code: 1, msg } : undefined
    },
  })

/**
 * Orders from the malls of points and gifts once; `name` is that of the goods or the membership. `check` may refuse what
 * is new.
 */
export const placeGivenOrder = (
  app: App,
  fields: GivenPurchase,
  name: string,
  check?: () => Promise<Reply | undefined>,
) =>
  app.doOnce<Reply>({
    name: `order of ${name} in ${fields.shopType}`,
    isMoney: true,
    check,
    send: made => made ?? app.post('/userOrder/addUserOrder', fields),
    async find(since) {
      const isMeant = (line: GoodsOrderLine) =>
        Number(line.shopType) === Number(fields.shopType) &&
        (fields.goodsNo ? line.goodsNo === fields.goodsNo : isMembership(line) && line.usrVipType!.vipTypeName === name)
      const msg = await findOwnOrder(app, since, isMeant)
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
      const { list } = await app.post('/yUsr1010/queryUsrShoppingcar', settled)
      return list?.length === 0 ? { code: 1, msg: fields.orderNo } : undefined
    },
  })
