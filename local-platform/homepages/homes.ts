/*
 * Answers the calls for the head of a home page by joining records kept elsewhere: the account,
 * the nickname that the visitor userId has for its owner, and the counted visits. It reads the
 * records and changes none itself.
 */
import { accountNo, answering, done, type Area } from '../platform'
import { asSeen, findCompany, findPerson } from '../records/account/accounts'
import { goodsOnSale } from '../records/mall/goods'
import { nicknameFor } from '../records/messaging/friends'
import { countVisits } from '../records/messaging/visits'
import { shopOf } from '../records/shop/shops'

/** What home pages show of their owners. */
export const homes = {
  calls: answering({
    '/y1001Usr/queryEnterpriseContact'({ form: { craftsmanId, userId }, db, platform }) {
      const person = findPerson(db, craftsmanId)
      if (!person) return null
      // Later spreads and fields win over earlier ones, so contactNumber here replaces any that
      // asSeen gives; an empty one falls back to usrTel.
      return {
        ...asSeen(person),
        nickname: nicknameFor(db, userId, craftsmanId),
        contactNumber: person.contactNumber || person.usrTel,
        ...countVisits(db, craftsmanId, platform.now()),
      }
    },
    '/y1001/queryEnterpriseContact'({ form: { companyNo, userId }, db, platform }) {
      const company = findCompany(db, companyNo)
      const nickname = nicknameFor(db, userId, companyNo)
      return company ? { ...company, nickname, ...countVisits(db, companyNo, platform.now()) } : null
    },
    '/yUsr1014/selectPromotionState'({ form, db }) {
      const owner = accountNo(form)
      // At most nine goods go out, and an owner without a shop gets usrShop null.
      return done({ listData: goodsOnSale(db, owner).slice(0, 9), data: { usrShop: shopOf(db, owner) ?? null } })
    },
  }),
} satisfies Area
