import type { App } from '@/core/app'
import { contentOf } from '@/core/deed'
import { rowsIn } from '@/core/reply'
import { isSince } from '@/helpers/dates'
import type { ResumeForm } from './calls'

/** Changes the resume `id`, or makes a new one: of that there is one, whatever happens to the answer. */
export function saveResume(app: App, id: string, fields: Omit<ResumeForm, 'id'>, entry: object) {
  const { craftsmanId } = app.me
  return app.saveRecord({
    id,
    name: `resume ${contentOf(fields)}`,
    entry,
    async find(since) {
      const answer = await app.post('/usrResume/queryList', { craftsmanId, state: 5 })
      const made = rowsIn(answer, answer.listData).find(
        row => isSince(row.createDate, since) && row.resumeName === fields.resumeName,
      )
      return made && { code: 1, id: made.id, data: made.id }
    },
    write: known => app.post('/usrResume/insert', { ...(known ? { id: known } : { craftsmanId }), ...fields }),
  })
}
