import { computed, proxyRefs } from 'vue'
import { useApp } from '@/core/app'
import { onReturn } from '@/core/presence'
import { renewRow } from '@/ui/lists/renewRow'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { Topic } from './calls'
import { commentOf, commentsIn, type Comment } from './comment'
import { commentCount, talkState } from './count'
import { openComments } from './lists'
import { talks, type TalkRules } from './talks'
import { openThread } from './threads'
import { useWriting } from './useWriting'

interface Commented extends Partial<TalkRules> {
  entityName: Topic
  shareId: string
}

const pageSize = 10
const pageRules = { all: {}, scroll: { endsOn: 'short' }, pull: { loadNum: -1 }, none: { endsOn: 'first' } } as const

/** The comments on a record, and what the user adds to them. What differs from the talk's own rules may be given. */
export function useComments({ entityName, shareId, ...others }: Commented) {
  const app = useApp()
  const rules = { ...talks[entityName], ...others }
  const { counts, time, footer, threadRoute } = rules
  const count = commentCount(app, entityName, shareId)

  const list = usePagedList({
    frames: 'comments',
    ...pageRules[rules.pages],
    footer,
    async load({ page }) {
      const answer = await app.post('/yUsr1007/queryConment', { entityName, shareId, page })
      const rows = commentsIn(answer)
      if (counts) count.value = Number(answer[counts]) || 0
      return rows.map(row => commentOf(app, row, time))
    },
  })

  // The user may have answered where all replies to one of them are shown, or others have said more.
  onReturn(list.revisit, () => talkState(app, entityName, shareId))

  const writing = useWriting({
    entityName,
    shareId,
    ...rules,
    add(comment, to) {
      const answered = to && list.rows.find(({ id }) => id === to.id)
      if (answered) list.update(answered, { replies: [comment, ...answered.replies] })
      else if (!to) list.add(comment)
    },
    refused: to => to && renewRow(list, to),
  })

  return proxyRefs({
    list,
    count,
    /** There may be more comments than the list shows. */
    isCut: computed(() => rules.pages === 'none' && list.rows.length >= pageSize),
    ...writing,
    openAll: () => openComments(app, entityName, shareId),
    openReplies: (comment: Comment) => openThread(app, threadRoute, { topic: entityName, shareId, comment }),
  })
}

export type Comments = ReturnType<typeof useComments>
