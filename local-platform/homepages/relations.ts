import type { FeedState } from '@/homepages/feeds'
import { answering, done, refuse, type Area, type Db, type Platform } from '../platform'
import { accountOf } from '../records/account/accounts'
import { findLink, isBlocked } from '../records/messaging/friends'

function visit({ db, now }: Platform, owner: string, userId: string) {
  if (!accountOf(db, owner).name || !accountOf(db, userId).name || owner === userId) return refuse('操作失败')
  const time = now()
  db.visits.unshift({ id: `${owner}-${time}-${db.visits.length}`, owner, userId, time })
  return done()
}

const areAccounts = (db: Db, ...numbers: string[]) => numbers.every(no => accountOf(db, no).name)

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
      const conversation = db.chats.find(each => each.id === id)
      const sides = [conversation?.createNo, conversation?.objectNo]
      if (findLink(db, userId, firendId)?.status !== 1 || !sides.includes(userId) || !sides.includes(firendId)) {
        return refuse('对方不是你的好友')
      }
      const links = [findLink(db, userId, firendId), findLink(db, firendId, userId)]
      db.friends = db.friends.filter(link => !links.includes(link))
      conversation!.hiddenFor = [userId, firendId]
      db.messages = db.messages.filter(({ chatNo }) => chatNo !== conversation!.chatNo)
      return done()
    },

    '/usrBlackList/queryBlackList'({ form: { craftsmanId, userId }, db }) {
      if (!areAccounts(db, craftsmanId, userId)) return refuse('用户不存在')
      const inMyList = isBlocked(db, userId, craftsmanId) ? 'T' : 'F'
      return done({ data: { articleScreenType: db.feedStates[`${userId}-${craftsmanId}`] ?? 1, inMyList } })
    },
    '/usrBlackList/insert'({ form: { craftsmanId, userId, blacklist }, db }) {
      if (!areAccounts(db, craftsmanId, userId) || blacklist !== 'T') return refuse('操作失败')
      if (!isBlocked(db, userId, craftsmanId)) db.blocked.push({ userId, craftsmanId })
      db.feedStates[`${userId}-${craftsmanId}`] = 0
      return done()
    },
    '/usrBlackList/update'({ form: { craftsmanId, userId, blacklist, articleScreenType }, db }) {
      if (!areAccounts(db, craftsmanId, userId)) return refuse('操作失败')
      const key = `${userId}-${craftsmanId}`
      if (blacklist === 'F') {
        db.blocked = db.blocked.filter(each => each.userId !== userId || each.craftsmanId !== craftsmanId)
        db.feedStates[key] = 1
      } else if (['0', '1', '2', '3'].includes(articleScreenType))
        db.feedStates[key] = Number(articleScreenType) as FeedState
      else return refuse('操作失败')
      return done()
    },
  }),
} satisfies Area
