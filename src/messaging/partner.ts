import type { App } from '@/shell/app'
import { chatKinds, type ChatKind } from '@/shell/chat'
import type { ChatListRow } from '@/shell/caches'

/** Who a chat screen talks to. `userType` "1" is a company. */
export type ChatPartner = Pick<ChatListRow, 'chatNo' | 'userId' | 'userType' | 'uName' | 'userImg'>

const suffixes = { userId: 'Id', userType: 'Type', uName: 'Name', userImg: 'Img' } as const

function keysOf(kind: ChatKind) {
  const { screen } = chatKinds[kind]
  const user = screen + (screen.startsWith('shop') ? 'GoodsUser' : 'User')
  const fields = Object.entries(suffixes).map(([field, suffix]) => [field, user + suffix])
  return [['chatNo', `${screen}ChatNo`], ...fields] as [keyof ChatPartner, string][]
}

export function handOver(app: App, kind: ChatKind, partner: ChatPartner) {
  for (const [field, key] of keysOf(kind)) app.storage.set(key, partner[field])
}

export const readPartner = (app: App, kind: ChatKind) =>
  Object.fromEntries(keysOf(kind).map(([field, key]) => [field, app.storage.get(key)])) as ChatPartner
