import { companies, publisherOf } from '../chain/companies'
import { news } from '../chain/news'
import { articleRecord, articles } from '../circles/articles'
import { findPost, postRecord, posts } from '../circles/posts'
import { countComments, countLikes } from '../comments/talk'
import { lessons } from '../courses/lessons'
import { findLesson, lessonRecord } from '../courses/records'
import { goods } from '../mall/goods'
import { shopOf } from '../mall/shops'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { innovationRow, innovations } from '../projects/innovations'
import { projectRow, projects } from '../projects/projects'
import { jobAds } from '../recruitment/jobAds'
import { jobPosts } from '../recruitment/jobPosts'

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

/** Records that can be collected, liked and commented on, by their kind. */
const collected = {
  usrShop: (db: Db, msgId: string) => shopOf(db, msgId),
  portalNews(db: Db, msgId: string) {
    const item = db.news.find(({ newsId }) => newsId === msgId)
    if (!item) return undefined
    return {
      ...item,
      usrThumbsNum: countLikes(db, 'portalNews', msgId),
      commentNum: countComments(db, 'portalNews', msgId),
    }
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
type Kind = keyof typeof collected
export const recordOf = (db: Db, kind: string, msgId: string) =>
  Object.hasOwn(collected, kind) ? collected[kind as Kind](db, msgId) : undefined

const collectedLessons = ['分型面怎么定 十二例', '看懂模流分析报告', '镜面抛光 油石到钻石膏', '热流道选型 针阀还是开放']

/** What users have collected. */
export const favourites = {
  needs: [companies, news, goods, lessons, articles, posts, projects, innovations, jobAds, jobPosts],
  seed(db, clock) {
    const seeded: [Kind, (string | number)[]][] = [
      ['portalNews', ['902', '903', '904', '907', '909', '901', '911', '905', '906', '908', '910', '912']],
      ['adbCollege', ['701', '702', '703']],
      ['usrShopGoods', ['305', '308', '902', '402', '207', '504']],
      [
        'zrClassCourse',
        collectedLessons.map(name => db.lessons.find(({ courseName }) => courseName === name)!.courseId),
      ],
      ['userProject', db.projects.slice(0, 3).map(({ id }) => id)],
      ['usrInnovate', db.innovations.slice(0, 2).map(({ innovateId }) => innovateId)],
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
    '/usrCollection/queryCollection': ({ form, db, caller }) =>
      done({ data: (caller.owns(ownerOf(form)) && db.favourites[favouriteOf(db, form)]) || null }),
    '/usrCollection/insert'({ form, db, platform, caller }) {
      const { collectionType = '', msgId = '', contentType = '', companyNo = '', usrNo = '' } = form
      if (!caller.owns(companyNo || usrNo)) return refuse('请先登录')
      if (!recordOf(db, collectionType, msgId)) return refuse('收藏对象不存在')
      if (favouriteOf(db, form) < 0) {
        const id = String(platform.now() + db.favourites.length)
        db.favourites.push({ id, collectionType, msgId, contentType, companyNo, usrNo, createDate: platform.now() })
      }
      return done()
    },
    '/usrCollection/deleteCollection'({ form, db, caller }) {
      const at = favouriteOf(db, form)
      if (at < 0 || !caller.owns(ownerOf(form))) return refuse('没有收藏记录')
      db.favourites.splice(at, 1)
      return done()
    },
    '/usrCollection/queryCollectionPage': ({ form, db, caller }) =>
      page(
        db.favourites
          .filter(row => row.collectionType === form.collectionType && ownerOf(row) === ownerOf(form))
          .filter(row => caller.owns(ownerOf(row)))
          .toSorted((one, other) => other.createDate - one.createDate)
          .map(({ msgId, collectionType }) => ({ msgId, [collectionType]: recordOf(db, collectionType, msgId) })),
        form,
      ),
  }),
} satisfies Area
