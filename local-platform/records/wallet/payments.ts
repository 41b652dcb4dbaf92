import type { Db } from '../../platform'
import { payerOf } from './ledger'

/** The order that has paid for a contact, or for something else of a record. */
export const paidOrder = (db: Db, no: string, sourceName: string, sourceNo: string) =>
  db.orders.find(
    order =>
      payerOf(order) === no &&
      order.sourceName === sourceName &&
      String(order.sourceNo) === sourceNo &&
      order.payDate !== undefined,
  )
