import { createHmac } from 'node:crypto'
import type { Caller, Db, Device } from '../platform'
import { companiesOf } from '../records/account/accounts'

/** It proves itself by the password, so it outlives a restart of the platform and ends with a password set elsewhere. */
export function sessionOf(db: Db, craftsmanId: string) {
  const password = db.passwords[craftsmanId]
  return password ? `${craftsmanId}.${createHmac('sha256', password).update(craftsmanId).digest('hex')}` : ''
}

/** Whether an account was signed in on a device: its owner is no visitor, also once the session has ended. */
export function wasSignedIn({ session }: Device, db: Db, no: string) {
  const [craftsmanId = ''] = session.split('.')
  return no !== '' && (no === craftsmanId || companiesOf(db, craftsmanId).some(({ companyId }) => companyId === no))
}

/** A call is made in the name of an account, but nobody is signed in, or no longer. */
export class NotSignedIn extends Error {}

export const callerOn = (device: Device, db: Db, actsFor = (_no: string) => false): Caller => ({
  get craftsmanId() {
    const [craftsmanId = ''] = device.session.split('.')
    return device.session && device.session === sessionOf(db, craftsmanId) ? craftsmanId : ''
  },
  get companies() {
    return companiesOf(db, this.craftsmanId).map(({ companyId }) => companyId)
  },
  owns(no) {
    if (!this.craftsmanId && actsFor(no)) throw new NotSignedIn()
    return no !== '' && (no === this.craftsmanId || this.companies.includes(no))
  },
  signIn(craftsmanId) {
    device.session = sessionOf(db, craftsmanId)
  },
  endSession() {
    device.session = `${this.craftsmanId}.ended`
  },
})
