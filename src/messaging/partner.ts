import { chatKinds, type ChatKind } from '@/chat'
import type { App } from '@/core/app'
import type { ChatListRow } from '@/core/caches'

/** Who a chat screen talks to. `userType` "1" is a company. */
export type ChatPartner = Pick<ChatListRow, 'chatNo' | 'userId' | 'userType' | 'uName' | 'userImg'>

/** 1 for a company, 0 for a person. */
export const typeOf = ({ userType }: Pick<ChatPartner, 'userType'>) => (userType === '1' ? 1 : 0)

export function handOver(app: App, kind: ChatKind, partner: ChatPartner) {
  const { screen } = chatKinds[kind]
  const { chatNo, userId, uName, userImg } = partner
  const type = typeOf(partner)
  if (screen === 'messageChat' || screen === 'rAndJChat') {
    app.handOver(screen, { ChatNo: chatNo, UserId: userId, UserType: type, UserName: uName, UserImg: userImg })
  } else {
    app.handOver(screen, {
      ChatNo: chatNo,
      GoodsUserId: userId,
      GoodsUserType: type,
      GoodsUserName: uName,
      GoodsUserImg: userImg,
    })
  }
}

export function readPartner(app: App, kind: ChatKind): ChatPartner {
  const { screen } = chatKinds[kind]
  if (screen === 'messageChat' || screen === 'rAndJChat') {
    const { ChatNo, UserId, UserType, UserName, UserImg } = app.handed(screen)
    return { chatNo: ChatNo, userId: UserId, userType: UserType, uName: UserName, userImg: UserImg }
  }
  const { ChatNo, GoodsUserId, GoodsUserType, GoodsUserName, GoodsUserImg } = app.handed(screen)
  return {
    chatNo: ChatNo,
    userId: GoodsUserId,
    userType: GoodsUserType,
    uName: GoodsUserName,
    userImg: GoodsUserImg,
  }
}
