/** The record usrPickupPoint. */
export interface PickupPoint {
  id: string
  shopName: string
  /** Its region, as in the shops' cityAddr. */
  shopCode: string
  shopAddrs: string
  lat: string
  lng: string
  /** Who keeps it: a person's number. */
  usrNo: string
  /** The application: 0 rejected, 5 under review, 10 approved. */
  authenticationState: 0 | 5 | 10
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
