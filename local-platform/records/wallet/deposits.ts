import { sumOf } from '@/helpers/money'
import type { Db } from '../../platform'
import { payerOf } from './ledger'

const deposits = ['usrCompanyMoney', 'usrCraftsmanMoney']

/** What an account has paid as the deposit of its shop; undefined without one. */
export function depositOf(db: Db, no: string) {
  const paid = db.orders.filter(
    order => deposits.includes(order.sourceName) && payerOf(order) === no && order.payDate !== undefined,
  )
  return paid.length ? sumOf(...paid.map(({ amt }) => amt)) : undefined
}
