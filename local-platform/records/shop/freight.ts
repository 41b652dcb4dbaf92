import { amountOf, sumOf } from '@/helpers/money'
import type { FreightRule } from '@/shop/freight/rules'
import type { Db } from '../../platform'
import { findGoodsByNo, type Goods } from '../mall/goods'

export interface FareTemplate {
  id: string
  /** The merchant's number. */
  owner: string
  templateName: string
  /** Where the goods are sent from. */
  shopAddr: string
  rules: FreightRule[]
}

declare module '../../platform' {
  interface Db {
    fareTemplates: FareTemplate[]
  }
}

/** Every merchant has the system's own freight template; those of the seed also price their parcels. */
export const freeTemplateOf = (owner: string) => `${owner}0`
export const parcelTemplateOf = (owner: string) => `${owner}1`

export const findTemplate = (db: Db, id: string) => db.fareTemplates.find(template => template.id === id)

/** What the pieces of a goods cost that are sent together. */
function postageOf(rule: FreightRule, qty: number, amount: number) {
  const isEnough = rule.isInclPostageByifType === '1' ? qty >= Number(rule.pieceNo) : amount >= Number(rule.amount)
  if (rule.isInclPostageByif === 'T' && isEnough) return 0
  const further = Math.max(0, qty - Number(rule.firstPiece))
  const steps = Number(rule.secondPiece) && Math.ceil(further / Number(rule.secondPiece))
  return sumOf(rule.firstAmount, amountOf(rule.secondAmount, steps))
}

/**
 * What express costs to an address, or why the goods aren't sent there, by the goods' freight template. Who asks without
 * a price is answered for the lowest one.
 */
export function fareOf(
  db: Db,
  goods: Goods,
  qty: number,
  address: string,
  price: number | string = goods.shopPrice,
): { fare: number; reason?: string } {
  const template = findTemplate(db, goods.templateId)
  const rule = template?.rules.find(({ region }) => region.split('、').some(name => address.startsWith(name)))
  if (!rule || rule.carryWay === '4') return { fare: 0, reason: rule?.cause ?? '7' }
  return { fare: rule.carryWay === '1' ? 0 : postageOf(rule, qty, amountOf(price, qty)) }
}

interface ParcelLine {
  goodsNo: string
  qty: number
  price: string
}

/** Express of a shop's parcel: that of its dearest goods. */
export const parcelFare = (db: Db, lines: ParcelLine[], address: string) =>
  Math.max(...lines.map(({ goodsNo, qty, price }) => fareOf(db, findGoodsByNo(db, goodsNo)!, qty, address, price).fare))
