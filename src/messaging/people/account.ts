import type { App } from '@/core/app'
import { userClassOf } from '@/helpers/texts'
import { pictureOf } from '../faces'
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
  if ('companyId' in record) {
    const { companyId, companyNameCn, companyLogo, industryTypeName } = record
    return {
      userId: companyId,
      uName: companyNameCn,
      userImg: pictureOf(app, true, companyLogo),
      industry: twoLevels(industryTypeName),
    }
  }
  const { craftsmanId, usrName, headImg, mainBusiness } = record
  return {
    userId: craftsmanId,
    uName: usrName,
    userImg: pictureOf(app, false, headImg),
    industry: twoLevels(mainBusiness),
  }
}
