import type { ChatReply, Outgoing, SentMessage } from './outbox'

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

/** The chat server's requests, each as it stands on the wire. */
export function createRequests(selfNo: string, post: (frame: Outgoing) => void) {
  const tell = (action: number, chatMsg: object, extand: string | null = null, more: Partial<Outgoing> = {}) =>
    post({ action, text: JSON.stringify({ action, chatMsg, extand }), ...more })
  const ask = (action: number, chatMsg: object) =>
    new Promise<ChatReply>((answered, lost) => tell(action, chatMsg, null, { answered, lost }))

  return {
    sendMsg: (chatMsg: object, message: SentMessage) => tell(2, chatMsg, null, { message }),
    signToReadMsg: (chatNo: string, ids: string) => tell(3, { selfNo, chatNo }, ids),
    getChatData: (entity: string, page: number, content: string) => ask(5, { selfNo, entity, content, page }),
    createChatObjet: (chatMsg: ShopChatSides) => ask(6, chatMsg),
    deleteChatMsg: (msgId: string, friendNo: string) => tell(7, { selfNo, friendNo }, msgId),
    getToReadMsgList: (chatNo: string) => ask(8, { selfNo, chatNo }),
    getHistoryMsgList: (chatNo: string, page: number) => ask(9, { selfNo, chatNo, page }),
  }
}

export type ChatRequests = ReturnType<typeof createRequests>
