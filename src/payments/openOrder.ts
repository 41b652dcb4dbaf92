import type { App } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { createPaymentDoubts } from './doubts'

/** What decides where an order opens. */
export interface OrderLine {
  state: number | string
  /** The seller, and its kind: 1 a company. */
  fromUserNo: string
  isType: number | string
  /** 5 bought in a mall, else in the seller's own shop. */
  isShop: number | string
  shopType: number | string
  amt: number | string
  /** On the first line, for the whole order. */
  postage: number | string
  usrShopGoods?: { state?: number | string; shopState?: number | string }
  usrShop?: { shopName?: string }
  /** The latest after-sale case, and the state of the order when it was opened. */
  orderSalesNo?: string
  orderSaleState?: number | string | null
}

/** Who opens an order: its buyer, or the shop that sold it. */
type Opener = 'buyer' | 'shop'

export interface OpenOptions {
  /** The buyer, unless the shop is named. */
  as?: Opener
  /** Takes the place of the screen shown. */
  replaces?: boolean
  /**
   * States that only some openers take: received (20), deleted by the buyer (35), in after-sale service (70), at a pick-up
   * point (90).
   */
  takes?: number[]
  /** What is said when goods have left their shelf. */
  offShelf?: string
  /** The case that the opener knows of: the order itself may come without its number. */
  orderSalesNo?: string
  /** Runs in place of opening an unpaid order. */
  unpaid?: (lines: OrderLine[]) => unknown
}

/** The screens of an order by its state, and the one of its refund before the receipt. */
const screens = {
  buyer: {
    details: {
      0: 'myOrderDetailTwo',
      5: 'myOrderDetailThree',
      10: 'myOrderDetailFour',
      20: 'myOrderDetailOne',
      55: 'myOrderDetailOne',
      90: 'myOrderDetailFour',
    },
    refund: 'postSaleOrderOutOne',
  },
  shop: {
    details: {
      0: 'shopsOrderDetailTwo',
      5: 'shopsOrderDetailThree',
      10: 'shopsOrderDetailFour',
      20: 'shopsOrderDetailOne',
      35: 'shopsOrderDetailOne',
      55: 'shopsOrderDetailOne',
      90: 'shopsOrderDetailOne',
    },
    refund: 'postSaleServiceOne',
  },
} as const
type Screens = (typeof screens)[Opener]
type Target = Screens['refund'] | Screens['details'][keyof Screens['details']]

const always = [55, 0, 5, 10]

/** False when goods of the order have left the shelf that they were bought from. */
export const orderShelfCheck = (lines: OrderLine[]) =>
  lines.every(({ isShop, usrShopGoods }) => {
    const state = Number(isShop) === 5 ? usrShopGoods?.state : usrShopGoods?.shopState
    return String(state) !== '0'
  })

/** Nothing when there is no answer, or a refusal, which the user is told. */
export async function askForOrder(app: App, orderNo: string) {
  try {
    const answer = await app.withMask('', () => app.post('/userOrder/queryDetails', { orderNo }))
    return { ...answer, listData: rowsIn(answer, answer.listData) }
  } catch (error) {
    app.sayLost(error)
    return undefined
  }
}

/** The lines of an order alone. */
export const readOrder = async (app: App, orderNo: string) => (await askForOrder(app, orderNo))?.listData

/** A case that began before the receipt has its own screen, later ones stand in the order's detail. */
function targetOf(lines: OrderLine[], { details, refund }: Screens): Target | undefined {
  const state = Number(lines[0]!.state)
  if (state !== 70) return details[state as keyof typeof details]
  const origin = Math.max(...lines.map(({ orderSaleState }) => Number(orderSaleState ?? 0)))
  return origin === 5 || origin === 10 ? refund : details[20]
}

function openTarget(
  app: App,
  target: Target,
  orderNo: string,
  { usrShop, orderSalesNo, fromUserNo, isType }: OrderLine,
  replace?: boolean,
) {
  if (target === 'postSaleServiceOne') {
    const keys = { postSaleServiceOrderSalesNo: orderSalesNo, postSaleServiceShopName: usrShop?.shopName }
    return app.open(target, { OrderNo: orderNo, ...keys }, { replace })
  }
  if (target.startsWith('shops')) return app.open(target, { OrderNo: orderNo }, { replace })
  const order = { OrderNo: orderNo, myOrderDetailShopName: usrShop?.shopName }
  if (target === 'myOrderDetailOne') return app.open(target, { ...order, GUserNo: fromUserNo }, { replace })
  if (target !== 'postSaleOrderOutOne') return app.open(target, order, { replace })
  const salesCase = {
    ShopName: usrShop?.shopName,
    postSaleOrderOutOrderSalesNo: orderSalesNo,
    postSaleOrderOutGoodsUser: fromUserNo,
    postSaleOrderOutGoodsUserType: isType,
  }
  return app.open(target, { ...order, ...salesCase }, { replace })
}

/** Opens an order by the state of its first line; false when that can't be, which the user is told. */
export function openByState(app: App, orderNo: string, lines: OrderLine[], options: OpenOptions = {}) {
  const { as = 'buyer', replaces, takes = [], offShelf = '该订单有商品状态发生改变，订单已失效', unpaid } = options
  const [line] = lines as [OrderLine]
  const orderSalesNo = options.orderSalesNo || line.orderSalesNo
  const state = Number(line.state)
  const target = targetOf(lines, screens[as])
  const isKnown = target && [...always, ...takes].includes(state)
  if (!isKnown || (state === 0 && !orderShelfCheck(lines))) {
    app.$toast.show(isKnown ? offShelf : '订单状态异常，无法查看详情')
    return false
  }
  // Its buyer sees for himself that it is paid.
  if (state !== 0 && as === 'buyer') createPaymentDoubts(app).remove({ orderNo })
  if (state === 0 && unpaid) unpaid(lines)
  else void openTarget(app, target, orderNo, { ...line, orderSalesNo }, replaces)
  return true
}

/** Reads an order and opens it; false for one that can't be opened, nothing without an answer. */
export async function openOrder(app: App, orderNo: string, options?: OpenOptions) {
  const answer = await askForOrder(app, orderNo)
  if (!answer) return undefined
  if (!answer.listData.length || !openByState(app, orderNo, answer.listData, options)) return false
  app.keepFoundOrder(orderNo, answer)
  return true
}
