/*
 * Keeps the list of lessons that each learner means to take, and counts what an account has.
 * Entries live in db.learningPlans, newest first, and name their lesson by courseId only; the
 * lesson itself is joined in when the list is read. Adding and deleting are bound to the caller's
 * own accounts.
 */
import { accountNo, answering, done, page, refuse, type Area } from '../platform'
import { findLesson, lessonRecord, nextCourseNo, type Owned } from '../records/courses/lessons'
import { favouritesOf } from '../records/personal/favourites'

/**
 * Adds the table to the shared Db type by declaration merging, so that it is typed wherever Db is
 * used.
 */
declare module '../platform' {
  interface Db {
    learningPlans: (Owned & { id: string; courseId: string; createDate: number })[]
  }
}

function readNumbers(text: string): string[] {
  // Empty text counts as an empty list; ids may come as numbers or texts and are compared as
  // texts.
  const entries = JSON.parse(text || '[]') as { id: string | number }[]
  return entries.map(({ id }) => String(id))
}

/** What learners mean to learn, and how much they have of everything. */
export const learningPlans = {
  calls: answering({
    '/zrClassCouseItem/selectZrClassCouseItem': ({ form, db }) =>
      done({
        data:
          db.learningPlans.find(({ owner, courseId }) => owner === accountNo(form) && courseId === form.courseId) ??
          null,
      }),
    '/zrClassCouseItem/insertZrClassCouseItemApp'({ form, db, platform, caller }) {
      const owner = accountNo(form)
      const { courseId } = form
      if (!caller.owns(owner) || !findLesson(db, courseId)) return refuse('加入失败')
      // A lesson is listed once per owner: adding it again returns the first entry with its old
      // createDate.
      const known = db.learningPlans.find(entry => entry.owner === owner && entry.courseId === courseId)
      if (known) return done({ data: known })
      const entry = { id: nextCourseNo(db), owner, courseId, createDate: platform.now() }
      db.learningPlans.unshift(entry)
      return done({ data: entry })
    },
    '/zrClassCouseItem/deleteZrClassCouseItemApp'({ form, db, caller }) {
      const numbers = readNumbers(form.couseItem)
      // Ids that belong to others are passed over, and the rest are still deleted.
      const left = db.learningPlans.filter(({ id, owner }) => !(numbers.includes(id) && caller.owns(owner)))
      // Nothing was removed when the length is the same, as with an empty list of ids.
      if (left.length === db.learningPlans.length) return refuse('删除失败')
      db.learningPlans = left
      return done()
    },
    '/zrClassCouseItem/queryMsgForPageApp': ({ form, db }) =>
      page(
        db.learningPlans
          .filter(({ owner }) => owner === accountNo(form))
          .map(entry => ({ ...entry, zrClassCourse: lessonRecord(db, findLesson(db, entry.courseId)!) })),
        form,
      ),

    '/usrCraftsman/selectClassApp'({ form, db }) {
      const no = accountNo(form)
      // Lessons and fans both name the teacher as owner, so one test serves for both counts.
      const isOwn = ({ owner }: { owner: string }) => owner === no
      return done({
        data: {
          courseNum: db.lessons.filter(isOwn).length,
          fansNum: db.courseFans.filter(isOwn).length,
          attentionNum: db.courseFans.filter(({ fansNo }) => fansNo === no).length,
          collectionNum: favouritesOf(db, no, 'zrClassCourse').length,
        },
      })
    },
  }),
} satisfies Area
