import { sumOf, toMills } from '@/helpers/money'
import { verifyPrice } from '@/helpers/validators'
import { answering, done, refuse, type Area, type Call, type Db } from '../platform'
import { isCertified } from '../records/certification/certificates'
import { accountNo, findLesson, findSeries, nextCourseNo, type Lesson, type Series } from '../records/courses/lessons'
import { day, dayOf, monthOf, type Period } from '../times'
import { classesBelow } from './catalogue'

type Form = Record<string, string>
type AnyCall = Pick<Call<object>, 'db' | 'caller'> & { form: object }

/** The account that a call acts for, when it is the caller's. */
function ownerIn({ form, caller }: AnyCall) {
  const owner = accountNo(form as Form)
  return caller.owns(owner) ? owner : ''
}

const longestName = 16
const isName = (name: string) => name.trim() !== '' && name.length <= longestName

// lessons

const files = {
  videos_file: ['video', 'videosFile'],
  preview_videos_file: ['previewVideo', 'previewVideosFile'],
  focus_file: ['PDF', 'focusFile'],
  images_file: ['coverImage', 'imagesFile'],
  free_work: ['freeWork', 'freeWork'],
  toll_work: ['tollWork', 'tollWork'],
} as const

const sizeText = (size: number) =>
  size < 1_048_576 ? `${Math.ceil(size / 1024)}KB` : `${(size / 1_048_576).toFixed(1)}MB`

/** Teachers find their files by their names; one that is taken gets a number. */
function freeName(db: Db, file: File) {
  const taken = db.lessons.flatMap(lesson => [lesson.videosFile, lesson.previewVideosFile, lesson.focusFile])
  const wanted = file.name.replaceAll(/[^\p{L}\p{N}.()-]+/gu, '-')
  const end = wanted.lastIndexOf('.')
  let name = wanted
  for (let at = 2; taken.includes(name); at++) name = `${wanted.slice(0, end)}(${at})${wanted.slice(end)}`
  return name
}

/** Stores the files that came along, and names them as their readers expect. */
function storedFiles({ uploads, platform }: Pick<Call, 'uploads' | 'platform'>) {
  const stored: Partial<Lesson> = {}
  for (const [field, [folder, name]] of Object.entries(files)) {
    const [file] = uploads(field).filter(({ size }) => size > 0)
    if (!file) continue
    const path = `durazad/zrClassCourse/${folder}`
    if (field === 'images_file') {
      stored[name] = platform.files.save(path, [file])
      continue
    }
    const isWork = field.endsWith('_work')
    const kept = isWork
      ? `${sizeText(file.size)}_${platform.now()}_${file.name.replaceAll('_', '-')}`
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
  const teaches = db.teachingApplications.some(each => each.owner === owner && each.authenticationState === 10)
  if (!owner || !teaches || (form.courseId && known?.owner !== owner)) return refuse('你还不能发布课程')
  const stored = storedFiles(call)
  const price = form.price || '0'
  if (!form.courseName || form.courseName.length > 50) return refuse('课程标题有误')
  if (!verifyPrice(price)) return refuse('课程价格有误')
  if (!(stored.videosFile ?? known?.videosFile)) return refuse('请上传课件')

  const cleared = Object.fromEntries(
    ['previewVideosFile', 'focusFile', 'freeWork'].filter(field => field in form).map(field => [field, '']),
  )
  const { courseName, classTypeId = '', lowerTypeId = '', seriesId = '', chapteId = '' } = form
  const isToll: Lesson['isToll'] = form.isToll === 'T' ? 'T' : 'F'
  const entered = {
    ...{ courseName, price, introduction: form.Introduction ?? '', classTypeId, lowerTypeId, seriesId, chapteId },
    ...{ isToll, workPrice: form.workPrice || '0' },
    ...{ ...cleared, ...stored },
    // Whatever has changed is looked at anew, and off the platform until then.
    ...{ auditState: 0 as const, isChain: 'F' as const },
  }
  if (known) Object.assign(known, entered)
  else {
    db.lessons.push({
      ...{ courseId: nextCourseNo(db), owner, imagesFile: '', videosFile: '', previewVideosFile: '', focusFile: '' },
      ...{ freeWork: '', tollWork: '', adClassTypeId: '', adLowerTypeId: '', browseQty: 0, buyQty: 0 },
      ...{ state: 'T', platformState: 'T', platformAuditState: 0, publishDate: platform.now() },
      ...entered,
    })
  }
  return done()
}

/** Decides on lessons that wait, and on those offered to the platform. */
export function reviewLessons({ form, db }: Call) {
  const verdict = form.cause ? 2 : 1
  const asked = db.lessons.filter(({ owner }) => !form.ownerNo || owner === form.ownerNo)
  const waiting = asked.filter(({ auditState }) => auditState === 0)
  const offered = asked.filter(each => each.auditState === 1 && each.isChain === 'T' && each.platformAuditState === 0)
  for (const lesson of waiting) lesson.auditState = verdict
  for (const lesson of offered) lesson.platformAuditState = verdict
  return waiting.length + offered.length
}

// applications to teach

const papers = {
  certificate_image: ['certificateImage', 'durazad/certification/images'],
  id_images_front: ['idImagesFront', 'durazad/course/idImagesFront'],
  id_images_verso: ['idImagesVerso', 'durazad/course/idImagesVerso'],
} as const

function apply(call: Call) {
  const { form, db, uploads, platform } = call
  const owner = ownerIn(call)
  const known = db.teachingApplications.find(each => each.owner === owner)
  if (!owner || !isCertified(db, owner) || (known && known.authenticationState !== 0)) return refuse('提交失败')
  const pictures = Object.entries(papers).flatMap(([field, [name, folder]]) => {
    const [file] = uploads(field).filter(({ size }) => size > 0)
    return file ? [[name, platform.files.save(folder, [file])]] : []
  })
  const fields = ['applicantTelephone', 'certificateType', 'mechanismName', 'cityName', 'address', 'applicantName']
  const entered = Object.fromEntries([...fields, 'cardMunber'].map(field => [field, form[field] ?? '']))
  const sent = { ...entered, ...Object.fromEntries(pictures), authenticationState: 5 as const, causeOfFailure: '' }
  if (known) Object.assign(known, sent)
  else db.teachingApplications.push({ id: nextCourseNo(db), owner, ...sent })
  return done()
}

/** Decides on those that wait; with a cause it refuses them. */
export function reviewApplications({ form, db }: Call) {
  const waiting = db.teachingApplications.filter(
    each => each.authenticationState === 5 && (!form.ownerNo || each.owner === form.ownerNo),
  )
  for (const application of waiting) {
    application.authenticationState = form.cause ? 0 : 10
    application.causeOfFailure = form.cause ? `<div>${form.cause}</div>` : ''
  }
  return waiting.length
}

// classes and directories

/** The names in a JSON text; nothing when one of them is none. */
function namesIn(json: string, field: string) {
  const names = (JSON.parse(json || '[]') as Form[]).map(entry => entry[field] ?? '')
  return names.every(isName) ? names : undefined
}

function findChapter(db: Db, id: string) {
  const series = db.series.find(({ chapters }) => chapters.some(chapter => chapter.id === id))
  return series && { series, chapter: series.chapters.find(chapter => chapter.id === id)! }
}

const directoryRecord = ({ chapters, ...series }: Series) => ({ ...series, zrClassChapterList: chapters })

// figures

/** Nobody counts views by day: each has some for every lesson, and more where more is sold; never more than there were. */
function viewsIn({ from, to }: Period, own: Lesson[], orderNum: number) {
  let visits = 6 * orderNum
  for (let time = from; time < to; time += day) visits += 4 * own.length + ((new Date(time).getDate() * 29) % 37)
  return Math.min(3 * visits, sumOf(...own.map(({ browseQty }) => browseQty)))
}

function figuresOf(db: Db, owner: string, period: Period) {
  const isIn = (time = 0) => time >= period.from && time < period.to
  // A package sells lessons, too.
  const sold = db.courseOrders.filter(({ fromUsrNo }) => fromUsrNo === owner)
  const paid = sold.filter(({ state, payDate }) => state === 5 && isIn(payDate))
  const own = db.lessons.filter(lesson => lesson.owner === owner && lesson.state === 'T' && lesson.auditState === 1)
  const pageviews = viewsIn(period, own, paid.length)
  return {
    // Nobody can pay an order later on: one that was left unpaid is no trade.
    amt: sumOf(...paid.map(({ amt }) => amt)),
    payAmt: sumOf(...paid.map(({ amt }) => amt)).toFixed(2),
    personNum: new Set(paid.map(order => order.companyNo || order.usrNo)).size,
    orderNum: paid.length,
    visitorNum: Math.ceil(pageviews / 3),
    pageviews,
    entityNum: Math.min(own.length, pageviews),
    favoritesNum: own.reduce((sum, { browseQty }) => sum + Math.round(browseQty / 400), 0),
    tollZrClassNum: own.filter(({ price }) => toMills(price) > 0).length,
  }
}

/** How teachers keep their lessons, classes and directories. */
export const studio = {
  calls: answering({
    '/usrCollegeOrder/classTodayNum'({ form, db, platform, caller }) {
      const now = platform.now()
      const time = form.orderTime === 'toDay' ? now : new Date(`${form.orderDate}T00:00`).getTime()
      if (!caller.owns(form.fromUsrNo) || !(time <= now)) return refuse('获取数据失败')
      const { from, to } = form.orderTime === 'thisMonth' ? monthOf(time) : dayOf(time)
      return done({ data: figuresOf(db, form.fromUsrNo, { from, to: Math.min(to, now + 1) }) })
    },

    '/zrClassCertification/insertZrClassCertificationApp': call => apply(call as unknown as Call),
    '/zrClassCourse/insertZrClassCourseApp': call => saveLesson(call as unknown as Call),
    '/zrClassCourse/updateState'({ form, db, caller }) {
      const lesson = findLesson(db, form.courseId)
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
      if (isChain !== 'T') {
        Object.assign(lesson, { isChain: 'F' })
        return done()
      }
      if (!classesBelow(db, adClassTypeId).some(({ typeId }) => typeId === adLowerTypeId)) return refuse('请选择分类')
      if (lesson.auditState !== 1) return refuse('课程还没有通过审核')
      Object.assign(lesson, { isChain, adClassTypeId, adLowerTypeId, platformState: 'T', platformAuditState: 0 })
      return done()
    },

    '/zrClassType/insertZrClassTypeApp'(call) {
      const { form, db } = call
      const owner = ownerIn(call)
      const below = namesIn(form.zrClassList, 'typeName')
      if (!owner || !isName(form.classTypeName) || !below) return refuse('分类名称有误')
      const add = (classTypeName: string, parentMenuNo: string) => {
        const typeId = nextCourseNo(db)
        db.courseClasses.push({ typeId, classTypeName, parentMenuNo, owner, imgPath: '' })
        return typeId
      }
      const top = add(form.classTypeName, '-1')
      for (const name of below) add(name, top)
      return done()
    },
    '/zrClassType/modifySaveApp'(call) {
      const { form, db } = call
      const { typeId, classTypeName, parentMenuNo } = form
      const owner = ownerIn(call)
      const isOwn = (id: string) => db.courseClasses.some(each => each.typeId === id && each.owner === owner)
      if (!owner || !isName(classTypeName) || !isOwn(typeId || parentMenuNo)) return refuse('分类名称有误')
      const known = db.courseClasses.find(each => each.typeId === typeId)
      if (known) {
        known.classTypeName = classTypeName
        return done({ data: { typeId } })
      }
      const added = { typeId: nextCourseNo(db), classTypeName, parentMenuNo, owner, imgPath: '' }
      db.courseClasses.push(added)
      return done({ data: added })
    },
    '/zrClassType/queryFirsClassType': ({ form, db }) =>
      done({ listData: classesBelow(db, form.parentMenuNo, accountNo(form)) }),
    '/zrClassType/deleteZrClassTypeApp'({ form, db, caller }) {
      const found = db.courseClasses.find(({ typeId }) => typeId === form.id)
      if (!found?.owner || !caller.owns(found.owner)) return refuse('删除失败')
      if (db.lessons.some(each => [each.classTypeId, each.lowerTypeId].includes(form.id))) return refuse('使用中', 2)
      db.courseClasses = db.courseClasses.filter(each => each !== found && each.parentMenuNo !== form.id)
      return done()
    },

    '/zrClassSeries/queryMsgForPageApp': ({ form, db }) =>
      done({ rows: db.series.filter(({ owner }) => owner === accountNo(form)).map(directoryRecord) }),
    '/zrClassSeries/selectDetails'({ form, db }) {
      const series = findSeries(db, form.seriesId)
      return series ? done({ data: directoryRecord(series) }) : refuse('目录不存在')
    },
    '/zrClassSeries/insertZrClassSeriesApp'(call) {
      const { db } = call
      const { seriesId, seriesName, price, chapterList } = call.form as Form
      const owner = ownerIn(call)
      const known = seriesId ? findSeries(db, seriesId) : undefined
      if (!owner || (seriesId && known?.owner !== owner)) return refuse('目录不存在')
      if ((seriesName || !known) && !isName(seriesName ?? '')) return refuse('目录名称有误')
      if ((price || !known) && !verifyPrice(price ?? '')) return refuse('价格有误')
      if (known) {
        Object.assign(known, seriesName ? { seriesName } : { price })
        return done()
      }
      const names = namesIn(chapterList ?? '', 'chapterName')
      if (!names) return refuse('章节名称有误')
      const chapters = names.map(chapterName => ({ id: nextCourseNo(db), chapterName }))
      db.series.push({ seriesId: nextCourseNo(db), seriesName: seriesName!, price: price!, owner, chapters })
      return done()
    },
    '/zrClassSeries/deleteZrClassSeriesApp'({ form, db, caller }) {
      const series = findSeries(db, form.id)
      if (!series || !caller.owns(series.owner)) return refuse('删除失败')
      if (db.lessons.some(({ seriesId }) => seriesId === form.id)) return refuse('此目录有课程正在使用，不能删除', 2)
      db.series = db.series.filter(each => each !== series)
      return done()
    },
    '/zrClassChapter/saveZrClassChapterApp'({ form, db, caller }) {
      const series = findSeries(db, form.seriesId)
      if (!series || !caller.owns(series.owner) || !isName(form.chapterName)) return refuse('章节名称有误')
      const known = series.chapters.find(({ id }) => id === form.id)
      if (form.id && !known) return refuse('章节不存在')
      const chapter = known ?? { id: nextCourseNo(db), chapterName: '' }
      chapter.chapterName = form.chapterName
      if (!known) series.chapters.push(chapter)
      return done({ data: chapter })
    },
    '/zrClassChapter/deleteZrClassChapterApp'({ form, db, caller }) {
      const found = findChapter(db, form.id)
      if (!found || !caller.owns(found.series.owner)) return refuse('删除失败')
      if (db.lessons.some(({ chapteId }) => chapteId === form.id)) return refuse('此章节有课程正在使用，不能删除', 2)
      found.series.chapters = found.series.chapters.filter(chapter => chapter !== found.chapter)
      return done()
    },
  }),
} satisfies Area
