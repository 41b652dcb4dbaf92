import type { ContactPackage } from '@/chain/calls'
import type { Db, Written } from '../../platform'

/** The unit of a single contact; the others are packages for a time. */
export const single = 6
export const daysOf: Record<number, number> = { 1: 365, 2: 120, 3: 30, 4: 7, 5: 1 }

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

/** The contact of somebody who looks for a job. */
export const jobSeeker: Package = { id: 21, price: 2, frequency: 1, setMealUnit: single }

export const addUnlock = (db: Db, unlock: Omit<Unlock, 'id'>) =>
  void db.unlocks.push({ id: String(9001 + db.unlocks.length), ...unlock })

/** Why a contact or a package can't be ordered so. */
export function contactFault(db: Db, form: Record<string, string>) {
  const ordered = db.contactPackages.find(({ id }) => String(id) === form.goodsNo)
  if (!ordered) return '套餐不存在'
  if (Number(form.price) !== ordered.price || form.txtQty !== '1') return '套餐价格已发生变化，请重新进入'
  const isDemand = db.demands.some(({ id }) => String(id) === form.sourceNo)
  return ordered.setMealUnit === single && !isDemand ? '采购订单不存在' : ''
}

/** The contacts that an account has opened with its packages. */
export const unlocksOf = (db: Db, no: string) => db.unlocks.filter(unlock => unlock.no === no)
