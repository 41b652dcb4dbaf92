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
  }
}

/** Whether an account wants to hear nothing of another one. */
export const isBlocked = (db: Db, userId: string, craftsmanId: string) =>
  db.blocked.some(each => each.userId === userId && each.craftsmanId === craftsmanId)

/** What an account calls a friend, if not by his own name. */
export const nicknameFor = (db: Db, no: string, friend: string) =>
  db.friends.find(({ userId, firendId }) => userId === no && firendId === friend)?.nickname

export const findLink = (db: Db, from: string, to: string) =>
  db.friends.find(({ userId, firendId }) => userId === from && firendId === to)
