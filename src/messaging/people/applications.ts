import { msgTypes, timeStamp } from '@/chat'
import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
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
  app.setCount('num2', answer.rows.length)
  return answer.rows.flatMap(({ id, usrCraftsman, usrCompany }) => {
    const record = app.me.isCompany ? usrCompany : usrCraftsman
    return record ? { ...accountOf(app, record), id } : []
  })
}

/** The greeting stands in the new conversation as the applicant's first message. */
function greet(app: App, chatNo: string, { userId }: Applicant) {
  const content = { content: '很高兴认识你，以后多多交流!', timeStr: timeStamp(Date.now()) }
  const chatMsg = {
    selfNo: userId,
    friendNo: app.me.ownNo,
    msgId: '',
    chatNo,
    content,
    entity: 'usrChatObjectItem',
    msgType: msgTypes.text,
  }
  app.webSocketSendMsg(JSON.stringify({ action: 2, chatMsg, extand: null }))
}

export async function acceptApplicant(app: App, applicant: Applicant) {
  const { data, msg } = await app.post('/adbFriends/accessApply', {
    id: applicant.id,
    userId: applicant.userId,
    firendId: app.me.ownNo,
    friendTypeId: app.me.isCompany ? 1 : 0,
    entity: 'usrChatObjectItem',
  })
  if (data) greet(app, data, applicant)
  else app.$toast.show(msg || '操作失败')
}

export const refuseApplicant = (app: App, { id }: Applicant) => app.post('/adbFriends/refuseApply', { id })
