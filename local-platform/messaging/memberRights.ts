/*
 * Spends one use of a monthly member right, provided the account exists, its membership has not
 * run out and the month's quota is not used up. Each of these refusals has its own code.
 */
import { fmtDate } from '@/helpers/dates'
import { accountNo, answering, done, refuse, type Area } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { untilOf } from '../records/wallet/memberships'

declare module '../platform' {
  interface Db {
    /** How often members have used a right, by month. */
    rightUses: { userNo: string; menNo: string; month: string; count: number }[]
  }
}

/** How often a month members may ask for a friendship, and phone somebody. */
const quotas: Record<string, number> = { appUsr0049: 5, appUsr0050: 10 }

export const memberRights = {
  calls: answering({
    '/usrVipAccredit/useUsrVipAccredit'({ form, db, platform }) {
      const { menNo, entityType } = form
      const userNo = accountNo(form)
      const quota = quotas[menNo]
      if (!hasAccount(db, userNo) || !quota || entityType !== '1') return refuse('操作失败', 9)
      const end = untilOf(db, '1')[userNo]
      if (!end) return refuse('未开通会员', 0)
      if (end < platform.now()) return refuse('会员已过期', 3)

      const month = fmtDate(platform.now()).slice(0, 7)
      // A new month finds no entry and starts again from 0. With a quota of 5, counts 0 to 4 pass
      // and the sixth call is refused without being counted.
      let uses = db.rightUses.find(each => each.userNo === userNo && each.menNo === menNo && each.month === month)
      if (!uses) db.rightUses.push((uses = { userNo, menNo, month, count: 0 }))
      if (uses.count >= quota) return refuse('本月次数已用完', 2)
      uses.count++
      return done()
    },
  }),
} satisfies Area
