/*
 * Handles articles from writing through review to reading. Saving puts an article into review, and
 * reviewArticles later moves it to passed or refused. Only a passed article with state 5 is listed
 * or opened for others, while its owner can open it at any stage. Editing, hiding and deleting
 * depend on the review state as well as on ownership. The class list is built once at load, and
 * saving looks up its ids to store the names along with them.
 */
import { finds } from '../finds'
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Call } from '../platform'
import { articleRow, findArticle } from '../records/circles/articles'
import { auditStates } from '../reviews'

const { inReview, passed, refused } = auditStates

/**
 * The order matters, because the ids below are counted from it: a name put in the middle shifts
 * the ids after it, and stored articles keep the old ones.
 */
const classTree: Record<string, string[]> = {
  模具设计: ['分型与结构', '热流道', '模流分析'],
  注塑成型: ['调机', '缺陷'],
  材料与热处理: ['模具钢', '热处理'],
  加工工艺: ['铣削', '放电与线割', '抛光'],
  质量检测: [],
  经营管理: [],
}

/**
 * The first class gets '31' and the names under it '311', '312' and '313'; the second class is
 * '32'. A class without names below it, such as 质量检测, carries null instead of an empty list.
 */
export const articleClasses = Object.entries(classTree).map(([classTypeName, lower], index) => {
  const typeId = String(31 + index)
  const below = lower.map((name, at) => ({ typeId: `${typeId}${at + 1}`, classTypeName: name }))
  return { typeId, classTypeName, zrClassTypeList: below.length ? below : null }
})

/**
 * An article that doesn't exist and one that belongs to somebody else both come back as undefined,
 * so callers need a single check.
 */
const findOwn = ({ form, db, caller }: Pick<Call<{ id: string }>, 'form' | 'db' | 'caller'>) => {
  const article = findArticle(db, form.id)
  return article && caller.owns(accountNo(article)) ? article : undefined
}

/** Decides on the articles that wait, of one account or of all; a cause refuses them. */
export function reviewArticles({ form, db }: Call) {
  // Without ownerNo the articles of all accounts are taken. Those already decided are skipped, so
  // a second run doesn't overturn a decision.
  const waiting = db.articles.filter(
    article => article.auditState === inReview && (!form.ownerNo || accountNo(article) === form.ownerNo),
  )
  for (const article of waiting) {
    // An absent or empty cause means passed, with empty remarks.
    Object.assign(article, { auditState: form.cause ? refused : passed, remarks: form.cause ?? '' })
  }
  return waiting.length
}

function save({ form, uploads, db, platform, caller }: Call) {
  const { id, companyNo = '', craftsmanId = '', title = '', authors: author = '', introduce = '' } = form
  const known = id ? findArticle(db, id) : undefined
  const owner = accountNo(form)
  // A new article has no id. An existing one can be changed by its own account until it has
  // passed; after a refusal, saving sends it into review again.
  const mayChange = !id || (known && accountNo(known) === owner && known.auditState !== passed)
  const first = articleClasses.find(({ typeId }) => typeId === form.classTypeId)
  // The lower class is optional: an id that isn't found under the chosen class is stored as empty
  // texts, not refused.
  const second = first?.zrClassTypeList?.find(({ typeId }) => typeId === form.lowerTypeId)
  if (!caller.owns(owner) || !mayChange || !first || !title || title.length > 50 || !author || author.length > 13) {
    return refuse('保存失败')
  }
  // Gives undefined when the field has no upload, so that ?? can fall back to the file the article
  // already has.
  const stored = (field: string, folder: string) => {
    const files = uploads(field)
    return files.length ? platform.files.save(folder, files) : undefined
  }
  // A new article needs a cover; an edit may leave it out and keeps the old one.
  const images = stored('input_image', 'durazad/adbCollege/coverImage') ?? known?.images
  if (!images || !introduce) return refuse('保存失败')
  const audio = stored('input_audios', 'durazad/adbCollege/audio')
  const now = platform.now()
  const fields = {
    title,
    author,
    introduce,
    images,
    auditState: inReview,
    remarks: '',
    updateDate: now,
    classTypeId: first.typeId,
    classTypeName: first.classTypeName,
    lowerTypeId: second?.typeId ?? '',
    lowerTypeName: second?.classTypeName ?? '',
    videos: stored('input_videos', 'durazad/adbCollege/video') ?? known?.videos ?? '',
    audios: audio ? `/file/durazad/adbCollege/audio/${audio}` : (known?.audios ?? ''),
  }
  // The fields leave out id, state, publishDate and browseQty, so an edit keeps them. Remarks are
  // emptied, which removes the cause of an earlier refusal.
  if (known) Object.assign(known, fields)
  else {
    const next = String(newNumber(db))
    db.articles.unshift({ ...fields, id: next, companyNo, craftsmanId, state: 5, publishDate: now, browseQty: 0 })
  }
  return done()
}

/** Articles that users write for each other, and their classes. */
export const articles = {
  calls: answering({
    '/zrClassType/queryClassType': () => done({ listData: articleClasses }),
    '/adbCollege/query': ({ form, db }) =>
      page(
        db.articles
          .filter(
            ({ auditState, state, classTypeId, title }) =>
              auditState === passed &&
              state === 5 &&
              (!form.classTypeId || classTypeId === form.classTypeId) &&
              finds(form.searchText, title),
          )
          .map(article => articleRow(db, article)),
        form,
      ),
    '/yUsr1015/selectAdbCollege'({ form, db, caller }) {
      const article = findArticle(db, form.id)
      const isOwn = article && caller.owns(accountNo(article))
      // For others, a hidden or undecided article looks the same as a missing one: data is null.
      if (!article || (!isOwn && (article.auditState !== passed || article.state !== 5))) return done({ data: null })
      // The owner's own visits don't count as views.
      if (!isOwn) article.browseQty++
      return done({ data: articleRow(db, article) })
    },
    '/yUsr1011/queryAdbCollege': ({ form, db, caller }) =>
      page(
        db.articles
          .filter(
            article =>
              accountNo(article) === accountNo(form) &&
              caller.owns(accountNo(article)) &&
              String(article.auditState) === form.auditState &&
              finds(form.searchText, article.title),
          )
          .map(article => articleRow(db, article)),
        form,
      ),
    '/adbCollege/updateState'(call) {
      const article = findOwn(call)
      // Only a passed article can be shown or hidden. A missing article fails the same test, since
      // its state reads as undefined.
      if (article?.auditState !== passed || !['0', '5'].includes(call.form.state)) return refuse('更改状态失败')
      article.state = call.form.state === '5' ? 5 : 0
      return done()
    },
    '/adbCollege/delete'(call) {
      const article = findOwn(call)
      // An article in review can't be deleted, and a passed one has to be hidden first. A refused
      // one can go at once.
      if (!article || article.auditState === inReview || (article.auditState === passed && article.state === 5)) {
        return refuse('删除失败')
      }
      call.db.articles.splice(call.db.articles.indexOf(article), 1)
      return done()
    },
    '/yUsr1015/insertData': call => save(call as unknown as Call),
  }),
} satisfies Area
