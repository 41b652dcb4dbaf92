/*
 * Answers two kinds of card from the partner, each by sending a message of its own through the
 * chat. An invitation first needs the membership record from the server, whereas a rights card
 * holds enough to be answered at once. Both answers carry the id of the card's message, so they
 * can be matched to it.
 */
import { msgTypes, type ChatMessage } from '@/chat'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import type { Chat } from './useChat'

/** What the user answers to cards of the partner. */
export function useFriendCards(chat: Chat) {
  const app = useApp()
  const { me } = app
  const { partner } = chat
  const { attempt } = useBusy()

  /** The server has put the partnership on hold when the invitation came. */
  async function answerInvitation({ msgId, data }: ChatMessage, isAgreen: boolean) {
    // These fields both find the membership and go into the answer, where they are spread last and
    // would win over a field of the same name.
    const member = me.owner('companyNo', 'craftsmanNo')
    const { data: membership } = await app.post('/sysMember/selectSalesmanOrMember', {
      ...member,
      parentTypeId: partner.userId,
      state: 1,
    })
    // The answer must name the membership, so without its id nothing is sent and the user can try
    // again.
    if (!membership?.id) return app.$toast.show('操作失败')
    // Agreeing gives state 2 and 已同意, refusing gives state 3 and 已拒绝; isProcess is true either
    // way.
    chat.send({
      msgType: msgTypes.invitationResult,
      content: {
        isProcess: true,
        isAgreen,
        id: msgId,
        state: isAgreen ? 2 : 3,
        title: isAgreen ? '已同意' : '已拒绝',
        memberId: membership.id,
        entityName: 'userPurchaseOrders',
        chatNo: partner.chatNo,
        chatId: msgId,
        parentTypeId: data.usrNo,
        ...member,
      },
    })
  }

  // Taking is the only answer here, so isAgreen and state 2 are fixed.
  function takeRightsCard({ msgId, data }: ChatMessage) {
    const { title, typeName, uType, vipId } = data
    chat.send({
      msgType: msgTypes.rightsCardTaken,
      content: {
        isProcess: true,
        isAgreen: true,
        sendUser: partner.userId,
        id: msgId,
        title,
        typeName,
        uType,
        state: 2,
        vipType: 2,
        vipId,
        vipTypeName: typeName,
        headImg: partner.userImg,
        chatNo: partner.chatNo,
        chatItemId: msgId,
        fromType: partner.userType,
        fromUsrNo: partner.userId,
        ...me.owner('companyNo', 'craftsmanId'),
      },
    })
  }

  return {
    // Only this answer waits for a request, so it runs within `attempt`.
    answerInvitation: (message: ChatMessage, agrees: boolean) =>
      attempt(() => answerInvitation(message, agrees), { caption: '' }),
    takeRightsCard,
  }
}
