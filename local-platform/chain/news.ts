import { findCompany } from '../account/accounts'
import { addLike, countComments, countLikes, seedTalk, talk } from '../comments/talk'
import { finds } from '../finds'
import { answering, done, page, type Area } from '../platform'
import { companies } from './companies'
import { articles, markupOf } from './newsSeeds'
import { newsTalk } from './newsTalk'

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

declare module '../platform' {
  interface Db {
    news: NewsItem[]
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

export const news = {
  needs: [companies, talk],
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
    for (const [newsId, said] of Object.entries(newsTalk)) seedTalk(db, clock.now(), 'portalNews', newsId, said)
    const readers = db.people.filter(({ craftsmanId }) => craftsmanId > '1200')
    db.news.forEach(({ newsId: fromId }, index) => {
      for (const { craftsmanId: no } of readers.slice(0, (index * 5 + 4) % 11)) {
        addLike(db, 'portalNews', fromId, no)
      }
    })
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
              finds(form.searchText, title),
          )
          .map(item => ({
            ...item,
            usrThumbsNum: countLikes(db, 'portalNews', item.newsId),
            commentNum: countComments(db, 'portalNews', item.newsId),
          })),
        form,
      ),
    '/portalNews/queryPortalNewsById'({ form, db }) {
      const item = db.news.find(({ newsId }) => newsId === form.newsId)
      if (!item) return null
      item.brows++
      return { ...item, usrCompany: findCompany(db, item.author) }
    },
  }),
} satisfies Area
