import { hasAccount } from '../account/accounts'
import { companies, publisherOf } from '../chain/companies'
import { news } from '../chain/news'
import { homes } from '../homepages/homes'
import { goods } from '../mall/goods'
import { shopOf } from '../mall/shops'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { articles, innovations, projects } from './collectedSeeds'

interface Favourite {
  id: string
  collectionType: string
  msgId: string
  contentType: string
  companyNo: string
  usrNo: string
  createDate: number
}

declare module '../platform' {
  interface Db {
    favourites: Favourite[]
  }
}

const ownerOf = (form: { companyNo: string; usrNo: string }) => form.companyNo || form.usrNo

const favouriteOf = (db: Db, form: Record<string, string>) =>
  db.favourites.findIndex(row =>
    (['collectionType', 'msgId', 'contentType', 'companyNo', 'usrNo'] as const).every(
      field => row[field] === form[field],
    ),
  )

const published = <Row extends { owner: string }>(db: Db, row?: Row) => row && { ...row, ...publisherOf(db, row.owner) }

/** The record that a favourite is about, by its kind. */
const collected = {
  usrShop: (db: Db, msgId: string) => shopOf(db, msgId),
  portalNews(db: Db, msgId: string) {
    const item = db.news.find(({ newsId }) => newsId === msgId)
    if (!item) return undefined
    return {
      ...item,
      usrThumbsNum: db.likes.filter(({ fromId }) => fromId === msgId).length,
      commentNum: db.newsComments.filter(({ shareId }) => shareId === msgId).length,
    }
  },
  usrShopGoods(db: Db, msgId: string) {
    const item = db.goods.find(({ id }) => id === msgId)
    return item && { ...item, ...publisherOf(db, item.companyNo || item.usrNo) }
  },
  zrClassCourse(db: Db, msgId: string) {
    const index = db.lessons.findIndex(({ courseId }) => courseId === msgId)
    if (index < 0) return undefined
    const series = { seriesId: '1', seriesName: '模具设计入门到出图', chapteId: '2', chapterName: '第二章 排位与分型' }
    return { ...published(db, db.lessons[index])!, ...(index % 2 === 0 && series), publishDate: 1_782_000_000_000 }
  },
  adbCollege: (_db: Db, msgId: string) => articles.find(({ id }) => id === msgId),
  userProject: (db: Db, msgId: string) =>
    published(
      db,
      projects.find(({ id }) => String(id) === msgId),
    ),
  usrInnovate: (db: Db, msgId: string) =>
    published(
      db,
      innovations.find(({ innovateId }) => String(innovateId) === msgId),
    ),
}
type Kind = keyof typeof collected
const recordOf = (db: Db, kind: string, msgId: string) =>
  Object.hasOwn(collected, kind) ? collected[kind as Kind](db, msgId) : undefined

/** What users have collected. */
export const favourites = {
  needs: [companies, news, goods, homes],
  seed(db, clock) {
    const seeded: [Kind, (string | number)[]][] = [
      ['portalNews', ['902', '903', '904', '907', '909', '901', '911', '905', '906', '908', '910', '912']],
      ['adbCollege', articles.map(({ id }) => id)],
      ['usrShopGoods', ['305', '308', '902', '402', '207', '504']],
      ['zrClassCourse', ['20011', '20012', '10013', '10014']],
      ['userProject', projects.map(({ id }) => id)],
      ['usrInnovate', innovations.map(({ innovateId }) => innovateId)],
    ]
    const owners = [
      { companyNo: '', usrNo: '1001' },
      { companyNo: '2001', usrNo: '' },
    ]
    db.favourites = owners.flatMap((owner, at) =>
      seeded.flatMap(([collectionType, ids]) =>
        ids.map((msgId, index) => ({
          id: `${at}${collectionType}${msgId}`,
          collectionType,
          msgId: String(msgId),
          contentType: '',
          ...owner,
          createDate: clock.now() - index * 7_200_000,
        })),
      ),
    )
  },

  calls: answering({
    '/usrCollection/queryCollection': ({ form, db }) => done({ data: db.favourites[favouriteOf(db, form)] ?? null }),
    '/usrCollection/insert'({ form, db, platform }) {
      const { collectionType = '', msgId = '', contentType = '', companyNo = '', usrNo = '' } = form
      if (!hasAccount(db, companyNo || usrNo)) return refuse('请先登录')
      if (!recordOf(db, collectionType, msgId)) return refuse('收藏对象不存在')
      if (favouriteOf(db, form) < 0) {
        const id = String(platform.now() + db.favourites.length)
        db.favourites.push({ id, collectionType, msgId, contentType, companyNo, usrNo, createDate: platform.now() })
      }
      return done()
    },
    '/usrCollection/deleteCollection'({ form, db }) {
      const at = favouriteOf(db, form)
      if (at < 0) return refuse('没有收藏记录')
      db.favourites.splice(at, 1)
      return done()
    },
    '/usrCollection/queryCollectionPage': ({ form, db }) =>
      page(
        db.favourites
          .filter(row => row.collectionType === form.collectionType && ownerOf(row) === ownerOf(form))
          .toSorted((one, other) => other.createDate - one.createDate)
          .map(({ msgId, collectionType }) => ({ msgId, [collectionType]: recordOf(db, collectionType, msgId) })),
        form,
      ),
  }),
} satisfies Area
