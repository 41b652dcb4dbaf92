import { answering, done, refuse, type Area, type Call, type Db } from '../platform'
import { pointsEntries, pointsOf } from '../points/entries'
import { depositOf } from '../wallet/deposits'
import { balanceInYuan } from '../wallet/ledger'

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

declare module '../platform' {
  interface Db {
    people: Person[]
    companies: Company[]
    /** Pay passwords by the number of the person or the company. */
    payPasswords: Record<string, string>
  }
}

export const mould = '模具生产 模具类 '
/** Companies that one person may own. */
export const siteQuota = 5

export const findPerson = (db: Db, no: string) => db.people.find(({ craftsmanId }) => craftsmanId === no)
export const findCompany = (db: Db, no: string) => db.companies.find(({ companyId }) => companyId === no)

/** A person as strangers find him beside what he writes. */
export function seenPerson(db: Db, no: string) {
  const person = findPerson(db, no)
  if (!person) return undefined
  const { usrTel, contactNumber, email, parentCraftsmanId, loginVerificationState, destroyDate, ...seen } = person
  return seen
}
export type SeenPerson = NonNullable<ReturnType<typeof seenPerson>>

/** The next number of a kind of accounts; from here on it is long enough for an invitation code. */
export const nextAccountNo = (taken: string[], first: number) => String(Math.max(first - 1, ...taken.map(Number)) + 1)

export const hasAccount = (db: Db, no: string) => Boolean(findPerson(db, no) ?? findCompany(db, no))

/** An account as its owner reads it; of the pay password it only tells whether there is one. */
const ownRecord = <Owner extends Person | Company>(db: Db, no: string, record?: Owner) =>
  record
    ? {
        ...record,
        homepageCode: record.qrCode,
        integral: pointsOf(db, no),
        paymentPassword: no in db.payPasswords ? 'T' : '',
      }
    : null

type PayPasswordCall = Pick<Call<{ companyId: string; craftsmanId: string; paymentPassword: string }>, 'form' | 'db'>
const accountOf = ({ form }: PayPasswordCall) => form.companyId || form.craftsmanId
const isPayPassword = (text: string) => /^\d{6}$/.test(text)

function setPayPassword(call: PayPasswordCall) {
  const { form, db } = call
  const no = accountOf(call)
  if (!hasAccount(db, no) || no in db.payPasswords || !isPayPassword(form.paymentPassword)) return refuse('设置失败')
  db.payPasswords[no] = form.paymentPassword
  return done()
}
const checkPayPassword = (call: PayPasswordCall) =>
  call.db.payPasswords[accountOf(call)] === call.form.paymentPassword ? done() : refuse('支付密码错误，请重新输入')
function resetPayPassword(call: PayPasswordCall) {
  const { form, db } = call
  if (!(accountOf(call) in db.payPasswords) || !isPayPassword(form.paymentPassword)) return refuse('设置失败')
  db.payPasswords[accountOf(call)] = form.paymentPassword
  return done()
}

/** An account as others read it: without papers, money and points. */
const shownRecord = <Owner extends SeenPerson | Company>(db: Db, no: string, record?: Owner) =>
  record ? { ...record, homepageCode: record.qrCode, shopName: shopNameOf(db, no) } : null

const shopNameOf = (db: Db, owner: string) => db.shops.find(({ shopId }) => shopId === owner)?.shopName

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
  mainBusiness: `${mould}设计 设计注模 综合类`,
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
  industryTypeName: `${mould}配件 模架 标准模架`,
  auditState: '1',
  ...more,
})

export const accounts = {
  needs: [pointsEntries],
  seed(db) {
    db.people = [
      seededPerson('1001', '林工', 'face-0'),
      seededPerson('1002', '陈敏', 'face-1', { loginVerificationState: 'T' }),
      seededPerson('1003', '新用户', 'face-4', { auditState: undefined }),
    ]

    const [first, second, third] = ['durazad1001', 'vazaduz1002', 'durazad1005']
    db.companies = [
      seededCompany('2001', '东莞精锐模具有限公司', 'mark-0', { craftsmanId: '1001', moduleNo: first }),
      seededCompany('2002', '深圳恒拓精密科技有限公司', 'mark-1', { craftsmanId: '1001', moduleNo: second }),
      seededCompany('2003', '宁波海川模塑有限公司', 'mark-2', { craftsmanId: '1001', moduleNo: third }),
      seededCompany('2004', '苏州澄川精密模塑科技有限公司', 'mark-3', { craftsmanId: '1002', moduleNo: second }),
    ]

    db.payPasswords = { 1001: '246810', 1002: '246810', 2001: '246810' }
  },

  calls: answering({
    '/usrCraftsman/insrtPaymentPassword': setPayPassword,
    '/usrCompany/insrtPaymentPassword': setPayPassword,
    '/usrCraftsman/selectPaymentPassword': checkPayPassword,
    '/usrCompany/selectPaymentPassword': checkPayPassword,
    '/usrCraftsman/resetPaymentPassword': resetPayPassword,
    '/usrCompany/resetPaymentPassword': resetPayPassword,

    '/usrCraftsman/queryCraftsmanById'({ form: { craftsmanId }, db, platform, caller }) {
      if (!caller.owns(craftsmanId)) return shownRecord(db, craftsmanId, seenPerson(db, craftsmanId))
      const person = ownRecord(db, craftsmanId, findPerson(db, craftsmanId))
      const money = { useAmt: balanceInYuan(platform, craftsmanId), earnestMoney: depositOf(db, craftsmanId) }
      return person && { ...person, ...db.identityCards[craftsmanId], ...money, shopName: shopNameOf(db, craftsmanId) }
    },
    '/usrCompany/getCompany'({ form: { companyId }, db, caller }) {
      const company = findCompany(db, companyId)
      return done({
        data: caller.owns(companyId) ? ownRecord(db, companyId, company) : shownRecord(db, companyId, company),
      })
    },
    '/usrCompany/searchOneNew'({ form: { companyId }, db, platform, caller }) {
      const company = findCompany(db, companyId)
      if (!company || !caller.owns(companyId)) return shownRecord(db, companyId, company)
      const { legal, station } = db.companyCertificates[companyId] ?? {}
      const money = { companyAmt: balanceInYuan(platform, companyId), earnestMoney: depositOf(db, companyId) }
      const integral = pointsOf(db, companyId)
      return {
        ...company,
        ...legal,
        homepageCode: company.qrCode,
        ...money,
        integral,
        shopName: shopNameOf(db, companyId),
        usrCompanyStation: station ?? null,
      }
    },

    '/usrCompany/updateCompanyModuleNo'({ form, db }) {
      const company = findCompany(db, form.companyId)
      if (!company || !db.menus.some(({ menuNo }) => menuNo === form.moduleNo)) return refuse('操作失败')
      company.moduleNo = form.moduleNo
      return done()
    },
  }),
} satisfies Area
