import { findPerson } from '../account/accounts'
import { carousels } from '../enterprise/carousels'
import { finds } from '../finds'
import { answering, done, page, refuse, type Area, type Caller, type Db } from '../platform'
import { classLessons, classOfCover, classTree, hotWords, ownClasses } from './classSeeds'
import { fans } from './fans'
import { learningPlans } from './learningPlans'
import { lessonOf, lessons } from './lessons'
import { accountIn, accountOf, lessonRecord, nextCourseNo, type Lesson } from './records'

interface CourseClass {
  typeId: string
  classTypeName: string
  /** "-1": it stands at the top. */
  parentMenuNo: string
  imgPath: string
  /** A teacher; empty: the platform's. */
  owner: string
}

declare module '../platform' {
  interface Db {
    courseClasses: CourseClass[]
    /** The platform's classes that an account has on its home, in their order. */
    courseChannels: Record<string, string[]>
  }
}

/** How many lessons the sections of a home hold. */
const sectionSize = 12
/** How many teachers a home recommends. */
const picks = 5
const mostChannels = 10
/** With the entry that opens the editor they fill two rows. */
const offeredChannels = 9
const day = 86_400_000

export const classesBelow = (db: Db, parentMenuNo: string, owner = '') =>
  db.courseClasses.filter(each => each.owner === owner && each.parentMenuNo === parentMenuNo)
const isPlatformClass = (db: Db, typeId: string) => classesBelow(db, '-1').some(each => each.typeId === typeId)

/** Whether everybody finds a lesson: passed twice, and on both shelves. */
const isPublished = (lesson: Lesson) =>
  lesson.auditState === 1 &&
  lesson.platformAuditState === 1 &&
  [lesson.isChain, lesson.state, lesson.platformState].every(flag => flag === 'T')

type Query = Record<string, string>

const columns: Record<string, (lesson: Lesson) => number> = {
  publish_date: ({ publishDate }) => publishDate,
  buy_qty: ({ buyQty }) => buyQty,
  collection_qty: ({ browseQty }) => browseQty,
  price: ({ price }) => Number(price),
}

const ofClass: Record<string, string> = { 'a.price': 'a.publish_date', 'a.publish_date': 'a.price' }

/** The first column that tells two lessons apart counts. */
const inOrder = (names: (string | undefined)[]) => (one: Lesson, other: Lesson) => {
  for (const name of names) {
    const column = columns[name?.replace('a.', '') ?? '']
    const difference = column ? column(other) - column(one) : 0
    if (difference) return difference
  }
  return 0
}

/** What a search reads: everywhere also a lesson's classes and teacher, in his own lists only what they show. */
const wordsOf = (db: Db, lesson: Lesson, isEverywhere: boolean) => {
  const { courseName, seriesName, chapterName, usrCompany, usrCraftsman } = lessonRecord(db, lesson)
  const shown = [courseName, seriesName, chapterName]
  if (!isEverywhere) return shown.join(' ')
  const classes = db.courseClasses.filter(({ typeId }) => [lesson.adClassTypeId, lesson.adLowerTypeId].includes(typeId))
  return [
    ...[...shown, usrCompany?.companyNameCn, usrCraftsman?.usrName],
    ...classes.map(({ classTypeName }) => classTypeName),
  ].join(' ')
}

/**
 * Lessons of an owner, or those that everybody finds: lists of the platform say whose they show. In a shop, and of others,
 * only those that have passed and are offered.
 */
function findLessons(db: Db, form: Query, caller: Caller) {
  const owner = accountOf(form)
  const isHis = caller.owns(owner)
  const isMeant = (field: 'classTypeId' | 'lowerTypeId' | 'adClassTypeId' | 'adLowerTypeId', lesson: Lesson) =>
    !form[field] || lesson[field] === form[field]
  return db.lessons.filter(
    lesson =>
      (owner ? lesson.owner === owner : form.userType && isPublished(lesson)) &&
      ((isHis && !form.state) || (lesson.auditState === 1 && lesson.state === 'T')) &&
      (!owner || !form.auditState || String(lesson.auditState) === form.auditState) &&
      (!owner || !form.platformAuditState || String(lesson.platformAuditState) === form.platformAuditState) &&
      (!owner || !form.isChain || lesson.isChain === form.isChain) &&
      (form.userType !== '1' || !findPerson(db, lesson.owner)) &&
      (form.isPrice !== 'T' || Number(lesson.price) > 0) &&
      (['classTypeId', 'lowerTypeId', 'adClassTypeId', 'adLowerTypeId'] as const).every(field =>
        isMeant(field, lesson),
      ) &&
      finds(form.searchText, wordsOf(db, lesson, !owner)),
  )
}

/** Those who may teach, of a city first, then by the number of their lessons. */
function teachersIn(db: Db, cityName: string, isCompany: boolean) {
  return db.teachingApplications
    .filter(({ authenticationState, owner }) => authenticationState === 10 && !findPerson(db, owner) === isCompany)
    .map(({ id, owner }) => {
      const account = accountIn(db, owner)
      const place = account.usrCompany?.cityName ?? account.usrCraftsman?.address ?? ''
      const courseNum = db.lessons.filter(lesson => lesson.owner === owner && isPublished(lesson)).length
      return { id, courseNum, ...account, isNear: place.includes(cityName) }
    })
    .filter(({ courseNum }) => courseNum)
    .toSorted((one, other) => Number(other.isNear) - Number(one.isNear) || other.courseNum - one.courseNum)
}

function changeChannels(db: Db, form: Query, isHis: boolean, change: (channels: string[]) => string[] | undefined) {
  const owner = accountOf(form)
  const changed = isHis && isPlatformClass(db, form.typeId!) ? change(db.courseChannels[owner] ?? []) : undefined
  if (!changed) return refuse('操作失败')
  db.courseChannels[owner] = changed
  return done()
}

/** The course platform: its classes, and how lessons and teachers are found there. */
export const catalogue = {
  needs: [carousels, lessons, fans, learningPlans],
  seed(db, { now }) {
    db.courseClasses = []
    db.courseChannels = {}
    const add = (named: string, parentMenuNo: string, owner = '') => {
      const [classTypeName = '', picture] = named.split(' ')
      const imgPath = picture ? `${picture}.svg` : ''
      db.courseClasses.push({ typeId: nextCourseNo(db), classTypeName, parentMenuNo, imgPath, owner })
      return db.courseClasses.at(-1)!.typeId
    }
    for (const [name, below] of Object.entries(classTree)) {
      const typeId = add(name, '-1')
      for (const each of below.split('|')) add(each, typeId)
    }
    for (const [owner, classes] of Object.entries(ownClasses)) {
      for (const [name, below] of Object.entries(classes)) {
        const typeId = add(name, '-1', owner)
        for (const each of below) add(each, typeId, owner)
      }
    }

    const place = (name?: string) => {
      const found = db.courseClasses.find(
        each => !each.owner && each.parentMenuNo !== '-1' && each.classTypeName === name,
      )
      return { adClassTypeId: found?.parentMenuNo ?? '', adLowerTypeId: found?.typeId ?? '' }
    }
    for (const lesson of db.lessons) Object.assign(lesson, place(classOfCover[lesson.imagesFile.slice(7, -4)]))
    for (const [name, seeds] of Object.entries(classLessons)) {
      for (const [owner, cover, courseName, price] of seeds) {
        const at = db.lessons.length
        db.lessons.push({
          ...lessonOf([cover, courseName, price, { file: 'film-moulding.mp4', hasPreview: true }], at, now()),
          ...{ courseId: nextCourseNo(db), owner, seriesId: '', chapteId: '', ...place(name) },
          // So spread, the newest lessons show each cover far from the next like it.
          publishDate: now() - ((at * 32) % 47) * day,
        })
        if (db.teachingApplications.some(each => each.owner === owner)) continue
        db.teachingApplications.push({ id: nextCourseNo(db), owner, authenticationState: 10, causeOfFailure: '' })
      }
    }
    // Teachers sort their own lessons, one after another.
    for (const owner of Object.keys(ownClasses)) {
      const tops = classesBelow(db, '-1', owner)
      db.lessons
        .filter(lesson => lesson.owner === owner)
        .forEach((lesson, at) => {
          const { typeId } = tops[at % tops.length]!
          const below = classesBelow(db, typeId, owner)
          Object.assign(lesson, { classTypeId: typeId, lowerTypeId: below[at % below.length]?.typeId ?? '' })
        })
    }

    const pictures = {
      appUsr0082: ['parting', 'spark', 'runner'],
      appUsr0084: ['flow'],
      appUsr0086: ['runner', 'spark'],
    }
    for (const [moduleNo, names] of Object.entries({ ...pictures, appUsr0087: ['parting'] })) {
      for (const name of names) {
        const picPath = `course-${name}.svg`
        db.mainPictures.push({ picId: nextCourseNo(db), owner: '', moduleNo, picPath, isType: 1, picUrl: '', state: 1 })
      }
    }
  },

  calls: answering({
    '/zrClassCourse/selectClassPopular'({ form, db, caller }) {
      const isOwners = Boolean(accountOf(form))
      const found = findLessons(db, isOwners ? { ...form, state: 'T' } : form, caller).toSorted(inOrder([form.sidx]))
      return done({ listData: found.slice(0, isOwners ? undefined : sectionSize).map(each => lessonRecord(db, each)) })
    },
    '/zrClassCourse/queryMsgForPageApp'({ form, db, caller }) {
      // Prices only tell those apart that are equal otherwise. Lists of a class ask for the newest by them, and overall by date.
      const second = (form.adClassTypeId && ofClass[form.sidxTwo ?? '']) || form.sidxTwo
      const names = [second, form.sidxFirst, form.sidx, 'publish_date']
      const order = names.toSorted((one, other) => Number(one === 'a.price') - Number(other === 'a.price'))
      return page(
        findLessons(db, form, caller)
          .toSorted(inOrder(order))
          .map(lesson => lessonRecord(db, lesson)),
        form,
      )
    },
    '/zrClassFans/queryMsgForPageTeacher'({ form, db }) {
      const rows = teachersIn(db, form.cityName, false).map(zrClassCertification => ({ zrClassCertification }))
      return form.page ? page(rows, form) : done({ rows: rows.slice(0, picks) })
    },
    '/zrClassCertification/queryZrClassCertificationCompany': ({ form, db }) =>
      page(teachersIn(db, form.cityName, true), form),

    '/zrClassType/queryZrClassType'({ form, db }) {
      const own = db.courseChannels[accountOf(form)] ?? []
      const zrClassChannelList = own.map(id => ({
        zrClassTypes: db.courseClasses.find(({ typeId }) => typeId === id)!,
      }))
      const editor = { typeId: '0', classTypeName: '更多', imgPath: '', isEdit: 'F' as const }
      return done({
        listData: [...classesBelow(db, '-1').slice(0, offeredChannels), editor],
        data: { zrClassChannelList },
      })
    },
    '/zrClassType/queryPlatformClassType': ({ db }) => done({ listData: classesBelow(db, '-1') }),
    '/zrClassType/queryTwoClassType': ({ form, db }) => done({ listData: classesBelow(db, form.parentMenuNo) }),
    '/zrClassType/queryClassTypeApp'({ form, db }) {
      const owner = accountOf(form)
      const tops = owner || form.isPlatform === 'T' ? classesBelow(db, '-1', owner) : []
      return done({ listData: tops.map(top => ({ ...top, zrClassTypeList: classesBelow(db, top.typeId, owner) })) })
    },
    '/zrClassChannel/insertZrClassChannel': ({ form, db, caller }) =>
      changeChannels(db, form, caller.owns(accountOf(form)), channels =>
        channels.length < mostChannels || channels.includes(form.typeId)
          ? [...channels.filter(id => id !== form.typeId), form.typeId]
          : undefined,
      ),
    '/zrClassChannel/delete': ({ form, db, caller }) =>
      changeChannels(db, form, caller.owns(accountOf(form)), channels => channels.filter(id => id !== form.typeId)),
    '/zrClassHotSearch/queryZrClassHotSearchList': () => done({ listData: hotWords.map(keyword => ({ keyword })) }),
  }),
} satisfies Area
