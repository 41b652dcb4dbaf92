import type { Topic } from '@/comments/calls'
import { talks, type TalkRules } from '@/comments/talks'
import type { Db } from '../../platform'
import { accountOf } from '../account/accounts'

interface Comment {
  id: string
  /** The record that it is about. */
  shareId: string
  /** -1: on the record, else the comment that it replies to. */
  parentId: string
  /** Its author. */
  no: string
  content: string
  reDate: number
  /** Of goods that were bought: a grade from 0 to 2, pictures, and what was bought. */
  contentState?: number
  contentImage?: string
  specType?: string
}

interface Like {
  recordId: string
  fromId: string
  no: string
}

declare module '../../platform' {
  interface Db {
    /** By the kind of record that they are about, newest first; none ever goes. */
    comments: Record<string, Comment[]>
    likes: Record<string, Like[]>
  }
}

/** Comments are counted within their kind, which their numbers begin with: so the order of the seeds doesn't matter. */
const kinds: Record<Topic | 'usrShopGoods', number> = {
  usrShopGoods: 1,
  portalNews: 2,
  adbCollege: 3,
  adbArticle: 4,
  zrClassCourse: 5,
  userProject: 6,
  usrInnovate: 7,
}

export function addComment(db: Db, entityName: string, comment: Omit<Comment, 'id'>) {
  const others = (db.comments[entityName] ??= [])
  const id = String(kinds[entityName as keyof typeof kinds] * 100_000 + others.length)
  others.unshift({ ...comment, id })
  return id
}

/** A comment as its readers find it. */
export function commentRecord(db: Db, { no, ...comment }: Comment) {
  return { contentState: null, specType: null, contentImage: null, ...comment, ...accountOf(db, no).record }
}

const allOn = (db: Db, entityName: string, shareId: string) =>
  db.comments[entityName]?.filter(comment => comment.shareId === shareId) ?? []

export const hasCommented = (db: Db, entityName: string, shareId: string, no: string) =>
  allOn(db, entityName, shareId).some(comment => comment.no === no)

/** The comments on a record, without the replies to them. */
export const commentsOn = (db: Db, entityName: string, shareId: string) =>
  allOn(db, entityName, shareId).filter(({ parentId }) => parentId === '-1')

/** With the replies, where these count. */
export function countComments(db: Db, entityName: string, shareId: string) {
  const rules = (talks as Partial<Record<string, TalkRules>>)[entityName]
  return (rules?.countsReplies ? allOn : commentsOn)(db, entityName, shareId).length
}

export const findLike = (db: Db, typeId: string, fromId: string, no: string) =>
  db.likes[typeId]?.find(like => like.fromId === fromId && like.no === no)

export const countLikes = (db: Db, typeId: string, fromId: string) =>
  db.likes[typeId]?.filter(like => like.fromId === fromId).length ?? 0

/** Gives the like that the account has left, also when it had done so before. */
export function addLike(db: Db, typeId: string, fromId: string, no: string) {
  const known = findLike(db, typeId, fromId, no)
  if (known) return known
  const like = { recordId: `${fromId}-${no}`, fromId, no }
  ;(db.likes[typeId] ??= []).push(like)
  return like
}

/** Takes a like back. */
export const removeLike = (db: Db, typeId: string, recordId: string, no: string) =>
  void (db.likes[typeId] = (db.likes[typeId] ?? []).filter(like => like.recordId !== recordId || like.no !== no))
