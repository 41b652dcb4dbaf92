/*
 * Answers two questions a buyer has before ordering: what the freight of goods to an address
 * costs, and which pick-up points of a shop there are, one by one or nearest first.
 */
import { answering, done, refuse, type Area } from '../platform'
import { findGoodsByNo } from '../records/mall/goods'
import { fareOf } from '../records/shop/freight'
import { findPickupPoint, pickupPointsIn, type PickupPoint } from '../records/shop/pickupPoints'

export const delivery = {
  calls: answering({
    '/usrFareTemplate/orderUsrFareTemplateOne'({ form, db }) {
      const goods = findGoodsByNo(db, form.goodsNo)
      if (!goods) return refuse('7', 7)
      const { fare, reason } = fareOf(db, goods, Number(form.qty), form.addr, form.price || undefined)
      if (reason) return refuse(reason, 2)
      // A fare of 0 takes the plain done() answer; other fares go out as text in msg, so 8 becomes
      // "8".
      return fare ? { code: 0, msg: String(fare) } : done()
    },
    '/usrPickupPoint/selectGoodsShopPoint'({ form, db }) {
      // This is a distance in degrees on a flat plane, so it serves to rank points, not as a
      // length.
      const distance = ({ lat, lng }: PickupPoint) => Math.hypot(+lat - +form.lat, +lng - +form.lng)
      const listData = pickupPointsIn(db, form.shopCode, form.state).sort(
        (one, other) => distance(one) - distance(other),
      )
      return done({ listData })
    },
    '/usrPickupPoint/selectGoodsShopPointDetails'({ form, db }) {
      const data = findPickupPoint(db, form.id)
      return data ? done({ data }) : refuse('自提点不存在')
    },
  }),
} satisfies Area
