import type { Db } from '../platform'
import { addComment } from '../records/comments/comments'
import { minute } from '../times'

/** A comment, its author and the replies to it, each with its author. */
export type Said = [no: string, content: string, replies?: [no: string, content: string][]]

/** Seeds what was said about a record, as it is read; each a quarter of an hour, or `step`, before the one above it. */
export function seedTalk(db: Db, now: number, entityName: string, shareId: string, said: Said[], step = 15 * minute) {
  let reDate = now - said.flat(2).length * step
  for (const [no, content, replies = []] of said.toReversed()) {
    const parentId = addComment(db, entityName, { shareId, parentId: '-1', no, content, reDate: (reDate += step) })
    for (const [author, reply] of replies.toReversed()) {
      addComment(db, entityName, { shareId, parentId, no: author, content: reply, reDate: (reDate += step) })
    }
  }
}
