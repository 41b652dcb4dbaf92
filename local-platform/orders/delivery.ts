import { ownerOf, type Goods } from '../mall/goods'
import { shopOf, shops } from '../mall/shops'
import { answering, done, refuse, type Area, type Db } from '../platform'

/** The record usrPickupPoint. */
interface PickupPoint {
  id: string
  shopName: string
  /** Its region, as in the shops' cityAddr. */
  shopCode: string
  shopAddrs: string
  lat: string
  lng: string
  /** Who keeps it: a person's number. */
  usrNo: string
  /** The application: 0 rejected, 5 under review, 10 approved. */
  authenticationState: 0 | 5 | 10
  /** "T" while it is open. */
  state: 'T' | 'F'
}

declare module '../platform' {
  interface Db {
    pickupPoints: PickupPoint[]
  }
}

/** Regions that no shop sends to, with the reason's code. */
const notServed: Record<string, string> = { 新疆维吾尔自治区: '2', 西藏自治区: '5' }
const piecesInParcel = 50

/** What express costs to an address, or why the goods aren't sent there. */
export function fareOf(db: Db, goods: Goods, qty: number, address: string): { fare: number; reason?: string } {
  const [province = ''] = address.split(' ')
  const reason = notServed[province]
  if (reason) return { fare: 0, reason }
  // The operation centre sends for nothing.
  if (goods.isOc === 'T') return { fare: 0 }
  const isNear = shopOf(db, ownerOf(goods))?.cityAddr.startsWith(province)
  return { fare: (isNear ? 8 : 12) + 4.5 * Math.floor((qty - 1) / piecesInParcel) }
}

export const delivery = {
  needs: [shops],
  seed(db) {
    const names = ['模具城自提点', '振安路自提点', '阳明自提点']
    db.pickupPoints = names.map((shopName, index) => {
      const town = db.towns[index === 2 ? 1 : 0]!
      return {
        id: String(701 + index),
        shopName,
        shopCode: town.path,
        shopAddrs: ['模具城A区6号', '振安东路152号', '谭家岭路30号'][index]!,
        lat: String(town.lat + 0.006 * (index + 1)),
        lng: String(town.lng - 0.004 * (index + 1)),
        usrNo: ['1101', '1001', '1102'][index]!,
        authenticationState: 10,
        state: 'T',
      }
    })
  },

  calls: answering({
    '/usrPickupPoint/selectGoodsShopPoint': ({ form, db }) => {
      const distance = ({ lat, lng }: PickupPoint) => Math.hypot(+lat - +form.lat, +lng - +form.lng)
      const listData = db.pickupPoints
        .filter(({ shopCode }) => shopCode === form.shopCode)
        .toSorted((one, other) => distance(one) - distance(other))
      return done({ listData })
    },
    '/usrPickupPoint/selectGoodsShopPointDetails': ({ form, db }) => {
      const data = db.pickupPoints.find(({ id }) => id === form.id)
      return data ? done({ data }) : refuse('自提点不存在')
    },
    '/usrShop/queryMyShop': ({ form, db }) => {
      const data = shopOf(db, form.shopId)
      return data ? done({ data }) : refuse('店铺不存在')
    },
  }),
} satisfies Area
