import { watch } from 'vue'
import type { App } from '@/core/app'
import { isRefused } from '@/core/reply'
import { createConnection } from './connection'
import type { ConversationRecord } from './conversations'
import { createCounters, type CounterServices } from './counters'
import type { Frame, ShopChatSides } from './frames'
import { chatKinds } from './kinds'
import { createLaunch } from './launch'
import { takeNotice } from './notices'
import { createOutbox } from './outbox'
import { createStore, type ChatStore } from './store'

export type { Counter } from './counters'
export { writeRequest } from './frames'
export { greeting, msgTypes, timeStamp, type MsgContent } from './content'
export { chatKinds, isRecruitment, type ChatKind } from './kinds'
export type { Draft } from './compose'
export type { ChatMessage, Thread } from './threads'

interface ChatServices extends CounterServices {
  deleteChat(userNo: string): void
  upDataChatName(userNo: string, nickname: string): void
  checkArguments(): void
  webSocketSendMsg(frame: string): void
  webSocketReconnect(): void
  chat: ChatStore
  /** Gets or creates the conversation of a customer with a shop. */
  createChatObjet(sides: ShopChatSides): Promise<ConversationRecord>
  openChat(): void
  /** Reads all conversation lists. */
  loadConversations(): void
  /** Called when the app leaves for the background and when it returns. */
  restChat(): void
  wakeChat(): void
  /** Whether pictures are on their way that are too large to outlast the page. */
  mayLosePictures(): boolean
  /** The user is gone: connection, lists and counters start over. What hasn't gone out waits until he is back. */
  closeChat(): void
}

declare module '@/core/app' {
  interface App extends ChatServices {}
}

export function createChat(app: App, WebSocket: typeof globalThis.WebSocket): ChatServices {
  // Each change of identity reloads the page.
  const selfNo = app.me.isSignedIn ? app.me.ownNo : ''
  const counters = createCounters(app)
  let hasRegistered = false

  const connection = createConnection(app, WebSocket, selfNo, {
    registered() {
      outbox.flush()
      // The app may have been closed, or the line dead, while something was paid.
      app.settlePayments().catch(console.error)
      if (hasRegistered || store.hasFailed()) store.catchUp()
      // Notices that came meanwhile were sent to nobody; or the app was started without a network.
      if (hasRegistered || counters.lacksCounts()) void counters.recount()
      hasRegistered = true
    },
    dropped() {
      outbox.dropped()
      store.interrupt()
    },
    // The application server says so; the user is asked to sign in again.
    refused: () => store.readJobs(),
    beat: text => outbox.beat(text),
    delay: () => outbox.delay(),
    probe: () => store.probe(),
    isAwaited: () => store.isTalking() && outbox.waiting().length > 0,
    received: take,
  })
  const { isReady, send } = connection
  const outbox = createOutbox(app.storage, `chatOutbox${selfNo}`, {
    isReady,
    send,
    prepare: frame => store.prepare(frame),
    caughtUp: () => store.reorder(),
  })
  const store = createStore(app, selfNo, outbox, reconnect)

  /** For a user who won't wait any longer, unless a picture takes the time. */
  function reconnect() {
    if (outbox.delay() < 1) connection.drop()
    connection.open()
  }

  function take(frame: Frame) {
    if (frame.action === 7) store.messageDeleted(frame)
    else if (frame.action) {
      outbox.answer(frame)
      if (frame.action === 2 && isRefused(frame.data)) store.messageRefused(frame)
    } else if (frame.chatMsg) store.receive(frame)
    else {
      takeNotice(app, frame)
      store.takeNotice(frame)
    }
  }

  watch(
    () => app.caches.index.netWorkState,
    state => (state === 0 ? connection.drop() : connection.open()),
  )

  return {
    ...counters,
    ...createLaunch(app),
    chat: store.chat,
    createChatObjet: store.createChatObjet,
    deleteChat: store.deleteChat,
    upDataChatName: store.upDataChatName,
    webSocketSendMsg(text) {
      const { action, chatMsg } = JSON.parse(text)
      outbox.post({ action, text, isNameless: action === 2 && !chatMsg?.msgId })
    },
    webSocketReconnect: connection.open,
    openChat: connection.open,
    loadConversations: store.loadAll,
    restChat: connection.rest,
    wakeChat() {
      connection.wake()
      store.readOpenChat()
    },
    mayLosePictures: outbox.isOverfull,
    closeChat() {
      connection.close()
      for (const { cache } of Object.values(chatKinds)) app.caches[cache] = []
      for (const counter of Object.keys(app.caches.mNum)) counters.setCount(counter as never, 0)
    },
  }
}
