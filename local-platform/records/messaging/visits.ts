/*
 * Logs visits to home pages and counts them per owner, for today and altogether.
 */
import { fmtDate } from '@/helpers/dates'
import type { Db } from '../../platform'

export interface Visit {
  id: string
  /** Whose home page it was. */
  owner: string
  userId: string
  time: number
}

declare module '../../platform' {
  interface Db {
    /** Newest first. */
    visits: Visit[]
  }
}

/**
 * An empty date lets every day through; otherwise fmtDate of the visit's time must equal it.
 */
export const visitsOf = (db: Db, owner: string, date = '') =>
  db.visits.filter(visit => visit.owner === owner && (!date || fmtDate(visit.time) === date))

/** The figures of a home page. */
export const countVisits = (db: Db, owner: string, now: number) => ({
  todayBrowse: visitsOf(db, owner, fmtDate(now)).length,
  sumBrowse: visitsOf(db, owner).length,
})

/**
 * The list's length keeps ids apart when two visits share a millisecond.
 */
export const addVisit = (db: Db, owner: string, userId: string, time: number) =>
  void db.visits.unshift({ id: `${owner}-${time}-${db.visits.length}`, owner, userId, time })
