import { sumOf } from '@/helpers/money'
import type { Db } from '../../platform'
import { ordersOf } from '../orders/order'

const deposits = ['usrCompanyMoney', 'usrCraftsmanMoney']

/** What an account has paid as the deposit of its shop; undefined without one. */
export function depositOf(db: Db, no: string) {
  const paid = deposits.flatMap(kind => ordersOf(db, no, kind)).filter(({ payDate }) => payDate !== undefined)
  return paid.length ? sumOf(...paid.map(({ amt }) => amt)) : undefined
}
