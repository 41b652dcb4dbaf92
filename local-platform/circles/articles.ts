import { findCompany } from '../account/accounts'
import { companies } from '../chain/companies'
import { markupOf } from '../chain/newsSeeds'
import { addLike, countComments, countLikes, seedTalk, talk } from '../comments/talk'
import { finds } from '../finds'
import { strangers } from '../messaging/strangers'
import { newNumber } from '../numbers'
import { answering, done, page, refuse, type Area, type Call, type Db } from '../platform'
import { articleSeeds, classTree, ownSeeds, type ArticleSeed, type OwnSeed } from './articleSeeds'

interface Article {
  id: string
  /** Of the account that published it one is empty. */
  companyNo: string
  craftsmanId: string
  title: string
  author: string
  classTypeId: string
  classTypeName: string
  lowerTypeId: string
  lowerTypeName: string
  images: string
  videos: string
  audios: string
  /** Markup. */
  introduce: string
  /** 0 in review, 1 passed, 2 refused */
  auditState: 0 | 1 | 2
  /** Why, joined by ",,". */
  remarks: string
  /** 5 public, 0 not */
  state: 0 | 5
  publishDate: number
  updateDate: number
  browseQty: number
}

declare module '../platform' {
  interface Db {
    /** Newest first. */
    articles: Article[]
  }
}

const topic = 'adbCollege'
const classes = Object.entries(classTree).map(([classTypeName, lower], index) => {
  const typeId = String(31 + index)
  const below = lower.map((name, at) => ({ typeId: `${typeId}${at + 1}`, classTypeName: name }))
  return { typeId, classTypeName, zrClassTypeList: below.length ? below : null }
})

function classFields({ type, lower }: Pick<ArticleSeed, 'type' | 'lower'>) {
  const first = classes.find(({ classTypeName }) => classTypeName === type)!
  const second = first.zrClassTypeList?.find(({ classTypeName }) => classTypeName === lower)
  return {
    classTypeId: first.typeId,
    classTypeName: type,
    lowerTypeId: second?.typeId ?? '',
    lowerTypeName: second?.classTypeName ?? '',
  }
}

const ownerOf = ({ companyNo, craftsmanId }: Pick<Article, 'companyNo' | 'craftsmanId'>) => companyNo || craftsmanId
const owned = (db: Db, no: string) =>
  findCompany(db, no) ? { companyNo: no, craftsmanId: '' } : { companyNo: '', craftsmanId: no }

const findArticle = (db: Db, id: string) => db.articles.find(article => article.id === id)
const findOwn = ({ form, db, caller }: Pick<Call<{ id: string }>, 'form' | 'db' | 'caller'>) => {
  const article = findArticle(db, form.id)
  return article && caller.owns(ownerOf(article)) ? article : undefined
}

const counted = (db: Db, article: Article) => ({
  ...article,
  commentNum: countComments(db, topic, article.id),
  usrThumbsNum: countLikes(db, topic, article.id),
})

export function articleRecord(db: Db, id: string) {
  const article = findArticle(db, id)
  return article && counted(db, article)
}

/** Decides on the articles that wait, of one account or of all; a cause refuses them. */
export function reviewArticles({ form, db }: Call) {
  const waiting = db.articles.filter(
    article => article.auditState === 0 && (!form.ownerNo || ownerOf(article) === form.ownerNo),
  )
  for (const article of waiting) {
    Object.assign(article, { auditState: form.cause ? 2 : 1, remarks: form.cause ?? '' })
  }
  return waiting.length
}

type SaveForm = Record<string, string>

function save({ form, uploads, db, platform, caller }: Call<SaveForm>) {
  const { id, companyNo = '', craftsmanId = '', title = '', authors: author = '', introduce = '' } = form
  const known = id ? findArticle(db, id) : undefined
  const owner = companyNo || craftsmanId
  const mayChange = !id || (known && ownerOf(known) === owner && known.auditState !== 1)
  const first = classes.find(({ typeId }) => typeId === form.classTypeId)
  const second = first?.zrClassTypeList?.find(({ typeId }) => typeId === form.lowerTypeId)
  if (!caller.owns(owner) || !mayChange || !first || !title || title.length > 50 || !author || author.length > 13) {
    return refuse('保存失败')
  }
  const stored = (field: string, folder: string) => {
    const files = uploads(field)
    return files.length ? platform.files.save(folder, files) : undefined
  }
  const images = stored('input_image', 'durazad/adbCollege/coverImage') ?? known?.images
  if (!images || !introduce) return refuse('保存失败')
  const audio = stored('input_audios', 'durazad/adbCollege/audio')
  const now = platform.now()
  const fields = {
    ...{ title, author, introduce, images, auditState: 0 as const, remarks: '', updateDate: now },
    ...{ classTypeId: first.typeId, classTypeName: first.classTypeName },
    ...{ lowerTypeId: second?.typeId ?? '', lowerTypeName: second?.classTypeName ?? '' },
    videos: stored('input_videos', 'durazad/adbCollege/video') ?? known?.videos ?? '',
    audios: audio ? `/file/durazad/adbCollege/audio/${audio}` : (known?.audios ?? ''),
  }
  if (known) Object.assign(known, fields)
  else {
    const next = String(newNumber(db))
    db.articles.unshift({ ...fields, id: next, companyNo, craftsmanId, state: 5, publishDate: now, browseQty: 0 })
  }
  return done()
}

/** Articles that users write for each other, and their classes. */
export const articles = {
  needs: [companies, strangers, talk],
  seed(db, clock) {
    const now = clock.now()
    const all: (ArticleSeed & Partial<OwnSeed>)[] = [...articleSeeds, ...ownSeeds]
    db.articles = all.map((seed, index) => {
      const { title, author, owner, picture, hours, video, audio, text, auditState = 1, remarks = '', state = 5 } = seed
      const time = now - hours * 3_600_000
      return {
        ...{ id: String(701 + index), ...owned(db, owner), title, author, ...classFields(seed) },
        ...{ images: `${picture}.svg`, videos: video ?? '' },
        audios: audio ? '/file/durazad/adbCollege/audio/talk.m4a' : '',
        ...{ introduce: markupOf(text), auditState, remarks, state, publishDate: time, updateDate: time },
        browseQty: auditState === 1 ? 1320 - index * 57 : 0,
      }
    })
    db.articles.forEach(({ id, auditState }, index) => {
      if (auditState !== 1) return
      for (let at = 0; at < (index * 7) % 24; at++) addLike(db, topic, id, String(1301 + at))
    })
    seedTalk(db, now, topic, '702', [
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
    seedTalk(db, now, topic, '701', [['1203', '终于有人把管理费写出来了。', [['2001', '不写出来，就要从别处抠']]]])
    seedTalk(db, now, topic, '707', [['1309', '本子比师傅值钱，哈哈。']])
    db.articles.sort((one, other) => other.publishDate - one.publishDate)
  },

  calls: answering({
    '/zrClassType/queryClassType': () => done({ listData: classes }),
    '/adbCollege/query': ({ form, db }) =>
      page(
        db.articles
          .filter(
            ({ auditState, state, classTypeId, title }) =>
              auditState === 1 &&
              state === 5 &&
              (!form.classTypeId || classTypeId === form.classTypeId) &&
              finds(form.searchText, title),
          )
          .map(article => counted(db, article)),
        form,
      ),
    '/yUsr1015/selectAdbCollege'({ form, db, caller }) {
      const article = findArticle(db, form.id)
      const isOwn = article && caller.owns(ownerOf(article))
      if (!article || (!isOwn && (article.auditState !== 1 || article.state !== 5))) return done({ data: null })
      if (!isOwn) article.browseQty++
      return done({ data: counted(db, article) })
    },
    '/yUsr1011/queryAdbCollege': ({ form, db, caller }) =>
      page(
        db.articles
          .filter(
            article =>
              ownerOf(article) === (form.companyNo || form.craftsmanId) &&
              caller.owns(ownerOf(article)) &&
              String(article.auditState) === form.auditState &&
              finds(form.searchText, article.title),
          )
          .map(article => counted(db, article)),
        form,
      ),
    '/adbCollege/updateState'(call) {
      const article = findOwn(call)
      if (article?.auditState !== 1 || !['0', '5'].includes(call.form.state)) return refuse('更改状态失败')
      article.state = call.form.state === '5' ? 5 : 0
      return done()
    },
    '/adbCollege/delete'(call) {
      const article = findOwn(call)
      if (!article || article.auditState === 0 || (article.auditState === 1 && article.state === 5)) {
        return refuse('删除失败')
      }
      call.db.articles.splice(call.db.articles.indexOf(article), 1)
      return done()
    },
    '/yUsr1015/insertData': call => save(call as unknown as Call<SaveForm>),
  }),
} satisfies Area
