/*
 * Takes orders for lessons, directories and packages, and tells how they stand. offerOf finds what
 * is sold; the insert call checks the buyer, the teacher and the price against it, and
 * addCourseOrder then stores the order with state 0. Amount, name and teacher come from the record
 * and not from the form.
 */
import { toMills } from '@/helpers/money'
import { accountNo, answering, done, refuse, type Area, type Db } from '../platform'
import { findCompany } from '../records/account/accounts'
import { findLesson, findSeries } from '../records/courses/lessons'
import { hasPaid, paidCourse, type CourseOrder } from '../records/courses/orders'
import { buyerOf, nextOrderNo } from '../records/orders/order'

const packageNames = { 1: '月度套餐', 2: '季度套餐', 3: '年度套餐' }

/** What an order is of: its price and its teacher are those of the record. */
function offerOf(db: Db, { sourceName, sourceNo }: Pick<CourseOrder, 'sourceName' | 'sourceNo'>) {
  // A package must still have state 'T' to be sold, so one withdrawn since the page was loaded
  // gives no offer.
  if (sourceName === 'zrClassVip') {
    const sold = db.coursePackages.find(({ id, state }) => id === sourceNo && state === 'T')
    return sold && { ...sold, name: packageNames[sold.vipType], orderType: 2 as const }
  }
  // Directories and lessons share one sourceName, so the number alone tells them apart, with
  // directories looked up first.
  const series = findSeries(db, sourceNo)
  if (series) return { ...series, name: series.seriesName, orderType: 1 as const }
  const lesson = findLesson(db, sourceNo)
  return lesson && { ...lesson, name: lesson.courseName, orderType: 0 as const }
}

export function addCourseOrder(
  db: Db,
  orderDate: number,
  buyer: string,
  bought: Pick<CourseOrder, 'sourceName' | 'sourceNo'>,
): CourseOrder {
  // The offer must exist: callers check offerOf beforehand, as the insert call does, or this line
  // throws.
  const { name, price, owner, orderType } = offerOf(db, bought)!
  const orderNo = nextOrderNo(db)
  const order: CourseOrder = {
    orderNo,
    payOrderNo: orderNo,
    ...bought,
    collegeName: name,
    orderType,
    amt: Number(price),
    ...(findCompany(db, buyer) ? { companyNo: buyer, usrNo: '' } : { companyNo: '', usrNo: buyer }),
    fromUsrNo: owner,
    fromUsrType: findCompany(db, owner) ? 1 : 0,
    state: 0,
    orderDate,
  }
  db.courseOrders.push(order)
  return order
}

/** What learners order. */
export const courseOrders = {
  calls: answering({
    '/usrCollegeOrder/insert'({ form, db, platform, caller }) {
      const buyer = accountNo(form)
      if (!caller.owns(buyer)) return refuse('请先登录')
      const bought = { sourceName: form.sourceName as CourseOrder['sourceName'], sourceNo: form.sourceNo }
      const offer = offerOf(db, bought)
      if (!offer || offer.owner === buyer || offer.owner !== form.fromUsrNo) return refuse('订单信息有误')
      // Packages are exempt, since a learner may buy the same one again once its uses are spent.
      if (offer.orderType !== 2 && hasPaid(db, buyer, form.sourceNo)) return refuse('该课程已购买，无需重复购买')
      const price = toMills(offer.price)
      // !(price > 0) refuses a price that is not a number as well as zero, so free lessons get no
      // order. The form's amount only proves that the buyer saw the current price.
      if (!(price > 0) || toMills(form.amt) !== price) return refuse('价格已发生变化，请刷新后重新下单')
      return done({ data: addCourseOrder(db, platform.now(), buyer, bought).orderNo })
    },
    '/usrCollegeOrder/selectUsrCollegeOrderSeries': ({ form, db }) =>
      done({ data: paidCourse(db, accountNo(form), form.sourceNo) ?? null }),
    '/usrCollegeOrder/queryPayState': ({ form, db, caller }) =>
      done({
        data:
          db.courseOrders.find(order => order.payOrderNo === form.payOrderNo && caller.owns(buyerOf(order))) ?? null,
      }),
  }),
} satisfies Area
