import type { ChatKind } from '@/chat'
import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'
import { isYes } from '@/core/reply'

/** Takes a conversation off the user's own list. */
export async function deleteConversation(app: App, kind: ChatKind, { cId, chatNo }: ChatListRow) {
  const usrNo = app.me.ownNo
  const call = async () =>
    isYes(
      await (kind === 'friends'
        ? app.post('/usrChatObject/deleteChat', { id: cId, usrNo })
        : app.post('/adbMessages/deleteChat', { chatNo, usrNo })),
    )
  const isDeleted = await app.withMask('', call).catch(error => {
    app.sayLost(error)
    // It may be gone all the same.
    app.chat.load(kind)
  })
  if (isDeleted) app.chat.forget(kind, chatNo)
  else if (isDeleted !== undefined) app.$toast.show('删除失败！')
}
