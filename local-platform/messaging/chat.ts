/*
 * Handles conversations between two accounts, over socket frames and over HTTP calls that share
 * the same records. A frame first passes the checks on session and sender; then one without an
 * action is stored as a job message, and one with an action goes to its handler in the table and
 * is answered under the same number. Action 1 ties the connection to an account, and later frames
 * are compared with that account. New messages are stored through one function that refuses known
 * ids and keeps times rising, and what an account reads passes one filter that knows foreign
 * chats, deletions and blocked senders.
 */
import { greeting, msgTypes } from '@/chat/content'
import type { Action, Answer, Asked, JobMessage, NewMessage } from '@/chat/frames'
import {
  answering,
  done,
  page,
  pageSize,
  refuse,
  type Area,
  type Connection,
  type Db,
  type Platform,
} from '../platform'
import { accountOf, findCompany, findPerson, hasAccount } from '../records/account/accounts'
import {
  deleteFor,
  findChat,
  findChatByNo,
  friendEntity,
  greetingId,
  isInChat,
  jobEntity,
  openChat,
  shopEntity,
  type Chat,
  type Message,
} from '../records/messaging/chats'
import { areFriends, isBlocked, nicknameFor, notFriends } from '../records/messaging/friends'
import { shopOf } from '../records/shop/shops'
import { returnTransfer, returnTransfers, takeCard } from './cards'

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Fields = Record<string, any>

/**
 * Shared by both ways a picture arrives: as a data URL inside a frame and as an upload.
 */
const pictureFolder = 'durazad/usrChatObjectItem/image'

/**
 * Whoever is not the creator gets the creator back, even an outsider, so membership has to be
 * settled before this is called.
 */
const otherOf = (chat: Chat, no: string) => (chat.createNo === no ? chat.objectNo : chat.createNo)

/** A conversation, for its two sides alone. */
function findOwnChat(db: Db, chatNo: string, no: string) {
  const chat = findChatByNo(db, chatNo)
  // An unknown chat and somebody else's give the same undefined, so callers cannot tell them
  // apart.
  return chat && isInChat(chat, no) ? chat : undefined
}

/** What an account finds in a conversation. */
const messagesOf = (db: Db, chatNo: string, no: string) =>
  findOwnChat(db, chatNo, no)
    ? db.messages.filter(
        each => each.chatNo === chatNo && !each.deletedBy?.includes(no) && (each.sendUserNo === no || !each.isUnheard),
      )
    : []
/**
 * The result holds the stored message objects, not copies; callers mark them read by setting
 * isRead on them. For an outsider it is empty, since messagesOf is.
 */
const unreadBy = (db: Db, chatNo: string, no: string) =>
  messagesOf(db, chatNo, no).filter(message => message.sendUserNo !== no && !message.isRead)

/** A conversation as one of its sides lists it. */
function listed(db: Db, chat: Chat, no: string) {
  // The last message this side can still see, so a deleted or unheard one does not show up as the
  // preview.
  const last = messagesOf(db, chat.chatNo, no).at(-1)
  const other = otherOf(chat, no)
  // Only the side facing the shop sees the shop's name and logo; the shop itself sees the other
  // account's. Without a shop record the account's own name and image serve.
  const shop = chat.entity === shopEntity && chat.objectNo === other ? shopOf(db, other) : undefined
  const { name, image } = shop ? { name: shop.shopName, image: shop.shopLogo } : accountOf(db, other)
  const [hidden] = chat.hiddenFor
  // Tells who hid the chat: 15 the creator, 10 the other side, and 5 below if nobody did. If both
  // have, the one who hid it first counts.
  const hiddenFrom = hidden === chat.createNo ? 15 : 10
  return {
    id: chat.id,
    chatNo: chat.chatNo,
    entity: chat.entity,
    createNo: chat.createNo,
    objectNo: chat.objectNo,
    nickname: nicknameFor(db, no, other) || name,
    shopLogo: image,
    lastTime: last?.sendTime ?? null,
    lastContent: last?.content ?? '',
    msgType: last?.msgType ?? 0,
    messageNum: unreadBy(db, chat.chatNo, no).length,
    state: hidden ? hiddenFrom : 5,
  }
}

function listChats(db: Db, { selfNo, entity, content }: Asked<5>) {
  // Friend chats leave out those the account has blocked and ignore content. In the others,
  // 'buyer' selects the chats the account created and any other content those it was addressed in.
  // Newest comes first; a chat without visible messages counts as time 0 and goes last.
  return db.chats
    .filter(chat => chat.entity === entity && isInChat(chat, selfNo) && !chat.hiddenFor.includes(selfNo))
    .filter(chat => entity !== friendEntity || !isBlocked(db, selfNo, otherOf(chat, selfNo)))
    .filter(chat => entity === friendEntity || (chat.createNo === selfNo) === (content === 'buyer'))
    .map(chat => listed(db, chat, selfNo))
    .sort((one, other) => (other.lastTime ?? 0) - (one.lastTime ?? 0))
}

/**
 * Leaves out isUnheard and deletedBy, so a sender does not learn from the answer that his message
 * was withheld.
 */
const stored = ({ id, msgType, sendTime, content, sendUserNo }: Message) => ({
  id,
  msgType,
  sendTime,
  content,
  sendUserNo,
})

/** The ids make out what comes twice. A message about a job has none until it is kept. */
const isKept = (db: Db, msgId: string) => msgId !== '' && db.messages.some(({ id }) => id === msgId)

function keep(platform: Platform, message: Omit<Message, 'sendTime' | 'isRead'>) {
  const { db } = platform
  // Undefined tells deliver that the message was there already, so a repeated one is not pushed
  // twice.
  if (isKept(db, message.id)) return undefined
  // Times rise strictly over all chats: if the last message has 1000 and the clock still says
  // 1000, this one gets 1001. The order in db.messages is thus also the order in time, which
  // taking the last element as the latest relies on.
  const kept = {
    ...message,
    id: message.id || crypto.randomUUID(),
    sendTime: Math.max(platform.now(), (db.messages.at(-1)?.sendTime ?? 0) + 1),
    isRead: false,
  }
  db.messages.push(kept)
  const chat = findChatByNo(db, message.chatNo)
  // A new message brings the chat back into the list of either side that had hidden it.
  if (chat) chat.hiddenFor = []
  return kept
}

function storePicture(platform: Platform, dataUrl: string) {
  const [head = '', bytes = ''] = dataUrl.split(',')
  // 'data:image/jpeg;base64' gives image/jpeg and the name picture.jpeg; a head without a type
  // counts as PNG.
  const type = /data:([^;]+)/.exec(head)?.[1] ?? 'image/png'
  const file = new File([Buffer.from(bytes, 'base64')], `picture.${type.split('/')[1]}`, { type })
  return `/file/${pictureFolder}/${platform.files.save(pictureFolder, [file])}`
}

/** Keeps a message and brings it to the other side. */
export function deliver(
  platform: Platform,
  chat: Chat,
  message: Pick<Message, 'id' | 'sendUserNo' | 'msgType' | 'content'>,
) {
  const { chatNo, entity, createNo } = chat
  const friendNo = otherOf(chat, message.sendUserNo)
  // In a friend chat, a message to somebody who has blocked the sender is stored but marked. The
  // sender goes on seeing it, while messagesOf hides it from the other side, going by this mark
  // and not by the block list.
  const isUnheard = entity === friendEntity && isBlocked(platform.db, friendNo, message.sendUserNo)
  const kept = keep(platform, { chatNo, ...message, ...(isUnheard && { isUnheard }) })
  if (!kept || isUnheard) return
  const { sendUserNo: selfNo, msgType, content, sendTime } = kept
  // Describes the account that opened the conversation, not the sender of this message.
  const createType = accountOf(platform.db, createNo).isCompany ? 1 : 0
  platform.notify(friendNo, {
    chatMsg: { chatNo, entity, selfNo, friendNo, sendTime, createType, content, msgId: message.id, msgType },
    data: { data: { createNo } },
  })
}

function takeMessage(platform: Platform, message: NewMessage) {
  const { selfNo, friendNo, chatNo, content, imgData } = message
  const { db } = platform
  // Its readers take "12.0" for a transfer, too.
  const msgType = Number(message.msgType)
  // The greeting of new friends has no number of its own.
  const msgId = String(message.msgId || greetingId(chatNo))
  const chat = findOwnChat(db, chatNo, selfNo)
  // Dropped without a reason given. The check for a known id has to stand before takeCard: the one
  // in keep would come only after the card had been handled.
  if (!chat || otherOf(chat, selfNo) !== friendNo || isKept(db, msgId)) return undefined
  const isGreeting = chat.entity === friendEntity && msgType === msgTypes.text && content.content === greeting
  // Only the greeting may come without an id. This also narrows what isOwn lets through under
  // another's name to that one text.
  if (!message.msgId && !isGreeting) return undefined
  const card = { chatNo, from: selfNo, to: friendNo, content }
  const isStranger = chat.entity === friendEntity && !areFriends(db, selfNo, friendNo)
  // For a stranger takeCard is not run at all; a transfer card goes to returnTransfer instead.
  const refusal = isStranger ? notFriends : takeCard(platform, msgType, card)
  if (isStranger && msgType === msgTypes.transfer) returnTransfer(platform, card)
  if (refusal) return { id: msgId, data: refuse(refusal) }
  // A picture's address is the platform's: any other one would tell its owner who looks.
  const text = JSON.stringify({ ...content, img: imgData && storePicture(platform, imgData.img) })
  // An img that came inside content is not passed on: without imgData the key is undefined, and
  // JSON.stringify leaves it out.
  deliver(platform, chat, { id: msgId, sendUserNo: selfNo, msgType, content: text })
  return undefined
}

/** A message between a company and a job seeker, which has no envelope. */
function takeJobMessage(platform: Platform, frame: JobMessage) {
  const { chatNo, selfNo, friendNo, content, mType } = frame
  const chat = findOwnChat(platform.db, chatNo, selfNo)
  if (chat?.entity !== jobEntity || otherOf(chat, selfNo) !== friendNo || typeof content !== 'string') return
  // The direction has to fit the sender: a company writes 'rToJ', anybody else 'jToR'.
  if (mType !== (accountOf(platform.db, selfNo).isCompany ? 'rToJ' : 'jToR')) return
  // With an empty id keep draws a random one, so a frame sent twice is stored twice.
  keep(platform, { id: '', chatNo, sendUserNo: selfNo, msgType: 0, content })
  platform.notify(friendNo, frame)
}

/**
 * One handler for each action number. A handler that returns undefined is still answered, with the
 * bare action.
 */
const requests: {
  [A in Action]: (fields: Asked<A>, platform: Platform, connection: Connection, extand: string) => Answer<A> | undefined
} = {
  1(fields, _platform, connection) {
    // isOwn has already asked mayBe whether the connection may take this account.
    connection.no = fields.selfNo
  },
  2: (fields, platform) => takeMessage(platform, fields),
  3({ selfNo, chatNo }, { db }, _connection, extand) {
    // extand lists message ids with commas between them. An empty one gives a set holding only '',
    // which matches no stored id, as keep fills in empty ones.
    const ids = new Set(extand.split(','))
    for (const message of unreadBy(db, chatNo, selfNo)) message.isRead ||= ids.has(message.id)
  },
  // Has no effect here, but needs its entry because the type asks for all actions.
  4: () => {},
  5(fields, { db }) {
    const { rows } = page(listChats(db, fields), fields)
    return { data: { listData: rows } }
  },
  6({ selfNo, friendNo, entity }, { db }) {
    // Only shop chats are opened by this frame. Nothing is created on a refusal, since openChat
    // runs in the accepted branch alone.
    const mayTalk = entity === shopEntity && friendNo !== selfNo && hasAccount(db, friendNo)
    return {
      data: mayTalk ? done({ data: listed(db, openChat(db, entity, selfNo, friendNo), selfNo) }) : refuse('操作失败'),
    }
  },
  7({ selfNo }, platform, _connection, extand) {
    const { db } = platform
    const message = db.messages.find(({ id }) => id === extand)
    const chat = message && findOwnChat(db, message.chatNo, selfNo)
    if (chat) {
      // What the other one has written stays his.
      if (message.sendUserNo !== selfNo) deleteFor(message, selfNo)
      else db.messages = db.messages.filter(each => each !== message)
      platform.notify(otherOf(chat, selfNo), { action: 7, id: extand })
    }
    // The same answer whether the message was deleted, unknown or in somebody else's chat.
    return { id: extand }
  },
  // Fetching leaves the messages unread; action 3 marks them.
  8: ({ selfNo, chatNo }, { db }) => ({ data: unreadBy(db, chatNo, selfNo).map(stored) }),
  9({ selfNo, chatNo, page: number }, { db }) {
    const all = messagesOf(db, chatNo, selfNo)
    // Pages count back from the newest message. If pageSize were 20, 45 messages would give
    // indexes 25 to 44 on page 1 and 0 to 4 on page 3. On page 4 end is -15, which slice would
    // take as counted from the back, hence the test for end > 0.
    const end = all.length - (number - 1) * pageSize
    const listData = end > 0 ? all.slice(Math.max(0, end - pageSize), end).map(stored) : []
    return { data: { listData, size: Math.ceil(all.length / pageSize) } }
  },
}

/** Whether a frame comes from whom it names. Who takes an application greets in the name of the new friend. */
function isOwn({ no, mayBe }: Connection, action: number | undefined, { selfNo = no, friendNo, msgId }: Fields) {
  // At sign-in there is no account on the connection to compare with yet, so the session decides.
  if (action === 1) return mayBe(selfNo)
  return selfNo === no || (action === 2 && !msgId && friendNo === no)
}

function hideChat(db: Db, chat: Chat | undefined, no: string) {
  if (!chat || !isInChat(chat, no)) return false
  if (!chat.hiddenFor.includes(no)) chat.hiddenFor.push(no)
  // Otherwise the old messages would be counted as unread again when a new one brings the chat
  // back.
  for (const message of unreadBy(db, chat.chatNo, no)) message.isRead = true
  return true
}

/** Whether two accounts may talk, each being what the form says. */
const areSides = (db: Db, form: Record<'createNo' | 'createType' | 'objectNo' | 'objectType', string>) =>
  form.createNo !== form.objectNo &&
  [
    [form.createNo, form.createType],
    [form.objectNo, form.objectType],
  ].every(([no = '', type]) => (type === '1' ? findCompany(db, no) : type === '0' && findPerson(db, no)))

export const chat = {
  socket(frame, connection, platform) {
    const { action, chatMsg, extand } = frame as Fields
    // A job message carries its fields in the frame itself, the numbered actions carry them in
    // chatMsg.
    const fields = (action === undefined ? frame : chatMsg) ?? {}
    returnTransfers(platform)
    // A password that was set elsewhere ends the session, and what was connected in it.
    if (connection.no && !connection.mayBe(connection.no)) return connection.hangUp()
    // A failed sign-in ends the connection; any other frame under a wrong name is dropped without
    // an answer.
    if (!isOwn(connection, action, fields)) return action === 1 ? connection.hangUp() : undefined
    if (action === undefined) return chatMsg ? undefined : takeJobMessage(platform, fields)
    const answer = requests[action as Action]?.(fields, platform, connection, extand ?? '')
    connection.send({ action, ...answer })
  },

  calls: answering({
    '/usrChatObject/searchChatNo'({ form: { idOne, idTwo, entity }, db }) {
      if (entity !== friendEntity) return null
      const known = findChat(db, friendEntity, idOne, idTwo)
      // An existing chat is found even after the friendship has ended, but only friends get a new
      // one opened.
      return known || areFriends(db, idOne, idTwo)
        ? listed(db, known ?? openChat(db, friendEntity, idOne, idTwo), idOne)
        : null
    },
    '/usrChatObject/insertShopChat': ({ form, db, caller }) =>
      areSides(db, form) && [form.createNo, form.objectNo].some(no => caller.owns(no))
        ? done({ data: listed(db, openChat(db, shopEntity, form.createNo, form.objectNo), form.createNo) })
        : refuse('操作失败'),
    '/usrChatObject/insertChat': ({ form, db }) =>
      areSides(db, form)
        ? done({ data: { chatNo: openChat(db, jobEntity, form.createNo, form.objectNo).chatNo } })
        : refuse('操作失败'),
    '/usrChatObject/deleteChat': ({ form, db }) =>
      hideChat(
        db,
        db.chats.find(({ id }) => id === form.id),
        form.usrNo,
      ),
    '/adbMessages/deleteChat': ({ form, db }) => hideChat(db, findChatByNo(db, form.chatNo), form.usrNo),
    '/adbMessages/searchJobChatListPage'({ form: { objectNo, entity }, db }) {
      if (entity !== jobEntity || !hasAccount(db, objectNo)) return refuse('操作失败')
      // The form's objectNo is the account that asks, on whichever side of the chat it stands,
      // unlike the objectNo of a chat.
      const rows = db.chats
        .filter(each => each.entity === jobEntity && isInChat(each, objectNo) && !each.hiddenFor.includes(objectNo))
        .map(each => {
          const last = messagesOf(db, each.chatNo, objectNo).at(-1)
          return {
            chatNo: each.chatNo,
            messageNum: unreadBy(db, each.chatNo, objectNo).length,
            adbMessages: last && { postMessages: last.content, sendTime: last.sendTime },
            ...accountOf(db, otherOf(each, objectNo)).record,
          }
        })
      return done({ rows })
    },
    '/yUsr1003/uploadContentImage'({ uploads, platform }) {
      const files = uploads('input_Files')
      return files.length ? { ...done(), msg: platform.files.save(pictureFolder, files) } : refuse('操作失败')
    },
    '/adbMessages/searchChatItem'({ form, db }) {
      if (!findOwnChat(db, form.chatNo, form.loginNo)) return refuse('操作失败')
      for (const message of unreadBy(db, form.chatNo, form.loginNo)) message.isRead = true
      const rows = messagesOf(db, form.chatNo, form.loginNo).map(({ content, sendUserNo, sendTime }) => ({
        postMessages: content,
        fromUserId: sendUserNo,
        sendTime,
      }))
      // Newest first, so page 1 holds the latest. Reversing in place touches only the fresh array
      // from map, not db.messages.
      return page(rows.reverse(), form)
    },
  }),
} satisfies Area
