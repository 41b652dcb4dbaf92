import type { VipType } from '@/wallet/calls'
import type { Db, World, Written } from '../../platform'
import { day, unitDays } from '../../times'

/** 1: the platform's membership, 2: that of the malls. */
type Kind = '1' | '2'

/** As what a person is a member. */
interface Identities {
  usrVip?: 'T'
  usrShopUsr?: 'T'
  usrCompany?: 'T'
}

export interface SoldVipType extends Written<VipType> {
  kind: Kind
  /** Days that it lasts when it has no packages. */
  days: number
  /** What it costs in points, and its picture among the goods; 0 when only money buys it. */
  integralQty: number
  integralImage: string
}

declare module '../../platform' {
  interface Db {
    vipTypes: SoldVipType[]
    /** Each identity has prices of its own. */
    members: Record<string, Identities>
    /** When memberships of the platform end, in milliseconds. */
    memberUntil: Record<string, number>
    /** When memberships of the malls end. */
    vipUntil: Record<string, number>
    /** The newest of these by account, and how many of their gifts are unclaimed. */
    vipGifts: Record<string, { vipTypeId: number | string; due: number }>
  }
}

export const identitiesOf = (db: Db, no: string): Identities => db.members[no] ?? {}

/** A type and its package, as an order names them. */
export function findVip(db: Db, kind: Kind, { sourceNo, goodsNo }: { sourceNo?: unknown; goodsNo?: unknown }) {
  const type = db.vipTypes.find(each => each.kind === kind && String(each.vipTypeId) === String(sourceNo))
  const chosen = type?.sysVipPackageList?.find(({ id }) => String(id) === String(goodsNo))
  if (!type || (type.sysVipPackageList && !chosen)) return undefined
  return {
    type,
    payee: type.fromUsrShop,
    price: chosen?.price ?? type.price,
    time: (chosen ? unitDays[Number(chosen.setMealUnit)]! * chosen.unitNumber : type.days) * day,
  }
}

export const untilOf = (db: Db, kind: Kind) => (kind === '1' ? db.memberUntil : db.vipUntil)

/** What is left of a running membership isn't lost. */
export function prolong(db: Db, kind: Kind, no: string, now: number, time: number) {
  const until = untilOf(db, kind)
  until[no] = Math.max(now, until[no] ?? 0) + time
}

/** A membership of the malls runs at once, and brings a gift. */
export function giveMembership({ db, now }: World, no: string, { vipTypeId, days }: SoldVipType) {
  const due = db.vipUntil[no]! > now() ? db.vipGifts[no]!.due : 0
  prolong(db, '2', no, now(), days * day)
  db.members[no] = { ...db.members[no], usrVip: 'T' }
  db.vipGifts[no] = { vipTypeId, due: due + 1 }
}

/** The membership of the malls that an account has now, with the gifts that it hasn't claimed. */
export const runningVip = (db: Db, no: string, now: number) => (db.vipUntil[no]! > now ? db.vipGifts[no] : undefined)
