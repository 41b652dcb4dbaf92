/*
 * Plays accounts as connected peers that send chat frames, then checks the stored messages, chats
 * and orders and the frames each peer has heard. Every test builds its platform anew with
 * createPlatform and starts from the conversations it finds in the db. The rules tested are who
 * may read, write and delete in a conversation, and when it shows up in a list.
 */
import { expect, it } from 'vitest'
import { greeting } from '@/chat/content'
import { connectPeer } from '../../tests/chatPeer'
import { sessionOf } from '../account/session'
import { createPlatform } from '../createPlatform'
import { findChat, friendEntity, jobEntity } from '../records/messaging/chats'

it('lets nobody read, write or delete in the conversations of others', () => {
  const platform = createPlatform()
  const { db } = platform
  const job = db.chats.find(({ entity }) => entity === jobEntity)!
  const talk = findChat(db, friendEntity, '1001', '1002')!
  const { id: msgId } = db.messages.findLast(({ chatNo }) => chatNo === talk.chatNo)!
  // A deep copy, because marking as read changes the message objects in place; the same array
  // would equal itself whatever happened.
  const before = structuredClone(db.messages)
  const [reader, stranger] = [job.createNo, '1003'].map(no => connectPeer(platform, no))
  const selfNo = '1003'
  for (const chatNo of [job.chatNo, talk.chatNo]) {
    // The right partner is named, so a wrong friendNo cannot be what stops these frames.
    const friendNo = chatNo === talk.chatNo ? '1001' : job.createNo
    stranger!.send({ chatNo, selfNo, friendNo, mType: 'jToR', content: '你好' })
    stranger!.say(chatNo, friendNo, '你好')
    stranger!.send({ action: 3, chatMsg: { selfNo, chatNo }, extand: msgId })
    stranger!.send({ action: 8, chatMsg: { selfNo, chatNo }, extand: null })
    stranger!.send({ action: 9, chatMsg: { selfNo, chatNo, page: 1 }, extand: null })
  }
  const inHisName = { chatNo: job.chatNo, selfNo: job.objectNo, friendNo: job.createNo, mType: 'jToR', content: '你好' }
  // The outer selfNo names a side of the job chat, the one in chatMsg the real sender. Without an
  // action the outer one counts, so the frame is dropped.
  stranger!.send({ ...inHisName, chatMsg: { selfNo } })
  stranger!.send({ action: 7, chatMsg: { selfNo, friendNo: '1002' }, extand: msgId })
  stranger!.send({ action: 6, chatMsg: { selfNo, friendNo: '1002', entity: friendEntity }, extand: null })
  expect(db.messages).toEqual(before)
  // One answer for each of the two conversations: somebody else's chat reads as empty instead of
  // giving an error.
  expect(stranger!.heard.filter(({ action }) => action === 8)).toEqual(Array(2).fill({ action: 8, data: [] }))
  expect(stranger!.heard.findLast(({ action }) => action === 9)).toEqual({ action: 9, data: { listData: [], size: 0 } })
  // A job message that got through would have been pushed to this peer and raised the count.
  expect(reader!.heard).toHaveLength(1)
  expect(findChat(db, friendEntity, '1003', '1002')).toBeUndefined()
})

it('takes nothing in the name of somebody else but the greeting of a new friend', () => {
  const platform = createPlatform()
  const { db } = platform
  const { id, chatNo, sendUserNo } = db.messages.findLast(({ msgType }) => msgType === 12)!
  const { orderNo } = JSON.parse(db.messages.find(message => message.id === id)!.content)
  const content = { isProcess: true, isAgreen: true, id, orderNo }
  // The connected account is friendNo here and msgId is empty, the one shape in which a frame may
  // bear another's selfNo. Both frames below pass that check and have to be stopped in
  // takeMessage, neither being the greeting.
  const chatMsg = { selfNo: '1001', friendNo: sendUserNo, msgId: '', chatNo, content, msgType: 13 }
  const count = db.messages.length
  const { send } = connectPeer(platform, sendUserNo)
  send({ action: 2, chatMsg, extand: null })
  send({ action: 2, chatMsg: { ...chatMsg, content: { content: '钱已收到' }, msgType: 0 }, extand: null })
  expect(db.messages).toHaveLength(count)
  expect(db.orders.find(order => order.orderNo === orderNo)!.state).toBe(80)
})

it('deletes for both sides what one has written himself, and what the other one has for himself alone', () => {
  const platform = createPlatform()
  const { chatNo } = findChat(platform.db, friendEntity, '1001', '1002')!
  const [writer, reader] = ['1001', '1002'].map(no => connectPeer(platform, no))
  const [offer, slip] = ['报价8600元', '写错了'].map(text => writer!.say(chatNo, '1002', text))
  const found = (peer: typeof writer, selfNo: string) => {
    // Page 1 holds the newest messages, and the answer is the last frame heard because action 9
    // notifies nobody.
    peer!.send({ action: 9, chatMsg: { selfNo, chatNo, page: 1 }, extand: null })
    const { listData } = peer!.heard.at(-1)!.data as { listData: { id: string }[] }
    return listData.map(({ id }) => id).filter(id => id === offer || id === slip)
  }
  reader!.send({ action: 7, chatMsg: { selfNo: '1002', friendNo: '1001' }, extand: offer })
  expect([found(writer, '1001'), found(reader, '1002')]).toEqual([[offer, slip], [slip]])
  writer!.send({ action: 7, chatMsg: { selfNo: '1001', friendNo: '1002' }, extand: slip })
  // Deleting his own message took it out of db.messages, so it is gone for both.
  expect([found(writer, '1001'), found(reader, '1002')]).toEqual([[offer], []])
})

it('leaves no empty conversation to a former friend who was only greeted', async () => {
  const platform = createPlatform()
  const { db } = platform
  const { id, chatNo } = findChat(db, friendEntity, '1001', '1201')!
  // Emptied so that the greeting below is the only message, and its id, which is made from chatNo,
  // is not taken yet.
  db.messages = db.messages.filter(message => message.chatNo !== chatNo)
  const [ender, other] = ['1001', '1201'].map(no => connectPeer(platform, no))
  const chatMsg = { selfNo: '1001', friendNo: '1201', msgId: '', chatNo, content: { content: greeting }, msgType: 0 }
  ender!.send({ action: 2, chatMsg, extand: null })
  const isListed = () => {
    other!.send({ action: 5, chatMsg: { selfNo: '1201', entity: friendEntity, page: 1 }, extand: null })
    const { listData } = other!.heard.at(-1)!.data as { listData: { chatNo: string }[] }
    return listData.some(row => row.chatNo === chatNo)
  }
  // The row has to be there first, or the false after deleteFriend would prove nothing.
  expect(isListed()).toBe(true)
  const form = Object.entries({ userId: '1001', firendId: '1201', id })
  await platform.call('/adbFriends/deleteFriend', form, { session: sessionOf(db, '1001') })
  expect(isListed()).toBe(false)
})
