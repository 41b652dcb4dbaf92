import type { Owned, Reply } from '@/core/reply'

type Text = string | null | undefined

/** A comment on a record, or a reply to one, with its author. */
export interface CommentRecord extends Owned {
  id: string
  reDate: string | number
  content: Text
  /** Replies; in lists of comments only. */
  txShareContentItemList?: CommentRecord[] | null
  /** Of goods that were bought: 2 good, 1 middling, else bad. */
  contentState?: number | string | null
  specType?: Text
  contentImage?: Text
}

/** What can be talked about. */
export type Topic = 'portalNews' | 'adbCollege' | 'adbArticle' | 'zrClassCourse' | 'userProject' | 'usrInnovate'

interface Commented {
  entityName: Topic | 'usrShopGoods'
  /** Its number; that of the order line when a goods is appraised. */
  shareId: string
}

/** Of goods that were bought. */
interface Appraisal {
  content_image: File[]
  /** 2 good, 1 middling, 0 bad */
  contentState: number
}

/** On a record, or on another one's comment on it, whose author is named. */
interface Remark {
  parentId: string | -1
  /** A kind of account with replies, 1 a company. */
  typeId: 0 | 1 | ''
  fromUid: string
  fromName: string
  reDate: string
}

interface Like {
  typeId: Topic
  fromId: string
  companyNo?: string
  userNo?: string
}

interface Favourite {
  collectionType:
    | 'usrShopGoods'
    | 'usrShop'
    | 'portalNews'
    | 'adbCollege'
    | 'zrClassCourse'
    | 'userProject'
    | 'usrInnovate'
    | 'usrJobWanted'
    | 'compRecruit'
    | '-1'
  msgId: string
  contentType: ''
  companyNo?: string
  usrNo?: string
}

interface Owner {
  companyNo?: string
  craftsmanId?: string
}

declare module '@/core/calls' {
  interface Calls {
    /** The code is the number of comments and replies, not a success. */
    '/yUsr1007/queryConment'(form: Commented & { page: number }): {
      code?: number | string
      msg?: string
      records?: number
      rows?: CommentRecord[] | null
    }
    /** One comment and a page of its replies. */
    '/yUsr1007/selectTxShareContentItem'(form: { id: string; page: number }): Reply<{
      txShareContentItem: CommentRecord
      rows: CommentRecord[]
    }>
    '/yUsr1007/articleContentItemSave'(
      form: Commented & { content: string; companyNo?: string; userNo?: string } & (Appraisal | Remark),
    ): Reply<{ msg: string }>

    /** Whether the user likes a record, by the number of the like. */
    '/usrThumbsRecord/isThumbs'(form: Like): Reply<{ data: { recordId: string } | null }>
    '/usrThumbsRecord/thumbs'(form: Like & { recordId?: string }): Reply<{ data: { recordId: string } | null }>
    /** The same for posts. */
    '/adbArticle/isThumbs'(form: Like): { recordId: string } | null
    '/adbArticle/thumbs'(form: Like & { recordId?: string }): Reply<{ data: { recordId: string } | null }>

    '/usrCollection/queryCollection'(form: Favourite): Reply<{ data: object | null }>
    /** `fromUsrNo`: who publishes the lesson. */
    '/usrCollection/insert'(form: Favourite & { fromUsrNo?: string }): Reply
    '/usrCollection/deleteCollection'(form: Favourite): Reply

    // follows: `fansNo` is the one who follows
    '/zrClassFans/selectIsAttention'(form: { fansNo: string; companyNo?: string; usrNo?: string }): Reply<{
      data: { id: string } | null
    }>
    '/zrClassFans/insertZrClassFansApp'(
      form: { fansNo: string } & ({ companyNo: string; userState: 1 } | { craftsmanId: string; userState: 0 }),
    ): Reply<{ data: { id: string } }>
    '/zrClassFans/deleteZrClassFansApp'(form: { id: string }): Reply
    '/zrClassFans/deleteFansApp'(form: Owner & { fansNo: string }): Reply

    // the learning plan
    '/zrClassCouseItem/selectZrClassCouseItem'(form: Owner & { courseId: string }): Reply<{
      data: { id: string } | null
    }>
    '/zrClassCouseItem/insertZrClassCouseItemApp'(form: Owner & { courseId: string; isPlan: 'T' }): Reply<{
      data: { id: string }
    }>
    /** JSON text: the numbers of the entries. */
    '/zrClassCouseItem/deleteZrClassCouseItemApp'(form: { couseItem: string }): Reply
  }
}
