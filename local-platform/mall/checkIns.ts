/*
 * Gives an account points once per calendar day and counts how many days in a row it has come.
 * Both calls share refusalFor, so what the query announces is what the insert allows.
 */
import { fmtDate } from '@/helpers/dates'
import { accountNo, answering, done, refuse, type Area, type Platform } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { bookPoints } from '../records/points/entries'
import { day } from '../times'

declare module '../platform' {
  interface Db {
    /** Last day and length of the row of days, by the number of the person or the company. */
    checkIns: Record<string, { date: string; count: number }>
  }
}

const points = 5

/** Why an account can't check in now. */
function refusalFor({ db, now }: Platform, no: string) {
  if (!hasAccount(db, no)) return refuse('用户不存在')
  return db.checkIns[no]?.date === fmtDate(now()) ? refuse('今天已签到') : undefined
}

export const checkIns = {
  calls: answering({
    '/sysUserSign/querySysUserSign': ({ form, platform }) =>
      refusalFor(platform, accountNo(form)) ?? done({ data: { equivalent: points } }),
    '/sysUserSign/insert'({ form, db, platform }) {
      const no = accountNo(form)
      const refusal = refusalFor(platform, no)
      if (refusal) return refusal
      // One reading of the clock serves the row, the stored date and the booking, so they agree
      // even around midnight.
      const now = platform.now()
      const last = db.checkIns[no]
      // A last check-in on Monday with count 3 gives 4 on Tuesday, but 1 on Wednesday.
      const goesOn = last?.date === fmtDate(now - day)
      const count = goesOn ? last.count + 1 : 1
      db.checkIns[no] = { date: fmtDate(now), count }
      bookPoints(db, no, points, '每日签到', now)
      return done({ data: { count } })
    },
  }),
} satisfies Area
