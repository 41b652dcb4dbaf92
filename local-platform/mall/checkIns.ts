import { fmtDate } from '@/helpers/dates'
import { answering, done, refuse, type Area, type Call } from '../platform'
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

const ownerOf = ({ form }: Call) => form.companyNo || form.userNo || ''

/** Why the owner can't check in now. */
function refusalFor(call: Call) {
  const { db, platform } = call
  if (!hasAccount(db, ownerOf(call))) return refuse('用户不存在')
  return db.checkIns[ownerOf(call)]?.date === fmtDate(platform.now()) ? refuse('今天已签到') : undefined
}

export const checkIns = {
  calls: answering({
    '/sysUserSign/querySysUserSign': call => refusalFor(call) ?? done({ data: { equivalent: points } }),
    '/sysUserSign/insert'(call) {
      const { db, platform } = call
      const refusal = refusalFor(call)
      if (refusal) return refusal
      const last = db.checkIns[ownerOf(call)]
      const goesOn = last?.date === fmtDate(platform.now() - day)
      const count = goesOn ? last.count + 1 : 1
      db.checkIns[ownerOf(call)] = { date: fmtDate(platform.now()), count }
      bookPoints(db, ownerOf(call), points, '每日签到', platform.now())
      return done({ data: { count } })
    },
  }),
} satisfies Area
