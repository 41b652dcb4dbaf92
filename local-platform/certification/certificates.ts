import { checkIdentity, checkMobile } from '@/helpers/validators'
import { accounts, findCompany, findPerson } from '../account/accounts'
import { answering, done, refuse, type Area, type Call, type Db } from '../platform'

/** What a person has shown. */
interface IdentityCard {
  realName: string
  userCardid: string
  /** Why it was refused; several reasons are joined by ",,". */
  reason?: string
}

interface CompanyCertificate {
  station: { auditState: '0' | '1' | '2'; papersType: string; papersNum: string; reason?: string }
  /** Numbers of the legal representative, which visitors don't see. */
  legal: { papersNum: string; ownerTelphone: string }
}

declare module '../platform' {
  interface Db {
    /** By the numbers of persons and of companies. */
    identityCards: Record<string, IdentityCard>
    companyCertificates: Record<string, CompanyCertificate>
  }
}

/** Whether a certificate was granted: only who has one may apply for more. */
export const isCertified = (db: Db, no: string) =>
  (findPerson(db, no)?.auditState ?? db.companyCertificates[no]?.station.auditState) === '1'

export function reviewCertificates({ form, db }: Call) {
  const verdict = form.cause ? '2' : '1'
  const isAsked = (no: string) => !form.ownerNo || form.ownerNo === no
  const people = db.people.filter(person => person.auditState === '0' && isAsked(person.craftsmanId))
  for (const person of people) {
    person.auditState = verdict
    Object.assign((db.identityCards[person.craftsmanId] ??= { realName: '', userCardid: '' }), { reason: form.cause })
  }
  const companies = Object.entries(db.companyCertificates).filter(
    ([no, { station }]) => station.auditState === '0' && isAsked(no),
  )
  for (const [no, { station }] of companies) {
    Object.assign(station, { auditState: verdict, reason: form.cause })
    findCompany(db, no)!.auditState = verdict
  }
  return people.length + companies.length
}

export const certificates = {
  needs: [accounts],
  seed(db) {
    db.identityCards = {
      1001: { realName: '林建国', userCardid: '441900198002300017' },
      1002: { realName: '陈敏', userCardid: '320500198602300025' },
    }

    const certify = (no: string, owner: string, registDate: string, papersNum: string, auditState: '0' | '1' | '2') => {
      const company = findCompany(db, no)!
      Object.assign(company, { owner, registDate, auditState })
      db.companyCertificates[no] = {
        station: { auditState, papersType: '2', papersNum },
        legal: { papersNum: `44030019820230${no}`, ownerTelphone: `1380000${no}` },
      }
    }
    db.companyCertificates = {}
    certify('2001', '林建国', '2009-03-16', '91441900MA4UJL2001', '1')
    certify('2002', '郑启明', '2016-05-18', '91440300MA5HT82002', '1')
    certify('2003', '沈海川', '2018-11-02', '91330200MA2AH92003', '1')
    certify('2004', '陈敏', '2021-07-08', '91320500MA1XC72004', '2')
    db.companyCertificates['2004']!.station.reason = '营业执照边框不完整,,企业全称与营业执照不一致'
  },

  calls: answering({
    '/usrCraftsman/queryAuditState'({ form, db }) {
      const person = findPerson(db, form.craftsmanId)
      if (!person) return refuse('用户不存在')
      const { realName = person.usrName } = db.identityCards[person.craftsmanId] ?? {}
      return done({ data: { auditState: person.auditState, realName } })
    },
    '/compStation/queryAuditState'({ form, db }) {
      const company = findCompany(db, form.companyNo)
      if (!company) return refuse('企业不存在')
      const { station } = db.companyCertificates[form.companyNo] ?? {}
      return done({ data: station ? { ...station, usrCompany: { companyNameCn: company.companyNameCn } } : null })
    },
    '/y1022/fileBatchUploadPublish'({ form, uploads, db, platform }) {
      const person = findPerson(db, form.craftsmanId)
      const cards = [uploads('upd_file_IDCard_front'), uploads('upd_file_IDCard_verso')]
      if (!person || !checkIdentity(form.userCardid) || !form.realName || !cards.every(({ length }) => length)) {
        return 'fail'
      }
      platform.files.save('durazad/usrCraftsman/IDCard', cards.flat())
      db.identityCards[person.craftsmanId] = { realName: form.realName, userCardid: form.userCardid }
      person.auditState = '0'
      return 'success'
    },
    '/y1023/fileBatchUploadPublish'({ form, uploads, db, platform }) {
      const { companyNameCn, cityName, addr, owner, registDate, papersNum, ownerTelphone } = form
      const company = findCompany(db, form.companyId)
      const papers = ['upd_file_businessLicense', 'id_images_front', 'id_images_varso'].map(uploads)
      const texts = [companyNameCn, cityName, addr, owner, registDate, form.papers_type, form.papers_num]
      if (!company || !papers.every(({ length }) => length) || !texts.every(Boolean)) return refuse('资料不完整')
      if (papersNum.length !== 18 || !checkMobile(ownerTelphone)) return refuse('法人信息有误')
      if (db.companies.some(other => other !== company && other.companyNameCn === companyNameCn)) {
        return refuse('企业名称已存在')
      }
      platform.files.save('durazad/usrCompany/businessLicense', papers[0]!)
      platform.files.save('durazad/usrCompany/IDCard', [...papers[1]!, ...papers[2]!])
      Object.assign(company, { companyNameCn, cityName, addr, owner, registDate })
      db.companyCertificates[company.companyId] = {
        station: { auditState: '0', papersType: form.papers_type, papersNum: form.papers_num },
        legal: { papersNum, ownerTelphone },
      }
      return done()
    },
  }),
} satisfies Area
