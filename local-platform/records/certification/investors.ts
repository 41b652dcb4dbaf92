/*
 * Adds investors to the database and finds them by account or by kind and state.
 */
import type { InvestorProfile } from '@/certification/calls'
import { accountNo, type Db, type Written } from '../../platform'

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

export const findInvestor = (db: Db, no: string) => db.investors.find(investor => accountNo(investor) === no)
/**
 * Both filters are strings while organType is a number, hence the conversion: '1' finds
 * institutions. Without a match the list is empty.
 */
export const investorsIn = (db: Db, organType: string, state: string) =>
  db.investors.filter(each => String(each.organType) === organType && String(each.authenticationState) === state)
