import type { FormOf } from '@/core/calls'
import type { Db, FieldsOf, Platform } from '../../platform'
import { day } from '../../times'
import { ordersOf, type Order } from '../orders/order'
import { daysOf, single } from './packages'

export type DemandFields = FieldsOf<FormOf<'/userPurchaseOrders/insert'>>
type Entered = Omit<
  DemandFields,
  'id' | 'companyNo' | 'craftsmanId' | 'endDate' | 'terminalType' | 'upd_file_Bp' | 'upd_file_image'
>

export interface Demand extends Entered {
  id: number
  owner: string
  endDate: number
  createDate: number
  state: 'T' | 'F'
  browseQty: number
  /** Contacts sold before the ledger began. */
  soldBefore: number
  /** Further documents, joined by commas. */
  pdf: string
}

declare module '../../platform' {
  interface Db {
    demands: Demand[]
    /** Deleted by their publishers; who has bought their contacts still finds them. */
    oldDemands: Demand[]
  }
}

export const demandsOf = (db: Db, no: string) => db.demands.filter(({ owner }) => owner === no)

/** Also one that its publisher has deleted. */
export function keptDemand(db: Db, id: number) {
  const old = db.oldDemands.find(demand => demand.id === id)
  return { demand: old ?? db.demands.find(demand => demand.id === id)!, isDeleted: old !== undefined }
}

/** What its contacts, and packages of them, are ordered as. */
export const entity = 'userPurchaseOrders'
const isPaid = ({ sourceName, state }: Order) => sourceName === entity && state > 0 && state !== 35
export const paidBy = (db: Db, no: string) => ordersOf(db, no, entity).filter(isPaid)
export const packageOf = (db: Db, order: Order) =>
  db.contactPackages.find(({ id }) => String(id) === String(order.goodsNo))

/** The packages of an account that still run, those with uses left first. */
export const holdingsOf = ({ db, now }: Platform, no: string) =>
  paidBy(db, no)
    .flatMap(order => {
      const { setMealUnit = single, frequency = 0 } = packageOf(db, order) ?? {}
      const isRunning = Number(order.payDate) + (daysOf[setMealUnit] ?? 0) * day > now()
      const spent = db.unlocks.filter(({ holdingId }) => holdingId === order.orderId).length
      return isRunning ? [{ id: order.orderId, frequency: frequency - spent }] : []
    })
    .toSorted((one, other) => other.frequency - one.frequency)

/** How often the contact behind a demand was bought, or opened with a package. */
export const contactSales = (db: Db, { id, soldBefore }: Demand) =>
  soldBefore +
  db.orders.filter(order => isPaid(order) && String(order.sourceNo) === String(id)).length +
  db.unlocks.filter(({ demandId }) => demandId === id).length
