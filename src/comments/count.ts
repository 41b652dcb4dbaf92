import { computed } from 'vue'
import type { App } from '@/core/app'
import type { Topic } from './calls'

/** How many comments a record has: the same number wherever it is shown. Takes over what an answer tells. */
export function commentCount({ caches: { commentCounts, formerCommentCounts } }: App, topic: Topic, id: string) {
  const key = `${topic} ${id}`
  return computed({
    get: () => commentCounts[key] ?? 0,
    set(count) {
      if (!formerCommentCounts.has(`${key} ${count}`)) commentCounts[key] = count
    },
  })
}

/** Counts a comment that the user has added himself. */
export function countOwnComment(app: App, topic: Topic, id: string) {
  const count = commentCount(app, topic, id)
  app.caches.formerCommentCounts.add(`${topic} ${id} ${count.value}`)
  count.value++
}

/** Another text once the user has written a comment anywhere, or others have on this record. */
export const talkState = (app: App, topic: Topic, id: string) =>
  `${app.caches.ownComments} ${commentCount(app, topic, id).value}`
