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

/** Such a line of the newest own order that was placed since then, by the server's clock. */
async function findOwnLine(
  app: App,
  since: number,
  isMeant: (line: GoodsOrderLine) => boolean,
  filter: Partial<OrderQuery> = {},
) {
  const newest = { ...app.me.owner('companyNo', 'userNo'), sourceName: 'usrShopGoods', ...filter } as const
  const orders = ordersIn(await app.post('/userOrder/queryPurchaserOrderList', { ...newest, page: 1 }))
  return orders.flatMap(({ lines }) => lines).find(line => line.orderDate >= since && isMeant(line))
}

/** That of the unpaid order of a goods. */
const findNewLine = (app: App, { goodsNo, goodsSpesc, qty, saleType }: Bought, since: number) =>
  findOwnLine(
    app,
    since,
    line => line.goodsNo === goodsNo && line.goodsSpesc === goodsSpesc && Number(line.qty) === qty,
    { state: 0, saleType },
  )

export const findNewOrder = async (app: App, bought: Bought, since: number) =>
  (await findNewLine(app, bought, since))?.orderNo

const isAsEntered = (line: GoodsOrderLine, { address, remark, postMode, invoiceType }: GoodsPurchase) =>
  line.address === address &&
  (line.remark ?? '') === (remark ?? '') &&
  (line.postMode || '1') === (postMode || '1') &&
  !line.sysInvoice === !invoiceType

/**
 * Orders a goods once, also when the answer is lost. What an earlier try has ordered is still unpaid: when something was
 * corrected since, it gives way.
 */
export const placeOrder = (app: App, fields: GoodsPurchase) =>
  app.doOnce<Reply, Reply & { line: GoodsOrderLine }>({
    name: `order of ${fields.txtQty} ${fields.goodsNo} ${fields.goodsSpesc}`,
    isMoney: true,
    async send(made) {
      if (made && isAsEntered(made.line, fields)) return made
      if (made) await app.post('/userOrder/delete', { orderNo: made.line.orderNo, state: 35 })
      return app.post('/userOrder/addUserOrder', fields)
    },
    async find(since) {
      const line = await findNewLine(app, { ...fields, qty: fields.txtQty }, since)
      return line && { code: 1, msg: line.orderNo, line }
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
    // It can't be corrected any more, and another piece may be meant.
    send: made =>
      made
        ? { code: 0, msg: '上一次的兑换已下单成功，请到“购物订单”查看' }
        : app.post('/userOrder/addUserOrder', fields),
    async find(since) {
      const isMeant = (line: GoodsOrderLine) =>
        Number(line.shopType) === Number(fields.shopType) &&
        (fields.goodsNo ? line.goodsNo === fields.goodsNo : isMembership(line) && line.usrVipType!.vipTypeName === name)
      const line = await findOwnLine(app, since, isMeant)
      return line && { code: 1, msg: line.orderNo }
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
