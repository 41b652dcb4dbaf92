import type { Db } from '../../platform'
import { ordersOf } from '../orders/order'

/** The order that has paid for a contact, or for something else of a record. */
export const paidOrder = (db: Db, no: string, sourceName: string, sourceNo: string) =>
  ordersOf(db, no, sourceName).find(order => String(order.sourceNo) === sourceNo && order.payDate !== undefined)
