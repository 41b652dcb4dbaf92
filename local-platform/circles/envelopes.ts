import { answering, done, refuse, type Area } from '../platform'
import { accountOf } from '../records/account/accounts'
import { envelopeOf, findEnvelope, give, inYuan, split, toCents } from '../records/circles/envelopes'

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
      const envelope = findEnvelope(db, form.id)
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
