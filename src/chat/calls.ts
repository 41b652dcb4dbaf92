import type { Owned, Page, Reply } from '@/core/reply'

/** A recruitment conversation, with the record of the other side. */
export interface JobChatRecord extends Owned {
  chatNo: string
  messageNum?: number | string
  /** The last message. */
  adbMessages?: { postMessages?: string; sendTime: number | string }
}

interface JobMessageRecord {
  postMessages?: string
  fromUserId: string
  sendTime: number | string
}

/** Somebody who wants to become a friend. */
interface FriendApplication extends Owned<{ companyId: string }, { craftsmanId: string }> {
  id: string
}

type UnreadCount = Reply<{ size: number }>

declare module '@/core/calls' {
  interface Calls {
    '/adbMessages/searchJobChatListPage'(form: { objectNo: string; entity: 'adbMessages' }): Page<JobChatRecord>
    /** Newest first; whoever reads the first page has read all messages. */
    '/adbMessages/searchChatItem'(form: { chatNo: string; page: number; loginNo: string }): Page<JobMessageRecord>
    /** Keeps a picture for a recruitment chat and gives its file name as `msg`. */
    '/yUsr1003/uploadContentImage'(form: { input_Files: File }): Reply

    /** Applications for a friendship with an account that wait for its answer. */
    '/adbFriends/queryFriendsApply'(form: { status: 0; firendId: string }): Page<FriendApplication>

    '/usrInvestItem/queryViewStateNum'(form: { companyNo?: string; craftsmanId?: string }): UnreadCount
    '/usrInnovate/queryViewStateNum'(form: { companyNo?: string; usrNo?: string }): UnreadCount
    '/userPurchaseOrderItem/queryOrderItemUnreadNum'(form: { companyNo?: string; craftsmanId?: string }): UnreadCount
  }
}
