import { timeStamp } from '@/chat/content'
import type { Db, Seed } from '../../platform'
import { accountOf } from '../../records/account/accounts'
import { jobEntity, openChat, type Message } from '../../records/messaging/chats'
import { accounts } from '../account/accounts'
import { shops } from '../mall/shops'
import { acquaintances, friendsOf1001 } from './acquaintances'
import { talks } from './talks'

const pause = 600_000

/** Adds a message as it would have been kept; the first after a pause tells its time. */
export function seedMessage(db: Db, message: Omit<Message, 'id' | 'content'>, content: object | string) {
  const { chatNo, sendTime } = message
  const former = db.messages.findLast(each => each.chatNo === chatNo)
  const timeStr = !former || sendTime - former.sendTime > pause ? timeStamp(sendTime) : undefined
  const text = typeof content === 'string' ? content : JSON.stringify({ ...content, timeStr })
  const id = `S${db.messages.length}`
  db.messages.push({ id, ...message, content: text })
  return id
}

function seedTalk(db: Db, now: number, [entity, createNo, objectNo, lines]: (typeof talks)[number]) {
  const { chatNo } = openChat(db, entity, createNo, objectNo)
  for (const [sendUserNo, line, ago] of lines) {
    const isRead = !line.startsWith('[')
    const content = isRead ? line : line.slice(1, -1)
    const message = { chatNo, sendUserNo, msgType: 0, sendTime: now - ago * 60_000, isRead }
    seedMessage(db, message, entity === jobEntity ? content : { content })
  }
}

export const chat = {
  needs: [accounts, shops, acquaintances],
  seed(db, clock) {
    const friendship = (no: string, nickname = '') => ({
      friendTypeId: accountOf(db, no).isCompany ? (1 as const) : (0 as const),
      status: 1 as const,
      nickname,
    })
    const pairs: [one: string, other: string, nickname?: string][] = [
      ['1001', '1002'],
      ['1001', '1101', '周师傅'],
      ['1002', '1204', '老唐抛光'],
      ['1002', '1206', '采购赵姐'],
      ['2001', '2101'],
      ['2001', '2102'],
      ['2001', '2103'],
      ...friendsOf1001.map(([no, , , nickname]): [string, string, string?] => ['1001', no, nickname]),
    ]
    db.friends = pairs.flatMap(([one, other, nickname]) => [
      { userId: one, firendId: other, ...friendship(one, nickname) },
      { userId: other, firendId: one, ...friendship(one) },
    ])
    db.friends.push({ ...friendship('1001'), userId: '1003', firendId: '1001', status: 0 })
    for (const talk of talks) seedTalk(db, clock.now(), talk)
  },
} satisfies Seed
