/*
 * Gives the demo accounts their rights cards and past course purchases. Each purchase is resolved
 * to a package, directory or lesson, entered as an order, marked as paid and then handed to
 * giveCourse. All of this carries the time of the purchase, not of the seeding.
 */
import { addCourseOrder } from '../../courses/courseOrders'
import type { Db, Seed } from '../../platform'
import { giveCard, giveCourse } from '../../records/courses/holdings'
import { nextCourseNo } from '../../records/courses/lessons'
import { day } from '../../times'
import { strangers } from '../messaging/strangers'
import { bills } from '../wallet/bills'
import { lessons } from './lessons'

/** Who has bought what, when: the buyer, a lesson, a directory or a teacher's package (by its kind), days ago. */
const purchases: [buyer: string, teacher: string, what: string | 1 | 2 | 3, age: number][] = [
  ['1001', '2001', '齿轮模怎么保证同心', 3.7],
  ['1001', '1325', 'CNC编程进阶', 12.4],
  ['1001', '1302', 2, 20.2],
  ['1001', '1319', '模具钢热处理为什么会变形', 30.1],
  ['1002', '1001', '热流道选型', 16.3],
  ['1002', '1208', 2, 2.2],
  ['2001', '2306', '精密测量', 11.3],
  ['2001', '2313', '热流道选型 针阀还是开放', 18.6],
  ['1201', '1001', '电极设计', 2.6],
  ['1208', '1001', '热流道选型', 7.9],
  ['1211', '1001', '电极设计', 31.2],
  ['1206', '2001', '导柱导套 配合间隙怎么定', 8.4],
  ['1205', '2001', '钳工手艺，从配模到试模', 14.8],
]

/** What was bought, by its name or as a package of its teacher. */
function soldBy(db: Db, teacher: string, what: string | number) {
  // A name is text and vipType a number, so strict equality lets only a package kind match here.
  const sold = db.coursePackages.find(({ owner, vipType }) => owner === teacher && vipType === what)
  if (sold) return { sourceName: 'zrClassVip', sourceNo: sold.id } as const
  const series = db.series.find(({ owner, seriesName }) => owner === teacher && seriesName === what)
  const lesson = db.lessons.find(({ owner, courseName }) => owner === teacher && courseName === what)
  // A directory goes before a lesson of the same name: 精密测量 of 2306 gives a seriesId, 热流道选型 of
  // 1001 a courseId. A name that fits neither throws, so the purchases must match the lesson texts
  // exactly.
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
        id: nextCourseNo(db),
        owner,
        rightsName,
        state: 'T',
        validType: 3,
        createDate: '',
        endDate: '',
        useSetType: 1,
        items: [],
      })
    }
    // The first card is picked by position, so it is the one of 1001 only while no other seed has
    // added cards before.
    for (const holder of ['1101', '1002']) giveCard({ db, now }, holder, db.rightsCards[0]!.id)

    for (const [buyer, teacher, what, age] of purchases) {
      const time = now() - age * day
      const order = addCourseOrder(db, time, buyer, soldBy(db, teacher, what))
      Object.assign(order, { state: 5, payType: 4, payDate: time })
      // The clock handed over stands still at the purchase time; with the real one, the course
      // would count as given today.
      giveCourse({ db, now: () => time }, order)
    }
  },
} satisfies Seed
