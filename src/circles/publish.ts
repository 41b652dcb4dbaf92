import type { App } from '@/core/app'
import type { AnswerOf } from '@/core/calls'
import { contentOf } from '@/core/deed'
import { rowsIn } from '@/core/reply'
import { isSince } from '@/helpers/dates'
import { escapeHtml } from '@/helpers/escapeHtml'
import { plainText } from '@/helpers/markup'
import type { Pictures } from '@/ui/forms/rows'
import { asPngs } from '@/ui/media/pngs'

/** Markup as all readers of posts know it: one line break behind each line. */
export function markupOf(text: string) {
  const lines = text.trim() ? text.trimEnd().split('\n') : []
  const breaks = lines.map(line => `${escapeHtml(line)}<br>`)
  return `<div class="userContentText"><div>${breaks.join('')}</div></div>`
}

type Published = AnswerOf<'/yUsr1003/publishInsert'>

/**
 * Publishes what an editor holds, once. No call changes a post: when the pictures were changed after a lost answer, the
 * post that was made by then is deleted for a new one.
 */
export function createPublishing(app: App) {
  const { me } = app
  const editor = {}
  let tried: Pictures | undefined

  async function findPost(text: string, since: number): Promise<Published | undefined> {
    const viewer = me.isCompany ? { companyNo: me.companyNo } : { craftsmanId: me.craftsmanId, companyNo: '' }
    const answer = await app.post('/yUsr1002/socialExt', { ...viewer, page: 1 })
    const found = rowsIn(answer, answer.mainPageList?.records).find(
      // A post that the user has seen in a list isn't the one whose answer was lost.
      post => !app.caches.posts[post.id] && plainText(post.content) === text && isSince(post.publishDate, since),
    )
    return found && { code: 1, data: { id: found.id } }
  }

  return (text: string, pictures: Pictures) => {
    const divContent = markupOf(text)
    return app.doOnce<Published>({
      name: `post ${contentOf({ text, pictures })}`,
      entry: editor,
      find: since => findPost(plainText(divContent), since),
      async send(made) {
        if (made && tried === pictures) return made
        if (made) await app.post('/adbArticle/delete', { id: made.data!.id })
        tried = pictures
        return app.post('/yUsr1003/publishInsert', {
          image: asPngs(pictures),
          companyNo: me.isCompany ? me.companyNo : '',
          userNo: me.craftsmanId,
          userName: me.name,
          divContent,
        })
      },
    })
  }
}
