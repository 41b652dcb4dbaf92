import type { Owned, Page, Reply } from '@/core/reply'
import type { TimeValue } from '@/helpers/dates'

type Text = string | null | undefined
type Amount = number | string | null | undefined
export type Flag = 'T' | 'F'

/** Who teaches: a company, else a person. */
export interface Taught extends Owned<{ fansNum?: number }, { fansNum?: number }> {
  companyNo?: Text
  craftsmanId?: Text
}

/** A lesson, as lists read it. */
export interface LessonRecord extends Taught {
  courseId: string
  courseName: string
  /** The cover. */
  imagesFile: Text
  price?: Amount
  /** The directory and the chapter in it; a lesson may stand alone. */
  seriesId?: Text
  seriesName?: Text
  chapteId?: Text
  chapterName?: Text
  /** How many lessons stand in the directory. */
  chapterNum?: number
  browseQty?: number
  buyQty?: number
  publishDate: TimeValue
  /** The platform's class that it was offered under. */
  adLowerTypeId?: Text
  /** Whether it is shown on its owner's shelf, and on the platform's. */
  state?: Flag
  platformState?: Flag
}

/** A lesson with its files; each is empty when there is none. */
export interface LessonDetail extends LessonRecord {
  /** Plain text or markup. */
  introduction: Text
  videosFile: string
  previewVideosFile: Text
  focusFile: Text
  freeWork: Text
  tollWork: Text
  /** "F": the teacher sells no homework any more, though its file may still be there. */
  isToll?: Flag
}

/** A lesson in the directory, as a certain viewer finds it. */
export interface SeriesLesson {
  courseId: string
  courseName: string
  price?: Amount
  imagesFile: Text
  /** "T": the viewer may open it. */
  buyState?: Text
}

export interface SeriesRecord {
  price?: Amount
  /** Of a directory without chapters. */
  zrClassCourseList?: SeriesLesson[] | null
  zrClassChapterList?: { id: string; chapterName: string; zrClassCourseList?: SeriesLesson[] | null }[] | null
}

/** What a teacher sells besides lessons: so many of them for so long. */
export interface PackageRecord {
  id: string
  /** 1 a month, 2 a quarter, 3 a year */
  vipType: number
  price: Amount
  /** How many lessons it opens. */
  number: number
}

/** A package or a rights card that a learner holds, with who has issued it. */
export interface HoldingRecord extends Taught {
  id: string
  surplusNumber?: number
  endDate?: TimeValue | null
  zrClassVip?: { vipType: number } | null
  /** The validity: 1 certain days, 2 from the day it was taken, 3 for good. */
  zrClassRights?: { rightsName: string; validType: number } | null
}

/** Who follows whom; the account is the other side of whoever asks. */
interface FollowRecord extends Taught {
  id: string
  /** The kind of the account shown: 1 a company. */
  userState: number
  /** Of a fan: whether the user follows him back. */
  attentionState?: Flag
}

export interface PlanRecord {
  id: string
  zrClassCourse: LessonRecord
}

/** A class of lessons, of the platform or of a teacher. */
export interface CourseClass {
  typeId: string
  classTypeName: string
  /** The drawing of a platform's class. */
  imgPath?: Text
  /** "F": the entry that opens the choice of classes. */
  isEdit?: Flag
  zrClassTypeList?: CourseClass[] | null
}

/** An account's application to teach, as it was sent. */
export interface TeachingApplication {
  id: string
  authenticationState: number
  /** Markup. */
  causeOfFailure?: Text
  certificateImage?: Text
  certificateType?: number | string | null
  applicantTelephone?: Text
  mechanismName?: Text
  cityName?: Text
  address?: Text
  applicantName?: Text
  cardMunber?: Text
  idImagesFront?: Text
  idImagesVerso?: Text
}

/** Who may teach, with the number of his lessons. */
export interface TeacherRecord extends Taught {
  courseNum?: number
}

/** 0: lessons of persons and companies; 1: of companies only */
export type PlatformView = 0 | 1

/** Lessons that everybody finds. */
interface PublishedQuery {
  state?: 'T'
  isChain?: 'T'
  auditState: 1
  platformAuditState: 1
  userType: PlatformView
}
type SortColumn = `a.${'publish_date' | 'buy_qty' | 'collection_qty' | 'price'}`
export type LessonQuery = PublishedQuery & {
  /** The platform's class, or one below it. */
  adClassTypeId?: string
  adLowerTypeId?: string
  searchText?: string
  /** "T": only what has a price. */
  isPrice?: 'T'
  sidx?: SortColumn | 'publish_date'
  sidxFirst?: SortColumn
  sidxTwo?: SortColumn
  sord?: 'desc' | 'desc,'
  sordFirst?: 'desc'
}

/** Whose records a call is about. */
export type Owner = { companyNo?: string; craftsmanId?: string }
/** Both fields, one of them empty. */
type OwnerPair = { companyNo: string; craftsmanId: string }

type ChannelForm = Owner & { typeId: string; entityName: 'zrClassCourse'; isType: PlatformView }

interface CourseOrderForm {
  companyNo?: string
  userNo?: string
  /** The teacher, and its kind: 1 a company. */
  fromUsrNo: string
  fromUsrType: 0 | 1
  /** Lessons and directories, or packages. */
  sourceName: 'zrClassCourse' | 'zrClassVip'
  sourceNo: string
  collegeNo: string
  collegeName: string
  collegeImage?: string
  qty: number
  /** 0 one lesson, 1 a directory, 2 a package */
  orderType: 0 | 1 | 2
  amt: number | string
}

declare module '@/core/calls' {
  interface Calls {
    /** Without an owner it finds what is published. */
    '/zrClassCourse/selectClassPopular'(
      form: (Owner | PublishedQuery) & {
        userType: PlatformView
        sidx: 'publish_date' | 'buy_qty' | 'collection_qty'
        adClassTypeId?: string
        isPrice?: 'T'
      },
    ): Reply<{ listData: LessonRecord[] }>
    '/zrClassCourse/queryMsgForPageApp'(
      form: { page: number } & (
        | LessonQuery
        | (Owner & { searchText?: string; classTypeId: string; lowerTypeId: string; state?: 'T' })
        | (Owner & { searchText: string; auditState: 0 | 1 | 2 })
        | (Owner & { searchText: string; platformAuditState: 0 | 1 | 2; isChain: 'T' })
      ),
    ): Page<LessonRecord>

    // the platform's classes, and those that a user has on his home
    '/zrClassType/queryZrClassType'(form: Owner & { isType: PlatformView }): Reply<{
      listData: CourseClass[]
      data: { zrClassChannelList: { zrClassTypes?: CourseClass | null }[] | null }
    }>
    '/zrClassType/queryPlatformClassType'(form: { isType: PlatformView }): Reply<{ listData: CourseClass[] }>
    '/zrClassType/queryTwoClassType'(form: { parentMenuNo: string }): Reply<{ listData: CourseClass[] }>
    '/zrClassChannel/insertZrClassChannel'(form: ChannelForm): Reply
    '/zrClassChannel/delete'(form: ChannelForm): Reply
    /** A teacher's own classes, or the platform's that lessons can stand in. */
    '/zrClassType/queryClassTypeApp'(
      form: (Owner & { groupId: 2 }) | { isPlatform: 'T'; isEdit: 'T'; groupId: '2' },
    ): Reply<{ listData: CourseClass[] }>
    '/zrClassHotSearch/queryZrClassHotSearchList'(form: {
      entityName: 'zrClassCourse'
      userType: PlatformView
    }): Reply<{
      listData: { keyword: string }[]
    }>

    /** Without a page it gives the first ones. */
    '/zrClassFans/queryMsgForPageTeacher'(form: { usrType?: 0 | 1; page?: number; cityName: string }): Page<{
      zrClassCertification?: TeacherRecord | null
    }>
    '/zrClassCertification/queryZrClassCertificationCompany'(form: {
      isType: 1
      authenticationState: 10
      page: number
      cityName: string
    }): Page<TeacherRecord>

    '/zrClassCourse/selectClassDetails'(form: Owner & { isType?: 0 | 1; courseId: string }): Reply<{
      data: LessonDetail
    }>
    '/zrClassSeries/selectZrClassSeriesClass'(form: { companyNo?: string; usrNo?: string; seriesId: string }): Reply<{
      data: SeriesRecord
    }>
    '/zrClassCourse/queryMsgBoughtForPage'(form: Owner & { page: number }): Page<LessonRecord>

    // access: the last two answer true or false alone
    /** The order of a lesson or a directory; 5: paid. */
    '/usrCollegeOrder/selectUsrCollegeOrderSeries'(form: {
      companyNo?: string
      userNo?: string
      sourceName: 'zrClassCourse'
      sourceNo: string
    }): Reply<{ data: { state: number | string } | null }>
    /** Whether a rights card opens the lesson. */
    '/zrClassRights/queryZrClassRights'(form: OwnerPair & { courseId: string }): boolean | Reply
    /** Whether a package has opened the lesson; "T" opens it with one, where there is any. */
    '/zrClassVip/queryZrClasVipState'(form: OwnerPair & { buyState: Flag; courseId: string }): boolean | Reply

    '/zrClassVip/selectZrClassVipList'(form: Owner): Reply<{ listData: PackageRecord[] }>
    '/usrCollegeOrder/insert'(form: CourseOrderForm): Reply<{ data: string }>
    '/zrClassVipItem/selectClassVipItemPage'(form: Owner & { vipType: 1 | 2; page: number }): Page<HoldingRecord>

    /** Whom the user follows, when he is named as the one who does; else his fans. */
    '/zrClassFans/queryMsgForPageApp'(
      form: { page: number } & (Owner | { fansNo: string; userState: 0 | 1 }),
    ): Page<FollowRecord>
    '/zrClassCouseItem/queryMsgForPageApp'(form: Owner & { isPlan: 'T'; page: number }): Page<PlanRecord>

    /** How many lessons, fans, teachers followed and lessons collected. */
    '/usrCraftsman/selectClassApp'(form: Owner): Reply<{
      data: { courseNum: number; fansNum: number; attentionNum: number; collectionNum: number }
    }>
    /** The user's application to teach: 0 refused, 5 in review, 10 approved. */
    '/zrClassCertification/selectZrClassCertification'(form: Owner): Reply<{
      data: TeachingApplication | null
    }>
  }
}
