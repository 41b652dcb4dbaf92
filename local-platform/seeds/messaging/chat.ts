/*
 * Turns the talks table into chats and messages, and offers seedMessage to other seeds. Messages
 * must be added in order of time within a chat.
 */
import { timeStamp } from '@/chat/content'
import type { Db, Seed } from '../../platform'
import { jobEntity, openChat, type Message } from '../../records/messaging/chats'
import { minute } from '../../times'
import { talks } from './talks'

const pause = 10 * minute

/** Adds a message as it would have been kept; the first after a pause tells its time. */
export function seedMessage(db: Db, message: Omit<Message, 'id' | 'content'>, content: object | string) {
  const { chatNo, sendTime } = message
  const former = db.messages.findLast(each => each.chatNo === chatNo)
  // Exactly ten minutes is no pause yet. An undefined timeStr vanishes in JSON, and plain strings
  // are kept without one.
  const timeStr = !former || sendTime - former.sendTime > pause ? timeStamp(sendTime) : undefined
  const text = typeof content === 'string' ? content : JSON.stringify({ ...content, timeStr })
  const id = `S${db.messages.length}`
  db.messages.push({ id, ...message, content: text })
  return id
}

export const chat = {
  seed(db, clock) {
    for (const [entity, createNo, objectNo, lines] of talks) {
      const { chatNo } = openChat(db, entity, createNo, objectNo)
      for (const [sendUserNo, line, ago] of lines) {
        // A line in square brackets is unread; the brackets are cut off.
        const isRead = !line.startsWith('[')
        const content = isRead ? line : line.slice(1, -1)
        const message = { chatNo, sendUserNo, msgType: 0, sendTime: clock.now() - ago * minute, isRead }
        // Job chats keep bare text, the others an object.
        seedMessage(db, message, entity === jobEntity ? content : { content })
      }
    }
  },
} satisfies Seed
