import type { App } from '@/core/app'
import type { FormOf } from '@/core/calls'
import type { Deed } from '@/core/deed'
import { isDone, sure, type Reply } from '@/core/reply'
import { amountOf, sumOf } from '@/helpers/money'
import { ordersChanged } from '@/payments/ordersChanged'
import type { GivenPurchase, GoodsPurchase, OrderQuery } from '../calls'
import { isFactoryDirect, isMembership, ordersIn, orderTotal, type GoodsOrderLine } from '../orderLine'
import { timeToPay } from '../timeToPay'

/** The lists show what was ordered also when no answer tells of it. */
const orderOnce = <Result, Made extends Result = Result>(app: App, deed: Deed<Result, Made>) =>
  app.doOnce(deed).finally(() => ordersChanged(app))

interface Bought {
  goodsNo: string
  goodsSpesc?: string | null
  qty: number
}

/** The newest own orders that were placed since then, by the server's clock. */
async function findNewOrders(app: App, since: number, filter: Partial<OrderQuery> = {}) {
  const newest = { ...app.me.owner('companyNo', 'userNo'), sourceName: 'usrShopGoods', ...filter } as const
  const orders = ordersIn(await app.post('/userOrder/queryPurchaserOrderList', { ...newest, page: 1 }))
  return orders.map(({ lines }) => lines).filter(([line]) => line!.orderDate >= since)
}

const isOf = (line: GoodsOrderLine, { goodsNo, goodsSpesc, qty }: Bought) =>
  line.goodsNo === goodsNo && line.goodsSpesc === goodsSpesc && Number(line.qty) === qty

/** What the buyer enters for an order besides its goods. */
const entries = [
  'address',
  'remark',
  'shopPointNo',
  'invoiceType',
  'invoiceTitle',
  'invoiceTitleType',
  'taxId',
  'bankName',
  'bankAccount',
  'companyAdds',
  'companyTelephone',
] as const
type Entered = Pick<GoodsPurchase, 'postMode' | (typeof entries)[number]>

function isAsEntered(line: GoodsOrderLine, entered: Entered) {
  const placed: Record<string, unknown> = { ...line.sysInvoice, ...line }
  return (
    String(placed.postMode || 1) === (entered.postMode || '1') &&
    entries.every(name => String(placed[name] ?? '') === (entered[name] ?? ''))
  )
}

/** At the price and the freight that the buyer sees. */
const costsAsShown = (line: GoodsOrderLine, { price, txtQty, postage }: GoodsPurchase) =>
  orderTotal([line]) === sumOf(amountOf(price, txtQty), postage)

/** Nobody can pay an order that has waited too long; the factory settles its own. */
const isClosed = async (app: App, line: GoodsOrderLine) =>
  !isFactoryDirect(line) && timeToPay(line.orderDate, Number(await app.post('/userOrder/queryCurrentTime'))).isOver

/**
 * Orders a goods once, also when the answer is lost. The order of an earlier try is still unpaid: when something was
 * corrected since, or its time to pay is over, a new one takes its place.
 */
export const placeOrder = (app: App, fields: GoodsPurchase) =>
  orderOnce<Reply, Reply & { line: GoodsOrderLine }>(app, {
    name: `order of ${fields.txtQty} ${fields.goodsNo} ${fields.goodsSpesc}`,
    isMoney: true,
    async send(made) {
      const isMeant = made && isAsEntered(made.line, fields) && costsAsShown(made.line, fields)
      if (isMeant && !(await isClosed(app, made.line))) return made
      if (made) await app.post('/userOrder/delete', { orderNo: made.line.orderNo, state: 35 })
      return app.post('/userOrder/addUserOrder', fields)
    },
    async find(since) {
      const orders = await findNewOrders(app, since, { state: 0, saleType: fields.saleType })
      const line = orders.flat().find(line => isOf(line, { ...fields, qty: fields.txtQty }))
      return line && { code: 1, msg: line.orderNo, line }
    },
  })

/** It can't be corrected any more, and the user may want a second piece: he is told of the first. */
export const exchangedBefore: Reply = { code: 0, msg: '上一次的兑换已下单成功，请到“购物订单”查看' }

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
  orderOnce<Reply>(app, {
    name: `order of ${name} in ${fields.shopType}`,
    isMoney: true,
    check,
    send: made => (made ? exchangedBefore : app.post('/userOrder/addUserOrder', fields)),
    async find(since) {
      const isMeant = (line: GoodsOrderLine) =>
        Number(line.shopType) === Number(fields.shopType) &&
        (fields.goodsNo ? line.goodsNo === fields.goodsNo : isMembership(line) && line.usrVipType!.vipTypeName === name)
      const line = (await findNewOrders(app, since)).flat().find(isMeant)
      return line && { code: 1, msg: line.orderNo }
    },
  })

/** Sends an unpaid order elsewhere; false when that can't be. */
const sendTo = async (app: App, { orderNo, address: old }: GoodsOrderLine, address: string) =>
  old === address || isDone(await app.post('/userOrder/modifySave', { orderNo, address }))

/** What came out of a cart can't be ordered anew: such an order takes another address, but nothing else. */
const notAllChanged = { code: 0, msg: '上一次的订单已提交成功，之后的修改未全部生效，请到“购物订单”查看', isKept: true }
const paidOrClosed = { code: 0, msg: '上一次的订单已付款或已关闭，请到“购物订单”查看', isKept: true }

/** What a shop sends out of a cart. */
type ShopPurchase = Omit<Entered, 'address'> & { orderNo: string }

interface CartAnswer {
  /** The goods were ordered by an earlier try. */
  isEarlier?: boolean
  /** Earlier orders couldn't take over what was corrected since. */
  isKept?: boolean
}

/** Orders the lines of a settled cart once. */
export const placeCartOrders = (app: App, fields: FormOf<'/userOrder/addShopOrder'>, purchases: ShopPurchase[]) =>
  orderOnce<Reply & CartAnswer>(app, {
    name: `orders of ${fields.orderNo}`,
    isMoney: true,
    async send(made) {
      if (!made) return app.post('/userOrder/addShopOrder', fields)
      const [unpaid] = await readCartOrders(app, fields.orderNo)
      if (!unpaid || (await isClosed(app, unpaid.list[0]!))) return paidOrClosed
      const { address } = fields
      const areCorrect = purchases.map(async ({ orderNo, ...entered }) => {
        const line = (await app.post('/userOrder/queryDetails', { orderNo })).listData?.[0]
        return line && (await sendTo(app, line, address)) && isAsEntered({ ...line, address }, { ...entered, address })
      })
      return (await Promise.all(areCorrect)).every(Boolean) ? { ...made, isEarlier: true } : notAllChanged
    },
    async find() {
      const settled = { state: 0, payOrderNo: fields.orderNo } as const
      // Here an empty list means that they were ordered, so nothing but a success may tell it.
      const { list } = sure(await app.post('/yUsr1010/queryUsrShoppingcar', settled))
      return list?.length ? undefined : { code: 1, msg: fields.orderNo }
    },
  })

/** The unpaid orders of a settled cart, shop by shop. */
export async function readCartOrders(app: App, payOrderNo: string) {
  const orders = await findNewOrders(app, 0, { state: 0 })
  return orders.filter(([line]) => line!.payOrderNo === payOrderNo).map(list => ({ usrShop: list[0]!.usrShop!, list }))
}

/** Orders lines of a cart straight from the factory once; `first` is one of them. */
export function placeDirectOrders(
  app: App,
  fields: FormOf<'/yUsr1010/settlingUsrShoppingcar'> & { address: string },
  first: Bought,
) {
  const name = `direct orders of ${fields.ids} ${fields.qtys}`
  return orderOnce<Reply, Reply & { name: string; lines: GoodsOrderLine[] }>(app, {
    name,
    // The cart is the same when it is opened anew.
    entry: app.caches,
    async send(made) {
      if (!made) return app.post('/yUsr1010/settlingUsrShoppingcar', fields)
      if (made.name !== name) return notAllChanged
      const areSent = await Promise.all(made.lines.map(line => sendTo(app, line, fields.address)))
      return areSent.every(Boolean) ? made : notAllChanged
    },
    async find(since) {
      const orders = await findNewOrders(app, since, { state: 0, saleType: 2 })
      const found = orders.flat().find(line => isOf(line, first))
      const lines = orders.map(([line]) => line!).filter(({ payOrderNo }) => payOrderNo === found?.payOrderNo)
      return found && { code: 1, msg: found.orderNo, name, lines }
    },
  })
}
