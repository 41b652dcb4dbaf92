import type { App } from '@/core/app'
import { rowsIn, type Page } from '@/core/reply'
import { accountOf } from '@/messaging/people/account'
import type { ReferredCompany, ReferredPerson } from './teamCalls'

/** The memberships that pay shares to those who bring others in. */
export const teams = {
  /** Those of the malls: only persons have them. */
  vip: {
    entityType: 2,
    title: '超市团队',
    member: 'VIP用户',
    /** The highest type of membership that counts as none in the team. */
    plainType: 1,
    members: 'myTeamClassList',
    income: 'teamIncomeList',
    ledger: 'vipTeam',
  },
  platform: {
    entityType: 1,
    title: '我的邀请',
    member: '会员用户',
    plainType: 0,
    members: 'myTeamInviteClassList',
    income: 'myInvitationalTeamIncomeList',
    ledger: 'memberTeam',
  },
} as const
export type TeamName = keyof typeof teams

/** Somebody who has brought in others: companies bring in companies. */
interface Leader {
  no: string
  isCompany: boolean
}

export const ownTeam = ({ me }: App, name: TeamName): Leader =>
  name === 'platform' && me.isCompany ? { no: me.companyNo, isCompany: true } : { no: me.craftsmanId, isCompany: false }

/** 1: brought in by the leader himself; 2: by one of these. */
export type Level = 1 | 2
const paths = {
  1: { person: '/usrCraftsman/queryMyTeam', company: '/usrCompany/queryMyTeam' },
  2: { person: '/usrCraftsman/queryLevelTwoMyteam', company: '/usrCompany/queryLevelTwoMyteam' },
} as const

export function memberOf(app: App, record: ReferredPerson | ReferredCompany, level: Level) {
  const { vipTypeId, peopleNumber, firstProfitSharingAmt, twoProfitSharingAmt } = record
  const amount = level === 1 ? firstProfitSharingAmt : twoProfitSharingAmt
  return {
    ...accountOf(app, record),
    isCompany: 'companyId' in record,
    vipType: Number(vipTypeId ?? 0),
    brought: peopleNumber ?? '',
    /** What he has earned the leader, as it was sent; empty for nothing. */
    amount: Number(amount) ? `+${amount}` : '',
  }
}
export type Member = ReturnType<typeof memberOf>

interface Asked {
  level: Level
  /** A part of the names; the team of a member is shown whole. */
  searchText?: string
  page: number
}

export async function readTeam(app: App, name: TeamName, { no, isCompany }: Leader, { level, ...asked }: Asked) {
  const { entityType } = teams[name]
  const form = { entityType, ...asked }
  const answer: Page<ReferredPerson | ReferredCompany> = isCompany
    ? await app.post(paths[level].company, { parentCompanyId: no, ...form })
    : await app.post(paths[level].person, { parentCraftsmanId: no, ...form })
  return { count: Number(answer.records ?? 0), rows: rowsIn(answer).map(record => memberOf(app, record, level)) }
}
