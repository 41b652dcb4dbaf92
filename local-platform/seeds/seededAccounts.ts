/*
 * Makes people and companies with ready defaults, and finds an account's number by name. The extra
 * fields are spread last, so a seed can override any default.
 */
import type { Db } from '../platform'
import { mouldPath, type Company, type Person } from '../records/account/accounts'

/** Somebody certified; `picture` names his head's. */
export const seededPerson = (
  craftsmanId: string,
  usrName: string,
  picture: string,
  more: Partial<Person> = {},
): Person => ({
  craftsmanId,
  usrName,
  usrTel: `1380000${craftsmanId}`,
  headImg: `${picture}.svg`,
  mainBusiness: `${mouldPath}设计 设计注模 综合类`,
  parentCraftsmanId: '',
  auditState: '1',
  loginVerificationState: 'F',
  destroyDate: '',
  ...more,
})

/** A certified company; `picture` names its logo. */
export const seededCompany = (
  companyId: string,
  companyNameCn: string,
  picture: string,
  more: Partial<Company> = {},
): Company => ({
  companyId,
  companyNo: companyId,
  companyNameCn,
  companyLogo: `${picture}.svg`,
  craftsmanId: '1103',
  moduleNo: 'durazad1001',
  industryTypeName: `${mouldPath}模具 注模制造 综合类`,
  auditState: '1',
  ...more,
})

/** The account that a seed names. */
export function ownerNamed(db: Db, name: string) {
  // Companies come first and match on the beginning of their name, while people must match in
  // full. A name found in neither throws, so a misspelt seed stops at once.
  const company = db.companies.find(({ companyNameCn }) => companyNameCn.startsWith(name))
  const no = company?.companyId ?? db.people.find(({ usrName }) => usrName === name)?.craftsmanId
  if (!no) throw new Error(`Nobody is called ${name}`)
  return no
}
