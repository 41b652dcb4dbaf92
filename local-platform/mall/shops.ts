/*
 * Looks up shops by their owner's number, towns by their place and a person's identities. It only
 * reads, and a missing record becomes either null or a refusal, depending on the call.
 */
import { answering, done, refuse, type Area } from '../platform'
import { findPerson } from '../records/account/accounts'
import { townAt } from '../records/mall/towns'
import { shopOf } from '../records/shop/shops'
import { identitiesOf } from '../records/wallet/memberships'

/** Shops and operation centres, as their visitors find them. */
export const shops = {
  calls: answering({
    '/usrShop/queryInvoiceType': ({ form, db }) => done({ data: shopOf(db, form.shopId) ?? null }),
    '/usrShop/queryMyShop'({ form, db }) {
      const data = shopOf(db, form.shopId)
      return data ? done({ data }) : refuse('店铺不存在')
    },
    '/usrShop/selectOperationsCenter'({ form, db }) {
      // The town knows its centre by the number of a shop's owner; without such a shop the answer
      // is null. The longitude is called lng here, but lon in getAddress.
      const centre = shopOf(db, townAt(db, form.lat, form.lng).centre)
      return done({ data: centre ? { shopId: centre.shopId, shopName: centre.shopName } : null })
    },
    '/sysLuck/getAddress': ({ form, db }) => done({ msg: townAt(db, form.lat, form.lon).name }),
    '/usrCraftsman/selectUserIdentity': ({ form, db }) =>
      findPerson(db, form.userNo) ? done({ map: identitiesOf(db, form.userNo) }) : refuse('用户不存在'),
  }),
} satisfies Area
