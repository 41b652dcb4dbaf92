import type { App } from '@/core/app'
import { userClassOf } from '@/helpers/texts'
import { partyOf } from '@/services/party'
import type { CompanyRecord, PersonRecord } from './calls'

/** A person or a company as lists show it. */
export interface Account {
  userId: string
  uName: string
  userImg: string
  /** The first two levels of its industry. */
  industry: string
}

export const twoLevels = (industry?: string | null) => userClassOf(industry).trim()

export function accountOf(app: App, record: PersonRecord | CompanyRecord): Account {
  const isCompany = 'companyId' in record
  const { no, name, picture } = partyOf(app, isCompany ? { usrCompany: record } : { usrCraftsman: record })
  const industry = isCompany ? record.industryTypeName : record.mainBusiness
  return { userId: no, uName: name, userImg: picture, industry: twoLevels(industry) }
}
