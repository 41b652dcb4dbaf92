import type { Page, Reply } from '@/core/reply'
import type { CompanyRecord, PersonRecord } from './people/calls'

/** Types are 1 for a company, 0 for a person. */
interface Sides {
  createNo: string
  createType: 0 | 1
  objectNo: string
  objectType: 0 | 1
}

/** A friend of the user who asks: a person, or a company beside or within the person that owns it. */
export interface FriendLink {
  id: string
  /** What the user calls the friend. */
  nickname?: string | null
  usrCraftsman?: PersonRecord & { usrCompany?: CompanyRecord }
  usrCompany?: CompanyRecord
}

/** The conversation of two accounts. */
interface ConversationRecord {
  id: string
  chatNo: string
  messageNum: number | string
}

declare module '@/core/calls' {
  interface Calls {
    /** Friends by name; `friendTypeId` 1 are those of a company. */
    '/adbFriends/queryFriends'(form: {
      userId: string
      friendTypeId: 0 | 1
      status: 1
      searchText: string
      page?: number
      lat?: number | string
      lng?: number | string
      /** The beginning of a path. */
      industryTypeName?: string
      cityName?: string
      distance?: string
    }): Page<FriendLink>

    /** The partnership that an inviter and an account have; `state` 1 is one in review, 2 one that stands. */
    '/sysMember/selectSalesmanOrMember'(form: {
      companyNo?: string
      craftsmanNo?: string
      parentTypeId: string
      state: 1 | 2
    }): Reply<{ data: { id: string } | null }>

    /** Lets a shop send a new customer its automatic reply. */
    '/sysAutoResponse/queryAutoResPonse'(form: {
      companyNo?: string
      craftsmanId?: string
      chatNo: string
      /** The shop's owner, and whether that is a company. */
      fromUserId: string
      isType: 0 | 1
    }): Reply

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
      form: Sides & { companyNo?: string; wantedId?: string; recruitId?: string },
    ): Reply<{ data: { chatNo: string } }>

    '/usrChatObject/deleteChat'(form: { id: string | number; usrNo: string }): boolean
    '/adbMessages/deleteChat'(form: { chatNo: string; usrNo: string }): boolean
  }
}
