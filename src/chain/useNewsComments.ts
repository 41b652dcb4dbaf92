import { computed, reactive, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'
import { firstPicture } from '@/helpers/storedFiles'
import type { ReviewRecord } from '@/mall/goodsDetail'
import { usePagedList } from '@/ui/lists/usePagedList'

interface Reply {
  name: string
  content: string
}

export interface Comment {
  id: string
  no: string
  name: string
  picture: string
  /** 1 a company */
  kind: 0 | 1
  content: string
  replies: Reply[]
  /** Of all replies. */
  count: number
}

const longest = 450
const shownReplies = 3

/** The comments on an article, and what the user adds to them. */
export function useNewsComments(shareId: string) {
  const app = useApp()
  const { me, _const } = app
  const { isBusy, attempt } = useBusy()
  const count = ref(0)
  const about = { entityName: 'portalNews', shareId } as const

  function commentOf(record: ReviewRecord): Comment {
    const { id = '', content, usrCompany: company, usrCraftsman: person, txShareContentItemList } = record
    const replies = txShareContentItemList ?? []
    return {
      id,
      no: company?.companyId ?? person?.craftsmanId ?? '',
      name: company?.companyNameCn ?? person?.usrName ?? '',
      picture: company
        ? firstPicture(_const.img_url_126, company.companyLogo)
        : firstPicture(_const.img_url_130, person?.headImg),
      kind: company ? 1 : 0,
      content: content ?? '',
      replies: replies.slice(0, shownReplies).map(reply => ({
        name: reply.usrCompany?.companyNameCn ?? reply.usrCraftsman?.usrName ?? '',
        content: reply.content ?? '',
      })),
      count: replies.length,
    }
  }

  const own = shallowRef<Comment[]>([])
  const list = usePagedList({
    // Only a pull brings the next ones.
    loadNum: -1,
    footer: {
      get noDataMsg() {
        return own.value.length ? '所有数据已加载完成' : '没有数据记录'
      },
    },
    async load({ page }) {
      const answer = await app.post('/yUsr1007/queryConment', { ...about, page })
      // For this call the code is a number of comments.
      count.value = Number(answer.code) || 0
      return (answer.rows ?? []).map(commentOf)
    },
  })

  /** Replies since the page was opened, newest first, by their comment. */
  const added = reactive<Record<string, Reply[]>>({})
  const withAdded = (comment: Comment): Comment => {
    const fresh = added[comment.id] ?? []
    return { ...comment, replies: [...fresh, ...comment.replies], count: comment.count + fresh.length }
  }

  const text = ref('')
  /** The comment that is replied to. */
  const target = shallowRef<Comment>()
  const prompt = computed(() => (target.value ? `@${target.value.name}:` : '快来说出你此刻的想法吧...'))

  async function send() {
    if (!me.isSignedIn) return app.linkLogin()
    const content = text.value
    if (!content) return app.$toast.show('请输入内容')
    if (content.length > longest) return app.$toast.show(`输入内容太长，超出${content.length - longest}个字`)
    const to = target.value
    const answer = await app.withMask('', () =>
      app.post('/yUsr1007/articleContentItemSave', {
        ...me.owner('companyNo', 'userNo'),
        parentId: to?.id ?? -1,
        typeId: to?.kind ?? '',
        fromUid: to?.no ?? '',
        fromName: to?.name ?? '',
        content,
        reDate: String(new Date()),
        ...about,
      }),
    )
    if (!isDone(answer)) return app.$toast.show('评论失败')
    app.$toast.show('评论成功')
    count.value++
    if (to) added[to.id] = [{ name: me.name, content }, ...(added[to.id] ?? [])]
    else {
      const picture = firstPicture(me.isCompany ? _const.img_url_126 : _const.img_url_130, me.image)
      const comment = { id: answer.msg, no: me.ownNo, name: me.name, picture, content, replies: [], count: 0 }
      own.value = [{ ...comment, kind: me.isCompany ? 1 : 0 }, ...own.value]
    }
    text.value = ''
    target.value = undefined
  }

  return {
    list,
    comments: computed(() => {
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
