import { shallowReactive, watchEffect } from 'vue'
import type { ChatKind, Draft } from '@/chat'
import { useApp } from '@/core/app'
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
    if (row && row.uName) partner.uName = row.uName
  })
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
