import { toMills, toYuan } from '@/helpers/money'
import type { Db, World } from '../../platform'
import { book } from '../wallet/booking'
import { platformNo } from '../wallet/ledger'

interface Share {
  no: string
  /** In cents. */
  amount: number
  time: number
}

/** The red envelope of a post: money for those who open it first. */
interface Envelope {
  id: string
  postId: string
  owner: string
  /** 1: all hold the same; 2: chance decides. */
  envelopeType: 1 | 2
  /** In cents, as all that follows. */
  total: number
  qty: number
  /** What is left, one share for each who comes. */
  shares: number[]
  taken: Share[]
  isPaid: boolean
}

declare module '../../platform' {
  interface Db {
    envelopes: Envelope[]
  }
}

export const toCents = (yuan: number | string) => toMills(yuan) / 10
export const inYuan = (cents: number) => toYuan(cents * 10)

export const findEnvelope = (db: Db, id: string) => db.envelopes.find(envelope => envelope.id === id)
export const envelopeOf = (db: Db, postId: string) => db.envelopes.find(envelope => envelope.postId === postId)

export const payOut = (platform: World, name: string, to: string, cents: number) =>
  book(platform, 'usrRedEnvelope', name, { from: platformNo, to, amt: inYuan(cents), age: 0 }, { state: 55 })

/** Why an envelope can't be paid with an order. */
export function envelopeFault(db: Db, { sourceNo = '', amt, fromUserNo }: Record<string, string>) {
  const envelope = envelopeOf(db, sourceNo)
  if (!envelope || fromUserNo !== platformNo) return '红包不存在'
  if (envelope.isPaid) return '红包已支付'
  return toCents(amt!) === envelope.total ? '' : '红包金额已发生变化'
}

/** Money for one that is gone by now, or was paid already, goes back. */
export function openEnvelope(platform: World, postId: string, payer: string, amt: number) {
  const envelope = envelopeOf(platform.db, postId)
  if (envelope && !envelope.isPaid && envelope.total === toCents(amt)) envelope.isPaid = true
  else payOut(platform, '红包退回', payer, toCents(amt))
}
