/*
 * Follows who belongs to the team of a company. An application opens a link in state 0, the
 * company's answer turns it into 1 or -1, and leaving or withdrawing sets it to -1. Closed links
 * stay in the list, but only open ones stop a person from applying again. The person's record
 * names the employer as well, so accepting and leaving must update both.
 */
import { finds } from '../finds'
import { answering, done, newNumber, page, refuse, type Area, type Db } from '../platform'
import { companiesOf, findCompany, findPerson, seenPerson, siteQuota } from '../records/account/accounts'

export interface TeamLink {
  id: string
  craftsmanId: string
  companyNo: string
  /** 0 asked, 1 a member, -1 refused. */
  auditState: 0 | 1 | -1
}

declare module '../platform' {
  interface Db {
    /** Who belongs to the teams of the companies, or wants to. */
    teamLinks: TeamLink[]
  }
}

/** The link of a member, or of one who has asked. */
const openLink = (db: Db, no: string) =>
  db.teamLinks.find(({ craftsmanId, auditState }) => craftsmanId === no && auditState >= 0)
/** The person's record names the company, too. */
export const setEmployer = (db: Db, no: string, companyNo: string) => Object.assign(findPerson(db, no)!, { companyNo })

export const team = {
  calls: answering({
    '/usrCraftsmanCompany/queryAll'({ form: { craftsmanId, isOwner, auditState }, db }) {
      // Owners have no link to their own companies, so these are given the shape of an accepted
      // one and both lists can be read alike.
      const owned = companiesOf(db, craftsmanId).map(usrCompany => ({
        id: usrCompany.companyId,
        companyNo: usrCompany.companyId,
        auditState: 1,
        usrCompany,
      }))
      // The form may ask for several states at once: '0|1' gives the links that are waiting and
      // those accepted.
      const joined = db.teamLinks
        .filter(link => link.craftsmanId === craftsmanId && auditState.split('|').includes(String(link.auditState)))
        .map(link => ({ ...link, usrCompany: findCompany(db, link.companyNo)! }))
      return done({ listData: isOwner === 'T' ? owned : joined, size: siteQuota })
    },
    '/usrCraftsmanCompany/applyCompany'({ form: { craftsmanId, companyNo }, db }) {
      const company = findCompany(db, companyNo)
      // The owner of a company can't apply to it.
      const isWelcome = findPerson(db, craftsmanId) && company && company.craftsmanId !== craftsmanId
      // One open link at a time: whoever waits for an answer or is a member already gets false,
      // whichever company it is.
      if (!isWelcome || openLink(db, craftsmanId)) return false
      db.teamLinks.push({ id: String(newNumber(db)), craftsmanId, companyNo, auditState: 0 })
      return true
    },
    '/usrCompany/updateAuditState'({ form: { craftsmanId, companyNo, auditState }, db, caller }) {
      const link = openLink(db, craftsmanId)
      // Either side may end the link, the person or the company.
      if (![craftsmanId, companyNo].some(no => caller.owns(no))) return refuse('没有权限')
      // The form has to name the state that it saw. If it says '0' but the company has accepted
      // meanwhile, the link is at 1 and the call is refused.
      if (link?.companyNo !== companyNo || link.auditState !== Number(auditState)) return refuse('操作失败')
      // Numbers of links aren't given twice.
      link.auditState = -1
      if (auditState) setEmployer(db, craftsmanId, '')
      return done()
    },
    '/usrCraftsmanCompany/queryJoinUsrInfo': ({ form, db }) =>
      page(
        db.teamLinks
          .filter(link => link.companyNo === form.companyNo && String(link.auditState) === form.auditState)
          .reverse()
          .map(link => ({ ...link, usrCraftsman: seenPerson(db, link.craftsmanId) }))
          .filter(({ usrCraftsman }) => finds(form.searchText, usrCraftsman?.usrName)),
        form,
      ),
    '/usrCraftsmanCompany/teamJoin'({ form, db }) {
      const link = db.teamLinks.find(({ id }) => id === form.id)
      const isAsked = link?.companyNo === form.companyNo && link.craftsmanId === form.craftsmanId
      // Only a link still at 0 can be settled, so a second answer to the same application gets
      // false. Id, company and person must all agree.
      if (!isAsked || link.auditState !== 0 || !['1', '-1'].includes(form.auditState)) return false
      link.auditState = form.auditState === '1' ? 1 : -1
      // A refusal leaves the person's record as it was.
      if (link.auditState === 1) setEmployer(db, form.craftsmanId, form.companyNo)
      return true
    },
  }),
} satisfies Area
