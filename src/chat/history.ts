import type { App } from '@/core/app'
import { readContent } from './content'
import { isRecruitment, type ChatKind } from './kinds'
import { readInto } from './reading'
import type { createRecruitment } from './recruitment'
import type { ChatRequests } from './requests'
import { toMessage, type createThreads, type StoredMessage } from './threads'

type Parts = {
  requests: ChatRequests
  threads: ReturnType<typeof createThreads>
  recruitment: ReturnType<typeof createRecruitment>
}

/** Reads what the server keeps of a conversation. */
export function createHistory(app: App, selfNo: string, { requests, threads, recruitment }: Parts) {
  const { showPageNum } = app.settings

  const toMessages = (rows: StoredMessage[] | null | undefined) =>
    (rows ?? []).map(row => toMessage(row, readContent(row.content), String(row.sendUserNo) === selfNo))

  async function readUnread(chatNo: string) {
    const { data } = await requests.getToReadMsgList(chatNo)
    const rows = toMessages(data)
    threads.merge(threads.of(chatNo), rows)
    if (rows.length && !app.isBackground) requests.signToReadMsg(chatNo, data.map(({ id }: StoredMessage) => id).join())
    return rows
  }

  /** Page 1 is the newest; `size` is the number of the last one. */
  async function readPage(kind: ChatKind, chatNo: string, page: number) {
    if (isRecruitment(kind)) return recruitment.readPage(chatNo, page)
    const { data } = await requests.getHistoryMsgList(chatNo, page)
    const rows = toMessages(data?.listData)
    return { rows, size: rows.length < showPageNum ? page : Number(data.size) || 0 }
  }

  return {
    readPage,

    /** Reads the newest page, and what is unread; so much of it that it fills an empty chat needs no page. */
    readNews(kind: ChatKind, chatNo: string, unread: number) {
      const thread = threads.of(chatNo)
      const known = new Set(thread.rows.map(({ msgId }) => msgId))
      const hasUnread = unread > 0 && !isRecruitment(kind)
      const isEnough = hasUnread && unread >= showPageNum && !known.size
      return readInto(thread, async () => {
        const [fresh, newest] = await Promise.all([
          hasUnread ? readUnread(chatNo) : [],
          isEnough ? undefined : readPage(kind, chatNo, 1),
        ])
        if (!newest) return
        for (const { msgId } of fresh) known.delete(msgId)
        threads.renew(thread, newest.rows, known)
        Object.assign(thread, { size: newest.size, isComplete: newest.size <= 1 })
      })
    },

    /** Reads the next older page, and one more as long as it holds nothing new. */
    readOlder(kind: ChatKind, chatNo: string) {
      const thread = threads.of(chatNo)
      return readInto(thread, async () => {
        let page = 0
        for (;;) {
          page = Math.max(threads.nextPage(thread), page + 1)
          const count = thread.rows.length
          const { rows, size } = await readPage(kind, chatNo, page)
          threads.merge(thread, rows)
          Object.assign(thread, { size, isComplete: page >= size })
          if (thread.isComplete || thread.rows.length > count) return
        }
      })
    },
  }
}
