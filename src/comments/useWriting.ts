import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useLayer } from '@/core/layers'
import { onReturn } from '@/core/presence'
import { isDone, rowsIn, type Reply } from '@/core/reply'
import { useUnsent } from '@/core/screen'
import { isSince } from '@/helpers/dates'
import { ownParty, partyOf } from '@/services/party'
import type { Topic } from './calls'
import { commentsIn, type Comment } from './comment'
import { countOwnComment } from './count'
import type { TalkRules } from './talks'
import type { Thread } from './threads'

/** Who is answered. */
type Answered = Thread['comment']

interface WritingOptions extends Pick<
  TalkRules,
  'longest' | 'countsReplies' | 'replyKind' | 'time' | 'isGuarded' | 'isBrief'
> {
  entityName: Topic
  shareId: string
  /** The comment that every text here answers. */
  thread?: Answered
  /** Shows what was saved. */
  add(comment: Comment, to?: Answered): void
  /** Runs when the server takes no comment: the one that is answered may be gone. */
  refused?(to?: Answered): unknown
}

/** Names the new comment; one that was looked for also says it. */
type Sent = Reply<{ msg: string; content?: string }>

/** A comment bears the phone's time or the server's, to the second. */
const leeway = 60_000
const pagesToSearch = 3

const success = '评论成功'

/** The field for a comment or a reply. */
export function useWriting({ entityName, shareId, thread, add, refused, ...rules }: WritingOptions) {
  const app = useApp()
  const { me } = app
  const { isBusy, attempt } = useBusy()
  const about = { entityName, shareId }

  // Another screen may be opened before it is sent: on the way back it stands there again. The next visit begins empty.
  const typed = app.caches.typedComments
  const place = () => `${app.visits.value.at(-1)} ${shareId}`
  const key = ref(place())
  onReturn(() => (key.value = place()))
  const target = computed(() => typed[key.value]?.to as Answered | undefined)
  const text = computed({
    get: () => typed[key.value]?.text ?? '',
    set: entered => void (typed[key.value] = { text: entered, to: target.value }),
  })
  /** The field is shown. */
  const isWriting = ref(false)
  const prompt = computed(() => (target.value?.name ? `@${target.value.name}:` : '快来说出你此刻的想法吧...'))
  useLayer('tmepZheZhao', isWriting)
  const comment = computed({ get: () => typed[key.value], set: entered => void (typed[key.value] = entered!) })
  useUnsent(() => text.value.trim() !== '', { comment })

  function write(to?: Answered) {
    if (rules.isGuarded && !me.isSignedIn) return app.linkLogin()
    // What was typed as an answer stays one when the field is opened again.
    if (to || !text.value) typed[key.value] = { text: text.value, to }
    isWriting.value = true
  }

  const saved = new Set<string>()

  /** What was saved although its answer was lost. */
  async function findSent(content: string, to: Answered | undefined, since: number): Promise<Sent | undefined> {
    for (let page = 1; page <= pagesToSearch; page++) {
      const rows = to
        ? rowsIn(await app.post('/yUsr1007/selectTxShareContentItem', { id: to.id, page }))
        : commentsIn(await app.post('/yUsr1007/queryConment', { ...about, page }))
      const found = rows.find(
        row =>
          !saved.has(String(row.id)) &&
          row.content === content &&
          partyOf(app, row).no === me.ownNo &&
          isSince(row.reDate, since - leeway),
      )
      if (found) return { code: 1, msg: String(found.id), content }
      if (!rows.length) return undefined
    }
  }

  function kindOf(to?: Answered) {
    if (!to) return ''
    if (rules.replyKind === 'none') return thread ? 0 : ''
    return (rules.replyKind === 'answered' ? to.kind : undefined) ?? ownParty(app).kind
  }

  async function save() {
    const content = text.value.trim()
    const to = thread ?? target.value
    const form = {
      ...me.owner('companyNo', 'userNo'),
      parentId: to?.id ?? -1,
      typeId: kindOf(to),
      fromUid: to?.no ?? '',
      fromName: to?.name ?? '',
      content,
      reDate: String(new Date()),
      ...about,
    } as const
    const sentAt = Date.now()
    const answer = await app.doOnce<Sent>({
      name: `comment ${entityName} ${shareId} ${form.parentId} ${content}`,
      entry: to ?? about,
      find: since => findSent(content, to, Math.min(since, sentAt)),
      send: made => made ?? app.post('/yUsr1007/articleContentItemSave', form),
    })
    if (!isDone(answer)) {
      app.$toast.show('评论失败')
      return void refused?.(to)
    }
    const id = String(answer.msg)
    saved.add(id)
    const said = answer.content ?? content
    // No call changes a comment: the one that was in doubt stands, and what was typed since waits for another tap.
    const isFormer = said !== content
    app.$toast.show(isFormer ? '上一条评论已发布成功' : success)
    app.caches.ownComments++
    if (!to || rules.countsReplies) countOwnComment(app, entityName, shareId)
    add({ ...ownParty(app), id, content: said, time: rules.time ? '刚刚' : '', replies: [] }, to)
    if (isFormer) return
    typed[key.value] = { text: '' }
    if (rules.isBrief) isWriting.value = false
  }

  function send() {
    if (!me.isSignedIn) return app.linkLogin()
    const { length } = text.value.trim()
    // An impatient tap may follow the comment that has just left the field.
    const isSent = app.$toast.text.value === success
    if (!length) return isSent ? undefined : app.$toast.show('请输入内容')
    if (length > rules.longest) return app.$toast.show(`输入内容太长，超出${length - rules.longest}个字`)
    return attempt(save, { caption: '' })
  }

  return { text, isWriting, prompt, isBusy, write, send }
}
