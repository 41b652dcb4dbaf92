import { msgTypes, randomDateNum, shownStamp, timeStamp, type MsgContent } from './content'
import type { PagedKind } from './kinds'
import type { ChatMessage } from './threads'

export interface Draft {
  msgType: number
  /** Of a text {content}, of a card its fields; a picture has none. */
  content?: MsgContent
  /** Data URL of a picture; in recruitment chats the address of the uploaded one. */
  picture?: string
}

const labelAfter = 600_000
/** Shop chats name who the words are for. */
const roles = { customer: 'saler', seller: 'buyer', friends: undefined }

/** A new message as it goes out and as its sender sees it. */
export function compose(kind: PagedKind, { msgType, content = {}, picture }: Draft, last?: ChatMessage) {
  const now = Date.now()
  const isText = msgType === msgTypes.text
  const role = isText || picture ? roles[kind] : undefined
  const timeStr = !last || now - last.sendTime > labelAfter ? timeStamp(now) : undefined
  const message: ChatMessage = {
    msgId: randomDateNum(),
    msgType,
    sendTime: now,
    time: shownStamp(timeStr),
    userType: 'right',
    content: isText ? String(content.content) : '',
    data: picture ? { img: picture } : isText ? {} : content,
  }
  return { message, body: { ...(role && { role }), ...content, ...(timeStr && { timeStr }) } }
}
