import type { ContactPackage } from '@/chain/calls'
import type { Db, Platform, Written } from '../../platform'
import { day, unitDays } from '../../times'
import { ordersOf, type Order } from '../orders/order'
import type { Demand } from './demands'

export interface Package extends Written<ContactPackage> {
  setMealUnit: number
}

/** A contact that was opened by a use of a package. */
export interface Unlock {
  id: string
  /** The viewer. */
  no: string
  demandId: number
  /** The order of the package that a use was taken from. */
  holdingId: string
  time: number
  /** The viewer has taken it from his records. */
  isHidden?: boolean
}

declare module '../../platform' {
  interface Db {
    contactPackages: Package[]
    unlocks: Unlock[]
  }
}

/** The unit of one contact that is sold by itself; the others are packages for a time. */
export const singleContact = 6

/** The contact of somebody who looks for a job. */
export const jobSeekerContact: Package = { id: 21, price: 2, frequency: 1, setMealUnit: singleContact }

/** What the contacts behind demands, and packages of them, are ordered as. */
export const contactEntity = 'userPurchaseOrders'

/** Why a contact or a package can't be ordered so. */
export function contactFault(db: Db, form: Record<string, string>) {
  const ordered = db.contactPackages.find(({ id }) => String(id) === form.goodsNo)
  if (!ordered) return '套餐不存在'
  if (Number(form.price) !== ordered.price || form.txtQty !== '1') return '套餐价格已发生变化，请重新进入'
  const isDemand = db.demands.some(({ id }) => String(id) === form.sourceNo)
  return ordered.setMealUnit === singleContact && !isDemand ? '采购订单不存在' : ''
}

const isPaid = ({ sourceName, state }: Order) => sourceName === contactEntity && state > 0 && state !== 35
const paidBy = (db: Db, no: string) => ordersOf(db, no, contactEntity).filter(isPaid)
const packageOf = (db: Db, order: Order) => db.contactPackages.find(({ id }) => String(id) === String(order.goodsNo))

/** Whether an account has bought the contact behind a demand by itself. */
export const hasBoughtContact = (db: Db, no: string, { id }: Demand) =>
  paidBy(db, no).some(
    order => packageOf(db, order)?.setMealUnit === singleContact && String(order.sourceNo) === String(id),
  )

/** The packages of an account that still run, those with uses left first. */
export const runningPackages = ({ db, now }: Platform, no: string) =>
  paidBy(db, no)
    .flatMap(order => {
      const { setMealUnit = singleContact, frequency = 0 } = packageOf(db, order) ?? {}
      const isRunning = Number(order.payDate) + (unitDays[setMealUnit] ?? 0) * day > now()
      const spent = db.unlocks.filter(({ holdingId }) => holdingId === order.orderId).length
      return isRunning ? [{ id: order.orderId, frequency: frequency - spent }] : []
    })
    .toSorted((one, other) => other.frequency - one.frequency)

export const addUnlock = (db: Db, unlock: Omit<Unlock, 'id'>) =>
  void db.unlocks.push({ id: String(9001 + db.unlocks.length), ...unlock })
/** The contacts that an account has opened with its packages. */
export const unlocksOf = (db: Db, no: string) => db.unlocks.filter(unlock => unlock.no === no)

/** How often the contact behind a demand was bought, or opened with a package. */
export const contactSales = (db: Db, { id, soldBefore }: Demand) =>
  soldBefore +
  db.orders.filter(order => isPaid(order) && String(order.sourceNo) === String(id)).length +
  db.unlocks.filter(({ demandId }) => demandId === id).length
