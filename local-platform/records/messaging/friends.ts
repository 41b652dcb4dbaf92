import { isSeenByOwner, seesOwner, type FeedState } from '@/homepages/feeds'
import type { Db } from '../../platform'

export interface FriendLink {
  userId: string
  firendId: string
  /** 1 between companies. */
  friendTypeId: 0 | 1
  /** 0 applied, 1 friends */
  status: 0 | 1
  nickname: string
}

declare module '../../platform' {
  interface Db {
    friends: FriendLink[]
    /** Who wants to hear nothing of whom. */
    blocked: { userId: string; craftsmanId: string }[]
    /** Who sees whose posts, by viewer and owner. */
    feedStates: Record<string, FeedState>
  }
}

/** Whether an account wants to hear nothing of another one. */
export const isBlocked = (db: Db, userId: string, craftsmanId: string) =>
  db.blocked.some(each => each.userId === userId && each.craftsmanId === craftsmanId)

export const findLink = (db: Db, from: string, to: string) =>
  db.friends.find(({ userId, firendId }) => userId === from && firendId === to)
export const areFriends = (db: Db, one: string, other: string) => findLink(db, one, other)?.status === 1
/** Why nobody writes or sends money to somebody who has ended the friendship. */
export const notFriends = '发送失败，你还不是对方的好友'
/** What an account calls a friend, if not by his own name. */
export const nicknameFor = (db: Db, no: string, friend: string) => findLink(db, no, friend)?.nickname

export const feedStateOf = (db: Db, viewer: string, owner: string) => db.feedStates[`${viewer}-${owner}`] ?? 1
export const setFeedState = (db: Db, viewer: string, owner: string, state: FeedState) =>
  void (db.feedStates[`${viewer}-${owner}`] = state)

/** Nobody is shown what either side doesn't want. */
export const mayRead = (db: Db, viewer: string, owner: string) =>
  viewer === owner ||
  (!isBlocked(db, viewer, owner) &&
    !isBlocked(db, owner, viewer) &&
    seesOwner(feedStateOf(db, viewer, owner)) &&
    isSeenByOwner(feedStateOf(db, owner, viewer)))

/** Of whoever is blocked nothing is read, either. */
export function block(db: Db, userId: string, craftsmanId: string) {
  if (!isBlocked(db, userId, craftsmanId)) db.blocked.push({ userId, craftsmanId })
  setFeedState(db, userId, craftsmanId, 0)
}
export function unblock(db: Db, userId: string, craftsmanId: string) {
  db.blocked = db.blocked.filter(each => each.userId !== userId || each.craftsmanId !== craftsmanId)
  setFeedState(db, userId, craftsmanId, 1)
}

/** Ends a friendship for both sides. */
export const unfriend = (db: Db, one: string, other: string) =>
  void (db.friends = db.friends.filter(link => ![findLink(db, one, other), findLink(db, other, one)].includes(link)))
