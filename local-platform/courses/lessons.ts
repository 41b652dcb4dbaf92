import { accountNo, answering, done, page, refuse, type Area, type Db } from '../platform'
import { findLesson, findSeries, lessonRecord, type Lesson } from '../records/courses/lessons'
import { hasPaid, paidCourse } from '../records/courses/orders'
import { auditStates } from '../reviews'
import { isOpenByPackage, mayOpen } from './access'

/** Lessons that an account has paid for, also with their directory or from a package; the last one first. */
function boughtBy(db: Db, no: string) {
  const held = db.holdings.filter(({ owner }) => owner === no)
  const timeOf = ({ courseId, seriesId }: Lesson) =>
    Math.max(
      ...[courseId, seriesId].map(id => (id && paidCourse(db, no, id)?.payDate) || 0),
      ...held.map(({ opened }) => opened[courseId] ?? 0),
    )
  return db.lessons
    .filter(timeOf)
    .toSorted((one, other) => timeOf(other) - timeOf(one))
    .map(lesson => lessonRecord(db, lesson))
}

/** What is on its teacher's shelf; he himself and those who have it already find a lesson always. */
const isListed = (db: Db, viewer: string, lesson: Lesson) =>
  (lesson.auditState === auditStates.passed && lesson.state === 'T') ||
  lesson.owner === viewer ||
  hasPaid(db, viewer, lesson.courseId) ||
  isOpenByPackage(db, viewer, lesson)

/** Directories and the lessons in them, those that stand alone, and what their teachers sell. */
export const lessons = {
  calls: answering({
    '/zrClassCourse/selectClassDetails'({ form, db, caller }) {
      const lesson = findLesson(db, form.courseId)
      if (!lesson) return refuse('课程不存在')
      if (!caller.owns(lesson.owner)) lesson.browseQty++
      return done({ data: lessonRecord(db, lesson) })
    },
    '/zrClassSeries/selectZrClassSeriesClass'({ form, db, platform }) {
      const series = findSeries(db, form.seriesId)
      if (!series) return refuse('目录不存在')
      const { seriesId, price, chapters } = series
      const viewer = accountNo(form)
      const lessonsIn = (chapter: string) =>
        db.lessons
          .filter(lesson => lesson.seriesId === seriesId && lesson.chapteId === chapter)
          .filter(lesson => isListed(db, viewer, lesson))
          .map(lesson => ({ ...lesson, buyState: mayOpen(platform, viewer, lesson) ? 'T' : 'F' }))
      const zrClassChapterList = chapters.map(chapter => ({ ...chapter, zrClassCourseList: lessonsIn(chapter.id) }))
      return done({ data: { price, zrClassCourseList: lessonsIn(''), zrClassChapterList } })
    },
    '/zrClassCourse/queryMsgBoughtForPage': ({ form, db }) => page(boughtBy(db, accountNo(form)), form),
    '/zrClassVip/selectZrClassVipList': ({ form, db }) =>
      done({ listData: db.coursePackages.filter(({ owner, state }) => owner === accountNo(form) && state === 'T') }),
  }),
} satisfies Area
