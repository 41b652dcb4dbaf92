import { msgTypes, randomDateNum, timeStamp, type MsgContent } from './content'
import type { NewMessage } from './frames'
import { pagedKinds, type PagedKind } from './kinds'
import { toMessage } from './threads'

export interface Draft {
  msgType: number
  /** Of a text {content}, of a card its fields; a picture has none. */
  content?: MsgContent
  /** Data URL of a picture. */
  picture?: string
  /** Never tells its time, whatever the pause before it. */
  isUntimed?: boolean
}

const labelAfter = 600_000
/** Shop chats name who the words are for. */
const roles = { customer: 'saler', seller: 'buyer', friends: undefined }

/**
 * A new message as it goes out.
 * @param lastTime of the message before it
 */
export function compose(
  kind: PagedKind,
  sides: Record<'selfNo' | 'friendNo' | 'chatNo', string>,
  { msgType, content, picture, isUntimed }: Draft,
  lastTime: number,
): NewMessage {
  const now = Date.now()
  const role = msgType === msgTypes.text || picture ? roles[kind] : undefined
  const timeStr = !isUntimed && now - lastTime > labelAfter ? timeStamp(now) : undefined
  return {
    selfNo: sides.selfNo,
    friendNo: sides.friendNo,
    msgId: randomDateNum(),
    chatNo: sides.chatNo,
    content: { ...(role && { role }), ...content, ...(timeStr && { timeStr }) },
    entity: pagedKinds[kind].entity,
    msgType,
    ...(picture && { imgData: { img: picture } }),
  }
}

/** The same message as its sender sees it. */
export const toOwnMessage = ({ msgId, msgType, content, imgData }: NewMessage, sendTime: number) =>
  toMessage({ id: msgId, msgType, sendTime }, { ...content, ...imgData }, true)
