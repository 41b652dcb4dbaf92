import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import { sure } from '@/core/reply'
import { compose, toOwnMessage, type Draft } from './compose'
import { dayOrTime, formatChatObjectMsg, readContent, shownStamp, timeStamp } from './content'
import { createConversations, type ConversationRecord } from './conversations'
import { createDrafts } from './drafts'
import { readMessage, type ChatReply, type LiveMessage, type ShopChatSides } from './frames'
import { createHistory } from './history'
import { chatKinds, isOpen, isRecruitment, markOpen, type ChatKind, type PagedKind } from './kinds'
import type { Notice } from './notices'
import type { Outbox, Outgoing } from './outbox'
import { createReader, type Reading } from './reading'
import { createRecruitment } from './recruitment'
import { createRequests } from './requests'
import { createThreads, toMessage, type ChatMessage, type Thread } from './threads'

/** A conversation and the account on its other end. */
export interface Partner {
  chatNo: string
  userId: string
}

export interface ChatStore {
  /** Newest first. */
  conversations(kind: ChatKind): readonly ChatListRow[]
  /** False until the server has told all conversations of the kind. */
  isLoaded(kind: ChatKind): boolean
  /** The server hasn't answered: `load` asks again. */
  isFailed(kind: ChatKind): boolean
  load(kind: ChatKind): void
  /** Takes a conversation out that the server has deleted. */
  forget(kind: ChatKind, chatNo: string): void

  /** Messages of a conversation, oldest first. */
  messages(chatNo: string): Thread
  /** The message hasn't gone out yet. */
  isWaiting(msgId: string): boolean
  /** Makes a chat the open one, reads its news and counts them as read. */
  enter(kind: ChatKind, partner: Partner, unread?: number): void
  /** For a chat screen that is built: enters again if another chat was opened since or news wait. */
  resume(kind: ChatKind, partner: Partner): void
  /** Also asks again for what couldn't be read. */
  loadOlder(kind: ChatKind, chatNo: string): void
  send(kind: ChatKind, partner: Partner, draft: Draft): void
  /** Deletes a message; one that the user has written goes on both sides. */
  deleteMessage(partner: Partner, msgId: string): void
}

const newsOf: Record<string, ChatKind | undefined> = {
  rToJ: 'seeker',
  jToR: 'recruiter',
  shopToC: 'customer',
  shopToS: 'seller',
}

export function createStore(app: App, selfNo: string, outbox: Outbox, reconnect: () => void) {
  const requests = createRequests(selfNo, outbox.post)
  const conversations = createConversations(app, selfNo, requests)
  const threads = createThreads(app.settings.showPageNum, createDrafts(app.storage, `chatDrafts${selfNo}`))
  const recruitment = createRecruitment(app, selfNo, { conversations, threads, post: outbox.post })
  const { readPage, readNews, readOlder } = createHistory(app, selfNo, { requests, threads, recruitment })
  const jobs = createReader(recruitment.readList)
  const lists = {
    friends: createReader(() => conversations.read('friends')),
    seller: createReader(() => conversations.read('seller')),
    customer: createReader(() => conversations.read('customer')),
    recruiter: jobs,
    seeker: jobs,
  }
  const delivered = new Set<string>()
  /** The chat that was opened last; a stale one may lack what came unheard. */
  let current: { kind: ChatKind; partner: Partner; isStale?: boolean } | undefined

  for (const frame of outbox.waiting()) if (frame.message) showOwn(frame)

  /** A message that was on its way when the page was left. */
  function showOwn(frame: Outgoing) {
    if (frame.action === undefined) return recruitment.showOwn(frame)
    const chatMsg = readMessage(frame.text)
    threads.append(threads.of(chatMsg.chatNo), toOwnMessage(chatMsg, frame.message!.sendTime))
  }

  /** The newest message of a conversation shows in its row. */
  function putFirst(kind: PagedKind, chatNo: string, { msgType, sendTime }: ChatMessage, content: string, unread = 0) {
    const news = { content: formatChatObjectMsg(msgType, content), sendTime, timeStr: dayOrTime(sendTime) }
    if (!conversations.raise(kind, chatNo, news, unread)) void lists[kind].load()
  }

  function receive({ chatMsg, data }: LiveMessage) {
    outbox.crossed()
    const { entity, selfNo: sender, msgId, content } = chatMsg
    const message = toMessage({ ...chatMsg, id: msgId }, readContent(content), false)
    const chatNo = String(chatMsg.chatNo)
    if (delivered.has(chatNo + message.msgId)) return
    delivered.add(chatNo + message.msgId)
    const kind = conversations.kindOf({ entity, createNo: data?.data?.createNo ?? '' })
    const isRead = isOpen(app, kind, String(sender))
    if (isRead || threads.has(chatNo)) {
      const thread = threads.of(chatNo)
      if (!thread.rows.length && !message.time()) message.time = () => shownStamp(timeStamp(message.sendTime))
      threads.append(thread, message)
    }
    if (!isRead) app.addCount(chatKinds[kind].counter, 1)
    else if (msgId) requests.signToReadMsg(chatNo, msgId)
    else void readNews(kind, chatNo, 1)
    putFirst(kind, chatNo, message, content, isRead ? 0 : 1)
  }

  function readLists() {
    for (const kind of ['friends', 'seller', 'customer'] as const) void lists[kind].load()
  }

  /** A message is gone, which may have been the last one of its conversation. */
  function messageGone(chatNo?: string) {
    conversations.doubt(chatNo)
    readLists()
  }

  function loadAll() {
    readLists()
    void jobs.load()
  }

  /** Reads what may have come to the chat on the screen unheard. */
  function readOpenChat() {
    if (!current || !isOpen(app, current.kind, current.partner.userId)) return
    const { kind, partner } = current
    current.isStale = false
    recruitment.seen(partner.chatNo)
    conversations.change(kind, partner.chatNo, { num: 0 })
    void readNews(kind, partner.chatNo, 1)
  }

  /** Notices of messages that don't come as such. */
  function takeNotice({ mType, chatNo, content, selfNo: sender, friendNo }: Notice) {
    const kind = newsOf[mType]
    if (!kind) return
    const partner = [sender, friendNo].map(String).find(no => no !== selfNo) ?? ''
    if (isRecruitment(kind) && chatNo && isOpen(app, kind, partner)) {
      app.addCount(chatKinds[kind].counter, -1)
      outbox.crossed()
      recruitment.receive(String(chatNo), content ?? '')
    }
    if (current?.kind === kind) readOpenChat()
    void lists[kind].load()
  }

  const rowOf = (friendNo: string) => conversations.rowsOf('friends').find(({ userId }) => userId === friendNo)

  /** The conversation may be gone with its messages: it is read anew when it is opened again. */
  function deleteChat(userNo: string) {
    const row = rowOf(userNo)
    const isCurrent = current?.kind === 'friends' && current.partner.userId === userNo
    const chatNo = row?.chatNo ?? (isCurrent ? current!.partner.chatNo : undefined)
    if (chatNo === undefined) return
    if (isCurrent) current!.isStale = true
    conversations.change('friends', chatNo, undefined)
    threads.forget(threads.of(chatNo))
  }

  /** For a user who has read that there was no answer. */
  function askAgain(reading: Reading) {
    if (!reading.isFailed) return false
    reading.isFailed = false
    reconnect()
    return true
  }

  const chat: ChatStore = {
    conversations: conversations.rowsOf,
    isLoaded: kind => lists[kind].reading.isLoaded,
    isFailed: kind => lists[kind].reading.isFailed,
    load(kind) {
      askAgain(lists[kind].reading)
      void lists[kind].load()
    },
    forget(kind, chatNo) {
      conversations.change(kind, chatNo, undefined)
      recruitment.seen(chatNo)
    },
    messages: threads.of,
    isWaiting: outbox.isWaiting,

    enter(kind, partner, unread = 0) {
      const { chatNo, userId } = partner
      markOpen(app, kind, userId)
      const row = conversations.find(kind, chatNo)
      if (row) conversations.change(kind, chatNo, { num: 0 })
      else app.addCount(chatKinds[kind].counter, -unread)
      current = { kind, partner }
      recruitment.enter()
      recruitment.seen(chatNo)
      // After a reload the conversations are still to come.
      const untold = lists[kind].reading.isLoaded ? 0 : 1
      void readNews(kind, chatNo, Math.max(unread, row?.num ?? untold))
    },

    resume(kind, partner) {
      const isCurrent = current?.partner.chatNo === partner.chatNo && !current.isStale
      if (!isCurrent || conversations.find(kind, partner.chatNo)?.num) chat.enter(kind, partner)
    },

    loadOlder(kind, chatNo) {
      const thread = threads.of(chatNo)
      const goOn = () => void (thread.isLoading || thread.isComplete || thread.isFailed || readOlder(kind, chatNo))
      if (askAgain(thread)) void readNews(kind, chatNo, 1).then(goOn)
      else goOn()
    },

    send(kind, partner, draft) {
      if (isRecruitment(kind)) return recruitment.send(partner, draft)
      const { chatNo, userId: friendNo } = partner
      const thread = threads.of(chatNo)
      const lastTime = Math.max(thread.rows.at(-1)?.sendTime ?? 0, conversations.find(kind, chatNo)?.sendTime ?? 0)
      const chatMsg = compose(kind, { selfNo, friendNo, chatNo }, draft, lastTime)
      const message = toOwnMessage(chatMsg, Date.now())
      threads.append(thread, message)
      requests.sendMsg(chatMsg, { msgId: message.msgId, sendTime: message.sendTime })
      putFirst(kind, chatNo, message, JSON.stringify(chatMsg.content))
    },

    deleteMessage({ userId, chatNo }, msgId) {
      if (!outbox.withdraw(msgId)) requests.deleteChatMsg(msgId, userId)
      threads.remove(msgId, 'left', 'right')
      messageGone(chatNo)
    },
  }

  return {
    chat,
    receive,
    takeNotice,
    loadAll,
    /** The other side has deleted a message. */
    messageDeleted({ id }: ChatReply<7>) {
      messageGone(threads.remove(String(id), 'left'))
    },
    /** The server doesn't keep an answer to a card: what that says now may be news, too. */
    messageRefused({ id, data }: ChatReply<2>) {
      messageGone(threads.giveBack(String(id)))
      app.$toast.show(data?.msg)
      readOpenChat()
    },
    readJobs: () => void jobs.load(),
    probe: () => void conversations.readPage('friends', 1).catch(console.error),
    /** What came while nobody listened was sent to nobody. */
    catchUp() {
      loadAll()
      if (current) current.isStale = true
      readOpenChat()
    },
    readOpenChat,
    interrupt: () => threads.interrupt(outbox.underway()),
    /** Messages take their places as they arrive, which may be others than on the screen. */
    reorder() {
      if (!current) return
      current.isStale = true
      readOpenChat()
      void lists[current.kind].load()
    },
    /** Whether something that the user is looking at couldn't be read. */
    hasFailed: () => jobs.reading.isFailed || (current !== undefined && threads.of(current.partner.chatNo).isFailed),
    /** Gives what goes out for a frame that can't go as it is; nothing when the server has it already. */
    async prepare(frame: Outgoing) {
      if (frame.message) return recruitment.prepare(frame)
      const { chatNo, content } = readMessage(frame.text)
      const { rows } = await readPage('friends', chatNo, 1)
      const hasArrived = rows.some(row => row.content === content.content && row.time() === shownStamp(content.timeStr))
      return hasArrived ? undefined : frame.text
    },
    /** Gets or creates the conversation of a customer with a shop. */
    async createChatObjet(sides: ShopChatSides): Promise<ConversationRecord> {
      const { data } = await requests.createChatObjet(sides)
      return sure(data).data
    },
    /** Whether the user sees a chat. */
    isTalking: () => current !== undefined && isOpen(app, current.kind, current.partner.userId),
    deleteChat,
    upDataChatName(userNo: string, uName: string) {
      const row = rowOf(userNo)
      if (row) conversations.change('friends', row.chatNo, { uName })
    },
  }
}
