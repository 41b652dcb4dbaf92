import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { useScreen } from '@/core/screen'
import { useOrderPayment } from '@/payments/useOrderPayment'
import type { LessonDetail, PackageRecord, SeriesLesson } from '../calls'
import { teacherOf } from '../lesson'
import { packageName } from '../packages'
import { isPaidFor } from './rights'

type CourseOrder = FormOf<'/usrCollegeOrder/insert'>
type Sold = Pick<CourseOrder, 'collegeName' | 'collegeImage' | 'qty' | 'orderType' | 'amt'> & { no: string }

/** What can be bought from a lesson's page. */
export const offers = {
  lesson: ({ courseId, courseName, imagesFile, price }: SeriesLesson): Sold => ({
    ...{ no: courseId, collegeName: courseName, collegeImage: imagesFile ?? '' },
    ...{ qty: 1, orderType: 0, amt: price ?? 0 },
  }),
  directory: ({ seriesId, seriesName, imagesFile }: LessonDetail, price: number | string, qty: number): Sold => ({
    ...{ no: seriesId!, collegeName: seriesName ?? '', collegeImage: imagesFile ?? '' },
    ...{ qty, orderType: 1, amt: price },
  }),
  package: ({ id, vipType, price }: PackageRecord): Sold => ({
    ...{ no: id, collegeName: packageName(vipType), qty: 1, orderType: 2, amt: price ?? 0 },
  }),
}

/** Sells lessons, directories and packages; payments come back to the screen. */
export function useCoursePurchase() {
  const app = useApp()
  const { pay } = useOrderPayment()
  /** What each order opens once it is paid: an earlier one may turn out to be while the next is begun. */
  const opens = new Map<string, () => unknown>()
  useScreen({
    payResult(_result, payment) {
      app.caches.coursePurchases++
      void opens.get(payment!.orderNo)?.()
    },
  })

  /** Runs `opened` once the thing is paid, also when it had been before. */
  return async function buy(lesson: LessonDetail, { no, ...sold }: Sold, opened: () => unknown) {
    const isPackage = sold.orderType === 2
    if (!isPackage) {
      const isPaid = await app.withMask('', () => isPaidFor(app, no))
      if (isPaid) return opened()
      if (isPaid === undefined) return undefined
    }
    const { no: fromUsrNo, kind: fromUsrType } = teacherOf(lesson)
    const isOther = sold.orderType === 0 && no !== lesson.courseId
    // Other payments than those from the balance build the page anew.
    app.handOver('userCoursesDetail', {
      ...{ Id: lesson.courseId, UserId: fromUsrNo, UserType: fromUsrType, PickedId: isOther ? no : '' },
    })
    return pay({
      create: () =>
        app.post('/usrCollegeOrder/insert', {
          ...app.me.owner('companyNo', 'userNo'),
          ...{ fromUsrNo, fromUsrType, sourceName: isPackage ? 'zrClassVip' : 'zrClassCourse' },
          ...{ sourceNo: no, collegeNo: no, ...sold },
        }),
      ...{ tag: 'userCoursesDetail', price: Number(sold.amt), numberIn: 'data', entityName: 'usrCollegeOrder' },
      created: orderNo => void opens.set(orderNo, opened),
      refused: () => app.$toast.show(isPackage ? '提交失败' : '提交订单失败'),
    })
  }
}
