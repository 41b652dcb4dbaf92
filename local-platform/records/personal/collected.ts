import type { Db } from '../../platform'
import { findNews, newsRow } from '../chain/news'
import { publisherOf } from '../chain/publishers'
import { articleRecord } from '../circles/articles'
import { findPost, postRecord } from '../circles/posts'
import { findLesson, lessonRecord } from '../courses/lessons'
import { findGoods, ownerOf } from '../mall/goods'
import { findInnovation, innovationRow } from '../projects/innovations'
import { findProject, projectRow } from '../projects/projects'
import { findAd, findJob } from '../recruitment/jobs'
import { shopOf } from '../shop/shops'

/** Records that can be collected, liked and commented on, by their kind. */
const collected = {
  usrShop: shopOf,
  portalNews(db: Db, msgId: string) {
    const item = findNews(db, msgId)
    return item && newsRow(db, item)
  },
  usrShopGoods(db: Db, msgId: string) {
    const item = findGoods(db, msgId)
    return item && { ...item, ...publisherOf(db, ownerOf(item)) }
  },
  zrClassCourse(db: Db, msgId: string) {
    const lesson = findLesson(db, msgId)
    return lesson && lessonRecord(db, lesson)
  },
  usrJobWanted: findAd,
  compRecruit: findJob,
  adbCollege: articleRecord,
  adbArticle(db: Db, msgId: string) {
    const post = findPost(db, msgId)
    return post && postRecord(db, post)
  },
  userProject(db: Db, msgId: string) {
    const project = findProject(db, msgId)
    return project && projectRow(db, project)
  },
  usrInnovate(db: Db, msgId: string) {
    const innovation = findInnovation(db, msgId)
    return innovation && innovationRow(db, innovation)
  },
}
export type Kind = keyof typeof collected
export const recordOf = (db: Db, kind: string, msgId: string) =>
  Object.hasOwn(collected, kind) ? collected[kind as Kind](db, msgId) : undefined
