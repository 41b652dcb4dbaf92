import { fmtDate } from '@/helpers/dates'
import { accounts, findPerson } from '../account/accounts'
import { answering, done, refuse, type Area, type Call } from '../platform'

declare module '../platform' {
  interface Db {
    /** Last day and length of the row of days, by the number of the person or the company. */
    checkIns: Record<string, { date: string; count: number }>
  }
}

const day = 86_400_000
const points = 5

const ownerOf = ({ form }: Call) => form.companyNo || form.userNo || ''
const isDue = (call: Call) => call.db.checkIns[ownerOf(call)]?.date !== fmtDate(call.platform.now())

export const checkIns = {
  needs: [accounts],
  seed(db, platform) {
    db.checkIns = { 1001: { date: fmtDate(platform.now() - day), count: 3 } }
    findPerson(db, '1001')!.integral = 260
  },

  calls: answering({
    '/sysUserSign/querySysUserSign': call =>
      isDue(call) ? done({ data: { equivalent: points } }) : refuse('今天已签到'),
    '/sysUserSign/insert'(call) {
      const { db, platform } = call
      if (!isDue(call)) return refuse('今天已签到')
      const last = db.checkIns[ownerOf(call)]
      const goesOn = last?.date === fmtDate(platform.now() - day)
      const count = goesOn ? last.count + 1 : 1
      db.checkIns[ownerOf(call)] = { date: fmtDate(platform.now()), count }
      const person = findPerson(db, ownerOf(call))
      if (person) person.integral = Number(person.integral ?? 0) + points
      return done({ data: { count } })
    },
    /** Membership of the malls; a person's identities tell it. */
    '/usrVip/queryUsrVipState': ({ form, db, platform }) =>
      db.members[form.craftsmanId]?.usrVip === 'T'
        ? done({ data: { endDate: platform.now() + 200 * day } })
        : refuse('尚未开通', 2),
  }),
} satisfies Area
