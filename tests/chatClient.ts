import { vi } from 'vitest'
import type { Counter } from '@/chat'
import type { RouteName } from '@/core/routes'
import { createPlatform } from '../local-platform/createPlatform'
import type { Db, Platform } from '../local-platform/platform'
import { unfriend } from '../local-platform/records/messaging/friends'
import { connectPeer, watchLine } from './chatPeer'
import { openApp, type OpenOptions } from './openApp'

export const friend = { chatNo: 'C1000', userId: '1002' }
/** A company shown its chat with somebody who looks for a job. */
export const applicant = { chatNo: 'C1003', userId: '1002' }
export const openRecruiterChat = () =>
  openReadyChat('rAndJChat', {
    as: 'company',
    keys: { rAndJChatChatNo: applicant.chatNo, rAndJChatUserId: applicant.userId, rAndJChatUserType: 0 },
  })
export const text = (content: string) => ({ msgType: 0, content: { content } })

/** One conversation of each kind: friends, customer, seller, recruitment. */
const seedFour = (seed?: OpenOptions['seed']) => (db: Db, platform: Platform) => {
  const isMeant = (no: string) => ['1001', '1002', '2001'].includes(no)
  db.chats = db.chats.filter(({ createNo, objectNo }) => isMeant(createNo) && isMeant(objectNo))
  seed?.(db, platform)
}

/** A client with a friend on the other end. Time is meant to stand still: see fakeTimers(). */
export async function openChat(route: RouteName = 'my', options: OpenOptions = {}) {
  const platform = options.platform ?? createPlatform(seedFour(options.seed))
  const peer = connectPeer(platform, '1002')
  const line = watchLine(platform)
  const client = await openApp(route, { as: 'buyer', ...options, platform })
  const ownNo = client.app.me.ownNo
  const connections = () => [...platform.connections].filter(({ no }) => no === ownNo)
  return {
    ...client,
    chat: client.app.chat,
    line,
    frames: line.frames,
    peer,
    sent: (action: number) => line.frames.filter(frame => frame.action === action),
    num: (counter: Counter) => client.app.caches.mNum[counter][0].num,
    shown: (chatNo = friend.chatNo) => client.app.chat.messages(chatNo).rows.map(row => row.content),
    /** The connection is gone, and may come back at once. */
    hangUp: () => connections().forEach(connection => connection.hangUp()),
    /** What the server sends no longer arrives. */
    loseAnswers: () => connections().forEach(connection => (connection.send = () => {})),
    async pass(ms: number) {
      await vi.advanceTimersByTimeAsync(ms)
      await client.settle()
    },
  }
}

/** The same with its lists read. */
export async function openReadyChat(route?: RouteName, options?: OpenOptions) {
  const client = await openChat(route, options)
  await client.pass(500)
  return client
}

export function befriend(db: Db, one: string, other: string) {
  unfriend(db, one, other)
  const link = { friendTypeId: 0, status: 1, nickname: '' } as const
  db.friends.push({ ...link, userId: one, firendId: other }, { ...link, userId: other, firendId: one })
}

/** So many conversations of 1001, the oldest with an unread message. */
export const withFriends = (count: number) => (db: Db) => {
  for (let index = 0; index < count; index++) {
    const chatNo = `M${index}`
    const no = `9${index}`
    db.chats.push({ id: chatNo, chatNo, entity: 'usrChatObjectItem', createNo: no, objectNo: '1001', hiddenFor: [] })
    befriend(db, no, '1001')
    const message = { id: chatNo, chatNo, sendUserNo: no, msgType: 0, content: '{"content":"嗯"}' }
    db.messages.push({ ...message, sendTime: 1000 * (99 - index), isRead: index < count - 1 })
  }
}
export const manyFriends = withFriends(23)
