import type { Db } from '../platform'
import { addComment } from '../records/comments/comments'
import { minute } from '../times'

/** A comment, its author and the replies to it, each with its author. */
export type Said = [no: string, content: string, replies?: [no: string, content: string][]]

/**
 * Seeds what was said until some time about a record that stands since `begin`, as it is read; each a quarter of an hour
 * before the one above it, or less where there is no time for that.
 */
export function seedTalk(
  db: Db,
  [begin, end]: [begin: number, end: number],
  entityName: string,
  shareId: string,
  said: Said[],
) {
  const count = said.flat(2).length
  const step = Math.min(15 * minute, (end - begin) / (count + 1))
  let reDate = end - count * step
  for (const [no, content, replies = []] of said.toReversed()) {
    const parentId = addComment(db, entityName, { shareId, parentId: '-1', no, content, reDate: (reDate += step) })
    for (const [author, reply] of replies.toReversed()) {
      addComment(db, entityName, { shareId, parentId, no: author, content: reply, reDate: (reDate += step) })
    }
  }
}
