/** What an order earns others is booked under a name of its own, by what was bought. */
export const commissions = {
  usrShopGoods: 'shopOrderProfit',
  usrVipType: 'vipOrderProfit',
  usrVipTypePlatform: 'vipOrderPlatformProfit',
  userPurchaseOrders: 'userPurchaseOrdersVip',
} as const

export type Commission = (typeof commissions)[keyof typeof commissions]
