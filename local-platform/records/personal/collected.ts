import type { Db } from '../../platform'
import { findNews, newsRow } from '../chain/news'
import { publisherOf } from '../chain/publishers'
import { articleRecord } from '../circles/articles'
import { findPost, postRecord } from '../circles/posts'
import { findLesson, lessonRecord } from '../courses/lessons'
import { innovationRow } from '../projects/innovations'
import { projectRow } from '../projects/projects'
import { shopOf } from '../shop/shops'

/** Records that can be collected, liked and commented on, by their kind. */
const collected = {
  usrShop: (db: Db, msgId: string) => shopOf(db, msgId),
  portalNews(db: Db, msgId: string) {
    const item = findNews(db, msgId)
    return item && newsRow(db, item)
  },
  usrShopGoods(db: Db, msgId: string) {
    const item = db.goods.find(({ id }) => id === msgId)
    return item && { ...item, ...publisherOf(db, item.companyNo || item.usrNo) }
  },
  zrClassCourse(db: Db, msgId: string) {
    const lesson = findLesson(db, msgId)
    return lesson && lessonRecord(db, lesson)
  },
  usrJobWanted: (db: Db, msgId: string) => db.jobAds.find(({ id }) => String(id) === msgId),
  compRecruit: (db: Db, msgId: string) => db.jobPosts.find(({ id }) => String(id) === msgId),
  adbCollege: articleRecord,
  adbArticle(db: Db, msgId: string) {
    const post = findPost(db, msgId)
    return post && postRecord(db, post)
  },
  userProject(db: Db, msgId: string) {
    const project = db.projects.find(({ id }) => String(id) === msgId)
    return project && projectRow(db, project)
  },
  usrInnovate(db: Db, msgId: string) {
    const innovation = db.innovations.find(({ innovateId }) => String(innovateId) === msgId)
    return innovation && innovationRow(db, innovation)
  },
}
export type Kind = keyof typeof collected
export const recordOf = (db: Db, kind: string, msgId: string) =>
  Object.hasOwn(collected, kind) ? collected[kind as Kind](db, msgId) : undefined
