import type { Db } from '../../platform'

export interface Person {
  craftsmanId: string
  usrName: string
  usrTel: string
  /** File name of the head picture. */
  headImg: string
  mainBusiness: string
  /** Who has brought the person in; empty without anybody. */
  parentCraftsmanId: string
  /** The company that has: companies that the person founds are its own. */
  parentCompanyId?: string
  /** Real-name certification: in review, passed, refused; absent before the first one. */
  auditState?: '0' | '1' | '2'
  /** "T": sign-in asks for an SMS code. */
  loginVerificationState: 'T' | 'F'
  /** When the owner asked to cancel the account, in milliseconds; else empty. */
  destroyDate: number | ''
  /** The day of the last sign-in. */
  lastSignIn?: string
  address?: string
  sex?: string
  age?: string
  openid?: string
  email?: string
  contactNumber?: string
  /** The company that the person works for. */
  companyNo?: string
  signature?: string
  /** Markup. */
  remarks?: string
  qrCode?: string
  /** 5: others may share the home page. */
  shareState?: number
}

export interface Company {
  companyId: string
  companyNo: string
  companyNameCn: string
  companyLogo: string
  /** The person who owns it. */
  craftsmanId: string
  /** The company that has brought it in. */
  parentCompanyId?: string
  /** The template of its web site; empty until one is chosen. */
  moduleNo: string
  industryTypeName: string
  /** Review of what it says of itself: in review, passed, refused; absent before the first one. Visitors see it passed. */
  auditState?: '0' | '1' | '2'
  owner?: string
  registDate?: string
  cityName?: string
  addr?: string
  linker?: string
  lat?: number
  lng?: number
  cityCode?: string
  industryTypeId?: string
  factoryNature?: string
  webAddr?: string
  fax?: string
  wxAppid?: string
  /** How often its entry in the directories was looked at. */
  browerQty?: number
  phone?: string
  email?: string
  /** 5: others may share its home page. */
  shareState?: number
  /** Markup, as the two texts on its business are. */
  remarks?: string
  mainBusiness?: string
  subBusiness?: string
  qrCode?: string
}

declare module '../../platform' {
  interface Db {
    people: Person[]
    companies: Company[]
  }
}

/** The path of the trade's own class. */
export const mouldPath = '模具生产 模具类 '
/** Companies that one person may own. */
export const siteQuota = 5

export const findPerson = (db: Db, no: string) => db.people.find(({ craftsmanId }) => craftsmanId === no)
export const findCompany = (db: Db, no: string) => db.companies.find(({ companyId }) => companyId === no)
export const findPeople = (db: Db, isMeant: (person: Person) => boolean) => db.people.filter(isMeant)
export const findCompanies = (db: Db, isMeant: (company: Company) => boolean) => db.companies.filter(isMeant)

/** Whether another company bears the name. */
export const isNameTaken = (db: Db, name: string, by?: Company) =>
  db.companies.some(company => company !== by && company.companyNameCn === name)

export const personWithTel = (db: Db, tel: string) => db.people.find(({ usrTel }) => usrTel === tel)
/** The companies that a person owns. */
export const companiesOf = (db: Db, no: string) => findCompanies(db, ({ craftsmanId }) => craftsmanId === no)

/** A person as strangers find him beside what he writes. */
export function asSeen(person: Person) {
  const { usrTel, contactNumber, email, parentCraftsmanId, loginVerificationState, destroyDate, ...shown } = person
  return shown
}
export type SeenPerson = ReturnType<typeof asSeen>
export function seenPerson(db: Db, no: string) {
  const person = findPerson(db, no)
  return person && asSeen(person)
}

export const hasAccount = (db: Db, no: string) => Boolean(findPerson(db, no) ?? findCompany(db, no))

export const nameOf = (db: Db, no: string) => findCompany(db, no)?.companyNameCn ?? findPerson(db, no)?.usrName ?? ''

/** An account, whatever it is, as records embed it. */
export function accountOf(db: Db, no: string) {
  const usrCompany = findCompany(db, no)
  const usrCraftsman = seenPerson(db, no)
  return {
    name: nameOf(db, no),
    image: usrCompany?.companyLogo ?? usrCraftsman?.headImg ?? '',
    isCompany: Boolean(usrCompany),
    record: usrCompany ? { usrCompany } : { usrCraftsman },
  }
}
