/*
 * Names the seeded accounts by role and turns a role into the local storage entries of somebody
 * signed in as it. The values are read from the records of the given database, so they show its
 * state at that moment, and the person of the role must exist there. The list of accounts at the
 * end is only text for people to read.
 */
import { userClassOf } from '@/helpers/texts'
import type { Db } from './platform'
import { findCompany, findPerson } from './records/account/accounts'

/** The seeded accounts, as the README lists them: a person, or a company of that person. */
export const roles = {
  buyer: { person: '1001' },
  friend: { person: '1002' },
  fresh: { person: '1003' },
  company: { person: '1001', company: '2001' },
  companyTwo: { person: '1001', company: '2002' },
  companyThree: { person: '1001', company: '2003' },
  /** Its site isn't complete yet. */
  companyNew: { person: '1002', company: '2004' },
} satisfies Record<string, { person: string; company?: string }>

export type Role = keyof typeof roles

/** What sign-in and the identity choice leave in local storage. */
export function identityKeys(db: Db, role: Role): Record<string, string> {
  // The roles keep their exact shapes, and some have no company, so the cast is needed to read
  // that field from any of them.
  const { person: personNo, company: companyNo } = roles[role] as { person: string; company?: string }
  const person = findPerson(db, personNo)!
  // When no company is found, Version is '0' and the company's keys are left out altogether, not
  // set to empty values.
  const company = findCompany(db, companyNo ?? '')
  // The company's industry goes before the person's own business when the class is chosen.
  const industry = company?.industryTypeName ?? person.mainBusiness
  return {
    craftsmanId: person.craftsmanId,
    usrName: person.usrName,
    usrTel: person.usrTel,
    headImg: person.headImg,
    parentId: person.parentCraftsmanId,
    userMainBusiness: person.mainBusiness,
    userClass: userClassOf(industry),
    Version: company ? '1' : '0',
    accountReadyStatus: '1',
    ...(company && {
      companyNo: company.companyNo,
      companyNameCn: company.companyNameCn,
      companyLogo: company.companyLogo,
      companyModuleNo: company.moduleNo,
      companyMainBusiness: company.industryTypeName,
    }),
  }
}

export const demoPassword = 'mould2026'

export const demoAccounts = `
    13800001001  林工    certified, with a balance, pay password 246810, three companies (one on each template)
    13800001002  陈敏    his friend, with a company whose site has only been begun; sign-in asks for an
                         SMS code; pay password 246810
    13800001003  新用户  a fresh account

    Password of all: ${demoPassword}. SMS texts appear here and under /local/sms.`
