import type { Owned, Page, Reply } from '@/core/reply'
import type { AddressRecord } from './addresses/addresses'
import type { CaseHead, CaseRow } from './afterSale/salesCase'
import type { CartRecord } from './cart/cartLine'
import type { DeliveringShop } from './checkout/delivery'
import type { InvoiceRequest } from './invoices/invoice'
import type { GoodsOrderLine, OrderShop, SysInvoice } from './orderLine'

/** Buying for a company, or for oneself. */
interface Buyer {
  companyNo?: string
  usrNo?: string
}

/** 5 bought in a mall, 0 in the seller's own shop */
type IsShop = 5 | 0
/** The seller: 1 a company, 0 a person */
type IsType = 1 | 0 | '1' | '0'

/** Goods that are bought at once. */
export interface GoodsPurchase extends Buyer, Partial<InvoiceRequest> {
  sourceName: 'usrShopGoods'
  goodsNo: string
  /** A row's title, or the JSON text of the spec values. */
  goodsSpesc: string
  txtQty: number
  price: number | string
  isShop: IsShop
  isType: IsType
  shopType: number | string
  /** 1 platform trade, 2 factory direct */
  saleType: 1 | 2
  /** "name,phone,address" */
  address: string
  postage?: number | string
  /** 1 express, 2 in the shop, 3 at a pick-up point, 4 by the merchant; express without one */
  postMode?: string
  shopPointNo?: string
  remark?: string
}

/** A goods or a membership from the malls of points and gifts. */
export interface GivenPurchase extends Omit<GoodsPurchase, 'goodsNo'> {
  goodsNo?: string
  /** The membership that is bought, or that a gift comes with. */
  sourceNo?: string
  fromUserNo?: string
  integralQty?: number
  payType?: 7
}

/** What else is paid for: services, memberships, points, deposits. */
interface ServicePurchase extends Buyer {
  sourceName: string
  /** The record that it is about. */
  sourceNo?: string
  fromUserNo?: string
  goodsNo?: string
  goodsName?: string
  txtQty?: number
  price?: number | string
  amt?: number
  /** 2 Alipay, 4 from the balance, 6 out of it to Alipay */
  payType?: 2 | 4 | 6
  remark?: string
  isShop?: number
  isType?: number
}

/** Which orders a list holds, for their buyer or their seller. */
export interface OrderQuery {
  page: number
  companyNo?: string
  userNo?: string
  fromUserNo?: string
  sourceName: 'usrShopGoods'
  /** Empty: all. */
  state?: number | ''
  commentState?: 'F'
  saleType?: 1 | 2
  postMode?: string
  searchText?: string
  shopType?: number | string
  isType?: IsType
}

/** The parcels of a pick-up point: on their way to it, stored there, or handed out. */
interface ParcelQuery {
  postMode: 3
  state: 10 | 90 | 20
  shopPointNo: string
  searchText: string
  page: number
  shopType: 8
}

/** Orders of a page: an object with their numbers as its keys. */
export type OrdersReply = Reply<{ resList: [Record<string, GoodsOrderLine[]>]; records: number }>

/** After-sale cases of a buyer, whose names may end in a blank, or of a shop. */
export interface SalesQuery {
  page: number
  companyNo?: string
  userNo?: string
  'companyNo '?: string
  'userNo '?: string
  fromUserNo?: string
  searchText?: string
  shopType?: number | string
  isType?: IsType
  /** Empty: returns, and refunds of what was received. */
  orderState: 5 | 50 | ''
}

/** What a buyer asks for, with up to three pictures: the whole order's refund, or something about one received line. */
export type SalesRequest = { voucher_img: File[]; cause: string; orderNo: string } & (
  | { orderState: 5; userOrderState: number | string; amt: number | string }
  | {
      /** 20 return, 40 refund only, 50 exchange */
      orderState: 20 | 40 | 50
      goodNo: string
      qty: number
      /** JSON text of the spec values. */
      specType: string
      /** An exchange has none. */
      amt?: number
      orderId: string
    }
)

interface Parcel {
  buyExpressName: string
  buyExpressNumber: string
}

/** What either side does about a case. */
export type SalesStep = { orderNo: string; orderSalesNo: string } & (
  | { orderState: 10 | 35 | 45 | 80 }
  | { orderState: 70; cause: string }
  | { orderState: 25 | 55; buyAddressee: string; buyTelephone: string; buyAddr: string }
  | ({ orderState: 30 | 60; remark: string } & Parcel)
  | ({ orderState: 75 } & Parcel)
)

export interface PickupPoint {
  id: string
  shopName: string
  /** Its region, as in the shops' cityAddr. */
  shopCode: string
  shopAddrs: string
  lat: string
  lng: string
}

export interface CartShop extends DeliveringShop {
  shopName: string
  shopLogo?: string
  /** Missing when the shop issues no invoices. */
  invoiceType?: string | null
  /** "T": an operation centre, whose goods have member prices. */
  isOC?: string
  /** "T": a person's store that has chosen its grade for mall One. */
  isLifeMall?: string | null
  profitSharingType?: string | null
  createDate?: string | number
  shopIntro?: string | null
  shopLinkman?: string | null
  shopTelphone?: string | null
  cityAddr?: string | null
  addr?: string | null
  lat?: string | null
  lng?: string | null
}

/** A request as its shop reads it; that for an electronic invoice has no address. */
export interface ShopsInvoice extends SysInvoice, Omit<InvoiceRequest, 'invoiceType' | 'invoiceTitleType'> {
  orderNo: string
  createDate: number
  amt: number | string
  /** "name,phone,address" */
  userAddress?: string | null
  userOrderList?: GoodsOrderLine[]
  usrShop?: OrderShop
}

/** Sent by post, as a file, or refused. */
export type InvoiceAnswer =
  | { state: 5; sellExpressName: string; sellExpressNumber: string }
  | { update_pdf: File; state: 5 }
  | { state: 10; cause: string }

declare module '@/core/calls' {
  interface Calls {
    // ordering
    '/userOrder/addUserOrder'(form: GoodsPurchase | GivenPurchase | ServicePurchase): Reply<{ msg: string }>
    '/userOrder/updateOrderPayOrderNo'(form: { orderNo: string }): Reply<{ data: string }>
    '/userOrder/modifySave'(form: { orderNo: string; address: string }): Reply
    '/userOrder/delete'(form: { orderNo: string; state: 35 }): Reply
    /** The shop has sent an order (10); its pick-up point has stored it (90), or handed it out (20). */
    '/userOrder/updateState'(form: {
      orderNo: string
      state: 10 | 90 | 20
      expressName?: string
      expressNumber?: string
    }): Reply
    /** The buyer has received an order: 20 from a list, 55 from its detail. */
    '/userOrder/changestate'(form: { orderNo: string; state: 20 | 55 }): Reply

    // orders
    '/userOrder/queryOneOrder'(form: { orderNo: string }): Reply<{ data: { state: number | string } | null }>
    '/userOrder/queryDetails'(form: { orderNo: string }): Reply<{
      listData: GoodsOrderLine[]
      data?: {
        postMode?: string | null
        shopPointNo?: string | null
        usrShop?: OrderShop
        /** The order's state when its after-sale case was opened. */
        orderSaleState?: number | string | null
      }
    }>
    /** Who bought a line. */
    '/userOrder/queryOrder'(form: { orderId: string }): Reply<{ data: Owned }>
    '/userOrder/queryPurchaserOrderList'(form: OrderQuery | ParcelQuery): OrdersReply
    '/userOrder/queryAfterSaleOrderList'(form: SalesQuery): OrdersReply
    '/userOrder/queryDistinctExchange'(form: SalesQuery): Page<GoodsOrderLine>
    /** How many orders wait for their shop, by state. */
    '/userOrder/queryOrderStateNum'(form: { fromUserNo: string; saleType: 1 | 2; sourceName: 'usrShopGoods' }): Reply<{
      data: {
        factoryNum?: number
        paymentNum?: number
        deliveredNum?: number
        receiptNum?: number
        refundNum?: number
        returnNum?: number
        exchangeNum?: number
      }
    }>
    '/userOrder/queryCurrentTime'(): number
    /** Who sells a goods. */
    '/userOrder/queryShopGoods'(form: { goodsNo: string }): Reply<{ data: Owned }>
    '/usrCollegeOrder/queryPayState'(form: { payOrderNo: string }): Reply<{ data: { state: number | string } | null }>

    // after-sale service
    /** One step of a case; a request begins a new one. */
    '/sysOrderSales/insert'(form: (SalesRequest | SalesStep) & { chainTypeId: string }): Reply
    /** The refund of a whole order. */
    '/sysOrderSales/querySysOrderSales'(form: { orderNo: string }): Reply<{ data: CaseHead | null }>
    /** Cases of one kind: of an order, or of one line, whose latest is `data`. */
    '/sysOrderSales/querySysOrderOne'(form: { orderId?: string; orderNo?: string; orderState: number }): Reply<{
      listData: CaseHead[]
      data: CaseHead | null
    }>
    /** A case with its history, oldest first. */
    '/sysOrderSales/querySysOrderSalesList'(form: { orderNo: string; orderSalesNo: string }): Reply<{
      data: CaseHead
      listData: CaseRow[]
    }>
    /** The line that a case is about, with the history of the case. */
    '/userOrder/queryOrderRefund'(form: { orderId: string; orderSalesNo: string }): Reply<{
      data: GoodsOrderLine & { sysOrderSalesList: CaseRow[] }
    }>

    // freight and delivery
    /** 0 names the freight, 1 means that there is none; any other code has the reason why nothing is sent. */
    '/usrFareTemplate/orderUsrFareTemplateOne'(form: {
      goodsNo: string
      qty: number
      addr: string
      isShop: IsShop
      /** Of one piece: a template may be free from an amount on. */
      price: string | number
    }): {
      code: number | string
      msg: string
    }
    /** Writes the freight into settled cart lines; `map` has the goods that aren't sent there, with the reason. */
    '/usrFareTemplate/orderUsrFareTemplate'(form: { payOrderNo: string; addr: string }): {
      code: number | string
      msg: string
      map?: Record<string, string>
    }
    '/usrPickupPoint/selectGoodsShopPoint'(form: {
      /** "T": only those that are open. */
      state?: 'T'
      shopCode: string
      /** The nearest come first. */
      lat?: number | string
      lng?: number | string
    }): Reply<{ listData: PickupPoint[] }>
    '/usrPickupPoint/selectGoodsShopPointDetails'(form: { id: string }): Reply<{ data: PickupPoint }>
    '/usrShop/queryMyShop'(form: { shopId: string }): Reply<{ data: CartShop }>

    // cart
    '/yUsr1010/addUserOrder'(form: {
      id: string
      totalGood: number
      price: number | string
      spec: string
      entityName: 'usrShopGoods'
      isShop: IsShop
      isType: IsType
      saleType: 1 | 2
      shopType: number | string
      companyNo?: string
      userNo?: string
    }): Reply
    /** Lines by shop: 1 those in the cart, 0 those settled. */
    '/yUsr1010/queryUsrShoppingcar'(form: {
      state: 1 | 0
      companyNo?: string
      userNo?: string
      payOrderNo?: string
      entityName?: 'usrShopGoods'
      saleType?: number
      isType?: number
      shopType?: number
      page?: number
    }): Reply<{ list: { usrShop: CartShop; list: CartRecord[] }[] }>
    /** Lists are joined by ";". With an address the lines are ordered at once. */
    '/yUsr1010/settlingUsrShoppingcar'(
      form: Buyer & { ids: string; qtys: string; prices: string; address?: string },
    ): Reply<{ msg: string }>
    '/yUsr1010/deleteUsrshoppingcar'(form: { str: string }): Reply
    /** Takes back what was settled, but isn't ordered yet. */
    '/yUsr1010/UpdateUsrShoppingcar'(form: { orderNo: string }): Reply
    /** The texts are JSON lists, by shop. */
    '/userOrder/addShopOrder'(form: {
      orderNo: string
      address: string
      remarkStr: string
      sysInvoiceStr: string
      postModeStr?: string
      pointNoStr?: string
      shopType?: number
      postage?: ''
    }): Reply<{ msg: string }>

    // addresses
    '/yUsr1010/queryUsrAddr'(form: { craftsmanId: string; companyNo: '' }): Reply<{ listData: AddressRecord[] }>
    '/yUsr1010/queryAddr'(form: { id: AddressRecord['userAddressId'] }): Reply<{ data: AddressRecord }>
    '/yUsr1010/addUsrAdds'(form: {
      craftsmanId: string
      /** Empty for a person. */
      companyNo: string
      userName: string
      phone: string
      city: string
      addrDiv: string
      /** 10 makes it the default one. */
      addrstate: 10 | 1
      /** Empty for a new one. */
      userAddressId: AddressRecord['userAddressId']
    }): Reply
    '/yUsr1010/deleteUsrAddr'(form: { id: AddressRecord['userAddressId'] }): Reply

    // invoices
    '/sysInvoice/selectSysInvoice'(form: { orderNo: string }): Reply<{ data: SysInvoice | null }>
    /** The requests that a shop got; `invoiceType` is empty for all kinds. */
    '/sysInvoice/query'(form: {
      fromUserNo: string
      invoiceType: string
      state: 0 | 5 | 10
      searchText: string
      page: number
    }): Page<ShopsInvoice>
    '/sysInvoice/selectSysInvoiceDetails'(form: { id: string }): Reply<{ data: ShopsInvoice }>
    '/sysInvoice/updateState'(form: { id: string } & InvoiceAnswer): Reply
    '/sysInvoice/insert'(form: Buyer & InvoiceRequest & { orderNo: string; userAddress: string }): Reply
  }
}
