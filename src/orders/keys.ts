/** A goods that was bought, as after-sale screens show it. */
interface ShownGoods {
  OrderId: string
  GImg: string
  GName: string
  /** JSON text of the spec values. */
  GSpesc: string
}

/** The order, and the shop that its detail names. */
interface OrderKeys {
  OrderNo: string
  myOrderDetailShopName?: string
}

/** An after-sale case, for the shop that answers it; that of a whole order has no `OrderId`. */
interface ShopsCaseKeys {
  OrderNo: string
  OrderId?: string
  postSaleServiceOrderSalesNo?: string
  postSaleServiceShopName?: string
}

/** The same for its buyer, with the shop that sold the goods. */
interface SalesCaseKeys {
  OrderNo?: string
  OrderId?: string
  postSaleOrderOutShopName?: string
  postSaleOrderOutOrderSalesNo?: string
  postSaleOrderOutGoodsUser?: string
  postSaleOrderOutGoodsUserType?: string | number
}

declare module '@/core/handover' {
  interface Handovers {
    platformOrder: { CarOrderNo: string }
    /** `Type`: the mall whose persons' goods are ordered, 0 for their own stores. */
    mallCenterOnePlatformOrder: { CarOrderNo: string; Type: number }

    /** The side of the goods that was put in last: its seller, 0 a person, 1 a company, and how it is sold. */
    shopCar: { Seller?: 0 | 1; SaleType?: 1 | 2 }

    /** `Index`: the tab. `Seller`: who sold the goods, 0 a person, 1 a company. */
    myOrderList: { Index?: number; Seller?: 0 | 1 }
    mallCenterOneOrderList: { Index?: number }

    myOrderDetailOne: OrderKeys & { GUserNo?: string }
    myOrderDetailTwo: OrderKeys
    myOrderDetailThree: OrderKeys
    myOrderDetailFour: OrderKeys
    myOrderDetailFive: OrderKeys

    shopsOrderDetailOne: { OrderNo: string }
    shopsOrderDetailTwo: { OrderNo: string }
    shopsOrderDetailThree: { OrderNo: string }
    shopsOrderDetailFour: { OrderNo: string }
    shopsFactoriesOrderDetail: { OrderNo: string }
    postSaleServiceOne: ShopsCaseKeys
    postSaleServiceTwo: ShopsCaseKeys
    postSaleServiceThree: ShopsCaseKeys
    postSaleServiceFour: ShopsCaseKeys
    shopPrintBillDetailOne: { Id: string; shopPrintBillDetailShopName?: string }
    shopPrintBillDetailTwo: { Id: string; shopPrintBillDetailShopName?: string }

    goodsAppraisals: { GoodsNo: string }
    myOrderAppraisals: ShownGoods & { OrderNo: string }
    printBill: { OrderNo: string; GPrice: number; GUserNo: string }

    myOrderOutList: ShownGoods & { OrderNo: string; GNo: string; GQty: number | string; GPrice: number | string }
    /** `Num`: 2 when the order has several goods. */
    myOrderOutOne: { OrderNo: string; Num: 1 | 2; YFamt: number }
    postSaleOrderOutOne: SalesCaseKeys & { ShopName?: string; myOrderDetailShopName?: string }
    postSaleOrderOutTwo: SalesCaseKeys
    postSaleOrderOutThree: SalesCaseKeys
    postSaleOrderOutFour: SalesCaseKeys
  }
}

declare module '@/core/storage' {
  interface StorageKeys {
    /** 1: the buyer's orders have changed since their lists were read. */
    updateIsMyOrderList: 0 | 1
    /** An order that was just sent; the shop's list of those to send drops it. */
    shopsOrderListDeleteOrderNo: string
    /** The checkout that was opened last, and the order that it has placed. */
    placedOrder: string
    /** The mall whose orders and after-sale cases are listed. */
    mallCenterOnePlatformOrderMallType: number | string
  }
}

export {}
