import { freeTemplateOf } from '../mall/goods'
import { shops } from '../mall/shops'
import { answering, done, page, refuse, type Area } from '../platform'

interface FareTemplate {
  id: string
  /** The merchant's number. */
  owner: string
  templateName: string
  /** Where the goods are sent from. */
  shopAddr: string
}

declare module '../platform' {
  interface Db {
    fareTemplates: FareTemplate[]
  }
}

export const fareTemplates = {
  needs: [shops],
  seed(db) {
    db.fareTemplates = db.shops.flatMap(({ shopId, cityAddr }) =>
      ['包邮模板', '华东华南包邮', '重货按件计费'].map((templateName, index) => ({
        id: String(Number(freeTemplateOf(shopId)) + index),
        owner: shopId,
        templateName,
        shopAddr: cityAddr,
      })),
    )
  },
  calls: answering({
    '/usrFareTemplate/query'({ form, db }) {
      const rows = db.fareTemplates.filter(({ owner }) => owner === (form.companyNo || form.usrNo))
      return form.page ? page(rows, form) : done({ rows, records: rows.length })
    },
    '/usrFareTemplate/queryDetails'({ form, db }) {
      const data = db.fareTemplates.find(({ id }) => id === form.id)
      return data ? done({ data }) : refuse('模板不存在')
    },
  }),
} satisfies Area
