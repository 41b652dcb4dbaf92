/*
 * Lists whom an account has blocked, with name and picture looked up afresh from each account.
 */
import { answering, done, type Area } from '../platform'
import { accountOf } from '../records/account/accounts'

export const blacklist = {
  calls: answering({
    '/usrBlackList/query'({ form: { userId, userType, blacklist: isOn }, db }) {
      const isCompany = userType === '1'
      const rows = db.blocked
        .filter(each => isOn === 'T' && each.userId === userId && accountOf(db, userId).isCompany === isCompany)
        .map(({ craftsmanId }) => {
          const { name, image } = accountOf(db, craftsmanId)
          return { craftsmanId, usrName: name, headImg: image }
        })
      // An empty list goes out as an empty text, which is also the answer when userType doesn't
      // fit the account.
      return done({ rows: rows.length ? rows : ('' as const) })
    },
  }),
} satisfies Area
