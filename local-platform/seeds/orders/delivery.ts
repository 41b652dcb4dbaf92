/*
 * Builds three pickup points, 701 to 703, from lists that are matched by position.
 */
import type { Seed } from '../../platform'
import { shops } from '../mall/shops'

export const delivery = {
  needs: [shops],
  seed(db) {
    const names = ['模具城自提点', '振安路自提点', '阳明自提点']
    db.pickupPoints = names.map((shopName, index) => {
      // The third point lies in the second town, the others in the first, where their growing
      // offsets keep them apart: 0.02 and 0.04 in latitude.
      const town = db.towns[index === 2 ? 1 : 0]!
      return {
        id: String(701 + index),
        shopName,
        shopCode: town.path,
        shopAddrs: ['模具城A区6号', '振安东路152号', '谭家岭路30号'][index]!,
        lat: String(town.lat + 0.02 * (index + 1)),
        lng: String(town.lng - 0.012 * (index + 1)),
        usrNo: ['1101', '1001', '1102'][index]!,
        authenticationState: 10,
        state: 'T',
      }
    })
  },
} satisfies Seed
