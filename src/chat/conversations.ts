import { markRaw } from 'vue'
import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import { dayOrTime, formatChatObjectMsg } from './content'
import { chatKinds, friendEntity, isOpen, pagedKinds, type ChatKind, type PagedKind } from './kinds'
import type { ChatReply } from './outbox'
import type { ChatRequests } from './requests'

export interface ConversationRecord {
  id: string | number
  chatNo: string | number
  entity: string
  createNo: string | number
  objectNo: string | number
  nickname: string
  shopLogo: string
  lastTime: number | string | null
  lastContent: string
  msgType: number | string
  messageNum: number | string
  /** 5 listed for both, 10 for its creator only, 15 for the other party only. */
  state: number | string
}

const recordsOf = (reply: ChatReply): ConversationRecord[] => reply.data?.listData ?? []

/** The conversations of each kind, newest first. */
export function createConversations(app: App, selfNo: string, { getChatData }: ChatRequests) {
  const rowsOf = (kind: ChatKind) => app.caches[chatKinds[kind].cache] as readonly ChatListRow[]
  const show = (kind: ChatKind, rows: ChatListRow[]) => void (app.caches[chatKinds[kind].cache] = markRaw(rows))
  const isOwn = (no: string | number) => String(no) === selfNo

  const kindOf = ({ entity, createNo }: Pick<ConversationRecord, 'entity' | 'createNo'>): PagedKind =>
    entity === friendEntity ? 'friends' : isOwn(createNo) ? 'customer' : 'seller'

  function isListed(kind: PagedKind, { state, createNo, lastContent }: ConversationRecord) {
    if (kind !== 'friends' && !lastContent) return false
    return Number(state) === 5 || Number(state) === (isOwn(createNo) ? 10 : 15)
  }

  function toRow(kind: PagedKind, record: ConversationRecord): ChatListRow {
    const { img_url_126, img_url_130, img_url_148 } = app._const
    const folder = kind === 'customer' ? img_url_148 : app.me.isCompany ? img_url_126 : img_url_130
    return {
      cId: record.id,
      chatNo: String(record.chatNo),
      userId: String(isOwn(record.createNo) ? record.objectNo : record.createNo),
      userType: app.me.isCompany ? '1' : '0',
      uName: record.nickname ?? '',
      userImg: record.shopLogo ? folder + record.shopLogo : '',
      sendTime: Number(record.lastTime) || 0,
      timeStr: dayOrTime(record.lastTime),
      content: formatChatObjectMsg(record.msgType, record.lastContent),
      num: Number(record.messageNum) || 0,
    }
  }

  /** Takes rows as the server has them; the counter is the sum of all. */
  function file(kind: ChatKind, rows: ChatListRow[], isGone: (row: ChatListRow) => boolean = () => false) {
    const all = new Map(rowsOf(kind).map(row => [row.chatNo, row]))
    for (const row of rows) all.set(row.chatNo, isOpen(app, kind, row.userId) ? { ...row, num: 0 } : row)
    const kept = [...all.values()].filter(row => !isGone(row)).sort((one, other) => other.sendTime - one.sendTime)
    show(kind, kept)
    app.setCount(
      chatKinds[kind].counter,
      kept.reduce((sum, { num }) => sum + num, 0),
    )
  }

  function readPage(kind: PagedKind, page: number, answered: (records: ConversationRecord[]) => void) {
    const { entity, content } = pagedKinds[kind]
    getChatData(entity, page, content, {
      accepts: reply =>
        recordsOf(reply)
          .slice(0, 1)
          .every(record => kindOf(record) === kind),
      answered: reply => answered(recordsOf(reply)),
    })
  }

  const listed = (kind: PagedKind, records: ConversationRecord[]) =>
    records.filter(record => isListed(kind, record)).map(record => toRow(kind, record))

  /** Reads all pages; what none of them lists any more goes at the end. */
  function load(kind: PagedKind, done: () => void) {
    const former = new Set(rowsOf(kind).map(row => row.chatNo))
    const seen = new Set<string>()

    function readFrom(page: number) {
      readPage(kind, page, records => {
        const count = seen.size
        for (const { chatNo } of records) seen.add(String(chatNo))
        const rows = listed(kind, records)
        for (const { chatNo } of rows) former.delete(chatNo)
        if (records.length >= app.settings.showPageNum && seen.size > count) {
          file(kind, rows)
          return readFrom(page + 1)
        }
        file(kind, rows, row => former.has(row.chatNo))
        done()
      })
    }
    readFrom(1)
  }

  const missing: Record<PagedKind, Set<string>> = { friends: new Set(), seller: new Set(), customer: new Set() }

  /** A conversation with news that the list doesn't know stands on the server's first page. */
  function lookFor(kind: PagedKind, chatNo: string) {
    if (missing[kind].has(chatNo)) return
    missing[kind].add(chatNo)
    if (missing[kind].size === 1) readNews(kind)
  }

  function readNews(kind: PagedKind) {
    const asked = [...missing[kind]]
    readPage(kind, 1, records => {
      file(kind, listed(kind, records))
      for (const chatNo of asked) missing[kind].delete(chatNo)
      for (const { chatNo } of rowsOf(kind)) missing[kind].delete(chatNo)
      if (missing[kind].size) readNews(kind)
    })
  }

  return {
    rowsOf,
    kindOf,
    file,
    load,
    lookFor,
    readNews,
    /** Puts a conversation with news first; false when the list doesn't know it. */
    raise(kind: ChatKind, chatNo: string, news: Partial<ChatListRow>, unread: number) {
      const rows = rowsOf(kind)
      const row = rows.find(each => each.chatNo === chatNo)
      if (!row) return false
      show(kind, [{ ...row, ...news, num: unread && row.num + unread }, ...rows.filter(each => each !== row)])
      return true
    },
    /** Changes a row where it stands; nothing removes it. The counter follows. */
    change(kind: ChatKind, chatNo: string, change: Partial<ChatListRow> | undefined) {
      const rows = rowsOf(kind)
      const row = rows.find(each => each.chatNo === chatNo)
      if (!row) return
      const changed = change && { ...row, ...change }
      show(
        kind,
        rows.flatMap(each => (each === row ? (changed ?? []) : each)),
      )
      app.addCount(chatKinds[kind].counter, (changed?.num ?? 0) - row.num)
    },
  }
}
