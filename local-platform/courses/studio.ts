/*
 * Lets teachers create, change, list and offer their lessons, and decides on those that wait for
 * review. saveLesson checks the teacher, stores the uploads, and writes one record whose
 * auditState starts over at inReview. A lesson passes two reviews one after the other: its own in
 * auditState, then, once updateZrClassChannel offers it, the platform's in platformAuditState.
 * reviewLessons settles both.
 */
import { verifyPrice } from '@/helpers/validators'
import { documentName } from '../files'
import { answering, done, ownerIn, refuse, type Area, type Call, type Db } from '../platform'
import { findLesson, nextCourseNo, type Lesson } from '../records/courses/lessons'
import { leaveToBuyers } from '../records/courses/orders'
import { applicationStates, auditStates } from '../reviews'
import { classesBelow } from './catalogue'

const { inReview, passed, refused } = auditStates

/**
 * For each upload field: the folder it is stored in, and the field of the lesson that keeps its
 * name.
 */
const files = {
  videos_file: ['video', 'videosFile'],
  preview_videos_file: ['previewVideo', 'previewVideosFile'],
  focus_file: ['PDF', 'focusFile'],
  images_file: ['coverImage', 'imagesFile'],
  free_work: ['freeWork', 'freeWork'],
  toll_work: ['tollWork', 'tollWork'],
} as const

/** Teachers find their files by their names; one that is taken gets a number. */
function freeName(db: Db, file: File) {
  // Names are compared across the lessons of all teachers, because their files share the same
  // folders.
  const taken = db.lessons.flatMap(lesson => [lesson.videosFile, lesson.previewVideosFile, lesson.focusFile])
  // Runs of other characters become one hyphen: 'lesson 1.mp4' is kept as 'lesson-1.mp4'.
  const wanted = file.name.replaceAll(/[^\p{L}\p{N}.()-]+/gu, '-')
  const end = wanted.lastIndexOf('.')
  // With a.mp4 taken, the loop tries a(2).mp4, then a(3).mp4, until one is free.
  let name = wanted
  for (let at = 2; taken.includes(name); at++) name = `${wanted.slice(0, end)}(${at})${wanted.slice(end)}`
  return name
}

/** Stores the files that came along, and names them as their readers expect. */
function storedFiles({ uploads, platform }: Pick<Call, 'uploads' | 'platform'>) {
  const stored: Partial<Lesson> = {}
  for (const [field, [folder, name]] of Object.entries(files)) {
    // A form sends an empty file for a field left blank, so files of size 0 count as not sent.
    const [file] = uploads(field).filter(({ size }) => size > 0)
    if (!file) continue
    const path = `durazad/zrClassCourse/${folder}`
    if (field === 'images_file') {
      // A cover takes the value that save returns, while the other files keep the name chosen
      // here.
      stored[name] = platform.files.save(path, [file])
      continue
    }
    // Work sheets get their name from documentName, with underscores in the original name replaced
    // first.
    const isWork = field.endsWith('_work')
    const kept = isWork
      ? documentName(file, platform.now(), file.name.replaceAll('_', '-'))
      : freeName(platform.db, file)
    platform.files.put(path, kept, file)
    stored[name] = kept
  }
  return stored
}

function saveLesson(call: Call) {
  const { form, db, platform } = call
  const owner = ownerIn(call)
  const known = form.courseId ? findLesson(db, form.courseId) : undefined
  // Being certified is not enough: an application to teach must have passed.
  const teaches = db.teachingApplications.some(
    each => each.owner === owner && each.authenticationState === applicationStates.passed,
  )
  if (!owner || !teaches || (form.courseId && known?.owner !== owner)) return refuse('你还不能发布课程')
  const stored = storedFiles(call)
  const price = form.price || '0'
  if (!form.courseName || form.courseName.length > 50) return refuse('课程标题有误')
  if (!verifyPrice(price)) return refuse('课程价格有误')
  // When a known lesson is changed, the video it already has will do.
  if (!(stored.videosFile ?? known?.videosFile)) return refuse('请上传课件')

  // A file field that comes as plain form text is emptied. The video is not among them, as a
  // lesson cannot do without one.
  const cleared = Object.fromEntries(
    ['previewVideosFile', 'focusFile', 'freeWork'].filter(field => field in form).map(field => [field, '']),
  )
  const { courseName, classTypeId = '', lowerTypeId = '', seriesId = '', chapteId = '' } = form
  const isToll: Lesson['isToll'] = form.isToll === 'T' ? 'T' : 'F'
  // Order matters: stored follows cleared, so a new upload wins over emptying the same field.
  const entered = {
    courseName,
    price,
    introduction: form.Introduction ?? '',
    classTypeId,
    lowerTypeId,
    seriesId,
    chapteId,
    isToll,
    workPrice: form.workPrice || '0',
    ...cleared,
    ...stored,
    // Whatever has changed is looked at anew, and off the platform until it is offered again.
    auditState: inReview,
    isChain: 'F' as const,
  }
  // Must run before the assignment below, while the lesson still has its old seriesId.
  if (known && known.seriesId !== seriesId) leaveToBuyers(db, known)
  if (known) Object.assign(known, entered)
  else {
    // The blanks come first and entered last, so that uploaded names replace them.
    db.lessons.push({
      courseId: nextCourseNo(db),
      owner,
      imagesFile: '',
      videosFile: '',
      previewVideosFile: '',
      focusFile: '',
      freeWork: '',
      tollWork: '',
      adClassTypeId: '',
      adLowerTypeId: '',
      browseQty: 0,
      buyQty: 0,
      state: 'T',
      platformState: 'T',
      platformAuditState: inReview,
      publishDate: platform.now(),
      ...entered,
    })
  }
  return done()
}

/** Decides on lessons that wait, and on those offered to the platform. */
export function reviewLessons({ form, db }: Call) {
  const verdict = form.cause ? refused : passed
  // Without ownerNo the lessons of all teachers are decided on.
  const asked = db.lessons.filter(({ owner }) => !form.ownerNo || owner === form.ownerNo)
  const waiting = asked.filter(({ auditState }) => auditState === inReview)
  // Both lists are drawn up before any state changes, and their auditStates differ, so no lesson
  // is decided on or counted twice.
  const offered = asked.filter(
    each => each.auditState === passed && each.isChain === 'T' && each.platformAuditState === inReview,
  )
  for (const lesson of waiting) lesson.auditState = verdict
  for (const lesson of offered) lesson.platformAuditState = verdict
  return waiting.length + offered.length
}

/** How teachers keep their lessons. */
export const studio = {
  calls: answering({
    '/zrClassCourse/insertZrClassCourseApp': call => saveLesson(call as unknown as Call),
    '/zrClassCourse/updateState'({ form, db, caller }) {
      const lesson = findLesson(db, form.courseId)
      // One call changes one switch; platformState goes first when both are sent.
      const field = form.platformState ? 'platformState' : 'state'
      const state = form[field]
      if (!lesson || !caller.owns(lesson.owner) || (state !== 'T' && state !== 'F')) return refuse('更改状态失败')
      lesson[field] = state
      return done()
    },
    '/zrClassCourse/updateZrClassChannel'({ form, db, caller }) {
      const { courseId, isChain, adClassTypeId, adLowerTypeId } = form
      const lesson = findLesson(db, courseId)
      if (!lesson || !caller.owns(lesson.owner)) return refuse('课程数据错误')
      // Withdrawing needs no class and no passed review, and leaves the chosen classes as they
      // were.
      if (isChain !== 'T') {
        Object.assign(lesson, { isChain: 'F' })
        return done()
      }
      // The lower class must lie below the upper one that was sent with it.
      if (!classesBelow(db, adClassTypeId).some(({ typeId }) => typeId === adLowerTypeId)) return refuse('请选择分类')
      if (lesson.auditState !== passed) return refuse('课程还没有通过审核')
      // Each new offer waits for the platform's review again, even if an earlier one had passed.
      Object.assign(lesson, { isChain, adClassTypeId, adLowerTypeId, platformState: 'T', platformAuditState: inReview })
      return done()
    },
  }),
} satisfies Area
