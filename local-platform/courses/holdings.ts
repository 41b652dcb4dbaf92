import { orders } from '../orders/orders'
import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { bills } from '../wallet/bills'
import { giveCard, giveCourse, isOpenByCard, isOpenByPackage, lastDayOf, openByPackage, paidCourse } from './access'
import { addCourseOrder, orderCourse } from './courseOrders'
import { lessons } from './lessons'
import { purchases } from './lessonSeeds'
import { accountIn, accountOf, findLesson, nextCourseNo, type Holding } from './records'

const day = 86_400_000

/** What was bought, by its name or as a package of its teacher. */
function soldBy(db: Db, teacher: string, what: string | number) {
  const sold = db.coursePackages.find(({ owner, vipType }) => owner === teacher && vipType === what)
  if (sold) return { sourceName: 'zrClassVip', sourceNo: sold.id } as const
  const series = db.series.find(({ owner, seriesName }) => owner === teacher && seriesName === what)
  const lesson = db.lessons.find(({ owner, courseName }) => owner === teacher && courseName === what)
  return { sourceName: 'zrClassCourse', sourceNo: series?.seriesId ?? lesson!.courseId } as const
}

/** A holding as its holder reads it: with the teacher behind it. */
function holdingRecord(db: Db, holding: Holding) {
  const { vipType, vipId } = holding
  const sold = db.coursePackages.find(({ id }) => id === vipId)
  const card = db.rightsCards.find(({ id }) => id === vipId)
  const issuer = accountIn(db, (sold ?? card)!.owner)
  const offer = vipType === 1 ? { zrClassVip: sold } : { zrClassRights: card }
  return { ...holding, ...issuer, ...offer, endDate: lastDayOf(holding) }
}

/** What learners have bought and taken, and what it opens. */
export const holdings = {
  needs: [lessons, orders, bills],
  seed(db, clock) {
    const { now } = clock
    Object.assign(db, { rightsCards: [], holdings: [] })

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

  calls: answering({
    '/usrCollegeOrder/insert': ({ form, platform, caller }) =>
      caller.owns(form.companyNo || form.userNo) ? orderCourse(form, platform) : refuse('请先登录'),
    '/usrCollegeOrder/selectUsrCollegeOrderSeries': ({ form, db }) =>
      done({ data: paidCourse(db, accountOf(form), form.sourceNo) ?? null }),
    '/usrCollegeOrder/queryPayState': ({ form, db }) =>
      done({ data: db.courseOrders.find(({ payOrderNo }) => payOrderNo === form.payOrderNo) ?? null }),

    '/zrClassRights/queryZrClassRights'({ form, db, platform }) {
      const lesson = findLesson(db, form.courseId)
      return lesson !== undefined && isOpenByCard(platform, accountOf(form), lesson)
    },
    '/zrClassVip/queryZrClasVipState'({ form, db, platform, caller }) {
      const lesson = findLesson(db, form.courseId)
      const no = accountOf(form)
      if (!lesson || !caller.owns(no)) return false
      return form.buyState === 'T' ? openByPackage(platform, no, lesson) : isOpenByPackage(db, no, lesson)
    },
    '/zrClassVipItem/selectClassVipItemPage': ({ form, db, caller }) =>
      page(
        db.holdings
          .filter(({ owner }) => owner === accountOf(form) && caller.owns(owner))
          .filter(({ vipType }) => String(vipType) === form.vipType)
          .map(holding => holdingRecord(db, holding)),
        form,
      ),
    '/zrClassVipItem/selectRepeatClassVipItem': ({ form, db }) =>
      done({
        data:
          db.holdings.find(
            ({ owner, vipType, vipId }) => owner === accountOf(form) && vipType === 2 && vipId === form.vipId,
          ) ?? null,
      }),
  }),
} satisfies Area
