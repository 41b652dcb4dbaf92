import type { App } from '@/shell/app'
import type { ChatListRow } from '@/shell/caches'
import type { ChatKind } from '@/shell/chat'

/** Takes a conversation off the user's own list. */
export async function deleteConversation(app: App, kind: ChatKind, { cId, chatNo }: ChatListRow) {
  const usrNo = app.me.ownNo
  const call = () =>
    kind === 'friends'
      ? app.post<boolean>('/usrChatObject/deleteChat', { id: cId, usrNo })
      : app.post<boolean>('/adbMessages/deleteChat', { chatNo, usrNo })
  const isDeleted = await app.withMask('', call).catch(() => undefined)
  if (isDeleted) app.chat.forget(kind, chatNo)
  else if (isDeleted !== undefined) app.$toast.show('删除失败！')
}
