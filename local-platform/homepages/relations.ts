/*
 * Carries out what one account does about another: visiting, naming or deleting a friend,
 * blocking, and limiting whose feed is seen. Each call first checks that the accounts or the
 * friendship exist, answers a failed check with refuse, and only then changes the records through
 * the messaging helpers.
 */
import type { FeedState } from '@/homepages/feeds'
import { answering, done, refuse, type Area, type Db, type Platform } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { clearChat, findChat, friendEntity } from '../records/messaging/chats'
import {
  areFriends,
  block,
  feedStateOf,
  findLink,
  isBlocked,
  setFeedState,
  unblock,
  unfriend,
} from '../records/messaging/friends'
import { addVisit } from '../records/messaging/visits'

const areAccounts = (db: Db, ...numbers: string[]) => numbers.every(no => hasAccount(db, no))

/**
 * The owner comes first, then the visitor. Mind the callers: craftsmanId is the owner in the call
 * for persons, but the visitor in the one for companies.
 */
function visit({ db, now }: Platform, owner: string, userId: string) {
  // Looking at one's own page is refused, so it never counts as a visit.
  if (!areAccounts(db, owner, userId) || owner === userId) return refuse('操作失败')
  addVisit(db, owner, userId, now())
  return done()
}

/** What visitors of home pages do about their owners. */
export const relations = {
  calls: answering({
    '/y1001Usr/insertBrowsingHistory': ({ form, platform }) => visit(platform, form.craftsmanId, form.loginUserId),
    '/y1001/insertComBrowsingHistory': ({ form, platform }) => visit(platform, form.companyNo, form.craftsmanId),

    '/adbFriends/update'({ form: { userId, firendId, nickname }, db }) {
      const link = findLink(db, userId, firendId)
      if (link?.status !== 1) return refuse('对方不是你的好友')
      link.nickname = nickname
      return done()
    },
    '/adbFriends/deleteFriend'({ form: { userId, firendId, id }, db }) {
      const chat = findChat(db, friendEntity, userId, firendId)
      // The form must also name the conversation of these two; a wrong id stops the call before
      // the friendship or the chat is touched.
      if (!areFriends(db, userId, firendId) || chat?.id !== id) return refuse('对方不是你的好友')
      unfriend(db, userId, firendId)
      clearChat(db, chat, userId)
      return done()
    },

    '/usrBlackList/queryBlackList'({ form: { craftsmanId, userId }, db }) {
      if (!areAccounts(db, craftsmanId, userId)) return refuse('用户不存在')
      const inMyList = isBlocked(db, userId, craftsmanId) ? 'T' : 'F'
      return done({ data: { articleScreenType: feedStateOf(db, userId, craftsmanId), inMyList } })
    },
    '/usrBlackList/insert'({ form: { craftsmanId, userId, blacklist }, db }) {
      // This call can only block; taking somebody off the list goes through update with blacklist
      // F.
      if (!areAccounts(db, craftsmanId, userId) || blacklist !== 'T') return refuse('操作失败')
      block(db, userId, craftsmanId)
      return done()
    },
    '/usrBlackList/update'({ form: { craftsmanId, userId, blacklist, articleScreenType }, db }) {
      if (!areAccounts(db, craftsmanId, userId)) return refuse('操作失败')
      // One call does two jobs. With F it unblocks and ignores articleScreenType; otherwise that
      // must be a single digit from 0 to 3, so '2' is stored as 2, while '12' or an empty text is
      // refused.
      if (blacklist === 'F') unblock(db, userId, craftsmanId)
      else if (/^[0-3]$/.test(articleScreenType))
        setFeedState(db, userId, craftsmanId, Number(articleScreenType) as FeedState)
      else return refuse('操作失败')
      return done()
    },
  }),
} satisfies Area
