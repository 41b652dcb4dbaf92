import { amountOf, sumOf } from '@/helpers/money'
import type { FreightRule } from '@/shop/freight/rules'
import { findGoods, type Goods } from '../mall/goods'
import { shopOf, shops } from '../mall/shops'
import { answering, done, refuse, type Area, type Db } from '../platform'

/** The record usrPickupPoint. */
export interface PickupPoint {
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
  /** Why it was rejected; several reasons are joined by ",,". */
  causeOfFailure?: string
  shopImage?: string
  /** "T" while it is open. */
  state: 'T' | 'F'
}

declare module '../platform' {
  interface Db {
    pickupPoints: PickupPoint[]
  }
}

/** What the pieces of a goods cost that are sent together. */
function postageOf(rule: FreightRule, qty: number, amount: number) {
  const isEnough = rule.isInclPostageByifType === '1' ? qty >= Number(rule.pieceNo) : amount >= Number(rule.amount)
  if (rule.isInclPostageByif === 'T' && isEnough) return 0
  const further = Math.max(0, qty - Number(rule.firstPiece))
  const steps = Number(rule.secondPiece) && Math.ceil(further / Number(rule.secondPiece))
  return sumOf(rule.firstAmount, amountOf(rule.secondAmount, steps))
}

/**
 * What express costs to an address, or why the goods aren't sent there, by the goods' freight template. Who asks without
 * a price is answered for the lowest one.
 */
export function fareOf(
  db: Db,
  goods: Goods,
  qty: number,
  address: string,
  price: number | string = goods.shopPrice,
): { fare: number; reason?: string } {
  const template = db.fareTemplates.find(({ id }) => id === goods.templateId)
  const rule = template?.rules.find(({ region }) => region.split('、').some(name => address.startsWith(name)))
  if (!rule || rule.carryWay === '4') return { fare: 0, reason: rule?.cause ?? '7' }
  return { fare: rule.carryWay === '1' ? 0 : postageOf(rule, qty, amountOf(price, qty)) }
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
        lat: String(town.lat + 0.02 * (index + 1)),
        lng: String(town.lng - 0.012 * (index + 1)),
        usrNo: ['1101', '1001', '1102'][index]!,
        authenticationState: 10,
        state: 'T',
      }
    })
  },

  calls: answering({
    '/usrFareTemplate/orderUsrFareTemplateOne'({ form, db }) {
      const goods = findGoods(db, '', form.goodsNo)
      if (!goods) return refuse('7', 7)
      const { fare, reason } = fareOf(db, goods, Number(form.qty), form.addr, form.price || undefined)
      if (reason) return refuse(reason, 2)
      return fare ? { code: 0, msg: String(fare) } : done()
    },
    '/usrPickupPoint/selectGoodsShopPoint': ({ form, db }) => {
      const distance = ({ lat, lng }: PickupPoint) => Math.hypot(+lat - +form.lat, +lng - +form.lng)
      const listData = db.pickupPoints
        .filter(({ authenticationState, state }) => authenticationState === 10 && (!form.state || state === form.state))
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
