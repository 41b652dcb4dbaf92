/*
 * Lists the comments on an article and sends new comments and replies. Server rows become Comment
 * objects page by page, while what the user sends is held apart in own and added and merged in
 * when comments is computed, so it appears without a reload. The set known collects the ids read
 * or written here; when the answer to a send is lost, findSent uses it to tell the new row from
 * older ones with the same text.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useDeed } from '@/core/deed'
import { isDone, type Reply } from '@/core/reply'
import { firstPicture } from '@/helpers/storedFiles'
import type { ReviewRecord } from '@/mall/goodsDetail'
import { usePagedList } from '@/ui/lists/usePagedList'

interface ShownReply {
  name: string
  content: string
}

/**
 * A comment ready for display, with the same shape for companies and persons. At first it carries
 * three stored replies at most, while its count covers them all.
 */
export interface Comment {
  id: string
  no: string
  name: string
  picture: string
  /** 1 a company */
  kind: 0 | 1
  content: string
  replies: ShownReply[]
  /** Of all replies. */
  count: number
}

/** Names the new comment. */
type Sent = Reply<{ msg: string }>

const longest = 450
const shownReplies = 3

/**
 * Prefers the company's name and gives an empty string when neither is there. findSent compares
 * this name with the user's own.
 */
const authorOf = ({ usrCompany, usrCraftsman }: ReviewRecord) =>
  usrCompany?.companyNameCn ?? usrCraftsman?.usrName ?? ''
const repliesTo = (record: ReviewRecord) => record.txShareContentItemList ?? []

/** The comments on an article, and what the user adds to them. */
export function useNewsComments(shareId: string) {
  const app = useApp()
  const { me, _const } = app
  const { isBusy, attempt } = useBusy()
  const doOnce = useDeed()
  const count = ref(0)
  const about = { entityName: 'portalNews', shareId } as const

  function commentOf(record: ReviewRecord): Comment {
    const { id = '', content, usrCompany: company, usrCraftsman: person } = record
    const replies = repliesTo(record)
    return {
      id,
      no: company?.companyId ?? person?.craftsmanId ?? '',
      name: authorOf(record),
      picture: company
        ? firstPicture(_const.img_url_126, company.companyLogo)
        : firstPicture(_const.img_url_130, person?.headImg),
      kind: company ? 1 : 0,
      content: content ?? '',
      replies: replies.slice(0, shownReplies).map(reply => ({ name: authorOf(reply), content: reply.content ?? '' })),
      count: replies.length,
    }
  }

  /** Comments and replies that were read or written here. */
  const known = new Set<string | undefined>()

  async function readPage(page: number) {
    const answer = await app.post('/yUsr1007/queryConment', { ...about, page })
    return { ...answer, rows: answer.rows ?? [] }
  }

  const own = shallowRef<Comment[]>([])
  const list = usePagedList({
    // Only a pull brings the next ones.
    loadNum: -1,
    footer: {
      // A getter, because the text depends on own: with no rows from the server but one comment
      // just sent, the list isn't empty to the user.
      get noDataMsg() {
        return own.value.length ? '所有数据已加载完成' : '没有数据记录'
      },
    },
    async load({ page }) {
      const { code, rows } = await readPage(page)
      // Takes in all replies, including those beyond the three shown. Otherwise findSent could
      // mistake an old hidden reply for the one just sent.
      for (const row of [rows, ...rows.map(repliesTo)].flat()) known.add(row.id)
      // For this call the code is a number of comments.
      count.value = Number(code) || 0
      return rows.map(commentOf)
    },
  })

  /** Replies since the page was opened, newest first, by their comment. */
  const added = reactive<Record<string, ShownReply[]>>({})
  // With 5 stored replies, 3 of them shown, and 2 new ones, the comment displays 5 replies and a
  // count of 7.
  const withAdded = (comment: Comment): Comment => {
    const fresh = added[comment.id] ?? []
    return { ...comment, replies: [...fresh, ...comment.replies], count: comment.count + fresh.length }
  }

  const text = ref('')
  /** The comment that is replied to. */
  const target = shallowRef<Comment>()
  const prompt = computed(() => (target.value ? `@${target.value.name}:` : '快来说出你此刻的想法吧...'))

  /** What was written although its answer was lost: new here, and in the user's name. */
  async function findSent(content: string, to?: Comment): Promise<Sent | undefined> {
    // Looks through as many pages as the list has loaded, and at least the first. It calls
    // readPage and not the list's load, which would add the row to known and so hide it from this
    // search.
    for (let page = 1; page <= Math.max(1, list.pages.length); page++) {
      const { rows } = await readPage(page)
      const found = (to ? rows.filter(({ id }) => id === to.id).flatMap(repliesTo) : rows).find(
        row => !known.has(row.id) && row.content === content && authorOf(row) === me.name,
      )
      if (found) return { code: 1, msg: found.id ?? '' }
    }
  }

  async function send() {
    if (!me.isSignedIn) return app.linkLogin()
    const content = text.value
    if (!content) return app.$toast.show('请输入内容')
    if (content.length > longest) return app.$toast.show(`输入内容太长，超出${content.length - longest}个字`)
    // Held from here on, since the user may pick another comment to reply to while the request
    // runs.
    const to = target.value
    const form = {
      ...me.owner('companyNo', 'userNo'),
      parentId: to?.id ?? -1,
      typeId: to?.kind ?? '',
      fromUid: to?.no ?? '',
      fromName: to?.name ?? '',
      content,
      reDate: String(new Date()),
      ...about,
    } as const
    const answer = await app.withMask('', () =>
      doOnce<Sent>({
        send: () => app.post('/yUsr1007/articleContentItemSave', form),
        find: () => findSent(content, to),
      }),
    )
    if (!isDone(answer)) return app.$toast.show('评论失败')
    // The message of a successful answer is the new row's id. Marking it as known keeps a later
    // send of the same text from being matched to this one.
    known.add(answer.msg)
    app.$toast.show('评论成功')
    count.value++
    if (to) added[to.id] = [{ name: me.name, content }, ...(added[to.id] ?? [])]
    else {
      const picture = firstPicture(me.isCompany ? _const.img_url_126 : _const.img_url_130, me.image)
      const comment = { id: answer.msg, no: me.ownNo, name: me.name, picture, content, replies: [], count: 0 }
      own.value = [{ ...comment, kind: me.isCompany ? 1 : 0 }, ...own.value]
    }
    // Cleared only after success, so a failed send leaves the text and its target in place for
    // another try.
    text.value = ''
    target.value = undefined
  }

  return {
    list,
    comments: computed(() => {
      // Once the server's pages include a comment sent from here, its id stands in both lists; the
      // server's copy is dropped so that it shows once.
      const isOwn = new Set(own.value.map(({ id }) => id))
      return [...own.value, ...list.rows.filter(({ id }) => !isOwn.has(id))].map(withAdded)
    }),
    count,
    text,
    target,
    prompt,
    isBusy,
    send: () => attempt(async () => send()),
  }
}
