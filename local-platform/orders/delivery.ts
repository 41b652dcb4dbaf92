import { answering, done, refuse, type Area } from '../platform'
import { findGoods } from '../records/mall/goods'
import { shopOf } from '../records/mall/shops'
import type { PickupPoint } from '../records/orders/delivery'
import { fareOf } from '../records/shop/freight'

export const delivery = {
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
