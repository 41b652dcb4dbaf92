import { answering, done, page, refuse, type Area, type Db } from '../platform'
import { isOpenByCard, isOpenByPackage, lastDayOf, openByPackage, paidCourse } from '../records/courses/access'
import { accountIn, accountNo, findLesson, type Holding } from '../records/courses/lessons'
import { orderCourse } from './courseOrders'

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
  calls: answering({
    '/usrCollegeOrder/insert': ({ form, platform, caller }) =>
      caller.owns(form.companyNo || form.userNo) ? orderCourse(form, platform) : refuse('请先登录'),
    '/usrCollegeOrder/selectUsrCollegeOrderSeries': ({ form, db }) =>
      done({ data: paidCourse(db, accountNo(form), form.sourceNo) ?? null }),
    '/usrCollegeOrder/queryPayState': ({ form, db }) =>
      done({ data: db.courseOrders.find(({ payOrderNo }) => payOrderNo === form.payOrderNo) ?? null }),

    '/zrClassRights/queryZrClassRights'({ form, db, platform }) {
      const lesson = findLesson(db, form.courseId)
      return lesson !== undefined && isOpenByCard(platform, accountNo(form), lesson)
    },
    '/zrClassVip/queryZrClasVipState'({ form, db, platform, caller }) {
      const lesson = findLesson(db, form.courseId)
      const no = accountNo(form)
      if (!lesson || !caller.owns(no)) return false
      return form.buyState === 'T' ? openByPackage(platform, no, lesson) : isOpenByPackage(db, no, lesson)
    },
    '/zrClassVipItem/selectClassVipItemPage': ({ form, db, caller }) =>
      page(
        db.holdings
          .filter(({ owner }) => owner === accountNo(form) && caller.owns(owner))
          .filter(({ vipType }) => String(vipType) === form.vipType)
          .map(holding => holdingRecord(db, holding)),
        form,
      ),
    '/zrClassVipItem/selectRepeatClassVipItem': ({ form, db }) =>
      done({
        data:
          db.holdings.find(
            ({ owner, vipType, vipId }) => owner === accountNo(form) && vipType === 2 && vipId === form.vipId,
          ) ?? null,
      }),
  }),
} satisfies Area
