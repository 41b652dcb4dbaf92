import type { Reply } from '@/core/reply'
import type { MsgContent } from './content'
import type { ConversationRecord } from './conversations'
import type { Notice } from './notices'
import type { StoredMessage } from './threads'

type Nothing = Record<never, never>

/** A message as its sender writes it. */
export interface NewMessage {
  selfNo: string
  friendNo: string
  msgId: string
  chatNo: string
  content: MsgContent
  entity: string
  msgType: number
  /** Data URL of a picture. */
  imgData?: { img: string }
}

/** A customer and a shop; types are 1 for a company, 0 for a person, whose company number is empty. */
export interface ShopChatSides {
  selfNo: string
  friendNo: string
  entity: 'usrShopGoods'
  createType: 0 | 1
  objectType: 0 | 1
  createComNo: string
  objectComNo: string
}

/** The chat server's requests, by action: what stands under chatMsg, and the answer. */
interface Requests {
  /** Tells whose connection it is. */
  1(chatMsg: { selfNo: string }): Nothing
  /** Sends a message; only one that is refused is named. */
  2(chatMsg: NewMessage): { id: string | number; data: Reply }
  /** Marks the messages in extand as read. */
  3(chatMsg: { selfNo: string; chatNo: string }): Nothing
  /** A heartbeat. */
  4(chatMsg: Nothing | null): Nothing
  /** A page of conversations. */
  5(chatMsg: { selfNo: string; entity: string; content: string; page: number }): {
    data: { listData: ConversationRecord[] }
  }
  /** The conversation of a customer with a shop, a new one if need be. */
  6(chatMsg: ShopChatSides): { data: Reply<{ data: ConversationRecord }> }
  /** Deletes the message in extand; the other side gets the same answer. */
  7(chatMsg: { selfNo: string; friendNo: string }): { id: string | number }
  /** The unread messages of a conversation. */
  8(chatMsg: { selfNo: string; chatNo: string }): { data: StoredMessage[] }
  /** A page of a conversation, the newest first; `size` is the number of pages. */
  9(chatMsg: { selfNo: string; chatNo: string; page: number }): {
    data: { listData: StoredMessage[]; size: number | string }
  }
}

export type Action = keyof Requests
export type Asked<A extends Action> = Parameters<Requests[A]>[0]
export type Answer<A extends Action> = ReturnType<Requests[A]>
/** An answer as it comes: it may be empty. */
export type ChatReply<A extends Action = Action> = A extends Action ? { action: A } & Partial<Answer<A>> : never

/** A message that has just come. */
export interface LiveMessage {
  action?: undefined
  chatMsg: Pick<StoredMessage, 'msgType' | 'sendTime' | 'content'> & {
    chatNo: string | number
    entity: string
    /** The sender. */
    selfNo: string | number
    friendNo: string | number
    createType: number
    msgId: string
  }
  data?: { data?: { createNo: string | number } }
}

/** What a company and a job seeker write to each other: it comes as it went out, as a notice. */
export interface JobMessage extends Notice {
  chatNo: string
  selfNo: string
  friendNo: string
  nowDate: string
  /** The company's number. */
  userNo: string
  entity: 'usrShopGoods'
  mType: 'rToJ' | 'jToR'
  tempId: number
  content: string
  sendUserName: string
  sendUserImg: string
  mId: ''
}

/** All that the chat server sends. */
export type Frame = ChatReply | LiveMessage | Notice

export const writeRequest = <A extends Action>(action: A, chatMsg: Asked<A>, extand: string | null = null) =>
  JSON.stringify({ action, chatMsg, extand })

/** The message that a request sends. */
export const readMessage = (request: string): NewMessage => JSON.parse(request).chatMsg
