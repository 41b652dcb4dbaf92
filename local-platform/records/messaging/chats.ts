import type { Db } from '../../platform'

export const friendEntity = 'usrChatObjectItem'
export const shopEntity = 'usrShopGoods'
export const jobEntity = 'adbMessages'
export type Entity = typeof friendEntity | typeof shopEntity | typeof jobEntity

export interface Chat {
  id: string
  chatNo: string
  /** Friends, shops or recruitment. */
  entity: Entity
  createNo: string
  objectNo: string
  /** Who has taken it off the own list. */
  hiddenFor: string[]
}

export interface Message {
  id: string
  chatNo: string
  sendUserNo: string
  msgType: number
  /** JSON text; in recruitment the message itself. */
  content: string
  sendTime: number
  isRead: boolean
  /** Its receiver wanted to hear nothing of the sender, and never gets it. */
  isUnheard?: boolean
  /** Who has deleted it for himself. */
  deletedBy?: string[]
}

declare module '../../platform' {
  interface Db {
    chats: Chat[]
    messages: Message[]
  }
}

export const isInChat = (chat: Chat, no: string) => chat.createNo === no || chat.objectNo === no

export const findChatByNo = (db: Db, no: string) => db.chats.find(({ chatNo }) => chatNo === no)
export function findChat(db: Db, entity: Entity, one: string, other: string) {
  return db.chats.find(chat => chat.entity === entity && isInChat(chat, one) && isInChat(chat, other))
}

/** A shop conversation belongs to its customer: the same two may have another one the other way round. */
export function openChat(db: Db, entity: Entity, createNo: string, objectNo: string) {
  const known =
    entity === shopEntity
      ? db.chats.find(chat => chat.entity === entity && chat.createNo === createNo && chat.objectNo === objectNo)
      : findChat(db, entity, createNo, objectNo)
  if (known) return known
  const id = String(db.chats.length + 1)
  const chat: Chat = { id, chatNo: `C${1000 + db.chats.length}`, entity, createNo, objectNo, hiddenFor: [] }
  db.chats.push(chat)
  return chat
}

/** Takes a message from one side; the other one keeps it. */
export const deleteFor = (message: Message, no: string) => void (message.deletedBy ??= []).push(no)

/** The number of what new friends say by themselves, which comes without one. */
export const greetingId = (chatNo: string) => `greeting-${chatNo}`

/** Takes a conversation from one side, with all that was written; the other one keeps it, unless nothing is left. */
export function clearChat(db: Db, chat: Chat, no: string) {
  // Who become friends once more greet once more.
  db.messages = db.messages.filter(({ id }) => id !== greetingId(chat.chatNo))
  const rest = db.messages.filter(({ chatNo }) => chatNo === chat.chatNo)
  for (const message of rest) deleteFor(message, no)
  chat.hiddenFor = rest.length ? [...new Set([...chat.hiddenFor, no])] : [chat.createNo, chat.objectNo]
}
