import { fmtDate } from '@/helpers/dates'
import type { Db, World } from '../../platform'
import { day, midnightOf } from '../../times'
import { buyerOf, closeOthers } from '../orders/order'
import { findLesson, nextCourseNo, type Flag, type Owned } from './lessons'
import { hasPaid, type CourseOrder } from './orders'

/** Sold by a teacher: so many lessons for so long. */
interface Package extends Owned {
  id: string
  /** 1 a month, 2 a quarter, 3 a year */
  vipType: 1 | 2 | 3
  price: string
  number: number
  state: Flag
}

/** Given away by a teacher in chats. */
export interface RightsCard extends Owned {
  id: string
  rightsName: string
  /** 1 certain days, 2 for 30 days from the day it was taken, 3 for good */
  validType: 1 | 2 | 3
  createDate: string
  endDate: string
  /** 1 all lessons; else those of directories (2), classes (3), or certain ones (4) */
  useSetType: 1 | 2 | 3 | 4
  items: { seriesId?: string; chapteId?: string; classTypeId?: string; lowerTypeId?: string; courseId?: string }[]
  state: Flag
}

/** A package or a card that somebody has; the owner is the holder. */
export interface Holding extends Owned {
  id: string
  /** 1 a package, 2 a card */
  vipType: 1 | 2
  vipId: string
  surplusNumber: number
  /** Milliseconds; nothing: for good. */
  endDate?: number
  /** Lessons that a package has opened, and when; they stay open. */
  opened: Record<string, number>
}

declare module '../../platform' {
  interface Db {
    coursePackages: Package[]
    rightsCards: RightsCard[]
    holdings: Holding[]
  }
}

/** How long a package is valid, by its kind. */
const packageDays = { 1: 30, 2: 90, 3: 365 }

function hold({ db }: World, owner: string, fields: Omit<Holding, 'id' | 'owner' | 'opened'>) {
  const holding = { id: nextCourseNo(db), owner, opened: {}, ...fields }
  db.holdings.unshift(holding)
  return holding
}

function givePackage(world: World, owner: string, vipId: string) {
  const sold = world.db.coursePackages.find(({ id }) => id === vipId)!
  const endDate = world.now() + packageDays[sold.vipType] * day
  return hold(world, owner, { vipType: 1, vipId, surplusNumber: sold.number, endDate })
}

/** Teachers give away their own rights cards only. */
export const hasMadeCard = (db: Db, teacher: string, vipId: string) =>
  db.rightsCards.some(({ id, owner }) => id === vipId && owner === teacher)

/** When a card ends for whoever takes it now; one of certain days counts until the end of the last one. */
export const endOf = ({ validType, endDate }: Pick<RightsCard, 'validType' | 'endDate'>, now: number) =>
  ({ 1: midnightOf(endDate) + day, 2: now + 30 * day, 3: undefined })[validType]

/** Gives a rights card to whoever has taken it; false when there is none, or when he has it. */
export function giveCard(world: World, owner: string, vipId: string) {
  const card = world.db.rightsCards.find(({ id }) => id === vipId)
  const hasIt = world.db.holdings.some(held => held.owner === owner && held.vipType === 2 && held.vipId === vipId)
  const isOver = card?.validType === 1 && card.endDate < fmtDate(world.now())
  if (card?.state !== 'T' || isOver || hasIt) return false
  hold(world, owner, { vipType: 2, vipId, surplusNumber: 0, endDate: endOf(card, world.now()) })
  return true
}

/** What a paid order of the courses gives. */
export function giveCourse(world: World, order: CourseOrder) {
  if (order.sourceName === 'zrClassVip') givePackage(world, buyerOf(order), order.sourceNo)
  else closeOthers(world.db.courseOrders, order, ({ sourceNo }) => hasPaid(world.db, buyerOf(order), sourceNo))
  const lesson = findLesson(world.db, order.sourceNo)
  if (lesson) lesson.buyQty++
}
