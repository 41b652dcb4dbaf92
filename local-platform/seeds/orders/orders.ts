import type { Seed } from '../../platform'
import { goods } from '../mall/goods'
import { shops } from '../mall/shops'
import { acquaintances } from '../messaging/acquaintances'
import { seedOrders } from './ownOrders'
import { seedSales } from './salesCases'
import { seedShopOrders } from './shopOrders'

export const orders = {
  needs: [goods, acquaintances, shops],
  seed(db, platform) {
    seedOrders(db, platform.now())
    seedSales(db, platform.now())
    seedShopOrders(db, platform.now())
  },
} satisfies Seed
