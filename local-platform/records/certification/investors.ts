import type { InvestorProfile } from '@/certification/calls'
import type { Db, Written } from '../../platform'

export interface Investor extends Written<InvestorProfile> {
  /** 1: an institution. */
  organType: 0 | 1
  companyNo?: string
  craftsmanId?: string
  listCase: Written<NonNullable<InvestorProfile['listCase']>>
  listTeam: Written<NonNullable<InvestorProfile['listTeam']>>
}

declare module '../../platform' {
  interface Db {
    investors: Investor[]
  }
}

export const ownerOf = ({ companyNo, craftsmanId }: { companyNo?: string; craftsmanId?: string }) =>
  companyNo || craftsmanId
export const findInvestor = (db: Db, owner: Parameters<typeof ownerOf>[0]) =>
  db.investors.find(investor => ownerOf(investor) === ownerOf(owner))
