import type { PickupPoint as ChosenPoint } from '@/orders/calls'
import type { Db } from '../../platform'
import { applicationStates, type ApplicationState } from '../../reviews'

/** The record usrPickupPoint. */
export interface PickupPoint extends ChosenPoint {
  /** Who keeps it: a person's number. */
  usrNo: string
  authenticationState: ApplicationState
  /** Why it was rejected; several reasons are joined by ",,". */
  causeOfFailure?: string
  shopImage?: string
  /** "T" while it is open. */
  state: 'T' | 'F'
}

declare module '../../platform' {
  interface Db {
    pickupPoints: PickupPoint[]
  }
}

export const findPickupPoint = (db: Db, id: string) => db.pickupPoints.find(point => point.id === id)
/** Those of a region that were approved, and are open unless closed ones are wanted, too. */
export const pickupPointsIn = (db: Db, region: string, state = '') =>
  db.pickupPoints.filter(
    point =>
      point.authenticationState === applicationStates.passed &&
      point.shopCode === region &&
      (!state || point.state === state),
  )
