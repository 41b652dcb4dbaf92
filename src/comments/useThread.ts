import { proxyRefs, ref } from 'vue'
import { useApp } from '@/core/app'
import { onReturn } from '@/core/presence'
import { rowsIn } from '@/core/reply'
import { usePagedList } from '@/ui/lists/usePagedList'
import { commentOf } from './comment'
import { talkState } from './count'
import { talks } from './talks'
import type { Thread } from './threads'
import { useWriting } from './useWriting'

/** One comment with all its replies. */
export function useThread({ topic, shareId, comment }: Thread) {
  const app = useApp()
  const rules = talks[topic]
  // Where the comment came without a time, its replies have none.
  const time = comment.time ? rules.time : undefined
  const content = ref('')

  const list = usePagedList({
    frames: 'comments',
    async load({ page }) {
      const answer = await app.post('/yUsr1007/selectTxShareContentItem', {
        id: comment.id,
        page,
      })
      const rows = rowsIn(answer)
      content.value = answer.txShareContentItem?.content ?? ''
      return rows.map(row => commentOf(app, row, time))
    },
  })

  // The user may have answered beside the comment, or others have.
  onReturn(list.revisit, () => talkState(app, topic, shareId))

  const writing = useWriting({
    entityName: topic,
    shareId,
    ...rules,
    thread: comment,
    longest: rules.longestInThread ?? rules.longest,
    time,
    add: list.add,
    // The comment may be gone: then its list says so.
    refused: list.reload,
  })
  return proxyRefs({ list, content, ...writing })
}
