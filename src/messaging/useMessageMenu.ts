/*
 * Opens an action sheet for a message, from which its text can be copied or the message deleted
 * through the chat.
 */
import { msgTypes, type ChatMessage } from '@/chat'
import { useApp } from '@/core/app'
import type { Chat } from './useChat'

/** What a long press on a message offers. */
export function useMessageMenu(chat: Chat) {
  const app = useApp()

  return async function openMenu({ msgId, msgType, content }: ChatMessage) {
    // Labels and choice use the same shortened list: for a picture, index 0 means deleting.
    const actions = [
      { text: '复制', run: () => app.copyContent(content) },
      { text: '删除', run: () => chat.deleteMessage(msgId) },
    ].slice(msgType === msgTypes.text ? 0 : 1)
    const chosen = await app.phone.dialogs.actionSheet(
      actions.map(({ text }) => text),
      '取消',
    )
    // Cancelling gives no index in the list, so nothing runs.
    actions[chosen]?.run()
  }
}
