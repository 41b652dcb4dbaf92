import type { ChatReply, Outgoing } from './outbox'

type Answered = (reply: ChatReply) => void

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
  const ask = (action: number, chatMsg: object, extand: string | null = null, reply: Partial<Outgoing> = {}) =>
    post({ action, text: JSON.stringify({ action, chatMsg, extand }), ...reply })

  return {
    sendMsg: (chatMsg: { msgId: string; [field: string]: unknown }) => ask(2, chatMsg, null, { msgId: chatMsg.msgId }),
    signToReadMsg: (chatNo: string, ids: string) => ask(3, { selfNo, chatNo }, ids),
    getChatData: (entity: string, page: number, content: string, reply: Pick<Outgoing, 'accepts' | 'answered'>) =>
      ask(5, { selfNo, entity, content, page }, null, reply),
    createChatObjet: (chatMsg: ShopChatSides, answered: Answered) =>
      ask(6, chatMsg, null, {
        accepts: ({ data }) => !data?.data || String(data.data.objectNo) === chatMsg.friendNo,
        answered,
      }),
    deleteChatMsg: (msgId: string, friendNo: string) => ask(7, { selfNo, friendNo }, msgId),
    getToReadMsgList: (chatNo: string, answered: Answered) => ask(8, { selfNo, chatNo }, null, { answered }),
    getHistoryMsgList: (chatNo: string, page: number, answered: Answered) =>
      ask(9, { selfNo, chatNo, page }, null, { answered }),
  }
}

export type ChatRequests = ReturnType<typeof createRequests>
