import type { FormOf } from '@/core/calls'
import type { Db, FieldsOf } from '../../platform'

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
