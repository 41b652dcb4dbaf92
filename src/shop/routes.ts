/*
 * Serves one list screen under two route names that differ in the seller.
 */
import type { SharedScreens } from '@/core/routes'

export const sharedScreens: SharedScreens = {
  eShopGoodsList: ['merchantGoodsList', { seller: 'company' }],
  shopGoodsList: ['merchantGoodsList', { seller: 'person' }],
}
