/*
 * Decides who may see the contact behind a record and builds the publisher's block that includes
 * it.
 */
import type { Caller, Db } from '../platform'
import { findCompany, findPerson } from '../records/account/accounts'
import { papersOf } from '../records/certification/certificates'
import { paidOrder } from '../records/orders/order'
import { publisherProfile } from '../records/projects/publishers'

/** Its publisher, and whoever has paid for it, may see the contact behind a record. */
export const mayReach = (db: Db, caller: Caller, owner: string, sold: 'userProject' | 'investment', id: string) =>
  caller.owns(owner) ||
  [caller.craftsmanId, ...caller.companies].some(no => no !== '' && paidOrder(db, no, sold, id) !== undefined)

/** Who published a record, with his contact. */
export function reachablePublisher(db: Db, no: string) {
  // The profile tells whether the number is a company's or a person's; with neither, the result is
  // empty.
  const { usrCompany, usrCraftsman } = publisherProfile(db, no)
  if (usrCompany) {
    // The contact person falls back to the name of the company's owner when linker is missing.
    const { linker, craftsmanId, phone = '', email = '' } = findCompany(db, no)!
    return { usrCompany: { ...usrCompany, linker: linker ?? findPerson(db, craftsmanId)?.usrName, phone, email } }
  }
  if (!usrCraftsman) return {}
  // Here || is used, so an empty realName falls back to usrName too.
  const { usrName, usrTel, email = '' } = findPerson(db, no)!
  return { usrCraftsman: { ...usrCraftsman, realName: papersOf(db, no)?.realName || usrName, usrTel, email } }
}
