import type { App } from '@/core/app'

/** The buyer's order lists load anew when they are shown next. */
export const ordersChanged = ({ storage }: App) =>
  storage.setAll({ updateIsMyOrderList: 1, mallCenterOneOrderListUpdate: 1 })
