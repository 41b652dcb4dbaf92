import { accounts } from '../account/accounts'
import { seedTalk, talk } from '../comments/talk'
import { people } from '../messaging/acquaintances'
import { strangers } from '../messaging/strangers'
import { answering, done, page, refuse, type Area, type Db, type Platform } from '../platform'
import { mayOpen, paidCourse } from './access'
import { packages, shelves, type LessonSeed } from './lessonSeeds'
import { lessonTalk } from './lessonTalk'
import { accountOf, findLesson, findSeries, lessonRecord, nextCourseNo, type Lesson } from './records'

const day = 86_400_000
/** Nobody teaches without an approved application; these two wait, and were refused. */
const applicants = { 2002: 5, 2003: 0 } as const

const documentOf = (name?: string) =>
  name ? `${name.endsWith('.pdf') ? '261KB' : '2KB'}_${name.length}7305_${name}` : ''

export function lessonOf(
  [cover, courseName, price, extras = {}]: LessonSeed,
  at: number,
  now: number,
): Omit<Lesson, 'courseId' | 'owner' | 'seriesId' | 'chapteId'> {
  const { file = '', hasPreview, focus = '', freeWork, tollWork, text = '' } = extras
  return {
    courseName,
    price: String(price),
    introduction: text || `${courseName}。\n讲清楚原理，再看车间里怎么做。`,
    imagesFile: `lesson-${cover}.svg`,
    videosFile: file,
    previewVideosFile: hasPreview ? file.replace(/.*cutting.*/, 'drill.mp4') : '',
    focusFile: focus,
    freeWork: documentOf(freeWork),
    isToll: tollWork ? 'T' : 'F',
    tollWork: documentOf(tollWork),
    workPrice: tollWork ? '9.9' : '0',
    ...{ classTypeId: '', lowerTypeId: '', adClassTypeId: '', adLowerTypeId: '' },
    ...{ state: 'T', auditState: 1, isChain: 'T', platformState: 'T', platformAuditState: 1 },
    publishDate: now - (((at * 17) % 41) * 6 + 1) * day,
    browseQty: 600 + ((at * 7900) % 34_000),
    buyQty: price ? 12 + ((at * 271) % 640) : 0,
  }
}

const viewerOf = ({ companyNo = '', usrNo = '' }: Record<string, string>) => companyNo || usrNo

/** A directory's lessons, as a viewer finds them. */
function shelfFor(platform: Platform, no: string, isMeant: (lesson: Lesson) => boolean) {
  return platform.db.lessons
    .filter(isMeant)
    .map(lesson => ({ ...lesson, buyState: mayOpen(platform, no, lesson) ? 'T' : 'F' }))
}

/** Directories and the lessons in them, those that stand alone, and what their teachers sell. */
export const lessons = {
  needs: [accounts, people, strangers, talk],
  seed(db, { now }) {
    Object.assign(db, { lastCourseNo: 40_000, lessons: [], series: [], coursePackages: [], teachingApplications: [] })

    const put = (owner: string, place: { seriesId?: string; chapteId?: string }, seeds: LessonSeed[] = []) =>
      seeds.forEach(seed =>
        db.lessons.push({
          ...{ courseId: nextCourseNo(db), owner, seriesId: '', chapteId: '', ...place },
          ...lessonOf(seed, db.lessons.length + 1, now()),
        }),
      )
    for (const { owner, lessons, directories = {} } of shelves) {
      for (const [seriesName, { price, lessons, chapters = {} }] of Object.entries(directories)) {
        const seriesId = nextCourseNo(db)
        const named = Object.keys(chapters).map(chapterName => ({ id: nextCourseNo(db), chapterName }))
        db.series.push({ seriesId, seriesName, price: String(price), owner, chapters: named })
        put(owner, { seriesId }, lessons)
        for (const { id, chapterName } of named) put(owner, { seriesId, chapteId: id }, chapters[chapterName])
      }
      put(owner, {}, lessons)
    }
    for (const [owner, sold] of Object.entries(packages)) {
      for (const [vipType, price, number] of sold) {
        db.coursePackages.push({
          ...{ id: nextCourseNo(db), owner, vipType, price: String(price), number, state: 'T' },
        })
      }
    }

    for (const [name, said] of Object.entries(lessonTalk)) {
      const { courseId } = db.lessons.find(({ courseName }) => courseName === name)!
      seedTalk(db, now() - 2 * day, 'zrClassCourse', courseId, said)
    }

    const apply = (owner: string, authenticationState: 0 | 5 | 10) =>
      db.teachingApplications.push({
        id: nextCourseNo(db),
        owner,
        authenticationState,
        causeOfFailure: authenticationState ? '' : '<div>办学许可证已过期，请上传有效期内的证件。</div>',
      })
    for (const owner of new Set(shelves.map(shelf => shelf.owner))) apply(owner, 10)
    for (const [owner, state] of Object.entries(applicants)) apply(owner, state)
    const schools = {
      2002: ['恒拓精密培训中心', '郑启明', '广东省 深圳市 宝安区', '沙井街道锐明工业园3栋'],
      2003: ['海川模具学堂', '沈海川', '浙江省 宁波市 余姚市', '模具城中心路88号'],
    }
    for (const [no, [mechanismName, applicantName, cityName, address]] of Object.entries(schools)) {
      Object.assign(
        db.teachingApplications.find(({ owner }) => owner === no)!,
        {
          ...{ mechanismName, applicantName, cityName, address },
          ...{ applicantTelephone: `1380000${no}`, cardMunber: `3302811980023${no}7`.padEnd(18, '0') },
          ...{ certificateImage: `school-${no}.svg`, idImagesFront: `identity-${no}.svg` },
          idImagesVerso: 'identity-back.svg',
        },
      )
    }
  },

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
      const lessonsIn = (id: string) =>
        shelfFor(platform, viewerOf(form), lesson => lesson.seriesId === seriesId && lesson.chapteId === id)
      const zrClassChapterList = chapters.map(chapter => ({ ...chapter, zrClassCourseList: lessonsIn(chapter.id) }))
      return done({ data: { price, zrClassCourseList: lessonsIn(''), zrClassChapterList } })
    },
    '/zrClassCourse/queryMsgBoughtForPage': ({ form, db }) => page(boughtBy(db, accountOf(form)), form),
    '/zrClassVip/selectZrClassVipList': ({ form, db }) =>
      done({ listData: db.coursePackages.filter(({ owner, state }) => owner === accountOf(form) && state === 'T') }),
    '/zrClassCertification/selectZrClassCertification': ({ form, db, caller }) =>
      done({
        data: db.teachingApplications.find(({ owner }) => owner === accountOf(form) && caller.owns(owner)) ?? null,
      }),
  }),
} satisfies Area

/** Lessons that an account has paid for, also with their directory; the last order first. */
function boughtBy(db: Db, no: string) {
  const timeOf = ({ courseId, seriesId }: Lesson) =>
    Math.max(...[courseId, seriesId].map(id => (id && paidCourse(db, no, id)?.payDate) || 0))
  return db.lessons
    .filter(timeOf)
    .toSorted((one, other) => timeOf(other) - timeOf(one))
    .map(lesson => lessonRecord(db, lesson))
}
