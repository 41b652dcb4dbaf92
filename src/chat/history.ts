import type { App } from '@/core/app'
import { readContent } from './content'
import { isRecruitment, type ChatKind } from './kinds'
import { readInto } from './reading'
import type { createRecruitment } from './recruitment'
import type { ChatRequests } from './requests'
import { toMessage, type ChatMessage, type createThreads, type StoredMessage } from './threads'

type Parts = {
  requests: ChatRequests
  threads: ReturnType<typeof createThreads>
  recruitment: ReturnType<typeof createRecruitment>
}

interface Page {
  rows: ChatMessage[]
  /** The number of the last page. */
  size: number
  /** Messages that hadn't arrived when it was told. */
  missing?: readonly string[]
}

/** Reads what the server keeps of a conversation. */
export function createHistory(app: App, selfNo: string, { requests, threads, recruitment }: Parts) {
  const { showPageNum } = app.settings

  const toMessages = (rows: StoredMessage[] | null | undefined) =>
    (rows ?? []).map(row => toMessage(row, readContent(row.content), String(row.sendUserNo) === selfNo))

  async function readUnread(chatNo: string) {
    const { data } = await requests.getToReadMsgList(chatNo)
    const thread = threads.of(chatNo)
    // Elsewhere the page shows them, with what the user wrote between them.
    if (!thread.rows.length) threads.merge(thread, toMessages(data))
    const ids = (data ?? []).map(({ id }) => id)
    if (ids.length && !app.isBackground) requests.signToReadMsg(chatNo, ids.join())
  }

  /** Page 1 is the newest. */
  async function readPage(kind: ChatKind, chatNo: string, page: number): Promise<Page> {
    if (isRecruitment(kind)) return recruitment.readPage(chatNo, page)
    const { data, missing } = await requests.getHistoryMsgList(chatNo, page)
    const rows = toMessages(data?.listData)
    return { rows, size: rows.length < showPageNum ? page : Number(data?.size) || 0, missing }
  }

  async function readNewest(kind: ChatKind, chatNo: string): Promise<Page> {
    if (isRecruitment(kind)) return recruitment.readNewest(chatNo)
    const newest = await readPage(kind, chatNo, 1)
    const thread = threads.of(chatNo)
    // Whoever reads older messages keeps them: all that came since is read.
    for (let page = 2; page <= newest.size && thread.above !== undefined; page++) {
      if (threads.reaches(thread, newest.rows)) break
      newest.rows.unshift(...(await readPage(kind, chatNo, page)).rows)
    }
    return newest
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
        const [, newest] = await Promise.all([
          hasUnread && readUnread(chatNo),
          isEnough ? undefined : readNewest(kind, chatNo),
        ])
        if (!newest) return void (thread.from ??= Infinity)
        threads.renew(thread, newest.rows, known, newest.missing)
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
          const from = Math.min(thread.from ?? Infinity, rows[0]?.sendTime ?? 0)
          Object.assign(thread, { size, from, isComplete: page >= size })
          if (thread.isComplete || thread.rows.length > count) return
        }
      })
    },
  }
}
