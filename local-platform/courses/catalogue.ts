import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Caller, type Db } from '../platform'
import { findPerson } from '../records/account/accounts'
import { accountWithFans, lessonRecord, type Lesson } from '../records/courses/lessons'
import { applicationStates, auditStates } from '../reviews'

declare module '../platform' {
  interface Db {
    /** The platform's classes that an account has on its home, in their order. */
    courseChannels: Record<string, string[]>
  }
}

const { passed } = auditStates

const hotWords = ['缩水', '斜顶', '级进模', '对刀']
/** How many lessons the sections of a home hold. */
const sectionSize = 12
/** How many teachers a home recommends. */
const picks = 5
const mostChannels = 10
/** With the entry that opens the editor they fill two rows. */
const offeredChannels = 9

export const classesBelow = (db: Db, parentMenuNo: string, owner = '') =>
  db.courseClasses.filter(each => each.owner === owner && each.parentMenuNo === parentMenuNo)
const isPlatformClass = (db: Db, typeId: string) => classesBelow(db, '-1').some(each => each.typeId === typeId)

/** Whether everybody finds a lesson: passed twice, and on both shelves. */
const isPublished = (lesson: Lesson) =>
  lesson.auditState === passed &&
  lesson.platformAuditState === passed &&
  [lesson.isChain, lesson.state, lesson.platformState].every(flag => flag === 'T')

type Query = Record<string, string>

const columns: Record<string, (lesson: Lesson) => number> = {
  publish_date: ({ publishDate }) => publishDate,
  buy_qty: ({ buyQty }) => buyQty,
  collection_qty: ({ browseQty }) => browseQty,
  price: ({ price }) => Number(price),
}

/** Lists of a class name these two columns the other way round. */
const ofClass: Record<string, string> = { 'a.price': 'a.publish_date', 'a.publish_date': 'a.price' }

/** What a chosen order is about: lists write buyers where they mean plays, the newest lessons where they mean dates. */
function chosenColumn({ adClassTypeId, sidxFirst, sidxTwo, sidx }: Query) {
  const name = sidxTwo || sidx || ''
  if (name === 'a.buy_qty') return sidxFirst === 'a.publish_date' ? sidxFirst : 'a.collection_qty'
  return (adClassTypeId && ofClass[name]) || name
}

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
    ...shown,
    usrCompany?.companyNameCn,
    usrCraftsman?.usrName,
    ...classes.map(({ classTypeName }) => classTypeName),
  ].join(' ')
}

/**
 * Lessons of an owner, or those that everybody finds: lists of the platform say whose they show. In a shop, and of others,
 * only those that have passed and are offered.
 */
function findLessons(db: Db, form: Query, caller: Caller) {
  const owner = accountNo(form)
  const isHis = caller.owns(owner)
  const isMeant = (field: 'classTypeId' | 'lowerTypeId' | 'adClassTypeId' | 'adLowerTypeId', lesson: Lesson) =>
    !form[field] || lesson[field] === form[field]
  return db.lessons.filter(
    lesson =>
      (owner ? lesson.owner === owner : form.userType && isPublished(lesson)) &&
      ((isHis && !form.state) || (lesson.auditState === passed && lesson.state === 'T')) &&
      (!owner || !form.auditState || String(lesson.auditState) === form.auditState) &&
      (!owner || !form.platformAuditState || String(lesson.platformAuditState) === form.platformAuditState) &&
      (!owner || !form.isChain || lesson.isChain === form.isChain) &&
      (form.userType !== '1' || !findPerson(db, lesson.owner)) &&
      (form.isPrice !== 'T' || Number(lesson.price) > 0) &&
      (['classTypeId', 'lowerTypeId', 'adClassTypeId', 'adLowerTypeId'] as const).every(field =>
        isMeant(field, lesson),
      ) &&
      (!form.searchText || finds(form.searchText, wordsOf(db, lesson, !owner))),
  )
}

/** Those who may teach, of a city first, then by the number of their lessons. */
function teachersIn(db: Db, cityName: string, isCompany: boolean) {
  return db.teachingApplications
    .filter(
      ({ authenticationState, owner }) =>
        authenticationState === applicationStates.passed && !findPerson(db, owner) === isCompany,
    )
    .map(({ id, owner }) => {
      const account = accountWithFans(db, owner)
      const place = account.usrCompany?.cityName ?? account.usrCraftsman?.address ?? ''
      const courseNum = db.lessons.filter(lesson => lesson.owner === owner && isPublished(lesson)).length
      return { id, courseNum, ...account, isNear: place.includes(cityName) }
    })
    .filter(({ courseNum }) => courseNum)
    .toSorted((one, other) => Number(other.isNear) - Number(one.isNear) || other.courseNum - one.courseNum)
}

function changeChannels(db: Db, form: Query, isHis: boolean, change: (channels: string[]) => string[] | undefined) {
  const owner = accountNo(form)
  const changed = isHis && isPlatformClass(db, form.typeId!) ? change(db.courseChannels[owner] ?? []) : undefined
  if (!changed) return refuse('操作失败')
  db.courseChannels[owner] = changed
  return done()
}

/** The course platform: its classes, and how lessons and teachers are found there. */
export const catalogue = {
  calls: answering({
    '/zrClassCourse/selectClassPopular'({ form, db, caller }) {
      const isOwners = Boolean(accountNo(form))
      const found = findLessons(db, isOwners ? { ...form, state: 'T' } : form, caller).toSorted(inOrder([form.sidx]))
      return done({ listData: found.slice(0, isOwners ? undefined : sectionSize).map(each => lessonRecord(db, each)) })
    },
    '/zrClassCourse/queryMsgForPageApp'({ form, db, caller }) {
      // The price only decides between lessons that are equal otherwise.
      const names = [chosenColumn(form), form.sidxFirst, 'publish_date']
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
      const own = db.courseChannels[accountNo(form)] ?? []
      const zrClassChannelList = own.map(id => ({
        zrClassTypes: db.courseClasses.find(({ typeId }) => typeId === id),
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
      const owner = accountNo(form)
      const tops = owner || form.isPlatform === 'T' ? classesBelow(db, '-1', owner) : []
      return done({ listData: tops.map(top => ({ ...top, zrClassTypeList: classesBelow(db, top.typeId, owner) })) })
    },
    '/zrClassChannel/insertZrClassChannel': ({ form, db, caller }) =>
      changeChannels(db, form, caller.owns(accountNo(form)), channels =>
        channels.length < mostChannels || channels.includes(form.typeId)
          ? [...channels.filter(id => id !== form.typeId), form.typeId]
          : undefined,
      ),
    '/zrClassChannel/delete': ({ form, db, caller }) =>
      changeChannels(db, form, caller.owns(accountNo(form)), channels => channels.filter(id => id !== form.typeId)),
    '/zrClassHotSearch/queryZrClassHotSearchList': () => done({ listData: hotWords.map(keyword => ({ keyword })) }),
  }),
} satisfies Area
