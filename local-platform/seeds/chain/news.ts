/*
 * Fills `db.news` from the article texts, then hangs comments and likes on the new rows. Both
 * loops use the `newsId` given in the first step, so the rows must be stored first.
 */
import type { Seed } from '../../platform'
import { addLike } from '../../records/comments/comments'
import { hour } from '../../times'
import { markupOf } from '../markup'
import { acquaintances } from '../messaging/acquaintances'
import { seedTalk } from '../talk'
import { articles, newsTalk } from './newsTexts'

export const news = {
  needs: [acquaintances],
  seed(db, clock) {
    db.news = articles.map(({ title, type, pictures = '', hours, author = '', video, audio, text }, index) => ({
      newsId: String(901 + index),
      typeId: type[0]!,
      lowerTypeId: type.length > 1 ? type : '',
      title,
      content: markupOf(text),
      imgTitle: pictures,
      brows: 2860 - index * 173,
      createDate: clock.now() - hours * hour,
      videos: video ? 'drill.mp4' : '',
      audios: audio ? 'drill.mp4' : '',
      author,
    }))
    for (const { newsId, createDate } of db.news) {
      seedTalk(db, [createDate, clock.now()], 'portalNews', newsId, newsTalk[newsId] ?? [])
    }
    const readers = db.people.filter(({ craftsmanId }) => craftsmanId > '1200')
    db.news.forEach(({ newsId: fromId }, index) => {
      // The count runs 4, 9, 3, 8, 2 and so on, never above ten. The ninth article gets none, as
      // (8 * 5 + 4) % 11 is 0.
      for (const { craftsmanId: no } of readers.slice(0, (index * 5 + 4) % 11)) {
        addLike(db, 'portalNews', fromId, no)
      }
    })
  },
} satisfies Seed
