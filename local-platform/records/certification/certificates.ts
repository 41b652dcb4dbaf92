import type { Db } from '../../platform'
import { findPerson } from '../account/accounts'

/** What a person has shown. */
interface IdentityCard {
  realName: string
  userCardid: string
  /** Why it was refused; several reasons are joined by ",,". */
  reason?: string
}

interface CompanyCertificate {
  station: { auditState: '0' | '1' | '2'; papersType: string; papersNum: string; reason?: string }
  /** Numbers of the legal representative, which visitors don't see. */
  legal: { papersNum: string; ownerTelphone: string }
}

declare module '../../platform' {
  interface Db {
    /** By the numbers of persons and of companies. */
    identityCards: Record<string, IdentityCard>
    companyCertificates: Record<string, CompanyCertificate>
  }
}

export const papersOf = (db: Db, no: string) => db.identityCards[no]
export const certificateOf = (db: Db, no: string) => db.companyCertificates[no]

/** Whether a certificate was granted: only who has one may apply for more. */
export const isCertified = (db: Db, no: string) =>
  (findPerson(db, no)?.auditState ?? certificateOf(db, no)?.station.auditState) === '1'
