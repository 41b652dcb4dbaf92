/*
 * Turns the article texts into stored articles, then adds likes and comments. Rows are numbered by
 * their place in the joined lists, and views and likes are worked out from the same place. Sorting
 * by date therefore comes last: done earlier, it would hand the likes to other articles. Companies
 * must be in the db beforehand, since each owner is looked up to tell a company from a person.
 */
import { articleClasses } from '../../circles/articles'
import type { Db, Seed } from '../../platform'
import { findCompany } from '../../records/account/accounts'
import { articleTopic, findArticle } from '../../records/circles/articles'
import { addLike } from '../../records/comments/comments'
import { auditStates } from '../../reviews'
import { hour } from '../../times'
import { companies } from '../chain/companies'
import { markupOf } from '../markup'
import { strangers } from '../messaging/strangers'
import { seedTalk, type Said } from '../talk'
import { articleSeeds, ownSeeds, type ArticleSeed, type OwnSeed } from './articleTexts'

const { passed } = auditStates

function classFields({ type, lower }: Pick<ArticleSeed, 'type' | 'lower'>) {
  const first = articleClasses.find(({ classTypeName }) => classTypeName === type)!
  // Without a `lower` nothing matches, and both lower fields end up empty.
  const second = first.zrClassTypeList?.find(({ classTypeName }) => classTypeName === lower)
  return {
    classTypeId: first.typeId,
    classTypeName: type,
    lowerTypeId: second?.typeId ?? '',
    lowerTypeName: second?.classTypeName ?? '',
  }
}

/**
 * Exactly one of the two numbers is filled; the other stays an empty string.
 */
const owned = (db: Db, no: string) =>
  findCompany(db, no) ? { companyNo: no, craftsmanId: '' } : { companyNo: '', craftsmanId: no }

export const articles = {
  needs: [companies, strangers],
  seed(db, clock) {
    const now = clock.now()
    const all: (ArticleSeed & Partial<OwnSeed>)[] = [...articleSeeds, ...ownSeeds]
    db.articles = all.map((seed, index) => {
      const { title, author, owner, picture, hours, video, audio, text, remarks = '', state = 5 } = seed
      const { auditState = passed } = seed
      const time = now - hours * hour
      return {
        id: String(701 + index),
        ...owned(db, owner),
        title,
        author,
        ...classFields(seed),
        images: `${picture}.svg`,
        videos: video ?? '',
        audios: audio ? '/file/durazad/adbCollege/audio/talk.m4a' : '',
        introduce: markupOf(text),
        auditState,
        remarks,
        state,
        publishDate: time,
        updateDate: time,
        browseQty: auditState === passed ? 1320 - index * 57 : 0,
      }
    })
    // The index is still the seeding order here. Likes run 0, 7, 14, 21, 4 and so on, at most 23,
    // so the likers stay within 1301 to 1323.
    db.articles.forEach(({ id, auditState }, index) => {
      if (auditState !== passed) return
      for (let at = 0; at < (index * 7) % 24; at++) addLike(db, articleTopic, id, String(1301 + at))
    })
    // The article must be stored already, as its date opens the span handed to `seedTalk` and the
    // present closes it.
    const talk = (id: string, said: Said[]) =>
      seedTalk(db, [findArticle(db, id)!.publishDate, now], articleTopic, id, said)
    talk('702', [
      [
        '1201',
        '第九问最有用，我们斜度给够了就不粘了。',
        [
          ['1306', '斜度是钱，抛光是命'],
          ['1305', '说得好'],
          ['1208', '学习了'],
          ['1211', '收藏了'],
        ],
      ],
      ['2101', '能不能转到我们公众号？注明作者。'],
    ])
    talk('701', [['1203', '终于有人把管理费写出来了。', [['2001', '不写出来，就要从别处抠']]]])
    talk('707', [['1309', '本子比师傅值钱，哈哈。']])
    db.articles.sort((one, other) => other.publishDate - one.publishDate)
  },
} satisfies Seed
