/*
 * Finds a record by its kind and id, in the form in which it is shown to others. recordOf picks
 * the kind's entry from a table; an entry is either a lookup used as it is, or a finder joined by
 * shown() with a function that shapes the row.
 */
import type { Db } from '../../platform'
import { findNews, newsRow } from '../chain/news'
import { publisherOf } from '../chain/publishers'
import { articleRecord } from '../circles/articles'
import { findPost, postRecord } from '../circles/posts'
import { findLesson, lessonRecord } from '../courses/lessons'
import { findGoods, sellerOf } from '../mall/goods'
import { findInnovation, innovationRow } from '../projects/innovations'
import { findProject, projectRow } from '../projects/projects'
import { findAd, findJob } from '../recruitment/jobs'
import { shopOf } from '../shop/shops'

/**
 * The shaping function runs only for a row that was found, so it needn't handle undefined.
 */
const shown =
  <Row, Shown>(find: (db: Db, id: string) => Row | undefined, show: (db: Db, row: Row) => Shown) =>
  (db: Db, id: string) => {
    const row = find(db, id)
    return row && show(db, row)
  }

/** Records that can be collected, liked and commented on, by their kind. */
const collected = {
  usrShop: shopOf,
  portalNews: shown(findNews, newsRow),
  usrShopGoods: shown(findGoods, (db, goods) => ({ ...goods, ...publisherOf(db, sellerOf(goods)) })),
  zrClassCourse: shown(findLesson, lessonRecord),
  // Who looks for work sells his number.
  usrJobWanted: shown(findAd, (_db, { telephone, ...ad }) => ad),
  compRecruit: findJob,
  adbCollege: articleRecord,
  adbArticle: shown(findPost, postRecord),
  userProject: shown(findProject, projectRow),
  usrInnovate: shown(findInnovation, innovationRow),
}
export type Kind = keyof typeof collected
/**
 * Object.hasOwn keeps inherited names such as "toString" from passing as a kind; an unknown kind
 * gives undefined.
 */
export const recordOf = (db: Db, kind: string, msgId: string) =>
  Object.hasOwn(collected, kind) ? collected[kind as Kind](db, msgId) : undefined
