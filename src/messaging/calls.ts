import type { ConversationRecord } from '@/chat'
import type { Reply } from '@/core/reply'

/** Types are 1 for a company, 0 for a person. */
interface Sides {
  createNo: string
  createType: 0 | 1
  objectNo: string
  objectType: 0 | 1
}

declare module '@/core/calls' {
  interface Calls {
    /** The conversation of two friends. */
    '/usrChatObject/searchChatNo'(form: {
      idOne: string
      idTwo: string
      entity: 'usrChatObjectItem'
    }): ConversationRecord | null
    /** Gets or creates the conversation of a customer, who stands first, with a shop. */
    '/usrChatObject/insertShopChat'(form: Sides): Reply<{ data: ConversationRecord }>
    /** Gets or creates the conversation about a job; the ad or the post that led to it may be named. */
    '/usrChatObject/insertChat'(
      form: Sides & { companyNo?: string; wantedId?: string | number; recruitId?: string | number },
    ): Reply<{ data: { chatNo: string } }>

    '/usrChatObject/deleteChat'(form: { id: string | number; usrNo: string }): boolean
    '/adbMessages/deleteChat'(form: { chatNo: string; usrNo: string }): boolean
  }
}
