/*
 * Takes in the identity papers of persons and companies and keeps track of their review. The two
 * upload calls check the form, save the pictures, write the record and set auditState to '0',
 * which means waiting. reviewCertificates later turns waiting records to '1' for passed or '2' for
 * refused, and the two query calls read the result. A company's state stands both on the company
 * and on its certificate, so the two have to change together.
 */
import { checkIdentity, checkMobile } from '@/helpers/validators'
import { answering, done, refuse, type Area, type Call } from '../platform'
import { findCompany, findPeople, findPerson, isNameTaken } from '../records/account/accounts'
import { certificateOf, papersOf } from '../records/certification/certificates'

/** Decides on the papers that wait, of one account or of all; a cause refuses them. */
export function reviewCertificates({ form, db }: Call) {
  // An empty cause counts as none, so it passes the papers.
  const verdict = form.cause ? '2' : '1'
  const isAsked = (no: string) => !form.ownerNo || form.ownerNo === no
  const people = findPeople(db, ({ auditState, craftsmanId }) => auditState === '0' && isAsked(craftsmanId))
  for (const person of people) {
    person.auditState = verdict
    // A person can wait without a stored card, so an empty one is made to hold the reason. On a
    // pass the cause is normally absent, which also wipes the reason of an earlier refusal.
    Object.assign((db.identityCards[person.craftsmanId] ??= { realName: '', userCardid: '' }), { reason: form.cause })
  }
  const companies = Object.entries(db.companyCertificates).filter(
    ([no, { station }]) => station.auditState === '0' && isAsked(no),
  )
  for (const [no, { station }] of companies) {
    Object.assign(station, { auditState: verdict, reason: form.cause })
    // The certificates are keyed by company number, and the company behind each key must exist
    // here.
    findCompany(db, no)!.auditState = verdict
  }
  return people.length + companies.length
}

/** The papers by which persons and companies prove who they are. */
export const certificates = {
  calls: answering({
    '/usrCraftsman/queryAuditState'({ form, db }) {
      const person = findPerson(db, form.craftsmanId)
      if (!person) return refuse('用户不存在')
      // Without papers the account's own name stands in for the real name.
      const realName = papersOf(db, person.craftsmanId)?.realName ?? person.usrName
      return done({ data: { auditState: person.auditState, realName } })
    },
    '/compStation/queryAuditState'({ form, db }) {
      const company = findCompany(db, form.companyNo)
      if (!company) return refuse('企业不存在')
      const station = certificateOf(db, form.companyNo)?.station
      // A company that has handed in nothing gets null, which differs from the refusal for an
      // unknown company.
      return done({ data: station ? { ...station, usrCompany: { companyNameCn: company.companyNameCn } } : null })
    },
    '/y1022/fileBatchUploadPublish'({ form, uploads, db, platform }) {
      const person = findPerson(db, form.craftsmanId)
      const cards = [uploads('upd_file_IDCard_front'), uploads('upd_file_IDCard_verso')]
      if (!person || !checkIdentity(form.userCardid) || !form.realName || !cards.every(({ length }) => length)) {
        // This call answers with the bare words 'fail' and 'success' instead of the refuse and
        // done objects used elsewhere.
        return 'fail'
      }
      platform.files.save('durazad/usrCraftsman/IDCard', cards.flat())
      // The whole card is replaced, so a reason left from an earlier refusal goes with it.
      db.identityCards[person.craftsmanId] = { realName: form.realName, userCardid: form.userCardid }
      person.auditState = '0'
      return 'success'
    },
    '/y1023/fileBatchUploadPublish'({ form, uploads, db, platform }) {
      const { companyNameCn, cityName, addr, owner, registDate, papersNum, ownerTelphone } = form
      const company = findCompany(db, form.companyId)
      // The order matters below: index 0 is the licence, 1 and 2 are the two sides of the identity
      // card.
      const papers = ['upd_file_businessLicense', 'id_images_front', 'id_images_varso'].map(uploads)
      const texts = [companyNameCn, cityName, addr, owner, registDate, form.papers_type, form.papers_num]
      if (!company || !papers.every(({ length }) => length) || !texts.every(Boolean)) return refuse('资料不完整')
      // Two numbers with similar names are at work: papersNum is the legal person's and must have
      // 18 characters, while papers_num belongs to the company's own papers.
      if (papersNum.length !== 18 || !checkMobile(ownerTelphone)) return refuse('法人信息有误')
      if (isNameTaken(db, companyNameCn, company)) return refuse('企业名称已存在')
      platform.files.save('durazad/usrCompany/businessLicense', papers[0]!)
      platform.files.save('durazad/usrCompany/IDCard', [...papers[1]!, ...papers[2]!])
      Object.assign(company, { companyNameCn, cityName, addr, owner, registDate, auditState: '0' })
      db.companyCertificates[company.companyId] = {
        station: { auditState: '0', papersType: form.papers_type, papersNum: form.papers_num },
        legal: { papersNum, ownerTelphone },
      }
      return done()
    },
  }),
} satisfies Area
