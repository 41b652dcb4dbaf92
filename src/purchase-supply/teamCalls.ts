import type { Owned, Page, Reply } from '@/core/reply'
import type { CompanyRecord, PersonRecord } from '@/messaging/people/calls'
import type { VipKind } from '@/wallet/calls'

type Amount = number | string | null

/** A company's team is made of companies, a person's of persons. */
interface Parent {
  parentCompanyId?: string
  parentCraftsmanId?: string
}

interface Referral {
  /** Missing or 0 without a membership. */
  vipTypeId?: string | null
  /** How many the member has brought in. */
  peopleNumber?: number | string | null
  /** What the leader has earned by somebody whom he, or another member, has brought in. */
  firstProfitSharingAmt?: Amount
  twoProfitSharingAmt?: Amount
}
export type ReferredPerson = PersonRecord & Referral
export type ReferredCompany = CompanyRecord & Referral

type TeamForm = Parent & { entityType: VipKind; searchText?: string; page: number }
type IncomeForm = Parent & {
  /** First day of the month. */
  orderTeamDate: string
  sourceName: 'vipOrderProfit' | 'vipOrderPlatformProfit'
}

/** What the account named has earned. */
interface Share extends Owned {
  orderNo: string
  sourceName: string
  amt: number | string
  orderDate: number | string
}

/** Null when nothing was earned. */
type ShareSum = Reply<{ data: { amt: Amount } | null }>

declare module '@/core/calls' {
  interface Calls {
    '/usrCraftsman/queryMyTeam'(form: TeamForm): Page<ReferredPerson>
    '/usrCraftsman/queryLevelTwoMyteam'(form: TeamForm): Page<ReferredPerson>
    '/usrCompany/queryMyTeam'(form: TeamForm): Page<ReferredCompany>
    '/usrCompany/queryLevelTwoMyteam'(form: TeamForm): Page<ReferredCompany>

    '/userOrder/queryMyTeamFirstLevel'(form: IncomeForm): ShareSum
    '/userOrder/queryMyTeamTwoLevel'(form: IncomeForm): ShareSum
    '/userOrder/queryMyTeamPage'(form: IncomeForm & { page: number }): Page<Share>
    '/userOrder/queryCompanyFirstLevel'(form: IncomeForm): ShareSum
    '/userOrder/queryCompanyTwoLevel'(form: IncomeForm): ShareSum
    '/userOrder/queryCompanyPage'(form: IncomeForm & { page: number }): Page<Share>
  }
}
