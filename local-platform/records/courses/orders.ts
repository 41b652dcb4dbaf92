import type { Db } from '../../platform'
import { buyerOf, type Order } from '../orders/order'
import { findLesson, type Lesson } from './lessons'

export interface CourseOrder extends Pick<
  Order,
  'orderNo' | 'payOrderNo' | 'companyNo' | 'usrNo' | 'amt' | 'state' | 'payType' | 'orderDate' | 'payDate'
> {
  sourceName: 'zrClassCourse' | 'zrClassVip'
  /** The lesson, the directory or the package. */
  sourceNo: string
  /** 0 a lesson, 1 a directory, 2 a package */
  orderType: 0 | 1 | 2
  collegeName: string
  /** The teacher, and its kind: 1 a company. */
  fromUsrNo: string
  fromUsrType: 0 | 1
  /** Lessons that the teacher has taken out of the directory since: they stay open. */
  lessons?: string[]
}

declare module '../../platform' {
  interface Db {
    courseOrders: CourseOrder[]
  }
}

/** The paid order of a lesson or a directory. */
export const paidCourse = (db: Db, no: string, sourceNo: string) =>
  db.courseOrders.find(
    order =>
      buyerOf(order) === no &&
      order.sourceName === 'zrClassCourse' &&
      (order.sourceNo === sourceNo || order.lessons?.includes(sourceNo)) &&
      order.state === 5,
  )

/** Whether a lesson was paid for, alone or with its directory; or a directory. */
export const hasPaid = (db: Db, no: string, sourceNo: string) =>
  [sourceNo, findLesson(db, sourceNo)?.seriesId].some(paid => paid && paidCourse(db, no, paid))

/** For a lesson that its teacher takes out of its directory. */
export function leaveToBuyers(db: Db, { courseId, seriesId }: Lesson) {
  for (const order of db.courseOrders) {
    if (order.state === 5 && order.sourceNo === seriesId) (order.lessons ??= []).push(courseId)
  }
}
