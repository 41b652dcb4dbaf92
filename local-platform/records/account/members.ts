import type { Db } from '../../platform'

interface Identities {
  usrVip?: 'T'
  usrShopUsr?: 'T'
  usrCompany?: 'T'
}

declare module '../../platform' {
  interface Db {
    /** As what a person is a member: each identity has prices of its own. */
    members: Record<string, Identities>
  }
}

export const identitiesOf = (db: Db, no: string): Identities => db.members[no] ?? {}
export const addIdentity = (db: Db, no: string, identity: keyof Identities) =>
  void (db.members[no] = { ...db.members[no], [identity]: 'T' })
