/*
 * Adds news to the database and turns a stored item into a list row, whose likes and comments are
 * counted at each call and so never stored with it.
 */
import type { Db } from '../../platform'
import { countComments, countLikes } from '../comments/comments'

interface NewsItem {
  newsId: string
  typeId: string
  lowerTypeId: string
  title: string
  content: string
  imgTitle: string
  brows: number
  createDate: number
  videos: string
  audios: string
  /** The company that published it; empty: the platform. */
  author: string
}

declare module '../../platform' {
  interface Db {
    news: NewsItem[]
  }
}

/**
 * Undefined for an unknown number, which newsRow can't take.
 */
export const findNews = (db: Db, id: string) => db.news.find(({ newsId }) => newsId === id)

/** An article as lists show it. */
export const newsRow = (db: Db, item: NewsItem) => ({
  ...item,
  usrThumbsNum: countLikes(db, 'portalNews', item.newsId),
  commentNum: countComments(db, 'portalNews', item.newsId),
})
