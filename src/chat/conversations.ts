import { markRaw } from 'vue'
import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import { dayOrTime, formatChatObjectMsg } from './content'
import { chatKinds, friendEntity, isOpen, isRecruitment, pagedKinds, type ChatKind, type PagedKind } from './kinds'
import { createPages } from './pages'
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

type Rows = readonly ChatListRow[]
/** What the server says of conversations; nothing for one that isn't listed. */
type Told = [chatNo: string, row: ChatListRow | undefined][]

/** The conversations of each kind, newest first. A row that changes is another one from then on. */
export function createConversations(app: App, selfNo: string, { getChatData }: ChatRequests) {
  const rowsOf = (kind: ChatKind) => app.caches[chatKinds[kind].cache] as Rows
  const show = (kind: ChatKind, rows: ChatListRow[]) => void (app.caches[chatKinds[kind].cache] = markRaw(rows))
  const find = (kind: ChatKind, chatNo: string) => rowsOf(kind).find(row => row.chatNo === chatNo)
  const isOwn = (no: string | number) => String(no) === selfNo
  /** Rows that nothing has changed since the server told them. */
  const confirmed = new WeakSet<ChatListRow>()

  function kindOf({ entity, createNo }: Pick<ConversationRecord, 'entity' | 'createNo'>): PagedKind {
    if (entity === friendEntity) return 'friends'
    return isOwn(createNo) ? 'customer' : 'seller'
  }

  function isListed(kind: PagedKind, { state, createNo, lastContent }: ConversationRecord) {
    if (kind !== 'friends' && !lastContent) return false
    return Number(state) === 5 || Number(state) === (isOwn(createNo) ? 10 : 15)
  }

  function toRow(kind: PagedKind, record: ConversationRecord): ChatListRow {
    const { img_url_126, img_url_130, img_url_148 } = app._const
    const ownFolder = app.me.isCompany ? img_url_126 : img_url_130
    const folder = kind === 'customer' ? img_url_148 : ownFolder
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

  const isSame = (one: ChatListRow | undefined, other: ChatListRow) =>
    one !== undefined && (Object.keys(other) as (keyof ChatListRow)[]).every(field => one[field] === other[field])

  /** Takes what the server says, but for rows that have changed since it was asked. The counter is the sum of all. */
  function take(kind: ChatKind, asked: Rows, told: Told) {
    const former = new Map(asked.map(row => [row.chatNo, row]))
    const rows = new Map(rowsOf(kind).map(row => [row.chatNo, row]))
    for (const [chatNo, row] of told) {
      if (rows.get(chatNo) !== former.get(chatNo)) continue
      if (!row) rows.delete(chatNo)
      else if (!isSame(rows.get(chatNo), row)) {
        rows.set(chatNo, isOpen(app, kind, row.userId) ? { ...row, num: 0 } : row)
      }
      if (row) confirmed.add(rows.get(chatNo)!)
    }
    const all = [...rows.values()].sort((one, other) => other.sendTime - one.sendTime)
    show(kind, all)
    app.setCount(
      chatKinds[kind].counter,
      all.reduce((sum, { num }) => sum + num, 0),
    )
  }

  async function readPage(kind: PagedKind, page: number) {
    const asked = rowsOf(kind)
    const { entity, content } = pagedKinds[kind]
    const { data } = await getChatData(entity, page, content)
    const told: Told = (data?.listData ?? []).map(record => [
      String(record.chatNo),
      isListed(kind, record) ? toRow(kind, record) : undefined,
    ])
    take(kind, asked, told)
    return told.map(([chatNo]) => chatNo)
  }

  const pagesOf = (kind: PagedKind) => createPages(app.settings.showPageNum, page => readPage(kind, page))
  const pages = { friends: pagesOf('friends'), seller: pagesOf('seller'), customer: pagesOf('customer') }

  const unlisted = (rows: Rows): Told => rows.map(({ chatNo }) => [chatNo, undefined])

  return {
    rowsOf,
    find,
    kindOf,
    readPage,
    /** Reads what may be new, and what still shows a time of yesterday; what no page has goes from the list. */
    async read(kind: PagedKind) {
      const former = rowsOf(kind)
      const mayChange = (row: ChatListRow) => row.num || !confirmed.has(row) || row.timeStr !== dayOrTime(row.sendTime)
      const changing = new Set(former.filter(mayChange).map(({ chatNo }) => chatNo))
      const all = await pages[kind].read(chatNo => changing.has(chatNo))
      if (all) take(kind, former, unlisted(former.filter(({ chatNo }) => !all.has(chatNo))))
    },
    /** Marks a conversation, or all of them, as perhaps outdated: the server's next word on it counts. */
    doubt(chatNo?: string) {
      for (const kind of Object.keys(pages) as PagedKind[]) {
        show(
          kind,
          rowsOf(kind).map(row => (chatNo === undefined || row.chatNo === chatNo ? { ...row } : row)),
        )
      }
    },
    /** Takes a whole list. */
    replace(kind: ChatKind, asked: Rows, rows: Rows) {
      const listed = rows.map((row): Told[number] => [row.chatNo, row])
      take(kind, asked, [...new Map([...unlisted(asked), ...listed])])
    },
    /** Puts a conversation with news first; false when the list doesn't know it. */
    raise(kind: ChatKind, chatNo: string, news: Partial<ChatListRow>, unread: number) {
      const row = find(kind, chatNo)
      if (!row) return false
      show(kind, [{ ...row, ...news, num: row.num + unread }, ...rowsOf(kind).filter(each => each !== row)])
      return true
    },
    /** Changes a row where it stands; nothing removes it. The counter follows. */
    change(kind: ChatKind, chatNo: string, change: Partial<ChatListRow> | undefined) {
      const row = find(kind, chatNo)
      if (!row) return
      const changed = change && { ...row, ...change }
      // An unchanged row stays the same object, so that the answer on its way still counts for it.
      if (changed && isSame(row, changed)) return
      show(
        kind,
        rowsOf(kind).flatMap(each => (each === row ? (changed ?? []) : each)),
      )
      app.addCount(chatKinds[kind].counter, (changed?.num ?? 0) - row.num)
      if (!changed && !isRecruitment(kind)) pages[kind].forget(chatNo)
    },
  }
}
