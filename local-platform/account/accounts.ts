import { answering, done, type Area, type Db } from '../platform'
import {
  asSeen,
  findCompany,
  findPerson,
  type Company,
  type Person,
  type SeenPerson,
} from '../records/account/accounts'
import { certificateOf, papersOf } from '../records/certification/certificates'
import { pointsOf } from '../records/points/entries'
import { shopOf } from '../records/shop/shops'
import { depositOf } from '../records/wallet/deposits'
import { balanceInYuan } from '../records/wallet/ledger'

/** The next number of a kind of accounts; from here on it is long enough for an invitation code. */
export const nextAccountNo = (taken: string[], first: number) => String(Math.max(first - 1, ...taken.map(Number)) + 1)

/** An account as its owner reads it; of the pay password it only tells whether there is one. */
const ownRecord = <Owner extends Person | Company>(db: Db, no: string, record: Owner) => ({
  ...record,
  homepageCode: record.qrCode,
  integral: pointsOf(db, no),
  paymentPassword: no in db.payPasswords ? 'T' : '',
})

const shopNameOf = (db: Db, owner: string) => shopOf(db, owner)?.shopName

/** An account as others read it: without papers, money and points. */
const shownRecord = <Owner extends SeenPerson | Company>(db: Db, no: string, record?: Owner) =>
  record ? { ...record, homepageCode: record.qrCode, shopName: shopNameOf(db, no) } : null

/** Accounts, as their owners and others read them. */
export const accounts = {
  calls: answering({
    '/usrCraftsman/queryCraftsmanById'({ form: { craftsmanId }, db, platform, caller }) {
      const person = findPerson(db, craftsmanId)
      if (!person || !caller.owns(craftsmanId)) return shownRecord(db, craftsmanId, person && asSeen(person))
      return {
        ...ownRecord(db, craftsmanId, person),
        ...papersOf(db, craftsmanId),
        useAmt: balanceInYuan(platform, craftsmanId),
        earnestMoney: depositOf(db, craftsmanId),
        shopName: shopNameOf(db, craftsmanId),
      }
    },
    '/usrCompany/getCompany'({ form: { companyId }, db, caller }) {
      const company = findCompany(db, companyId)
      const isOwn = company && caller.owns(companyId)
      return done({ data: isOwn ? ownRecord(db, companyId, company) : shownRecord(db, companyId, company) })
    },
    '/usrCompany/searchOneNew'({ form: { companyId }, db, platform, caller }) {
      const company = findCompany(db, companyId)
      if (!company || !caller.owns(companyId)) return shownRecord(db, companyId, company)
      const { legal, station } = certificateOf(db, companyId) ?? {}
      return {
        ...company,
        ...legal,
        homepageCode: company.qrCode,
        companyAmt: balanceInYuan(platform, companyId),
        earnestMoney: depositOf(db, companyId),
        integral: pointsOf(db, companyId),
        shopName: shopNameOf(db, companyId),
        usrCompanyStation: station ?? null,
      }
    },
  }),
} satisfies Area
