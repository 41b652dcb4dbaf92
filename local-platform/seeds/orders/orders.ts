/*
 * Runs the order seeders one after another on the same database and with the same `now`, then
 * counts the sales of what they made.
 */
import type { Seed } from '../../platform'
import { findGoodsByNo } from '../../records/mall/goods'
import { countSale } from '../../records/mall/terms'
import { goods } from '../mall/goods'
import { shops } from '../mall/shops'
import { acquaintances } from '../messaging/acquaintances'
import { seedOwnOrders } from './ownOrders'
import { seedParcels, seedPastSales } from './pastSales'
import { seedSalesCases } from './salesCases'
import { seedShopOrders } from './shopOrders'

export const orders = {
  needs: [goods, acquaintances, shops],
  seed(db, clock) {
    const now = clock.now()
    seedOwnOrders(db, now)
    seedPastSales(db, now)
    seedParcels(db, now)
    seedSalesCases(db, now)
    seedShopOrders(db, now)
    // Counting once at the end covers the lines of all five seeders. Lines without a payment date
    // don't count as sold.
    for (const { goodsNo, qty, payDate } of db.orders) {
      if (payDate) countSale(findGoodsByNo(db, goodsNo)!, qty)
    }
  },
} satisfies Seed
