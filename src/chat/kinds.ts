import type { App } from '@/core/app'
import type { Caches } from '@/core/caches'
import type { RouteName } from '@/core/routes'

/** What the user is in a conversation. */
export type ChatKind = 'friends' | 'customer' | 'seller' | 'recruiter' | 'seeker'

interface KindOfChat {
  /** The conversations, the partner of the chat that is open, the unread messages. */
  cache: keyof Caches
  marker: keyof Caches
  counter: keyof Caches['mNum']
  /** The screen of one conversation. */
  screen: RouteName
}

export const chatKinds = {
  friends: { cache: 'chatObjList', marker: 'chatMessage', counter: 'num1', screen: 'messageChat' },
  customer: { cache: 'shopToSChatList', marker: 'shopToCChat', counter: 'num6', screen: 'shopChatToS' },
  seller: { cache: 'shopToCChatList', marker: 'shopToSChat', counter: 'num5', screen: 'shopChatToC' },
  recruiter: { cache: 'recruitChatList', marker: 'recruitChat', counter: 'num4', screen: 'rAndJChat' },
  seeker: { cache: 'jobHuntChatList', marker: 'jobHuntChat', counter: 'num3', screen: 'rAndJChat' },
} as const satisfies Record<ChatKind, KindOfChat>

export const friendEntity = 'usrChatObjectItem'
const shopEntity = 'usrShopGoods'

/** Recruitment has a message store of its own; the chat server pages the others. */
export const pagedKinds = {
  friends: { entity: friendEntity, content: '' },
  seller: { entity: shopEntity, content: 'saler' },
  customer: { entity: shopEntity, content: 'buyer' },
} as const
export type PagedKind = keyof typeof pagedKinds

export const isRecruitment = (kind: ChatKind): kind is 'recruiter' | 'seeker' => !(kind in pagedKinds)

const markerOf = (kind: ChatKind, no: string) => (isRecruitment(kind) ? `recruit${no}` : no)

/** Names the partner whose messages belong to the chat screen. */
export const markOpen = (app: App, kind: ChatKind, no: string) =>
  void (app.caches[chatKinds[kind].marker][0].name = markerOf(kind, no))

/** Whether the user sees the chat with this partner. */
export const isOpen = (app: App, kind: ChatKind, no: string) =>
  !app.isBackground &&
  app.isShown(chatKinds[kind].screen) &&
  app.caches[chatKinds[kind].marker][0].name === markerOf(kind, no)
