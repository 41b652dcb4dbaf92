/*
 * Answers the two visitor queries, one for people and one for companies, from the same visit rows.
 * Each call hands its owner's number to one function, which looks up every visitor's account,
 * keeps the wanted kind and pages what is left.
 */
import { answering, page, type Area, type Db } from '../platform'
import { accountOf } from '../records/account/accounts'
import { nicknameFor } from '../records/messaging/friends'
import { visitsOf } from '../records/messaging/visits'

interface VisitForm {
  browseDate: string
  viewType: string
  page: string
}

function listVisits(db: Db, owner: string, { browseDate, viewType, ...form }: VisitForm) {
  const rows = visitsOf(db, owner, browseDate).flatMap(({ id, userId, time }) => {
    const { name, isCompany, record } = accountOf(db, userId)
    const userName = nicknameFor(db, owner, userId) || name
    // Dropping rows here, before page runs, keeps other visitors out of the paged rows.
    return isCompany === (viewType === '2') ? { id, userId, userName, browseDate: time, ...record } : []
  })
  return page(rows, form)
}

/** Who looked at whose home page. */
export const visits = {
  calls: answering({
    '/usrCraftsmanBrowse/query': ({ form, db }) => listVisits(db, form.craftsmanId, form),
    '/usrCompanyBrowse/query': ({ form, db }) => listVisits(db, form.companyId, form),
  }),
} satisfies Area
