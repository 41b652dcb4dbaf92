import { shallowReactive } from 'vue'
import type { App } from '@/core/app'
import { msgTypes, readContent, shownStamp, timeStamp, type MsgContent } from './content'

/** A message as the server keeps it. */
export interface StoredMessage {
  id: string | number
  msgType: number | string
  sendTime: number | string
  content: string
  sendUserNo: string | number
}

export interface ChatMessage {
  msgId: string
  msgType: number
  sendTime: number
  /** Label above the message, mostly none. */
  time: string
  /** "right" for the user's own. */
  userType: 'left' | 'right'
  /** The text; empty for other kinds, which have their data. */
  content: string
  data: MsgContent
}

/** What is known of one conversation, oldest first. */
export interface Thread {
  rows: readonly ChatMessage[]
  /** Number of the server's history pages, once it has told. */
  size?: number
  isLoading: boolean
  /** Nothing older is left to load. */
  isComplete: boolean
  /** What the user has begun to write. */
  draft: string
}

export function toMessage(row: Omit<StoredMessage, 'sendUserNo'>, isOwn: boolean): ChatMessage {
  const data = readContent(row.content)
  const msgType = Number(row.msgType)
  const isText = msgType === msgTypes.text
  return {
    msgId: String(row.id),
    msgType,
    sendTime: Number(row.sendTime),
    time: shownStamp(data.timeStr),
    userType: isOwn ? 'right' : 'left',
    content: isText ? String(data.content ?? '') : '',
    data: isText ? {} : data,
  }
}

/** An answer marks the card that it answers as dealt with. */
const answers: Record<number, string[]> = {
  [msgTypes.transferResult]: ['isAgreen', 'orderState', 'orderStateText', 'receiptDate'],
  [msgTypes.invitationResult]: ['isAgreen', 'state', 'title'],
  [msgTypes.rightsCardTaken]: [],
}

function settle(rows: readonly ChatMessage[], { msgType, data }: ChatMessage): readonly ChatMessage[] {
  const fields = answers[msgType]
  if (!fields) return rows
  const news = Object.fromEntries(fields.map(field => [field, data[field]]))
  return rows.map(row => (row.msgId === data.id ? { ...row, data: { ...row.data, ...news, isProcess: true } } : row))
}

export function createThreads(app: App) {
  const threads = new Map<string, Thread>()

  function of(chatNo: string) {
    let thread = threads.get(chatNo)
    if (!thread) {
      thread = shallowReactive<Thread>({ rows: [], isLoading: false, isComplete: false, draft: '' })
      threads.set(chatNo, thread)
    }
    return thread
  }

  /** Rows as the server has them; pages may overlap. */
  function merge(thread: Thread, rows: ChatMessage[]) {
    const known = new Map(thread.rows.map(row => [row.msgId, row]))
    for (const row of rows) {
      known.delete(row.msgId)
      known.set(row.msgId, row)
    }
    thread.rows = [...known.values()].sort((one, other) => one.sendTime - other.sendTime)
  }

  return {
    of,
    has: (chatNo: string) => threads.has(chatNo),
    merge,
    /** A message just sent or received stands last, whatever the two phones' clocks say. */
    append(thread: Thread, message: ChatMessage) {
      if (thread.rows.some(({ msgId }) => msgId === message.msgId)) return
      const last = thread.rows.at(-1)
      const time = message.time || (last ? '' : shownStamp(timeStamp(message.sendTime)))
      const sendTime = Math.max(message.sendTime, last?.sendTime ?? 0)
      thread.rows = [...settle(thread.rows, message), { ...message, time, sendTime }]
    },
    remove(thread: Thread, msgId: string) {
      thread.rows = thread.rows.filter(row => row.msgId !== msgId)
    },
    /** A full newest page that touches nothing known leaves a gap: what stands before it goes. */
    mergeNewest(thread: Thread, rows: ChatMessage[]) {
      const known = new Set(thread.rows.map(({ msgId }) => msgId))
      if (rows.length >= app.settings.showPageNum && !rows.some(({ msgId }) => known.has(msgId))) {
        thread.rows = thread.rows.filter(row => row.sendTime > rows[0]!.sendTime)
      }
      merge(thread, rows)
    },
    /** Messages that came since have moved the older ones on. */
    nextPage: (thread: Thread) =>
      thread.size === undefined ? 1 : Math.max(1, Math.floor(thread.rows.length / app.settings.showPageNum)) + 1,
    /** The other side has deleted one of its messages. */
    retract(msgId: string) {
      for (const thread of threads.values()) {
        thread.rows = thread.rows.filter(row => row.userType === 'right' || row.msgId !== msgId)
      }
    },
  }
}
