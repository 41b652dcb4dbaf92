import type { Db } from '../../platform'
import { findCompany, findPerson } from '../account/accounts'

type Flag = 'T' | 'F'
/** 0 in review, 1 passed, 2 refused */
type Review = 0 | 1 | 2

/** Whom a record belongs to: the number of a company or a person. */
interface Owned {
  owner: string
}

/** Optional numbers and files are empty texts. */
export interface Lesson extends Owned {
  courseId: string
  courseName: string
  price: string
  /** Plain text or markup. */
  introduction: string
  imagesFile: string
  videosFile: string
  previewVideosFile: string
  focusFile: string
  /** Homework is stored as "size_token_name". */
  freeWork: string
  isToll: Flag
  tollWork: string
  workPrice: string
  seriesId: string
  chapteId: string
  /** The owner's own class, and below it. */
  classTypeId: string
  lowerTypeId: string
  /** The platform's class, and below it. */
  adClassTypeId: string
  adLowerTypeId: string
  /** On the owner's shelf, and its review. */
  state: Flag
  auditState: Review
  /** Offered to the platform, on its shelf, and the review of that. */
  isChain: Flag
  platformState: Flag
  platformAuditState: Review
  publishDate: number
  browseQty: number
  buyQty: number
}

export interface Series extends Owned {
  seriesId: string
  seriesName: string
  price: string
  chapters: { id: string; chapterName: string }[]
}

interface CourseClass {
  typeId: string
  classTypeName: string
  /** "-1": it stands at the top. */
  parentMenuNo: string
  imgPath: string
  /** A teacher; empty: the platform's. */
  owner: string
}

/** Sold by a teacher: so many lessons for so long. */
interface Package extends Owned {
  id: string
  /** 1 a month, 2 a quarter, 3 a year */
  vipType: 1 | 2 | 3
  price: string
  number: number
  state: Flag
}

/** Given away by a teacher in chats. */
export interface RightsCard extends Owned {
  id: string
  rightsName: string
  /** 1 certain days, 2 for 30 days from the day it was taken, 3 for good */
  validType: 1 | 2 | 3
  createDate: string
  endDate: string
  /** 1 all lessons; else those of directories (2), classes (3), or certain ones (4) */
  useSetType: 1 | 2 | 3 | 4
  items: { seriesId?: string; chapteId?: string; classTypeId?: string; lowerTypeId?: string; courseId?: string }[]
  state: Flag
}

/** A package or a card that somebody has; the owner is the holder. */
export interface Holding extends Owned {
  id: string
  /** 1 a package, 2 a card */
  vipType: 1 | 2
  vipId: string
  surplusNumber: number
  /** Milliseconds; nothing: for good. */
  endDate?: number
  /** Lessons that a package has opened; they stay open. */
  opened: string[]
}

/** An account's application to teach. */
interface TeachingApplication extends Owned {
  id: string
  /** 0 refused, 5 in review, 10 approved */
  authenticationState: 0 | 5 | 10
  causeOfFailure: string
  /** What was entered, and the names of the pictures. */
  certificateImage?: string
  idImagesFront?: string
  idImagesVerso?: string
  certificateType?: string
  applicantTelephone?: string
  mechanismName?: string
  cityName?: string
  address?: string
  applicantName?: string
  cardMunber?: string
}

declare module '../../platform' {
  interface Db {
    lessons: Lesson[]
    series: Series[]
    coursePackages: Package[]
    rightsCards: RightsCard[]
    holdings: Holding[]
    /** `fansNo` follows the owner. */
    courseFans: (Owned & { id: string; fansNo: string })[]
    learningPlans: (Owned & { id: string; courseId: string; createDate: number })[]
    teachingApplications: TeachingApplication[]
    lastCourseNo: number
    courseClasses: CourseClass[]
  }
}

/** All records of the courses share one row of numbers: an order doesn't say whether it is of a lesson or a directory. */
export const nextCourseNo = (db: Db) => String(++db.lastCourseNo)

export const findLesson = (db: Db, courseId: string) => db.lessons.find(lesson => lesson.courseId === courseId)
export const findSeries = (db: Db, seriesId: string) => db.series.find(series => series.seriesId === seriesId)

/** The account behind a record, as its readers find it. */
export function accountIn(db: Db, no: string) {
  const fansNum = db.courseFans.filter(({ owner }) => owner === no).length
  const company = findCompany(db, no)
  if (company) {
    const { companyId, companyNameCn, companyLogo, cityName } = company
    return { companyNo: no, usrCompany: { companyId, companyNameCn, companyLogo, cityName, fansNum } }
  }
  const person = findPerson(db, no)
  if (!person) return { companyNo: '' }
  const { craftsmanId, usrName, headImg, address } = person
  return { companyNo: '', craftsmanId, usrCraftsman: { craftsmanId, usrName, headImg, address, fansNum } }
}

/** A lesson as it is sent: with its directory and its owner. */
export function lessonRecord(db: Db, lesson: Lesson) {
  const series = findSeries(db, lesson.seriesId)
  const className = (id: string) => db.courseClasses.find(({ typeId }) => typeId === id)?.classTypeName ?? ''
  return {
    ...lesson,
    classTypeName: className(lesson.classTypeId),
    lowerTypeName: className(lesson.lowerTypeId),
    seriesName: series?.seriesName ?? '',
    chapterName: series?.chapters.find(({ id }) => id === lesson.chapteId)?.chapterName ?? '',
    chapterNum: series ? db.lessons.filter(({ seriesId }) => seriesId === series.seriesId).length : 0,
    ...accountIn(db, lesson.owner),
  }
}

/** Calls name an account by a field for companies and one for persons. */
export const accountNo = ({ companyNo = '', craftsmanId = '', userNo = '', usrNo = '' }: Record<string, string>) =>
  companyNo || craftsmanId || userNo || usrNo
