import { answering, done, type Area } from '../platform'
import { findCompany, findPerson, seen } from '../records/account/accounts'
import { goodsOnSale } from '../records/mall/goods'
import { nicknameFor } from '../records/messaging/friends'
import { countVisits } from '../records/messaging/visits'
import { shopOf } from '../records/shop/shops'

const jobSite = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>招聘网</title><body style="font:16px sans-serif;padding:24px"><h1 style="font-size:20px">模具人才网</h1><p>这里是外部招聘网站。</p>`

export const homes = {
  calls: answering({
    '/y1001Usr/queryEnterpriseContact'({ form: { craftsmanId, userId }, db, platform }) {
      const person = findPerson(db, craftsmanId)
      if (!person) return null
      return {
        ...seen(person),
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
      const owner = form.companyNo || form.usrNo
      return done({ listData: goodsOnSale(db, owner).slice(0, 9), data: { usrShop: shopOf(db, owner) ?? null } })
    },
  }),

  pages: {
    '/jobs/': () => jobSite,
  },
} satisfies Area
