import { findCompany, hasAccount } from '../account/accounts'
import { answering, done, page, refuse, type Area } from '../platform'
import { companies } from './companies'
import { seedNewsComments } from './newsComments'
import { articles, markupOf } from './newsSeeds'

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

interface Like {
  recordId: string
  fromId: string
  no: string
}

declare module '../platform' {
  interface Db {
    news: NewsItem[]
    likes: Like[]
  }
}

const types: Record<string, string[]> = {
  行业: ['行情', '政策', '展会'],
  技术: ['设计', '加工', '注塑'],
  设备: [],
  企业: ['专访', '招标'],
}
const typeList = Object.entries(types).map(([typeName, lower], index) => {
  const typeId = String(index + 1)
  return {
    parentTypeId: '0',
    typeId,
    typeName,
    newsTypeList: lower.length
      ? lower.map((name, at) => ({ parentTypeId: typeId, typeId: `${typeId}${at + 1}`, typeName: name }))
      : null,
  }
})

/** News of the trade. */
export const news = {
  needs: [companies],
  seed(db, clock) {
    db.news = articles.map(({ title, type, pictures = '', hours, author = '', video, audio, text }, index) => ({
      newsId: String(901 + index),
      typeId: type[0]!,
      lowerTypeId: type.length > 1 ? type : '',
      title,
      content: markupOf(text),
      imgTitle: pictures,
      brows: 2860 - index * 173,
      createDate: clock.now() - hours * 3_600_000,
      videos: video ? 'drill.mp4' : '',
      audios: audio ? 'drill.mp4' : '',
      author,
    }))
    db.newsComments = seedNewsComments(clock.now())
    const readers = db.people.filter(({ craftsmanId }) => craftsmanId > '1200')
    db.likes = db.news
      .flatMap(({ newsId }, index) =>
        readers.slice(0, (index * 5 + 4) % 11).map(({ craftsmanId: no }) => ({ fromId: newsId, no })),
      )
      .map((like, index) => ({ ...like, recordId: String(index + 1) }))
  },

  calls: answering({
    '/newstype/queryNewsType': () => done({ listData: typeList }),
    '/portalNews/query': ({ form, db }) =>
      page(
        db.news
          .filter(
            ({ typeId, lowerTypeId, title }) =>
              (!form.typeId || typeId === form.typeId) &&
              (!form.lowerTypeId || lowerTypeId === form.lowerTypeId) &&
              title.includes(form.searchText),
          )
          .map(item => ({
            ...item,
            usrThumbsNum: db.likes.filter(({ fromId }) => fromId === item.newsId).length,
            commentNum: db.newsComments.filter(({ shareId }) => shareId === item.newsId).length,
          })),
        form,
      ),
    '/portalNews/queryPortalNewsById'({ form, db }) {
      const item = db.news.find(({ newsId }) => newsId === form.newsId)
      if (!item) return null
      item.brows++
      return { ...item, usrCompany: findCompany(db, item.author) }
    },
    '/usrThumbsRecord/isThumbs': ({ form, db }) => {
      const no = form.companyNo || form.userNo
      return done({ data: db.likes.find(like => like.fromId === form.fromId && like.no === no) ?? null })
    },
    '/usrThumbsRecord/thumbs'({ form, db }) {
      const no = form.companyNo || form.userNo
      if (!hasAccount(db, no) || !db.news.some(({ newsId }) => newsId === form.fromId)) return refuse('操作失败')
      const at = db.likes.findIndex(like => like.fromId === form.fromId && like.no === no)
      if (form.recordId) {
        if (db.likes[at]?.recordId !== form.recordId) return refuse('点赞记录不存在')
        db.likes.splice(at, 1)
        return done({ data: null })
      }
      if (at < 0) db.likes.push({ recordId: String(Date.now()), fromId: form.fromId, no })
      return done({ data: db.likes.find(like => like.fromId === form.fromId && like.no === no)! })
    },
  }),
} satisfies Area
