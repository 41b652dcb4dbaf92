import type { Db } from '../../platform'

/** A partnership in purchases that somebody was asked for, or an application as salesman. */
interface Membership {
  id: string
  /** Who has asked; -1 for a salesman. */
  parentTypeId: string
  memberNo: string
  /** 1 in review, 2 agreed, 3 refused. */
  state: 1 | 2 | 3
  createDate: number
  /** Several reasons are joined by ",,". */
  refuseReason?: string
}

declare module '../../platform' {
  interface Db {
    memberships: Membership[]
  }
}

/** An application as salesman has no leader. */
export const noLeader = '-1'

export const findMembership = (db: Db, leader: string, no: string, state: Membership['state']) =>
  db.memberships.find(each => each.parentTypeId === leader && each.memberNo === no && each.state === state)

export const addMembership = (db: Db, membership: Omit<Membership, 'id'>) =>
  void db.memberships.push({ id: String(db.memberships.length + 1), ...membership })

/** A place in a team that was taken. */
export const isTeamPlace = ({ parentTypeId, state }: Membership) => parentTypeId !== noLeader && state === 2

export const membersOf = (db: Db, leader: string) =>
  db.memberships.filter(each => isTeamPlace(each) && each.parentTypeId === leader)

/** Who leads the team that an account is in, if any: he has a share in what it pays for contacts. */
export const leaderOf = (db: Db, no: string) =>
  db.memberships.find(each => isTeamPlace(each) && each.memberNo === no)?.parentTypeId

export const applicationOf = (db: Db, no: string) =>
  db.memberships.find(each => each.parentTypeId === noLeader && each.memberNo === no)
