import { toMills, toYuan } from '@/helpers/money'
import { accountOf } from '../messaging/chat'
import { answering, done, refuse, type Area, type Db, type Platform } from '../platform'
import { platformNo } from '../wallet/ledger'
import { book } from '../wallet/ledgerSeeds'
import type { Post } from './posts'
import type { PostSeed } from './postSeeds'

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

declare module '../platform' {
  interface Db {
    envelopes: Envelope[]
  }
}

const toCents = (yuan: number | string) => toMills(yuan) / 10
const inYuan = (cents: number) => toYuan(cents * 10)

export const envelopeOf = (db: Db, postId: string) => db.envelopes.find(envelope => envelope.postId === postId)

/** Shares by chance, none of them empty, to the cent together the total. */
export function split(total: number, qty: number, chance = Math.random) {
  let rest = total
  return Array.from({ length: qty }, (_, at) => {
    const others = qty - at - 1
    const most = Math.min(rest - others, Math.floor((2 * rest) / (others + 1)))
    const share = others ? Math.max(1, Math.ceil(chance() * most)) : rest
    rest -= share
    return share
  })
}

type Seed = NonNullable<PostSeed['envelope']>

export function seedEnvelope(db: Db, { id: postId, no: owner, publishDate }: Post, { amt, qty, taken }: Seed) {
  const total = toCents(amt)
  const shares = taken.map(([no, amount], at) => ({
    no,
    amount: toCents(amount),
    time: publishDate + (at + 1) * 47_000,
  }))
  const rest = total - shares.reduce((sum, { amount }) => sum + amount, 0)
  db.envelopes.push({
    ...{ id: `E${postId}`, postId, owner, envelopeType: 2, total, qty, taken: shares, isPaid: true },
    shares: qty > taken.length ? split(rest, qty - taken.length, () => 0.5) : [],
  })
}

/** What nobody has opened goes back to the owner. */
export function closeEnvelope(platform: Platform, postId: string) {
  const { db } = platform
  const envelope = envelopeOf(db, postId)
  if (!envelope) return
  const rest = envelope.shares.reduce((sum, share) => sum + share, 0)
  if (envelope.isPaid && rest) give(platform, '红包退回', envelope.owner, rest)
  db.envelopes.splice(db.envelopes.indexOf(envelope), 1)
}

const give = (platform: Pick<Platform, 'db' | 'now'>, name: string, to: string, cents: number) =>
  book(platform, 'usrRedEnvelope', name, { from: platformNo, to, amt: inYuan(cents), age: 0 }, { state: 55 })

/** Why an envelope can't be paid with an order. */
export function envelopeFault(db: Db, { sourceNo = '', amt, fromUserNo }: Record<string, string>) {
  const envelope = envelopeOf(db, sourceNo)
  if (!envelope || fromUserNo !== platformNo) return '红包不存在'
  if (envelope.isPaid) return '红包已支付'
  return toCents(amt!) === envelope.total ? '' : '红包金额已发生变化'
}

/** Money for one that is gone by now, or was paid already, goes back. */
export function openEnvelope(platform: Pick<Platform, 'db' | 'now'>, postId: string, payer: string, amt: number) {
  const envelope = envelopeOf(platform.db, postId)
  if (envelope && !envelope.isPaid && envelope.total === toCents(amt)) envelope.isPaid = true
  else give(platform, '红包退回', payer, toCents(amt))
}

export const envelopes = {
  calls: answering({
    '/usrRedEnvelope/insert'({ form, db, caller }) {
      const { entityId, envelopeType, price, amt, companyNo, userNo } = form
      const owner = companyNo || userNo
      const post = db.posts.find(({ id }) => id === entityId)
      if (!post || post.no !== owner || !caller.owns(owner)) return refuse('动态不存在')
      const qty = Number(form.qty)
      const isFixed = envelopeType === '1'
      const total = isFixed ? toCents(price) * qty : toCents(amt)
      if (!(Number.isInteger(qty) && qty >= 1) || !(total >= 2)) return refuse('红包金额或数量有误')
      if (total < qty) return refuse('每个红包不能少于0.01元')
      const known = envelopeOf(db, entityId)
      if (known?.isPaid) return refuse('该动态已搭载红包')
      // One that was never paid gives way.
      if (known) db.envelopes.splice(db.envelopes.indexOf(known), 1)
      db.envelopes.push({
        ...{ id: `E${entityId}`, postId: entityId, owner, envelopeType: isFixed ? 1 : 2, total, qty },
        ...{ shares: isFixed ? Array<number>(qty).fill(total / qty) : split(total, qty), taken: [], isPaid: false },
      })
      return done({ data: { amt: inYuan(total) } })
    },

    /** Who comes again is told what he has got. */
    '/usrRedEnvelope/receiveRedPackage'({ form, db, platform, caller }) {
      const no = form.companyNo || form.userNo
      const envelope = db.envelopes.find(({ id }) => id === form.id)
      if (!envelope?.isPaid || !caller.owns(no)) return refuse('红包不存在')
      const own = envelope.taken.find(share => share.no === no)
      if (own) return refuse(`你已领取过该红包，获得${inYuan(own.amount).toFixed(2)}元`)
      const amount = envelope.shares.shift()
      if (amount === undefined) return refuse('红包已被领完')
      envelope.taken.push({ no, amount, time: platform.now() })
      give(platform, `${accountOf(db, envelope.owner).name}的红包`, no, amount)
      return done({ amountReceived: inYuan(amount) })
    },
  }),
} satisfies Area
