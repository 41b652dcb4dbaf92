import { writeRequest, type Action, type Asked, type NewMessage, type ShopChatSides } from './frames'
import type { Answered, Outgoing, SentMessage } from './outbox'

/** The chat server's requests, each as it stands on the wire. */
export function createRequests(selfNo: string, post: (frame: Outgoing) => void) {
  const tell = <A extends Action>(action: A, chatMsg: Asked<A>, extand?: string, more?: Partial<Outgoing>) =>
    post({ action, text: writeRequest(action, chatMsg, extand), ...more })
  const ask = <A extends Action>(action: A, chatMsg: Asked<A>) =>
    new Promise<Answered<A>>((resolve, lost) =>
      tell(action, chatMsg, undefined, { answered: reply => resolve(reply as Answered<A>), lost }),
    )

  return {
    sendMsg: (chatMsg: NewMessage, message: SentMessage) => tell(2, chatMsg, undefined, { message }),
    signToReadMsg: (chatNo: string, ids: string) => tell(3, { selfNo, chatNo }, ids),
    getChatData: (entity: string, page: number, content: string) => ask(5, { selfNo, entity, content, page }),
    createChatObjet: (chatMsg: ShopChatSides) => ask(6, chatMsg),
    deleteChatMsg: (msgId: string, friendNo: string) => tell(7, { selfNo, friendNo }, msgId),
    getToReadMsgList: (chatNo: string) => ask(8, { selfNo, chatNo }),
    getHistoryMsgList: (chatNo: string, page: number) => ask(9, { selfNo, chatNo, page }),
  }
}

export type ChatRequests = ReturnType<typeof createRequests>
