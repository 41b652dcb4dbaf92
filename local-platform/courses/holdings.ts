/*
 * Answers what a learner's packages and cards open, and lists them for their holder. The two
 * questions about a lesson reply with a bare boolean or what openByPackage gives, while the others
 * wrap their replies with page or done. Whether a lesson is open is decided in access.
 */
import { accountNo, answering, done, page, type Area, type Db } from '../platform'
import type { Holding } from '../records/courses/holdings'
import { accountWithFans, findLesson } from '../records/courses/lessons'
import { isOpenByCard, isOpenByPackage, lastDayOf, openByPackage } from './access'

/** A holding as its holder reads it: with the teacher behind it. */
function holdingRecord(db: Db, holding: Holding) {
  const { vipType, vipId } = holding
  // Both lists are searched whatever the vipType, so an id must not occur in both.
  const sold = db.coursePackages.find(({ id }) => id === vipId)
  const card = db.rightsCards.find(({ id }) => id === vipId)
  // Needs the package or card to exist still: a holding without either would throw here.
  const issuer = accountWithFans(db, (sold ?? card)!.owner)
  const offer = vipType === 1 ? { zrClassVip: sold } : { zrClassRights: card }
  return { ...holding, ...issuer, ...offer, endDate: lastDayOf(holding) }
}

/** The packages and cards that learners have, and what they open. */
export const holdings = {
  calls: answering({
    '/zrClassRights/queryZrClassRights'({ form, db, platform }) {
      const lesson = findLesson(db, form.courseId)
      return lesson !== undefined && isOpenByCard(platform, accountNo(form), lesson)
    },
    '/zrClassVip/queryZrClasVipState'({ form, db, platform, caller }) {
      const lesson = findLesson(db, form.courseId)
      const no = accountNo(form)
      // An unknown lesson or somebody else's account reads as not open, not as an error.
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
    /** Others only learn that there is one. */
    '/zrClassVipItem/selectRepeatClassVipItem'({ form, db }) {
      const no = accountNo(form)
      // Cards only: vipType 2 marks a card and 1 a package.
      const isHeld = db.holdings.some(held => held.owner === no && held.vipType === 2 && held.vipId === form.vipId)
      return done({ data: isHeld ? {} : null })
    },
  }),
} satisfies Area
