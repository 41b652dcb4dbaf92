/*
 * Takes the goods handed over to the chat and offers them until they are sent. It also asks the
 * server for an automatic reply when the conversation turns out to be empty. Both depend on the
 * state of the chat's thread, so neither acts before the messages are known.
 */
import { computed, ref, watch } from 'vue'
import { msgTypes } from '@/chat'
import { useApp } from '@/core/app'
import type { GoodsCard } from '@/services/sharing'
import type { Chat } from './useChat'

/** The goods that a customer came from, to be sent to the shop; and the shop's automatic reply. */
export function useGoodsOffer(chat: Chat) {
  const app = useApp()
  const { thread, partner } = chat
  const goods = ref<GoodsCard>()

  const keys = app.handed('shopChatToS')
  if (keys.GoodsIsLink === '1') {
    // Clearing the flag uses the handed goods up: the next time the chat opens, 0 isn't '1' and
    // nothing is offered.
    app.handOver('shopChatToS', { GoodsIsLink: 0 })
    goods.value = {
      goodsImg: keys.GoodsImg,
      goodsNo: keys.GoodsNo,
      goodsId: keys.GoodsId,
      goodsPrice: keys.GoodsPrice,
      goodsName: keys.GoodsName,
      shopName: keys.GoodsShopName,
      shopImg: keys.GoodsShopImg,
      salesQty: keys.GoodsCount,
      shopType: keys.GoodsShopType,
      mallType: keys.GoodsMallType,
      userType: partner.userType,
      userId: partner.userId,
    }
  }

  // A thread without rows may just not be read yet; the known size tells it from an empty
  // conversation.
  const isEmpty = computed(() => !thread.rows.length && !thread.isLoading && thread.size !== undefined)
  /** It joins the messages once the first of them are there. */
  const offer = computed(() => (thread.rows.length || isEmpty.value ? goods.value : undefined))

  function askForReply() {
    const owner = { fromUserId: partner.userId, isType: partner.userType === '1' ? 1 : 0 } as const
    const fields = { ...app.me.owner('companyNo', 'craftsmanId'), chatNo: partner.chatNo, ...owner }
    app.post('/sysAutoResponse/queryAutoResPonse', fields).catch(console.error)
  }

  // Deleting the last message empties the thread again, and this keeps that from asking twice in
  // one opened chat.
  let isAsked = false
  watch(
    isEmpty,
    isSo => {
      // No reply is asked for when the partner is also found among this user's 'seller'
      // conversations. The list is read when emptiness changes; its own later changes don't run
      // this again.
      const isOwnCustomer = app.chat.conversations('seller').some(({ userId }) => userId === partner.userId)
      if (!isSo || isAsked || isOwnCustomer) return
      isAsked = true
      askForReply()
    },
    { immediate: true },
  )

  return {
    offer,
    send() {
      chat.send({ msgType: msgTypes.goodsLink, content: { ...goods.value, role: 'buyer' } })
      // Without goods `offer` becomes undefined, so the card leaves the screen once it is sent.
      goods.value = undefined
    },
  }
}
