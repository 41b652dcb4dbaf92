import { reactive, watch } from 'vue'
import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import { compose, type Draft } from './compose'
import { dayOrTime, formatChatObjectMsg } from './content'
import { createConversations, type ConversationRecord } from './conversations'
import {
  chatKinds,
  isMarked,
  isOpen,
  isRecruitment,
  markOpen,
  pagedKinds,
  type ChatKind,
  type PagedKind,
} from './kinds'
import type { Notice } from './notices'
import type { ChatReply } from './outbox'
import { createRecruitment, pictureMarkup } from './recruitment'
import type { ChatRequests, ShopChatSides } from './requests'
import { createThreads, toMessage, type ChatMessage, type StoredMessage, type Thread } from './threads'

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
  load(kind: ChatKind): void
  /** Takes a conversation out that the server has deleted. */
  forget(kind: ChatKind, chatNo: string): void

  /** Messages of a conversation, oldest first. */
  messages(chatNo: string): Thread
  /** Makes a chat the open one, reads its news and counts them as read. */
  enter(kind: ChatKind, partner: Partner, unread?: number): void
  /** For a chat screen that is built: enters again if another chat was opened since or news wait. */
  resume(kind: ChatKind, partner: Partner): void
  loadOlder(kind: ChatKind, chatNo: string): void
  send(kind: ChatKind, partner: Partner, draft: Draft): void
  /** Deletes a message on both sides. */
  deleteMessage(partner: Partner, msgId: string): void
}

interface LiveFrame {
  /** The sender stands under selfNo. */
  chatMsg: Omit<StoredMessage, 'id' | 'sendUserNo'> & Record<'chatNo' | 'entity' | 'selfNo' | 'msgId', string>
  data?: { data?: { createNo: string | number } }
}

const newsOf: Record<string, ChatKind | undefined> = {
  rToJ: 'seeker',
  jToR: 'recruiter',
  shopToC: 'customer',
  shopToS: 'seller',
}

const asList = (rows: unknown): StoredMessage[] => (Array.isArray(rows) ? rows : [])

export function createStore(app: App, selfNo: string, requests: ChatRequests, sendMsg: (frame: string) => void) {
  const conversations = createConversations(app, selfNo, requests)
  const threads = createThreads(app)
  const recruitment = createRecruitment(app, selfNo, { conversations, threads, sendMsg })
  const loaded = reactive<Partial<Record<ChatKind, boolean>>>({})
  const delivered = new Set<string>()
  let current: { kind: ChatKind; chatNo: string; userId: string } | undefined

  const toMessages = (rows: unknown) => asList(rows).map(row => toMessage(row, String(row.sendUserNo) === selfNo))

  function readUnread(chatNo: string) {
    requests.getToReadMsgList(chatNo, ({ data }) => {
      const rows = toMessages(data)
      threads.merge(threads.of(chatNo), rows)
      if (rows.length) requests.signToReadMsg(chatNo, rows.map(({ msgId }) => msgId).join(','))
    })
  }

  function readHistory(chatNo: string, page: number) {
    const thread = threads.of(chatNo)
    thread.isLoading = true
    requests.getHistoryMsgList(chatNo, page, ({ data }) => {
      const rows = toMessages(data?.listData)
      const count = thread.rows.length
      if (page === 1) threads.mergeNewest(thread, rows)
      else threads.merge(thread, rows)
      thread.size = Number(data?.size) || 0
      const next = threads.nextPage(thread)
      thread.isLoading = false
      thread.isComplete = rows.length < app.settings.showPageNum || next > thread.size
      if (!thread.isComplete && thread.rows.length === count && next > page) readHistory(chatNo, next)
    })
  }

  /** The newest message of a conversation shows in its row. */
  function putFirst(kind: PagedKind, chatNo: string, message: ChatMessage, content: string, unread: number) {
    const { msgType, sendTime } = message
    const news = { content: formatChatObjectMsg(msgType, content), sendTime, timeStr: dayOrTime(sendTime) }
    if (!conversations.raise(kind, chatNo, news, unread)) conversations.lookFor(kind, chatNo)
  }

  function receive({ chatMsg, data }: LiveFrame) {
    if (delivered.has(chatMsg.msgId)) return
    delivered.add(chatMsg.msgId)
    const kind = conversations.kindOf({ entity: chatMsg.entity, createNo: data?.data?.createNo ?? '' })
    const chatNo = String(chatMsg.chatNo)
    const message = toMessage({ ...chatMsg, id: chatMsg.msgId }, false)
    const isRead = isOpen(app, kind, String(chatMsg.selfNo))
    if (isRead || threads.has(chatNo)) threads.append(threads.of(chatNo), message)
    if (isRead) requests.signToReadMsg(chatNo, message.msgId)
    else app.addCount(chatKinds[kind].counter, 1)
    putFirst(kind, chatNo, message, chatMsg.content, isRead ? 0 : 1)
  }

  function readLists() {
    for (const kind of ['friends', 'seller', 'customer'] as const) conversations.readNews(kind)
  }

  /** Reads what may have come to the open chat unheard. */
  function readOpenChat() {
    if (!current || !isOpen(app, current.kind, current.userId)) return
    if (isRecruitment(current.kind)) return void recruitment.readNews(current.chatNo)
    readUnread(current.chatNo)
    readHistory(current.chatNo, 1)
  }

  /** Notices of messages that don't come as such. */
  function takeNotice({ mType, chatNo, content, selfNo: sender, friendNo }: Notice) {
    const kind = newsOf[mType]
    if (!kind) return
    if (!isRecruitment(kind)) {
      readOpenChat()
      return conversations.readNews(kind)
    }
    const partner = [sender, friendNo].map(String).find(no => no !== selfNo) ?? ''
    if (chatNo && isOpen(app, kind, partner)) recruitment.show({ chatNo, content: content ?? '' })
    else void recruitment.load()
  }

  function load(kind: ChatKind) {
    if (isRecruitment(kind)) void recruitment.load().then(() => (loaded[kind] = true))
    else conversations.load(kind, () => (loaded[kind] = true))
  }

  watch(app.screen, screen => {
    if (screen?.name === 'jobHuntChatList' || screen?.name === 'recruitChatList') load(recruitment.side)
  })

  const chat: ChatStore = {
    conversations: conversations.rowsOf,
    isLoaded: kind => loaded[kind] ?? false,
    load,
    forget: (kind, chatNo) => conversations.change(kind, chatNo, undefined),
    messages: threads.of,

    enter(kind, { chatNo, userId }, unread = 0) {
      markOpen(app, kind, userId)
      const row = conversations.rowsOf(kind).find(each => each.chatNo === chatNo)
      if (row) conversations.change(kind, chatNo, { num: 0 })
      else app.addCount(chatKinds[kind].counter, -unread)
      current = { kind, chatNo, userId }
      if (isRecruitment(kind)) return void recruitment.enter(chatNo)
      const count = Math.max(unread, row?.num ?? 0)
      if (count) readUnread(chatNo)
      if (count < app.settings.showPageNum) readHistory(chatNo, 1)
    },

    resume(kind, partner) {
      const hasNews = conversations.rowsOf(kind).some(row => row.chatNo === partner.chatNo && row.num)
      if (hasNews || !threads.has(partner.chatNo) || !isMarked(app, kind, partner.userId)) chat.enter(kind, partner)
    },

    loadOlder(kind, chatNo) {
      const thread = threads.of(chatNo)
      if (isRecruitment(kind)) void recruitment.loadOlder(chatNo)
      else if (!thread.isLoading && !thread.isComplete) readHistory(chatNo, threads.nextPage(thread))
    },

    send(kind, partner, { msgType, content, picture }) {
      if (isRecruitment(kind)) {
        return recruitment.send(partner, picture ? pictureMarkup(picture) : String(content?.content))
      }
      const { chatNo, userId: friendNo } = partner
      const thread = threads.of(chatNo)
      const { message, body } = compose(kind, { msgType, content, picture }, thread.rows.at(-1))
      threads.append(thread, message)
      requests.sendMsg({
        selfNo,
        friendNo,
        msgId: message.msgId,
        chatNo,
        content: body,
        entity: pagedKinds[kind].entity,
        msgType,
        ...(picture && { imgData: { img: picture } }),
      })
      putFirst(kind, chatNo, message, JSON.stringify(body), 0)
    },

    deleteMessage({ chatNo, userId }, msgId) {
      requests.deleteChatMsg(msgId, userId)
      threads.remove(threads.of(chatNo), msgId)
      readLists()
    },
  }

  return {
    chat,
    receive,
    takeNotice,
    loadAll() {
      for (const kind of ['friends', 'seller', 'customer', recruitment.side] as const) load(kind)
    },
    /** The other side has deleted a message. */
    messageDeleted({ id }: ChatReply) {
      threads.retract(String(id))
      readLists()
    },
    probe: () => conversations.readNews('friends'),
    /** After a gap in the connection: what came meanwhile was sent to nobody. */
    catchUp() {
      readLists()
      void recruitment.load()
      readOpenChat()
    },
    /** Gets or creates the conversation of a customer with a shop. */
    createChatObjet: (sides: ShopChatSides) =>
      new Promise<ConversationRecord>((resolve, reject) => {
        requests.createChatObjet(sides, ({ data }) =>
          Number(data?.code) === 1 ? resolve(data.data) : reject(new Error('The conversation was refused')),
        )
      }),
    deleteChat(userNo: string) {
      const row = conversations.rowsOf('friends').find(({ userId }) => userId === userNo)
      if (row) conversations.change('friends', row.chatNo, undefined)
    },
    upDataChatName(userNo: string, nickname: string) {
      const row = conversations.rowsOf('friends').find(({ userId }) => userId === userNo)
      if (row) conversations.change('friends', row.chatNo, { uName: nickname })
    },
  }
}
