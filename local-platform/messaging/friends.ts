/*
 * Keeps friendships between accounts and answers what the app asks about them. An application is
 * one link with status 0 from the applicant to the one asked. Accepting it sets the status to 1,
 * adds a mirrored link for the other direction and opens the chat; refusing it removes the link.
 * Each side thus has a link of its own, with its own nickname, and lists are read from the side of
 * userId.
 */
import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Db, type Platform } from '../platform'
import { accountOf, asSeen, findCompany, findPerson, personWithTel, seenPerson } from '../records/account/accounts'
import { friendEntity, openChat } from '../records/messaging/chats'
import { areFriends, findLink, type FriendLink } from '../records/messaging/friends'
import { sendNotice } from '../records/messaging/notices'
import { findMembership } from '../records/purchase-supply/team'

/**
 * The direction is part of the id: 1001-1002 and 1002-1001 are two different links.
 */
const idOf = ({ userId, firendId }: FriendLink) => `${userId}-${firendId}`

const hasApplied = (db: Db, from: string, to: string) => findLink(db, from, to)?.status === 0

/** What an account is to another one: 0 a stranger, 1 asked for its friendship, 2 a friend. */
export function friendFlag(db: Db, own: string, other: string) {
  if (areFriends(db, own, other)) return 2
  // Only an application made by own counts; one waiting in the other direction still gives 0.
  return hasApplied(db, own, other) ? 1 : 0
}

const isOfKind = (db: Db, no: string, isCompany: boolean) => Boolean((isCompany ? findCompany : findPerson)(db, no))

/** Answers 6 for a new application and 7 where there was one, or a friendship. */
function apply(platform: Platform, userId: string, firendId: string, friendTypeId: 0 | 1) {
  const { db } = platform
  // Both have to be of the kind the type names, two companies for 1 or two persons for 0, so a
  // person and a company cannot be linked.
  const areMeant = [userId, firendId].every(no => isOfKind(db, no, friendTypeId === 1))
  // Zero stands for a refusal, and callers test it as false.
  if (!areMeant || userId === firendId) return 0
  // Only this direction is looked up, so two accounts can have applications to each other open at
  // once; accessApply clears the second one away.
  if (findLink(db, userId, firendId)) return 7
  db.friends.push({ userId, firendId, friendTypeId, status: 0, nickname: '' })
  sendNotice(platform, firendId, 'adbFriends', userId)
  return 6
}

/**
 * Indexed by match: 0 for no member, otherwise 1 plus the friendFlag. Somebody already asked has
 * flag 1, so index 2, which gives 1.
 */
const contactStates = [5, 4, 1, 2]

/** What becomes of an entry of a phone's address book: 5 no member, 4 a stranger, 1 asked, 2 a friend. */
function match(db: Db, own: string, entry: string) {
  const person = personWithTel(db, entry.split(',')[1]!)
  // The user's own number disappears from the answer, because flatMap drops an empty array.
  if (person?.craftsmanId === own) return []
  const state = person ? 1 + friendFlag(db, own, person.craftsmanId) : 0
  return { addressBook: entry, friendStatus: contactStates[state]!, usrCraftsman: person && asSeen(person) }
}

/** A friendship as the one who has it reads it. */
function withAccount(db: Db, link: FriendLink) {
  const { firendId, friendTypeId, nickname } = link
  const id = idOf(link)
  if (!friendTypeId) return { id, nickname, usrCraftsman: seenPerson(db, firendId) }
  // The company is sure to exist for a link of type 1, since apply checked both numbers. It is
  // shown inside the person it belongs to.
  const usrCompany = findCompany(db, firendId)!
  return { id, nickname, usrCraftsman: { ...seenPerson(db, usrCompany.craftsmanId)!, usrCompany } }
}

/** Whether an account bears the name, works in the trade and lives at the place; an empty wish fits all. */
function fits(db: Db, { firendId, nickname }: FriendLink, name: string, trade = '', place = '') {
  // If the number is a company's, its fields come before a person's. The name is also looked for
  // in the nickname the user gave.
  const company = findCompany(db, firendId)
  const person = findPerson(db, firendId)
  return (
    finds(name, nickname, company?.companyNameCn ?? person?.usrName) &&
    (company?.industryTypeName ?? person?.mainBusiness ?? '').startsWith(trade) &&
    (company?.cityName ?? person?.address ?? '').startsWith(place)
  )
}

/** Friends, how accounts become that, and whom they want to hear nothing of. */
export const friends = {
  calls: answering({
    '/adbFriends/queryFriends'({ form: { userId, friendTypeId, status, searchText, ...form }, db }) {
      if (status !== '1') return refuse('操作失败')
      // The form sends strings, hence the conversion of friendTypeId before comparing.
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

    '/adbFriends/isMyFriend': ({ form: { idOne, idTwo }, db }) => areFriends(db, idTwo, idOne),
    '/adbFriends/isFriend': ({ form: { idOne, idTwo }, db }) => areFriends(db, idTwo, idOne),
    '/adbFriends/queryApplyFriend'({ form: { userId, firendId }, db, caller }) {
      // Only the two concerned learn of an application. Anybody else gets the same null as when
      // there is none.
      const isTold = [userId, firendId].some(no => caller.owns(no)) && hasApplied(db, userId, firendId)
      return done({ data: isTold ? findLink(db, userId, firendId)! : null })
    },
    '/adbFriends/queryFriendsApply'({ form: { status, firendId }, db }) {
      if (status !== '0' || !accountOf(db, firendId).name) return refuse('操作失败')
      const links = db.friends.filter(link => link.firendId === firendId && link.status === 0)
      return done({ rows: links.map(link => ({ ...link, id: idOf(link), ...accountOf(db, link.userId).record })) })
    },
    '/adbFriends/addFriends'({ form: { status, userId, firendId, friendTypeId, companyNo }, platform }) {
      // A company applies with its own number repeated in companyNo; a person has to leave that
      // empty.
      if (status !== '0' || companyNo !== (friendTypeId === '1' ? userId : '')) return refuse('操作失败')
      const code = apply(platform, userId, firendId, friendTypeId === '1' ? 1 : 0)
      // The 6 or 7 from apply takes the place of the code that done sets.
      return code ? { ...done(), code } : refuse('操作失败')
    },
    '/adbFriends/accessApply'({ form: { id, userId, firendId, friendTypeId, entity }, db }) {
      const link = findLink(db, userId, firendId)
      // Status 0 is required, so accepting the same application a second time is refused and adds
      // no second mirrored link.
      const isMeant = link?.status === 0 && idOf(link) === id && String(link.friendTypeId) === friendTypeId
      if (!isMeant || entity !== friendEntity) return refuse('该申请已失效')
      link.status = 1
      // Removes a link in the opposite direction, such as an open counter-application, before the
      // mirrored one is added; otherwise there would be two for one direction.
      db.friends = db.friends.filter(each => each !== findLink(db, firendId, userId))
      db.friends.push({ ...link, userId: firendId, firendId: userId, nickname: '' })
      return done({ data: openChat(db, friendEntity, userId, firendId).chatNo })
    },
    '/adbFriends/refuseApply'({ form, db, caller }) {
      // Only the one asked can refuse, and status 0 keeps an existing friendship from being
      // removed this way.
      const link = db.friends.find(each => each.status === 0 && idOf(each) === form.id && caller.owns(each.firendId))
      db.friends = db.friends.filter(each => each !== link)
      return link ? done() : refuse('该申请已失效')
    },

    '/adbFriends/queryAddressBook'({ form: { addressBook, userId }, db }) {
      if (!findPerson(db, userId) || !addressBook.endsWith(';')) return refuse('操作失败')
      // Dropping the final semicolon keeps split from adding an empty entry: 'a,1;b,2;' gives two.
      const entries = addressBook.slice(0, -1).split(';')
      return done({ listData: entries.flatMap(entry => match(db, userId, entry)) })
    },
    '/adbFriends/addAddressBookFriends'({ form: { telephone, userId }, db, platform }) {
      const person = personWithTel(db, telephone)
      // Both 6 and 7 become true, so asking somebody again counts as success.
      return Boolean(person && apply(platform, userId, person.craftsmanId, 0))
    },

    '/sysMember/selectSalesmanOrMember'({ form, db }) {
      const data = findMembership(db, form.parentTypeId, accountNo(form), Number(form.state) as 1 | 2 | 3)
      return done({ data: data ? { id: data.id } : null })
    },

    '/usrBlackList/query'({ form: { userId, userType, blacklist: isOn }, db }) {
      const isCompany = userType === '1'
      const rows = db.blocked
        .filter(each => isOn === 'T' && each.userId === userId && accountOf(db, userId).isCompany === isCompany)
        .map(({ craftsmanId }) => {
          const { name, image } = accountOf(db, craftsmanId)
          return { craftsmanId, usrName: name, headImg: image }
        })
      // An empty list goes out as an empty string, not as an empty array.
      return done({ rows: rows.length ? rows : ('' as const) })
    },
  }),
} satisfies Area
