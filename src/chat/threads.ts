import { shallowReactive, type Ref } from 'vue'
import { msgTypes, shownStamp, type MsgContent } from './content'
import type { Reading } from './reading'

/** A message as the server keeps it. */
export interface StoredMessage {
  /** None for a greeting that came with a friendship. */
  id?: string | number | null
  msgType: number | string
  sendTime: number | string
  content: string
  sendUserNo: string | number
}

export interface ChatMessage {
  msgId: string
  msgType: number
  sendTime: number
  /** Label above the message, mostly none; it names the day unless that is today. */
  time(): string
  /** "right" for the user's own. */
  userType: 'left' | 'right'
  /** The text; empty for other kinds, which have their data. */
  content: string
  data: MsgContent
  /** Of a card that is dealt with by an answer beside it: its data without that. */
  open?: MsgContent
  /** Of one that the server will know by another id: the time of the last message before it. */
  after?: number
}

/** What is known of one conversation, oldest first. */
export interface Thread extends Reading {
  rows: readonly ChatMessage[]
  /** Number of the server's history pages, once it has told. */
  size?: number
  /** Since then no message is missing... */
  from?: number
  /** ...but perhaps behind this one: the last that stood there when the connection was lost. */
  seam?: string
  /** Nothing older is left to load. */
  isComplete: boolean
  /** What the user has begun to write. */
  draft: string
  /** How much stands above the screen; none at the newest message. */
  above?: number
}

/** Where a message has no id, its side and its time name it. */
export const nameOf = ({ userType, sendTime }: Pick<ChatMessage, 'userType' | 'sendTime'>) => `${userType}.${sendTime}`

export function toMessage(row: Pick<StoredMessage, 'id' | 'msgType' | 'sendTime'>, data: MsgContent, isOwn: boolean) {
  const msgType = Number(row.msgType)
  const isText = msgType === msgTypes.text
  const message: ChatMessage = {
    msgId: String(row.id ?? ''),
    msgType,
    sendTime: Number(row.sendTime),
    time: () => shownStamp(data.timeStr),
    userType: isOwn ? 'right' : 'left',
    content: isText ? String(data.content ?? '') : '',
    data: isText ? {} : data,
  }
  message.msgId ||= nameOf(message)
  return message
}

/** What an answer tells of the card that it answers. */
const answers: Record<number, string[]> = {
  [msgTypes.transferResult]: ['isAgreen', 'orderState', 'orderStateText', 'receiptDate'],
  [msgTypes.invitationResult]: ['isAgreen', 'state', 'title'],
  [msgTypes.rightsCardTaken]: [],
}

/** A card is dealt with as long as there is an answer to it, even one that hasn't gone out. */
function settle(rows: ChatMessage[]) {
  const news = new Map<unknown, MsgContent>()
  for (const { msgType, data } of rows) {
    const fields = answers[msgType]
    if (fields) news.set(data.id, { ...Object.fromEntries(fields.map(field => [field, data[field]])), isProcess: true })
  }
  return rows.map(row => {
    const answer = news.get(row.msgId)
    if (answer && !row.data.isProcess) return { ...row, data: { ...row.data, ...answer }, open: row.data }
    return row.open && !answer ? { ...row, data: row.open, open: undefined } : row
  })
}

const saysTheSame = (one: ChatMessage, other: ChatMessage) =>
  one.userType === other.userType && one.content === other.content && one.data.img === other.data.img

const isTwin = (one: ChatMessage, other: ChatMessage) =>
  one.after !== undefined && one.after < other.sendTime && saysTheSame(one, other)

export function createThreads(pageSize: number, draftOf: (chatNo: string) => Ref<string>) {
  const threads = new Map<string, Thread>()
  /** An answer on its way may still have them. */
  const deleted = new Set<string>()
  const isThere = ({ userType, msgId }: ChatMessage) => !deleted.has(userType + msgId)

  function of(chatNo: string) {
    let thread = threads.get(chatNo)
    if (!thread) {
      const draft = draftOf(chatNo)
      thread = shallowReactive<Thread>({
        rows: [],
        isLoading: false,
        isFailed: false,
        isComplete: false,
        get draft() {
          return draft.value
        },
        set draft(text) {
          draft.value = text
        },
      })
      threads.set(chatNo, thread)
    }
    return thread
  }

  /** Takes a deleted message out, if it is of one of these sides; gives its conversation, if that is known. */
  function remove(msgId: string, ...sides: ChatMessage['userType'][]) {
    for (const side of sides) deleted.add(side + msgId)
    let holder: string | undefined
    for (const [chatNo, thread] of threads) {
      const rows = thread.rows.filter(isThere)
      if (rows.length === thread.rows.length) continue
      thread.rows = settle(rows)
      holder = chatNo
    }
    return holder
  }

  /** Takes messages as the server has them; pages may overlap. */
  function merge(thread: Thread, told: readonly ChatMessage[]) {
    const rows = new Map(thread.rows.map(row => [row.msgId, row]))
    const times = new Map<string, number>()
    for (const message of told) {
      const named = [message.msgId, nameOf(message)].find(name => rows.has(name))
      const former = named ?? thread.rows.find(row => rows.has(row.msgId) && isTwin(row, message))?.msgId
      if (former !== undefined) {
        rows.delete(former)
        times.set(former, message.sendTime)
      }
      rows.set(message.msgId, message)
    }
    // The server's times are those of the arrival: what the user wrote after such a message stays behind it.
    let latest = 0
    for (const row of thread.rows) {
      latest = Math.max(latest, times.get(row.msgId) ?? 0)
      const isBefore = rows.get(row.msgId) === row && row.userType === 'right' && row.sendTime <= latest
      if (isBefore) rows.set(row.msgId, { ...row, sendTime: latest + 1 })
    }
    thread.rows = settle([...rows.values()].filter(isThere).sort((one, other) => one.sendTime - other.sendTime))
  }

  /** Whether the newest messages go back to what was there when the connection was lost. */
  const reaches = ({ from, seam }: Thread, newest: readonly ChatMessage[]) =>
    from !== undefined && (seam === undefined || newest.some(({ msgId }) => msgId === seam))

  return {
    of,
    reaches,
    has: (chatNo: string) => threads.has(chatNo),
    merge,
    /** A message just sent or received stands last, whatever the two phones' clocks say. */
    append(thread: Thread, message: ChatMessage) {
      if (thread.rows.some(({ msgId }) => msgId === message.msgId)) return
      const sendTime = Math.max(message.sendTime, thread.rows.at(-1)?.sendTime ?? 0)
      thread.rows = settle([...thread.rows, { ...message, sendTime }])
    },
    /**
     * Takes the newest page. What it would have to hold, had nobody deleted it, goes: of the rows that were known when
     * it was asked for, and that stand where it reaches. A page that doesn't reach back to what was read before leaves a
     * gap: what stands behind that goes as well, to be read again.
     * @param missing what hadn't arrived yet
     */
    renew(thread: Thread, page: readonly ChatMessage[], known: ReadonlySet<string>, missing: readonly string[] = []) {
      const told = new Set(page.map(({ msgId }) => msgId))
      const start = page.length < pageSize ? 0 : page[0]!.sendTime
      const end = page.at(-1)?.sendTime ?? 0
      const isJoined = reaches(thread, page)
      thread.rows = thread.rows.flatMap(row => {
        const { msgId, sendTime, after } = row
        if (told.has(msgId) || after !== undefined) return row
        const isNew = missing.includes(msgId) || (sendTime >= start && !known.has(msgId))
        if (isNew) return { ...row, sendTime: Math.max(sendTime, end + 1) }
        return sendTime < start && isJoined ? row : []
      })
      merge(thread, page)
      // What was heard only after it had been read stands there twice.
      const isEcho = (row: ChatMessage) =>
        row.userType === 'left' &&
        row.after !== undefined &&
        known.has(row.msgId) &&
        page.some(message => saysTheSame(row, message))
      thread.rows = thread.rows.filter(row => !isEcho(row))
      Object.assign(thread, { from: isJoined ? Math.min(thread.from!, start) : start, seam: undefined })
    },
    /** What comes from now on isn't heard. */
    interrupt(underway: readonly string[]) {
      for (const thread of threads.values()) {
        thread.seam ??= thread.rows.findLast(
          ({ msgId, after }) => after === undefined && !underway.includes(msgId),
        )?.msgId
      }
    },
    /** Messages that came since have moved the older ones on. */
    nextPage: ({ rows, from = Infinity }: Thread) =>
      Math.floor(rows.filter(({ sendTime }) => sendTime >= from).length / pageSize) + 1,
    /** Nothing is known any more of what the conversation holds. */
    forget: (thread: Thread) =>
      void Object.assign(thread, {
        rows: [],
        size: undefined,
        from: undefined,
        seam: undefined,
        isComplete: false,
        draft: '',
        above: undefined,
      }),
    remove,
    /** Takes a message out that the server has refused; its text may be sent once more. */
    giveBack(msgId: string) {
      for (const thread of threads.values()) {
        const text = thread.rows.find(row => row.msgId === msgId)?.content
        if (text) thread.draft = thread.draft ? `${thread.draft}\n${text}` : text
      }
      return remove(msgId, 'right')
    },
  }
}
