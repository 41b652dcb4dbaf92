/*
 * Adds one refused pickup application for account 1002 to the pickup points, taking its name,
 * address and position from that account's shop.
 */
import type { Seed } from '../../platform'
import { shopOf } from '../../records/shop/shops'
import { delivery } from '../orders/delivery'

export const pickupApplications = {
  needs: [delivery],
  seed(db) {
    // Without a shop for 1002 this destructuring throws, so the shop must be seeded before.
    const { shopName, cityAddr, addr, lat, lng } = shopOf(db, '1002')!
    db.pickupPoints.push({
      ...{ id: '704', usrNo: '1002', shopName, shopCode: cityAddr, shopAddrs: addr, lat, lng },
      authenticationState: 0,
      causeOfFailure: '门店图片看不清招牌,,详细地址缺少门牌号',
      state: 'F',
    })
  },
} satisfies Seed
