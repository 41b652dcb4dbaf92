import { fmtDate } from '@/helpers/dates'
import { toMills } from '@/helpers/money'
import type { Db, Platform } from '../../platform'
import { day } from '../../times'
import { buyerOf, closeOthers } from '../orders/order'
import { findLesson, nextCourseNo, type Holding, type Lesson, type RightsCard } from './lessons'

/** How long a package is valid, by its kind. */
const packageDays = { 1: 30, 2: 90, 3: 365 }

type World = Pick<Platform, 'db' | 'now'>

export const isFree = ({ price }: { price: string }) => toMills(price) === 0

/** The paid order of a lesson or a directory. */
export const paidCourse = (db: Db, no: string, sourceNo: string) =>
  db.courseOrders.find(
    order =>
      (order.companyNo || order.usrNo) === no &&
      order.sourceName === 'zrClassCourse' &&
      order.sourceNo === sourceNo &&
      order.state === 5,
  )

/** Whether a lesson was paid for, alone or with its directory; or a directory. */
export const hasPaid = (db: Db, no: string, sourceNo: string) =>
  [sourceNo, findLesson(db, sourceNo)?.seriesId].some(paid => paid && paidCourse(db, no, paid))

function covers({ owner, useSetType, items }: RightsCard, lesson: Lesson) {
  if (owner !== lesson.owner) return false
  return (
    useSetType === 1 ||
    // An item names what it opens; chapters and lower classes narrow it down.
    items.some(item => Object.entries(item).every(([field, no]) => !no || lesson[field as keyof typeof item] === no))
  )
}

const isValid = ({ endDate }: Holding, now: number) => endDate === undefined || now < endDate

const holdingsOf = ({ db, now }: World, no: string, vipType: 1 | 2) =>
  db.holdings.filter(held => held.owner === no && held.vipType === vipType && isValid(held, now()))

export const isOpenByCard = (world: World, no: string, lesson: Lesson) =>
  holdingsOf(world, no, 2).some(({ vipId }) => {
    const card = world.db.rightsCards.find(({ id }) => id === vipId)
    if (!card || (card.validType === 1 && card.createDate > fmtDate(world.now()))) return false
    return covers(card, lesson)
  })

/** What a package has opened stays open. */
export const isOpenByPackage = (db: Db, no: string, { courseId }: Lesson) =>
  db.holdings.some(held => held.owner === no && held.opened.includes(courseId))

export const mayOpen = (world: World, no: string, lesson: Lesson) =>
  isFree(lesson) ||
  lesson.owner === no ||
  hasPaid(world.db, no, lesson.courseId) ||
  isOpenByPackage(world.db, no, lesson) ||
  isOpenByCard(world, no, lesson)

/** Opens a lesson with a package that has uses left, the one that ends first. */
export function openByPackage(world: World, no: string, lesson: Lesson) {
  const { db } = world
  if (mayOpen(world, no, lesson)) return true
  const [held] = holdingsOf(world, no, 1)
    .filter(
      ({ vipId, surplusNumber }) =>
        surplusNumber > 0 && db.coursePackages.some(({ id, owner }) => id === vipId && owner === lesson.owner),
    )
    .toSorted((one, other) => one.endDate! - other.endDate!)
  if (!held) return false
  held.surplusNumber--
  held.opened.push(lesson.courseId)
  return true
}

function hold({ db }: World, owner: string, fields: Omit<Holding, 'id' | 'owner' | 'opened'>) {
  const holding = { id: nextCourseNo(db), owner, opened: [], ...fields }
  db.holdings.unshift(holding)
  return holding
}

function givePackage(world: World, owner: string, vipId: string) {
  const sold = world.db.coursePackages.find(({ id }) => id === vipId)!
  const endDate = world.now() + packageDays[sold.vipType] * day
  return hold(world, owner, { vipType: 1, vipId, surplusNumber: sold.number, endDate })
}

/** Gives a rights card to whoever has taken it; false when there is none, or when he has it. */
export function giveCard(world: World, owner: string, vipId: string) {
  const card = world.db.rightsCards.find(({ id }) => id === vipId)
  const hasIt = world.db.holdings.some(held => held.owner === owner && held.vipType === 2 && held.vipId === vipId)
  const isOver = card?.validType === 1 && card.endDate < fmtDate(world.now())
  if (card?.state !== 'T' || isOver || hasIt) return false
  // A card of certain days counts until the end of the last one.
  const ends = { 1: Date.parse(`${card.endDate}T00:00:00`) + day, 2: world.now() + 30 * day, 3: undefined }
  hold(world, owner, { vipType: 2, vipId, surplusNumber: 0, endDate: ends[card.validType] })
  return true
}

/** What a paid order of the courses gives. */
export function giveCourse(world: World, order: Db['courseOrders'][number]) {
  if (order.sourceName === 'zrClassVip') givePackage(world, order.companyNo || order.usrNo, order.sourceNo)
  else closeOthers(world.db.courseOrders, order, ({ sourceNo }) => hasPaid(world.db, buyerOf(order), sourceNo))
  const lesson = findLesson(world.db, order.sourceNo)
  if (lesson) lesson.buyQty++
}

/** The last day on which a holding is valid. */
export const lastDayOf = ({ endDate }: Holding) => (endDate === undefined ? null : fmtDate(endDate - 1))
