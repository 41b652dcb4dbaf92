import type { App } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { sumOf } from '@/helpers/money'
import { orderShelfCheck, type OrderLine } from '@/payments/openOrder'
import { givenDetailOf } from '@/services/goods'
import type { CaseHead } from './afterSale/salesCase'
import type { OrdersReply } from './calls'
import type { LineState } from './states'

/** One goods of an order as the server answers it; an order is the list of its lines. */
export interface GoodsOrderLine extends OrderLine, LineState {
  orderId: string
  orderNo: string
  /** Shared by all orders of a cart. */
  payOrderNo?: string
  goodsNo: string
  goodsName: string
  /** File names, joined by commas. */
  goodsImage: string | null
  /** A text, or the JSON text of a list of {name, value}. */
  goodsSpesc: string | null
  qty: number | string
  price: number | string
  address: string | null
  remark?: string | null
  /** 2 straight from the factory */
  saleType: number | string
  postMode?: string | null
  commentState?: string | null
  orderDate: number
  payDate?: number | null
  shipmentsDate?: number | null
  receivingDate?: number | null
  /** At its pick-up point. */
  warehousingDate?: number | null
  pickupDate?: number | null
  endSalesDate?: number | null
  expressName?: string | null
  expressNumber?: string | null
  usrShopGoods?: OrderLine['usrShopGoods'] & { id: string; goodsNo: string; goodsImage: string }
  usrShop?: OrderShop
  /** That of its shop, where only the line is given. */
  shopName?: string
  /** In place of the goods: a membership of the points mall. */
  usrVipType?: { integralImage: string; vipTypeName: string } | null
  sysInvoice?: SysInvoice | null
  sysOrderSales?: CaseHead | null
}

export interface OrderShop {
  shopName?: string
  shopLogo?: string | null
  /** Its owner. */
  shopId?: string
  typeId?: string
  cityAddr?: string | null
  addr?: string | null
  invoiceType?: string | null
}

/** The invoice that an order asks for. */
export interface SysInvoice {
  id: string
  /** 1 a person, 2 a company */
  invoiceTitleType: number | string
  invoiceType: number | string
  /** 0 asked for, 5 issued, 10 refused */
  state: number | string
  cause?: string | null
  sellExpressName?: string | null
  sellExpressNumber?: string | null
  updatePdf?: string | null
}

export interface Order {
  orderNo: string
  lines: GoodsOrderLine[]
}

/** The orders of a page; the server answers an object with their numbers as its keys. */
export const ordersIn = (answer: OrdersReply): Order[] =>
  Object.values(rowsIn(answer, answer.resList)[0] ?? {}).map(lines => ({
    orderNo: lines[0]!.orderNo,
    lines,
  }))

export const isOffShelf = (line: GoodsOrderLine) => !orderShelfCheck([line])
export const isMembership = ({ usrShopGoods, usrVipType }: GoodsOrderLine) => !usrShopGoods && !!usrVipType

export const isFactoryDirect = ({ saleType }: Pick<GoodsOrderLine, 'saleType'>) => Number(saleType) === 2

/** The malls of points and gifts take nothing back and let nothing be appraised. */
export const isGiven = (app: App, { shopType }: Pick<GoodsOrderLine, 'shopType'>) =>
  givenDetailOf(app, shopType) !== undefined

interface PaidLine {
  amt?: number | string
  postage?: number | string
}

/** What an order costs: the amounts of its lines, and the freight, which stands on the first one. */
export const orderTotal = (lines: PaidLine[]) => sumOf(lines[0]?.postage, ...lines.map(({ amt }) => amt))
