import { answering, done, type Area } from '../platform'
import { accountOf, chat } from './chat'
import { strangers } from './strangers'

declare module '../platform' {
  interface Db {
    /** Who wants to hear nothing of whom. */
    blocked: { userId: string; craftsmanId: string }[]
  }
}

export const blacklist = {
  needs: [chat, strangers],
  seed(db) {
    const block = (userId: string, ...others: string[]) => others.map(craftsmanId => ({ userId, craftsmanId }))
    db.blocked = [
      ...block('1001', '1303', '1313', '1314', '1309', '1316', '1302', '1307', '1315', '1319', '1320', '1323', '1325'),
      ...block('1001', '1306', '1310', '1312', '1317', '1321', '1324'),
      ...block('2001', '2314', '2308', '2311', '2305'),
    ]
  },
  calls: answering({
    '/usrBlackList/query'({ form: { userId, userType, blacklist: isOn }, db }) {
      const isCompany = userType === '1'
      const rows = db.blocked
        .filter(each => isOn === 'T' && each.userId === userId && accountOf(db, userId).isCompany === isCompany)
        .map(({ craftsmanId }) => {
          const { name, image } = accountOf(db, craftsmanId)
          return { craftsmanId, usrName: name, headImg: image }
        })
      return done({ rows: rows.length ? rows : ('' as const) })
    },
  }),
} satisfies Area
