import { computed } from 'vue'
import type { App } from '@/core/app'
import type { Topic } from './calls'

/** How many comments a record has: the same number wherever it is shown. */
export function commentCount({ caches: { commentCounts } }: App, topic: Topic, id: string) {
  const key = `${topic} ${id}`
  return computed({
    get: () => commentCounts[key] ?? 0,
    set: count => void (commentCounts[key] = count),
  })
}
