import { answering, done, refuse, type Area, type Call, type Db } from '../platform'
import {
  findCompany,
  findPerson,
  hasAccount,
  seenPerson,
  type Company,
  type Person,
  type SeenPerson,
} from '../records/account/accounts'
import { certificateOf, papersOf } from '../records/certification/certificates'
import { hasMenu } from '../records/personal/menus'
import { pointsOf } from '../records/points/entries'
import { shopOf } from '../records/shop/shops'
import { depositOf } from '../records/wallet/deposits'
import { balanceInYuan } from '../records/wallet/ledger'

declare module '../platform' {
  interface Db {
    /** Pay passwords by the number of the person or the company. */
    payPasswords: Record<string, string>
  }
}

/** The next number of a kind of accounts; from here on it is long enough for an invitation code. */
export const nextAccountNo = (taken: string[], first: number) => String(Math.max(first - 1, ...taken.map(Number)) + 1)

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

const shopNameOf = (db: Db, owner: string) => shopOf(db, owner)?.shopName

/** An account as others read it: without papers, money and points. */
const shownRecord = <Owner extends SeenPerson | Company>(db: Db, no: string, record?: Owner) =>
  record ? { ...record, homepageCode: record.qrCode, shopName: shopNameOf(db, no) } : null

type PayPasswordCall = Pick<Call<{ companyId: string; craftsmanId: string; paymentPassword: string }>, 'form' | 'db'>
const payerOf = ({ form }: PayPasswordCall) => form.companyId || form.craftsmanId
const isPayPassword = (text: string) => /^\d{6}$/.test(text)

function setPayPassword(call: PayPasswordCall) {
  const { form, db } = call
  const no = payerOf(call)
  if (!hasAccount(db, no) || no in db.payPasswords || !isPayPassword(form.paymentPassword)) return refuse('设置失败')
  db.payPasswords[no] = form.paymentPassword
  return done()
}
const checkPayPassword = (call: PayPasswordCall) =>
  call.db.payPasswords[payerOf(call)] === call.form.paymentPassword ? done() : refuse('支付密码错误，请重新输入')
function resetPayPassword(call: PayPasswordCall) {
  const { form, db } = call
  if (!(payerOf(call) in db.payPasswords) || !isPayPassword(form.paymentPassword)) return refuse('设置失败')
  db.payPasswords[payerOf(call)] = form.paymentPassword
  return done()
}

/** Accounts as they are read, and their pay passwords. */
export const accounts = {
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
      return person && { ...person, ...papersOf(db, craftsmanId), ...money, shopName: shopNameOf(db, craftsmanId) }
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

    '/usrCompany/updateCompanyModuleNo'({ form, db }) {
      const company = findCompany(db, form.companyId)
      if (!company || !hasMenu(db, form.moduleNo)) return refuse('操作失败')
      company.moduleNo = form.moduleNo
      return done()
    },
  }),
} satisfies Area
