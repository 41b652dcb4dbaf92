import type { Order } from '../orders/order'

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
}

declare module '../../platform' {
  interface Db {
    courseOrders: CourseOrder[]
  }
}
