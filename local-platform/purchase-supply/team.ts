import { findCompany, findPerson } from '../account/accounts'
import type { Membership } from '../messaging/cards'
import type { Order } from '../orders/order'
import type { Db } from '../platform'
import { payerOf } from '../wallet/ledger'

/** An application as salesman has no leader. */
export const noLeader = '-1'
export const shareName = 'userPurchaseOrdersVip'

/** A place in a team that was taken. */
export const isPlace = ({ parentTypeId, state }: Membership) => parentTypeId !== noLeader && state === 2

export const membersOf = (db: Db, leader: string) =>
  db.memberships.filter(each => isPlace(each) && each.parentTypeId === leader)

/** Who leads the team that an account is in, if any: he has a share in what it pays for contacts. */
export const leaderOf = (db: Db, no: string) =>
  db.memberships.find(each => isPlace(each) && each.memberNo === no)?.parentTypeId

export const applicationOf = (db: Db, no: string) =>
  db.memberships.find(each => each.parentTypeId === noLeader && each.memberNo === no)

/** What an account has ordered of contacts and their packages. */
export const contactOrdersOf = (db: Db, no: string) =>
  db.orders.filter((order: Order) => order.sourceName === 'userPurchaseOrders' && payerOf(order) === no)

/** An account as its record embeds it. */
export function embedded(db: Db, no: string) {
  const company = findCompany(db, no)
  if (company) return { usrCompany: { companyNameCn: company.companyNameCn, companyLogo: company.companyLogo } }
  const { usrName, headImg } = findPerson(db, no)!
  return { usrCraftsman: { usrName, headImg } }
}
