import { finds } from '../finds'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { findCompany, findPerson, seenPerson } from '../records/account/accounts'
import type { FriendLink } from '../records/messaging/friends'
import { findMembership } from '../records/purchase-supply/team'

/** A friendship as the one who has it reads it. */
function withAccount(db: Db, { userId, firendId, friendTypeId, nickname }: FriendLink) {
  const id = `${userId}-${firendId}`
  if (!friendTypeId) return { id, nickname, usrCraftsman: seenPerson(db, firendId) }
  const usrCompany = findCompany(db, firendId)!
  return { id, nickname, usrCraftsman: { ...seenPerson(db, usrCompany.craftsmanId)!, usrCompany } }
}

/** Whether an account bears the name, works in the trade and lives at the place; an empty wish fits all. */
function fits(db: Db, { firendId, nickname }: FriendLink, name: string, trade: string, place: string) {
  const company = findCompany(db, firendId)
  const person = findPerson(db, firendId)
  return (
    finds(name, nickname, company?.companyNameCn ?? person?.usrName) &&
    (company?.industryTypeName ?? person?.mainBusiness ?? '').startsWith(trade) &&
    (company?.cityName ?? person?.address ?? '').startsWith(place)
  )
}

export const friends = {
  calls: answering({
    '/adbFriends/queryFriends'({ form: { userId, friendTypeId, status, searchText, ...form }, db }) {
      if (status !== '1') return refuse('操作失败')
      const links = db.friends.filter(
        link =>
          link.userId === userId &&
          link.status === 1 &&
          String(link.friendTypeId) === friendTypeId &&
          fits(db, link, searchText, form.industryTypeName, form.cityName),
      )
      return page(
        links.map(link => withAccount(db, link)),
        form,
      )
    },
    '/sysMember/selectSalesmanOrMember'({ form: { companyNo, craftsmanNo, parentTypeId, state }, db }) {
      const data = findMembership(db, parentTypeId, companyNo || craftsmanNo, Number(state) as 1 | 2 | 3)
      return done({ data: data ?? null })
    },
  }),
} satisfies Area
