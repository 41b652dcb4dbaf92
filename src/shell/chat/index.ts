import type { App } from '../app'
import type { AppServices } from '../services'

export interface ChatServices extends Pick<
  AppServices,
  | 'setBadgeNumber'
  | 'updateNum'
  | 'deleteChat'
  | 'upDataChatName'
  | 'checkArguments'
  | 'webSocketSendMsg'
  | 'webSocketReconnect'
  | 'getChatData'
  | 'getToReadMsgList'
  | 'getHistoryMsgList'
  | 'signToReadMsg'
  | 'deleteChatMsg'
  | 'createChatObjet'
> {
  openChat(): void
  /** Asks for the three conversation lists. */
  loadConversations(): void
  /** Called when the app leaves for the background and when it returns. */
  restChat(): void
  wakeChat(): void
  /** Signed out: connection, caches and counters start over. */
  closeChat(): void
  getOffLineNum(): void
}

export function createChat(_app: App): ChatServices {
  const later = () => {}
  return {
    setBadgeNumber: later,
    updateNum: later,
    deleteChat: later,
    upDataChatName: later,
    checkArguments: later,
    webSocketSendMsg: later,
    webSocketReconnect: later,
    getChatData: later,
    getToReadMsgList: later,
    getHistoryMsgList: later,
    signToReadMsg: later,
    deleteChatMsg: later,
    createChatObjet: later,
    openChat: later,
    loadConversations: later,
    restChat: later,
    wakeChat: later,
    closeChat: later,
    getOffLineNum: later,
  }
}
