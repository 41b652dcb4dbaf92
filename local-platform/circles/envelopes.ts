/*
 * Attaches an envelope of money to a post, hands out its shares and returns the rest. Inserting
 * fixes all shares in advance but leaves the envelope unpaid, and nobody can receive from it until
 * isPaid is set. Each receiver takes the first remaining share, so what is still in shares is what
 * has not been opened. Closing pays that sum back and removes the envelope. Amounts are kept in
 * cents and turned into yuan for answers.
 */
import { accountNo, answering, done, refuse, type Area, type Platform } from '../platform'
import { accountOf } from '../records/account/accounts'
import { envelopeOf, findEnvelope, inYuan, payOut, toCents } from '../records/circles/envelopes'
import { findPost } from '../records/circles/posts'

/** Shares by chance, none of them empty, to the cent together the total. */
export function drawShares(total: number, qty: number, chance = Math.random) {
  let rest = total
  return Array.from({ length: qty }, (_, at) => {
    const others = qty - at - 1
    // Leaves at least one cent for each later share and caps this one at twice the average. For
    // 100 cents among 7 that is min(94, 28) = 28, and a chance of 0.5 gives 14, leaving 86. The
    // total must be at least qty.
    const most = Math.min(rest - others, Math.floor((2 * rest) / (others + 1)))
    // A chance of 0 would give an empty share, hence the lower bound of 1. The last share takes
    // the whole rest, which makes the sum exact.
    const share = others ? Math.max(1, Math.ceil(chance() * most)) : rest
    rest -= share
    return share
  })
}

/** What nobody has opened goes back to the owner. */
export function closeEnvelope(platform: Platform, postId: string) {
  const { db } = platform
  const envelope = envelopeOf(db, postId)
  if (!envelope) return
  const rest = envelope.shares.reduce((sum, share) => sum + share, 0)
  // An unpaid envelope returns nothing, as no money went into it.
  if (envelope.isPaid && rest) payOut(platform, '红包退回', envelope.owner, rest)
  db.envelopes.splice(db.envelopes.indexOf(envelope), 1)
}

/** Money that a post carries for its readers. */
export const envelopes = {
  calls: answering({
    '/usrRedEnvelope/insert'({ form, db, caller }) {
      const { entityId, envelopeType, price, amt } = form
      const owner = accountNo(form)
      const post = findPost(db, entityId)
      if (!post || post.no !== owner || !caller.owns(owner)) return refuse('动态不存在')
      const qty = Number(form.qty)
      const isFixed = envelopeType === '1'
      const total = isFixed ? toCents(price) * qty : toCents(amt)
      // Written as negations so that NaN from unreadable input is refused too.
      if (!(Number.isInteger(qty) && qty >= 1) || !(total >= 2)) return refuse('红包金额或数量有误')
      if (total < qty) return refuse('每个红包不能少于0.01元')
      const known = envelopeOf(db, entityId)
      if (known?.isPaid) return refuse('该动态已搭载红包')
      // One that was never paid gives way.
      if (known) db.envelopes.splice(db.envelopes.indexOf(known), 1)
      // For fixed shares the total is the price times qty, so the division gives back whole cents.
      const shares = isFixed ? Array<number>(qty).fill(total / qty) : drawShares(total, qty)
      db.envelopes.push({
        id: `E${entityId}`,
        postId: entityId,
        owner,
        envelopeType: isFixed ? 1 : 2,
        total,
        qty,
        shares,
        taken: [],
        isPaid: false,
      })
      return done({ data: { amt: inYuan(total) } })
    },

    /** Who comes again is told what he has got. */
    '/usrRedEnvelope/receiveRedPackage'({ form, db, platform, caller }) {
      const no = accountNo(form)
      const envelope = findEnvelope(db, form.id)
      if (!envelope?.isPaid || !caller.owns(no)) return refuse('红包不存在')
      // Looked up before a share is removed, so coming again doesn't use one up.
      const own = envelope.taken.find(share => share.no === no)
      if (own) return refuse(`你已领取过该红包，获得${inYuan(own.amount).toFixed(2)}元`)
      // Taking the share out keeps it from being given twice or returned later; an empty list
      // yields undefined.
      const amount = envelope.shares.shift()
      if (amount === undefined) return refuse('红包已被领完')
      envelope.taken.push({ no, amount, time: platform.now() })
      payOut(platform, `${accountOf(db, envelope.owner).name}的红包`, no, amount)
      return done({ amountReceived: inYuan(amount) })
    },
  }),
} satisfies Area
