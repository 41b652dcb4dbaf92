import type { Owned, Page, Reply } from '@/core/reply'

type Text = string | null | undefined

/** A post, with the account of the viewer's kind; sometimes with the other one, too. */
export interface PostRecord extends Owned {
  id: string
  /** Markup: blocks and line breaks. */
  content: Text
  /** File names, joined by commas. */
  images: Text
  publishDate: number | string
  usrThumbsNum: number
  commentNum: number
  /** "T" while its red envelope can be opened, "F" once it is empty; without one anything else. */
  redPackageState?: Text
  usrRedEnvelope?: { id: string } | null
  /** "1": the author is certified. */
  auditState?: number | string | null
  /** What the viewer calls the author. */
  nickname?: Text
}

/** The own account: a company, else the person. */
interface Viewer {
  companyNo?: string
  craftsmanId?: string
}

/** An article as its owner and its readers find it. */
export interface ArticleRecord {
  id: string
  title: string
  author: string
  /** Of the publishing account one is empty. */
  companyNo: Text
  craftsmanId: Text
  classTypeId: string
  classTypeName: string
  lowerTypeId: Text
  lowerTypeName: Text
  /** The cover. */
  images: Text
  videos: Text
  audios: Text
  /** Markup. */
  introduce: Text
  /** 0 in review, 1 passed, 2 refused */
  auditState: number | string
  /** Why it was refused, joined by ",,". */
  remarks: Text
  /** 5 public, 0 not */
  state: number | string
  publishDate: number
  updateDate: number
  browseQty: number
  commentNum: number
  usrThumbsNum: number
}

export interface ArticleClass {
  typeId: string
  classTypeName: string
  zrClassTypeList?: ArticleClass[] | null
}

export interface ArticleForm {
  id?: string
  companyNo: string
  craftsmanId: string
  craftsmanName: string
  contentType: 4
  title: string
  authors: string
  classTypeId: string
  classTypeName: string
  lowerTypeId: string
  lowerTypeName: string
  introduce: string
  input_image?: File
  input_videos?: File
  input_audios?: File
}

declare module '@/core/calls' {
  interface Calls {
    // posts
    '/adbexplore/searchExploreArticles'(form: Viewer & { page: number }): Page<PostRecord>
    /** Those of friends, and the own ones. */
    '/adbfriends/searchFriendsArticles'(form: Viewer & { page: number }): Page<PostRecord>
    '/adbfriends/searchFriendsArticlesDetails'(form: { id: string }): PostRecord | null
    '/yUsr1002/socialExt'(form: Viewer & { page: number }): Reply<{ mainPageList: { records: PostRecord[] } }>
    '/adbArticle/queryMyComment'(form: Viewer & { page: number }): Page<PostRecord>
    '/adbArticle/queryMyLike'(form: Viewer & { page: number }): Page<PostRecord>
    '/yUsr1003/publishInsert'(form: {
      image: File[]
      companyNo: string
      userNo: string
      userName: string
      /** Markup. */
      divContent: string
    }): Reply<{ data: { id: string } }>
    '/adbArticle/delete'(form: { id: string }): Reply

    // red envelopes
    /** 1: each holds `price`; 2: together they hold `amt`. Answers what is to be paid. */
    '/usrRedEnvelope/insert'(
      form: { entityId: string; entity: 'adbArticleRedpackage'; qty: number; companyNo?: string; userNo?: string } & (
        { envelopeType: 1; price: number } | { envelopeType: 2; amt: number }
      ),
    ): Reply<{ data: { amt: number } }>
    '/usrRedEnvelope/receiveRedPackage'(form: { id: string; companyNo?: string; userNo?: string }): Reply<{
      amountReceived: number
    }>

    // articles
    '/zrClassType/queryClassType'(): Reply<{ listData: ArticleClass[] }>
    '/adbCollege/query'(form: {
      classTypeId: string
      lowerTypeId: ''
      searchText: string
      contentType: 4
      auditState: 1
      state: 5
      page: number
    }): Page<ArticleRecord>
    '/yUsr1015/selectAdbCollege'(form: { id: string }): Reply<{ data: ArticleRecord | null }>
    '/yUsr1011/queryAdbCollege'(
      form: Viewer & { searchText: string; contentType: 4; auditState: 0 | 1 | 2; page: number },
    ): Page<ArticleRecord>
    '/adbCollege/updateState'(form: { id: string; state: 0 | 5 }): Reply
    '/adbCollege/delete'(form: { id: string }): Reply
    '/yUsr1015/insertData'(form: ArticleForm): Reply

    /** The code 2 gives a reason why the report isn't taken. */
    '/sysReport/insertSysReport'(form: {
      reportType: string
      detailed?: string
      report_image: File[]
      companyNo?: string
      craftsmanNo?: string
      /** The reporter: 2 a company. */
      reportUsrType: 1 | 2
      reportUsrNo: string
      reportId: string
      entityType: string
    }): Reply
  }
}
