import type { Db } from './platform'

declare module './platform' {
  interface Db {
    lastNumber: number
  }
}

/** A number that no record has had yet, also none that was deleted: what others left on that one isn't the new one's. */
export const newNumber = (db: Db) => ++db.lastNumber
