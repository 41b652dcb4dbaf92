import { greeting, msgTypes, timeStamp, writeRequest } from '@/chat'
import type { App } from '@/core/app'
import { isDone, isRefused, isYes, type Reply } from '@/core/reply'
import { findFriendChat } from '../friends'
import { accountOf, type Account } from './account'

/** Somebody who wants to become a friend of the user. */
export interface Applicant extends Account {
  /** The application's number. */
  id: string
}

/** All whose applications wait for an answer; the counter follows. */
export async function readApplicants(app: App): Promise<Applicant[] | undefined> {
  const answer = await app.post('/adbFriends/queryFriendsApply', { status: 0, firendId: app.me.ownNo })
  if (!isDone(answer)) return undefined
  const applicants = answer.rows.flatMap(({ id, usrCraftsman, usrCompany }) => {
    const record = app.me.isCompany ? usrCompany : usrCraftsman
    return record ? { ...accountOf(app, record), id } : []
  })
  app.setCount('num2', applicants.length)
  return applicants
}

/** The greeting stands in the new conversation as the applicant's first message. */
function greet(app: App, chatNo: string, { userId }: Applicant) {
  const content = { content: greeting, timeStr: timeStamp(Date.now()) }
  const chatMsg = {
    selfNo: userId,
    friendNo: app.me.ownNo,
    msgId: '',
    chatNo,
    content,
    entity: 'usrChatObjectItem',
    msgType: msgTypes.text,
  }
  app.webSocketSendMsg(writeRequest(2, chatMsg))
}

/** After a lost answer the two may be friends already: then their conversation still waits for the greeting. */
export async function acceptApplicant(app: App, applicant: Applicant) {
  const { id, userId } = applicant
  const { ownNo, isCompany } = app.me
  const entity = 'usrChatObjectItem'
  const { data, msg } = await app.doOnce<Reply<{ data: string }>>({
    name: `friendship with ${userId}`,
    async find() {
      if (!isYes(await app.post('/adbFriends/isMyFriend', { idOne: userId, idTwo: ownNo }))) return undefined
      const conversation = await findFriendChat(app, userId)
      return conversation ? { code: 1, data: conversation.chatNo } : undefined
    },
    send: made =>
      made ??
      app.post('/adbFriends/accessApply', { id, userId, firendId: ownNo, friendTypeId: isCompany ? 1 : 0, entity }),
  })
  if (!data) return app.$toast.show(msg || '操作失败')
  app.caches.friendFlags[userId] = 2
  greet(app, data, applicant)
}

export async function refuseApplicant(app: App, { id }: Applicant) {
  const answer = await app.makeSure({
    name: `refusal of application ${id}`,
    async isSo() {
      const applicants = await readApplicants(app)
      return applicants?.every(each => each.id !== id)
    },
    send: () => app.post('/adbFriends/refuseApply', { id }),
  })
  if (isRefused(answer)) app.$toast.show(answer.msg || '操作失败')
}
