import { shopOf, shops } from '../mall/shops'
import { answering, done, refuse, type Area } from '../platform'

const grades = ['1', '2', '3', '4']

export const shopRecords = {
  needs: [shops],
  calls: answering({
    '/usrShop/insertUsrShop'({ form, db }) {
      const { shopId, profitSharingType, isLifeMall } = form
      const shop = shopOf(db, shopId)
      if (!shop) return refuse('店铺不存在')
      if (profitSharingType && !grades.includes(profitSharingType)) return refuse('门店类型不存在')
      Object.assign(shop, profitSharingType && { profitSharingType }, isLifeMall && { isLifeMall })
      return done()
    },
  }),
} satisfies Area
