import type { Db } from '../../platform'

interface Agreement {
  id: number
  moduleNo: string
  moduleName: string
  /** Markup. */
  agreement: string
  price?: number
  /** The number under which a list of agreements is asked for. */
  group?: string
}

declare module '../../platform' {
  interface Db {
    agreements: Agreement[]
  }
}

/** Those that are asked for under one number. */
export const agreementsIn = (db: Db, group: string) => db.agreements.filter(agreement => agreement.group === group)
