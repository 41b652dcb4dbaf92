import type { Db } from '../../platform'
import type { AuditState } from '../../reviews'
import { findCompany, findPerson } from '../account/accounts'

export type Flag = 'T' | 'F'

/** Whom a record belongs to: the number of a company or a person. */
export interface Owned {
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
  auditState: AuditState
  /** Offered to the platform, on its shelf, and the review of that. */
  isChain: Flag
  platformState: Flag
  platformAuditState: AuditState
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

declare module '../../platform' {
  interface Db {
    lessons: Lesson[]
    series: Series[]
    /** `fansNo` follows the owner. */
    courseFans: (Owned & { id: string; fansNo: string })[]
    lastCourseNo: number
    courseClasses: CourseClass[]
  }
}

/** All records of the courses share one row of numbers: an order doesn't say whether it is of a lesson or a directory. */
export const nextCourseNo = (db: Db) => String(++db.lastCourseNo)

export const findLesson = (db: Db, courseId: string) => db.lessons.find(lesson => lesson.courseId === courseId)
export const findSeries = (db: Db, seriesId: string) => db.series.find(series => series.seriesId === seriesId)

/** The account behind a record, as its readers find it. */
export function accountWithFans(db: Db, no: string) {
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
    ...accountWithFans(db, lesson.owner),
  }
}
