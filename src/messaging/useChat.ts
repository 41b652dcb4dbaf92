import { shallowReactive, watchEffect } from 'vue'
import type { ChatKind, Draft } from '@/chat'
import { useApp } from '@/core/app'
import { useUnread } from '@/core/unread'
import { pictureOf } from '@/services/party'
import { readPartner } from './partner'

export type Chat = ReturnType<typeof useChat>

/** What a chat screen shows and does; the store keeps the messages. */
export function useChat(kind: ChatKind) {
  const app = useApp()
  const { chat } = app
  const partner = shallowReactive(readPartner(app, kind))
  // A friend bears the name that the user gives him, also when the conversations come later than the chat.
  watchEffect(() => {
    const row = kind === 'friends' && chat.conversations(kind).find(({ chatNo }) => chatNo === partner.chatNo)
    if (!row) return
    if (row.uName) partner.uName = row.uName
    partner.userImg ||= row.userImg
  })
  /** Who opens a chat may not know the name, or not yet. */
  async function readContact() {
    const isCompany = partner.userType === '1'
    const viewer = { userId: kind === 'friends' ? app.me.ownNo : undefined }
    const contact = await (isCompany
      ? app.post('/y1001/queryEnterpriseContact', { companyNo: partner.userId, ...viewer })
      : app.post('/y1001Usr/queryEnterpriseContact', { craftsmanId: partner.userId, ...viewer }))
    if (!contact) return
    partner.uName = contact.nickname || (isCompany ? contact.companyNameCn : contact.usrName) || ''
    partner.userImg = pictureOf(app, isCompany, isCompany ? contact.companyLogo : contact.headImg)
  }
  const { tryRead } = useUnread()
  // A shop bears a name of its own.
  if (!partner.uName && kind !== 'customer') void tryRead(readContact)
  chat.resume(kind, partner)

  return {
    kind,
    partner,
    /** Reactive: rows, isLoading, isComplete. */
    thread: chat.messages(partner.chatNo),
    isWaiting: chat.isWaiting,
    loadOlder: () => chat.loadOlder(kind, partner.chatNo),
    send: (draft: Draft) => chat.send(kind, partner, draft),
    deleteMessage: (msgId: string) => chat.deleteMessage(partner, msgId),
  }
}
