/*
 * Decides whether an account may open a lesson, and spends a use of a package where nothing else
 * opens it. mayOpen tries the free, own, paid, package and card ways in turn; openByPackage asks
 * it first and changes a holding only when the answer is no. In a holding, vipType 1 is a package
 * and 2 a card.
 */
import { fmtDate } from '@/helpers/dates'
import { toMills } from '@/helpers/money'
import type { Db, Platform } from '../platform'
import type { Holding, RightsCard } from '../records/courses/holdings'
import type { Lesson } from '../records/courses/lessons'
import { hasPaid } from '../records/courses/orders'

export const isFree = ({ price }: { price: string }) => toMills(price) === 0

/**
 * One matching item is enough, but within it each field must match. With a useSetType other than
 * 1, an empty list of items opens nothing.
 */
function covers({ owner, useSetType, items }: RightsCard, lesson: Lesson) {
  if (owner !== lesson.owner) return false
  return (
    useSetType === 1 ||
    // An item names what it opens; chapters and lower classes narrow it down.
    items.some(item => Object.entries(item).every(([field, no]) => lesson[field as keyof typeof item] === no))
  )
}

/**
 * endDate is the first moment that no longer counts, hence the - 1 in lastDayOf: an end at
 * midnight starting 1 May gives 30 April.
 */
const isValid = ({ endDate }: Holding, now: number) => endDate === undefined || now < endDate

const holdingsOf = ({ db, now }: Platform, no: string, vipType: 1 | 2) =>
  db.holdings.filter(held => held.owner === no && held.vipType === vipType && isValid(held, now()))

export const isOpenByCard = (platform: Platform, no: string, lesson: Lesson) =>
  holdingsOf(platform, no, 2).some(({ vipId }) => {
    const card = platform.db.rightsCards.find(({ id }) => id === vipId)
    // With validType 1 a card also has a first day, so a holding that has not ended may still open
    // nothing.
    if (!card || (card.validType === 1 && card.createDate > fmtDate(platform.now()))) return false
    return covers(card, lesson)
  })

/** What a package has opened stays open. */
export const isOpenByPackage = (db: Db, no: string, { courseId }: Lesson) =>
  db.holdings.some(held => held.owner === no && courseId in held.opened)

export const mayOpen = (platform: Platform, no: string, lesson: Lesson) =>
  isFree(lesson) ||
  lesson.owner === no ||
  hasPaid(platform.db, no, lesson.courseId) ||
  isOpenByPackage(platform.db, no, lesson) ||
  isOpenByCard(platform, no, lesson)

/** Opens a lesson with a package that has uses left, the one that ends first. */
export function openByPackage(platform: Platform, no: string, lesson: Lesson) {
  const { db } = platform
  if (mayOpen(platform, no, lesson)) return true
  const [held] = holdingsOf(platform, no, 1)
    .filter(
      ({ vipId, surplusNumber }) =>
        surplusNumber > 0 && db.coursePackages.some(({ id, owner }) => id === vipId && owner === lesson.owner),
    )
    .toSorted((one, other) => one.endDate! - other.endDate!)
  if (!held) return false
  // The use and the note in opened belong together: isOpenByPackage finds the note next time, and
  // the same lesson costs no second use.
  held.surplusNumber--
  held.opened[lesson.courseId] = platform.now()
  return true
}

/** The last day on which a holding is valid. */
export const lastDayOf = ({ endDate }: Holding) => (endDate === undefined ? null : fmtDate(endDate - 1))
