import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { useScreen } from '@/core/screen'
import { useOrderPayment } from '@/payments/useOrderPayment'
import type { LessonDetail, PackageRecord, SeriesLesson } from '../calls'
import { isSet, teacherOf } from '../lesson'
import { packageName } from '../packages'
import { isPaidFor } from './rights'

type CourseOrder = FormOf<'/usrCollegeOrder/insert'>
type Sold = Pick<CourseOrder, 'collegeName' | 'collegeImage' | 'qty' | 'orderType' | 'amt'> & { no: string }

/** What can be bought from a lesson's page. */
export const offers = {
  lesson: ({ courseId, courseName, imagesFile, price }: SeriesLesson): Sold => ({
    no: courseId,
    collegeName: courseName,
    collegeImage: imagesFile ?? '',
    qty: 1,
    orderType: 0,
    amt: price ?? 0,
  }),
  directory: ({ seriesId, seriesName, imagesFile }: LessonDetail, price: number | string, qty: number): Sold => ({
    no: seriesId!,
    collegeName: seriesName ?? '',
    collegeImage: imagesFile ?? '',
    qty,
    orderType: 1,
    amt: price,
  }),
  package: ({ id, vipType, price }: PackageRecord): Sold => ({
    no: id,
    collegeName: packageName(vipType),
    qty: 1,
    orderType: 2,
    amt: price ?? 0,
  }),
}

interface Sale {
  isBought(): Promise<boolean | undefined>
  /** Runs once it is paid. */
  opened(): unknown
}

/**
 * Sells lessons, directories and packages; payments come back to the screen.
 * @param readAgain reads what is sold, and at which price
 */
export function useCoursePurchase(readAgain: () => Promise<unknown>) {
  const app = useApp()
  const { index } = app.caches
  const { pay } = useOrderPayment()
  /** By their orders: an earlier one may turn out to be paid while the next is begun. */
  const sales = new Map<string, Sale>()

  /** What the server doesn't sell may have been bought on another phone, or has another price by now. */
  async function lookAgain({ isBought, opened }: Sale) {
    const isOpen = await isBought()
    await (isOpen ? opened() : readAgain())
    return isOpen
  }

  useScreen({
    payResult(_result, payment) {
      app.caches.coursePurchases++
      void sales.get(payment!.orderNo)?.opened()
    },
    async payRefused({ orderNo }) {
      const sale = sales.get(orderNo)
      if (sale && (await lookAgain(sale))) index.updateInputPayPasswordPageState({ type: false })
    },
  })

  /** Runs `opened` once the thing is paid, also when it had been before. */
  return async function buy(lesson: LessonDetail, { no, ...sold }: Sold, opened: () => unknown) {
    const isPackage = sold.orderType === 2
    /** A lesson is also paid for with its directory; packages are sold as often as one likes. */
    async function isBought() {
      if (isPackage) return false
      const isWithDirectory = sold.orderType === 0 && isSet(lesson.seriesId)
      const isPaidWhole = isWithDirectory && (await isPaidFor(app, lesson.seriesId!))
      return isPaidWhole === false ? isPaidFor(app, no) : isPaidWhole
    }
    const sale = { isBought, opened }
    const isPaid = !isPackage && (await app.withMask('', isBought))
    if (isPaid) return opened()
    if (isPaid === undefined) return undefined

    const { no: fromUsrNo, kind: fromUsrType } = teacherOf(lesson)
    const isOther = sold.orderType === 0 && no !== lesson.courseId
    // Other payments than those from the balance build the page anew.
    app.handOver('userCoursesDetail', {
      Id: lesson.courseId,
      UserId: fromUsrNo,
      UserType: fromUsrType,
      PickedId: isOther ? no : '',
    })
    return pay({
      create: () =>
        app.post('/usrCollegeOrder/insert', {
          ...app.me.owner('companyNo', 'userNo'),
          fromUsrNo,
          fromUsrType,
          sourceName: isPackage ? 'zrClassVip' : 'zrClassCourse',
          sourceNo: no,
          collegeNo: no,
          ...sold,
        }),
      tag: 'userCoursesDetail',
      price: Number(sold.amt),
      numberIn: 'data',
      entityName: 'usrCollegeOrder',
      created: orderNo => void sales.set(orderNo, sale),
      failure: isPackage ? '提交失败' : '提交订单失败',
      readAgain: () => lookAgain(sale),
    })
  }
}
