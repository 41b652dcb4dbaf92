import type { App } from '@/core/app'
import { contentOf } from '@/core/deed'
import { rowsIn, type Reply } from '@/core/reply'
import { isSince } from '@/helpers/dates'
import type { ArticleForm } from './calls'

/** The article that a lost answer has left: it waits for its review. */
async function findNew({ me, post }: App, searchText: string, since: number) {
  const waiting = { ...me.owner('companyNo', 'craftsmanId'), contentType: 4, auditState: 0, page: 1 } as const
  const rows = rowsIn(await post('/yUsr1011/queryAdbCollege', { ...waiting, searchText }))
  const made = rows.find(({ title, publishDate }) => title === searchText && isSince(publishDate, since))
  return made && { code: 1, id: String(made.id) }
}

/** Stores an article; a new one once, and what is corrected in the same `editor` stays that one. */
export function saveArticle(app: App, article: ArticleForm, editor: object): Promise<Reply> {
  return app.saveRecord({
    id: article.id,
    name: `article ${contentOf(article)}`,
    entry: editor,
    list: 'collegeListUpdate',
    find: since => findNew(app, article.title, since),
    write: id => app.post('/yUsr1015/insertData', { ...article, ...(id && { id }) }),
  })
}
