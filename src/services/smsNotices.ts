/*
 * Sends an SMS notice in two requests: the first looks up the receiver's phone number, the second
 * passes it on with the menu number for the notice type. An unknown type or a missing number ends
 * it silently.
 */
import type { App } from '@/core/app'
import { isDone } from '@/core/reply'

interface SmsNoticeServices {
  getPhone(notice: { type: number; userType: 0 | 1; userNo: string }): void
}

declare module '@/core/app' {
  interface App extends SmsNoticeServices {}
}

/** Tells a person or a company by SMS that something happened to them. */
export const createSmsNotices = (app: App): SmsNoticeServices => ({
  async getPhone({ type, userType, userNo }) {
    const menuNo = app._const.smsTypeList[type]?.value
    const receivers = [
      { ask: { usrCraftsmanId: userNo }, tell: { craftsmanNo: userNo } },
      { ask: { companyNo: userNo }, tell: { companyNo: userNo } },
    ]
    // `userType` is the index: 0 takes the person, 1 the company. The lookup and the message name
    // a person's number differently, hence the two field sets.
    const receiver = receivers[userType]
    if (!menuNo || !receiver) return
    try {
      const answer = await app.post('/usrCraftsman/selectUsrTel', receiver.ask)
      // The phone number comes in the reply's `msg`, not in its data.
      if (!isDone(answer) || !answer.msg) return
      await app.post('/durazadCommon/messageService', { menuNo, ...receiver.tell, mobileNo: answer.msg })
    } catch (error) {
      console.error('The SMS notice was not sent:', error)
    }
  },
})
