/*
 * Turns the shelves of lesson texts into directories, chapters and lessons, then adds packages,
 * learners' talk and teaching applications. Directories and chapters get their ids before their
 * lessons are put, because the lessons refer to them. Talk comes after all shelves, as it finds
 * lessons by name. Figures such as dates and sales are computed from a lesson's position, so they
 * vary but repeat on every run.
 */
import type { Seed } from '../../platform'
import { nextCourseNo, type Lesson } from '../../records/courses/lessons'
import { auditStates, type ApplicationState } from '../../reviews'
import { day } from '../../times'
import { seedTalk } from '../talk'
import { lessonTalk, packages, shelves, type LessonSeed } from './lessonTexts'

const { passed } = auditStates

/** Nobody teaches without an approved application; these two wait, and were refused. */
const applicants = { 2002: 5, 2003: 0 } as const

/**
 * The stored form is size, number and name joined by underscores: 结构填空.docx has 9 characters and
 * becomes 2KB_97305_结构填空.docx. Without a name it stays empty.
 */
const documentOf = (name?: string) =>
  name ? `${name.endsWith('.pdf') ? '261KB' : '2KB'}_${name.length}7305_${name}` : ''

/**
 * Builds everything about a lesson except its ids and owner, which the caller adds. The position
 * at spreads the figures: 5 gives an age of 3 * 6 + 1 = 19 days, 6100 views and, if the lesson
 * costs anything, 87 sales. Ages run from 1 to 241 days.
 */
export function lessonOf(
  [cover, courseName, price, extras = {}]: LessonSeed,
  at: number,
  now: number,
): Omit<Lesson, 'courseId' | 'owner' | 'seriesId' | 'chapteId'> {
  // A preview of a cutting film is replaced by drill.mp4, whatever the case of its extension;
  // other previews show the lesson's own file.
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
    classTypeId: '',
    lowerTypeId: '',
    adClassTypeId: '',
    adLowerTypeId: '',
    state: 'T',
    auditState: passed,
    isChain: 'T',
    platformState: 'T',
    platformAuditState: passed,
    publishDate: now - (((at * 17) % 41) * 6 + 1) * day,
    browseQty: 600 + ((at * 7900) % 34_000),
    buyQty: price ? 12 + ((at * 271) % 640) : 0,
  }
}

export const lessons = {
  seed(db, { now }) {
    // Lessons outside a directory or chapter keep the empty ids that place would override. The
    // length is read before the push, so the first lesson in an empty list gets position 1.
    const put = (owner: string, place: { seriesId?: string; chapteId?: string }, seeds: LessonSeed[] = []) =>
      seeds.forEach(seed =>
        db.lessons.push({
          courseId: nextCourseNo(db),
          owner,
          seriesId: '',
          chapteId: '',
          ...place,
          ...lessonOf(seed, db.lessons.length + 1, now()),
        }),
      )
    for (const { owner, lessons, directories = {} } of shelves) {
      for (const [seriesName, { price, lessons, chapters = {} }] of Object.entries(directories)) {
        const seriesId = nextCourseNo(db)
        // A chapter without lessons is still listed in its directory, since the chapters come from
        // the keys.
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
          id: nextCourseNo(db),
          owner,
          vipType,
          price: String(price),
          number,
          state: 'T',
        })
      }
    }

    for (const [name, said] of Object.entries(lessonTalk)) {
      const { courseId, publishDate } = db.lessons.find(({ courseName }) => courseName === name)!
      // Lessons are at least a day old, so a talk that ends half a day ago still starts before its
      // end.
      seedTalk(db, [publishDate, now() - day / 2], 'zrClassCourse', courseId, said)
    }

    // State 0 is the only one given a cause of failure.
    const apply = (owner: string, authenticationState: ApplicationState) =>
      db.teachingApplications.push({
        id: nextCourseNo(db),
        owner,
        authenticationState,
        causeOfFailure: authenticationState ? '' : '<div>办学许可证已过期，请上传有效期内的证件。</div>',
      })
    // An owner may have several shelves, as 1001 does; the set leaves one application for each.
    for (const owner of new Set(shelves.map(shelf => shelf.owner))) apply(owner, 10)
    for (const [owner, state] of Object.entries(applicants)) apply(owner, state)
    const schools = {
      2002: ['恒拓精密培训中心', '郑启明', '广东省 深圳市 宝安区', '沙井街道锐明工业园3栋'],
      2003: ['海川模具学堂', '沈海川', '浙江省 宁波市 余姚市', '模具城中心路88号'],
    }
    // The school details complete the applications just added, so each number here must also be
    // among the applicants.
    for (const [no, [mechanismName, applicantName, cityName, address]] of Object.entries(schools)) {
      Object.assign(
        db.teachingApplications.find(({ owner }) => owner === no)!,
        {
          mechanismName,
          applicantName,
          cityName,
          address,
          applicantTelephone: `1380000${no}`,
          cardMunber: `3302811980023${no}7`.padEnd(18, '0'),
          certificateImage: `school-${no}.svg`,
          idImagesFront: `identity-${no}.svg`,
          idImagesVerso: 'identity-back.svg',
        },
      )
    }
  },
} satisfies Seed
