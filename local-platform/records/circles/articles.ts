/*
 * Stores articles and builds the records that readers get. Likes and comments live in tables of
 * their own and are counted anew for each record, so they can't go stale in the article.
 */
import type { Db } from '../../platform'
import type { AuditState } from '../../reviews'
import { countComments, countLikes } from '../comments/comments'

interface Article {
  id: string
  /** Of the account that published it one is empty. */
  companyNo: string
  craftsmanId: string
  title: string
  author: string
  classTypeId: string
  classTypeName: string
  lowerTypeId: string
  lowerTypeName: string
  images: string
  videos: string
  audios: string
  /** Markup. */
  introduce: string
  auditState: AuditState
  /** Why, joined by ",,". */
  remarks: string
  /** 5 public, 0 not */
  state: 0 | 5
  publishDate: number
  updateDate: number
  browseQty: number
}

declare module '../../platform' {
  interface Db {
    /** Newest first. */
    articles: Article[]
  }
}

/**
 * Comments and likes are filed under this key, and addComment derives numbers from it: the first
 * comment is 300000. Another value here would bring the counts to 0.
 */
export const articleTopic = 'adbCollege'

export const findArticle = (db: Db, id: string) => db.articles.find(article => article.id === id)

export const articleRow = (db: Db, article: Article) => ({
  ...article,
  commentNum: countComments(db, articleTopic, article.id),
  usrThumbsNum: countLikes(db, articleTopic, article.id),
})

/**
 * Undefined when no article has the number, so callers must check.
 */
export function articleRecord(db: Db, id: string) {
  const article = findArticle(db, id)
  return article && articleRow(db, article)
}
