import { addCourseOrder } from '../../courses/courseOrders'
import type { Db, Seed } from '../../platform'
import { giveCard, giveCourse } from '../../records/courses/holdings'
import { nextCourseNo } from '../../records/courses/lessons'
import { day } from '../../times'
import { strangers } from '../messaging/strangers'
import { bills } from '../wallet/ledger'
import { lessons } from './lessons'
import { purchases } from './lessonSeeds'

/** What was bought, by its name or as a package of its teacher. */
function soldBy(db: Db, teacher: string, what: string | number) {
  const sold = db.coursePackages.find(({ owner, vipType }) => owner === teacher && vipType === what)
  if (sold) return { sourceName: 'zrClassVip', sourceNo: sold.id } as const
  const series = db.series.find(({ owner, seriesName }) => owner === teacher && seriesName === what)
  const lesson = db.lessons.find(({ owner, courseName }) => owner === teacher && courseName === what)
  return { sourceName: 'zrClassCourse', sourceNo: series?.seriesId ?? lesson!.courseId } as const
}

export const holdings = {
  needs: [lessons, bills, strangers],
  seed(db, clock) {
    const { now } = clock
    for (const [owner, rightsName] of [
      ['1001', '林工课程体验卡'],
      ['1101', '周师傅体验卡'],
    ] as const) {
      db.rightsCards.push({
        ...{ id: nextCourseNo(db), owner, rightsName, state: 'T' },
        ...{ validType: 3, createDate: '', endDate: '', useSetType: 1, items: [] },
      })
    }
    for (const holder of ['1101', '1002']) giveCard({ db, now }, holder, db.rightsCards[0]!.id)

    for (const [buyer, teacher, what, age] of purchases) {
      const time = now() - age * day
      const order = addCourseOrder(db, time, buyer, soldBy(db, teacher, what))
      Object.assign(order, { state: 5, payType: 4, payDate: time })
      giveCourse({ db, now: () => time }, order)
    }
  },
} satisfies Seed
