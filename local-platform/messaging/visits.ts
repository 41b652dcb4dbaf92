import { fmtDate } from '@/helpers/dates'
import { answering, page, type Area, type Db } from '../platform'
import { accountOf, chat, nicknameFor } from './chat'
import { strangers } from './strangers'

interface Visit {
  id: string
  /** Whose home page it was. */
  owner: string
  userId: string
  time: number
}

declare module '../platform' {
  interface Db {
    /** Newest first. */
    visits: Visit[]
  }
}

const day = 24 * 3_600_000

const visitsOf = (db: Db, owner: string, date = '') =>
  db.visits.filter(visit => visit.owner === owner && (!date || fmtDate(visit.time) === date))

/** The figures of a home page. */
export const countVisits = (db: Db, owner: string, now: number) => ({
  todayBrowse: visitsOf(db, owner, fmtDate(now)).length,
  sumBrowse: visitsOf(db, owner).length,
})

interface VisitForm {
  browseDate: string
  viewType: string
  page: string
}

function listVisits(db: Db, owner: string, { browseDate, viewType, ...form }: VisitForm) {
  const rows = visitsOf(db, owner, browseDate).flatMap(({ id, userId, time }) => {
    const { name, isCompany, record } = accountOf(db, userId)
    const userName = nicknameFor(db, owner, userId) || name
    return isCompany === (viewType === '2') ? { id, userId, userName, browseDate: time, ...record } : []
  })
  return page(rows, form)
}

/** Who looked at whose home page. */
export const visits = {
  needs: [chat, strangers],
  seed(db, clock) {
    const now = clock.now()
    const midnight = new Date(now).setHours(0, 0, 0, 0)
    const visitors = [
      ...db.people.slice(3).map(each => each.craftsmanId),
      ...db.companies.slice(3).map(each => each.companyId),
    ]
    const seedVisits = (owner: string, today: number, total: number, step: number): Visit[] =>
      Array.from({ length: total }, (_, index) => ({
        id: `${owner}-${total - index}`,
        owner,
        userId: visitors[(index * step) % visitors.length]!,
        time:
          index < today
            ? now - ((index + 1) * (now - midnight)) / (today + 1)
            : midnight - (index - today + 1) * 0.37 * day,
      }))
    db.visits = [...seedVisits('1001', 6, 84, 7), ...seedVisits('1002', 2, 19, 5), ...seedVisits('2001', 23, 168, 11)]
  },

  calls: answering({
    '/usrCraftsmanBrowse/query': ({ form, db }) => listVisits(db, form.craftsmanId, form),
    '/usrCompanyBrowse/query': ({ form, db }) => listVisits(db, form.companyId, form),
  }),
} satisfies Area
