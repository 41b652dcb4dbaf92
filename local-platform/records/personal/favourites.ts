/*
 * Declares the table of collected records and filters it by account and kind; rows come back in
 * the order they were stored.
 */
import { accountNo, type Db } from '../../platform'

interface Favourite {
  collectionType: string
  msgId: string
  contentType: string
  companyNo: string
  usrNo: string
  createDate: number
}

declare module '../../platform' {
  interface Db {
    favourites: Favourite[]
  }
}

/** What an account has collected of a kind. */
export const favouritesOf = (db: Db, no: string, kind: string) =>
  db.favourites.filter(row => row.collectionType === kind && accountNo(row) === no)
