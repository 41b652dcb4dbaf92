import type { App } from '@/core/app'
import { suffixOf } from '@/helpers/files'
import type { ListLook } from '@/ui/lists/usePagedList'
import type { LessonRecord, Taught } from './calls'

type Value = string | number | null | undefined

/** Numbers and prices that aren't set come in several ways. */
export const isSet = (value: Value) => !['', 'null', 'undefined'].includes(String(value ?? '')) && Number(value) !== 0

export interface Teacher {
  no: string
  /** 1 a company */
  kind: 0 | 1
}

export const teacherOf = ({ companyNo, craftsmanId }: Taught): Teacher =>
  isSet(companyNo) ? { no: companyNo!, kind: 1 } : { no: craftsmanId ?? '', kind: 0 }

/** The teacher that a screen was handed. */
export const handedTeacher = (no: string, kind: string): Teacher => ({ no, kind: kind === '1' ? 1 : 0 })

/** The field that names a teacher in most calls. */
export const ownerField = ({ no, kind }: Teacher) => (kind ? { companyNo: no } : { craftsmanId: no })

/** Where a lesson stands: its directory with the chapter, and how many lessons that has. */
export function placeOf({ seriesId, seriesName, chapteId, chapterName, chapterNum }: LessonRecord) {
  const names = [isSet(seriesId) && seriesName, isSet(chapteId) && chapterName].filter(Boolean)
  return names.length ? { place: names.join(' '), size: `(共${chapterNum ?? 0}节)` } : { place: '单节课程', size: '' }
}

/** How many have looked at a lesson, as the platform's lists tell it. */
export function viewsText({ browseQty }: LessonRecord) {
  const views = Number(browseQty) || 0
  return `${views > 9999 ? `${views / 10_000}万` : views}人看过`
}

export const priceText = (price: Value) => (isSet(price) ? `￥${price}` : '免费')

/** The row of a lesson in the platform's lists. */
export const catalogueRow = ({ _const }: App, lesson: LessonRecord) => ({
  cover: _const.img_url_164 + lesson.imagesFile,
  name: lesson.courseName,
  place: placeOf(lesson).place,
  reach: viewsText(lesson),
  price: priceText(lesson.price),
})

/** Those who have looked at a free lesson, and those who have bought one. */
export const reachText = ({ price, browseQty, buyQty }: LessonRecord) =>
  isSet(price) ? `${buyQty ?? 0}人购买` : `${browseQty ?? 0}人看过`

/** The row of a lesson in its teacher's lists. */
export const teacherRow = ({ _const }: App, lesson: LessonRecord) => ({
  cover: _const.img_url_164 + lesson.imagesFile,
  name: lesson.courseName,
  ...placeOf(lesson),
  reach: reachText(lesson),
  price: priceText(lesson.price),
})

type Medium = 'video' | 'audio' | 'document'
const media: Record<string, Medium> = { '.mp4': 'video', '.mp3': 'audio', '.m4a': 'audio' }
export const mediumOf = (file: string): Medium => media[suffixOf(file)] ?? 'document'

/** How the lists of the course platform look. */
export const courseList: ListLook = {
  endsOn: 'short',
  footer: { noDataMsg: '暂无相关数据', loadComplete: '我是有底线的' },
  pull: { offset: 70, msg: '正在获取数据...' },
}

/** Those of lessons. */
export const lessonList = { ...courseList, key: 'courseId', frames: 'covers' } as const
