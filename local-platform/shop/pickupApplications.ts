/*
 * Takes applications of persons to run a pick-up point and decides on them. An application waits
 * in review until reviewPickupPoints passes or refuses it, and only a refused one can be sent
 * again, which reuses the same record.
 */
import { answering, done, newNumber, refuse, type Area, type Call, type Db } from '../platform'
import { findPerson } from '../records/account/accounts'
import { applicationStates } from '../reviews'

const { refused, inReview, passed } = applicationStates

const pointOf = (db: Db, no: string) => db.pickupPoints.find(({ usrNo }) => usrNo === no)

/** Decides on the applications of one person, or on all. */
export function reviewPickupPoints({ form, db }: Call) {
  // Only applications in review are taken, so a decision once made isn't overturned by a later
  // run. An empty ownerNo selects everybody's.
  const waiting = db.pickupPoints.filter(
    ({ authenticationState, usrNo }) => authenticationState === inReview && (!form.ownerNo || usrNo === form.ownerNo),
  )
  for (const point of waiting) {
    // A cause refuses all the selected applications with that same reason; without one they pass
    // and their state becomes 'T'.
    if (form.cause) Object.assign(point, { authenticationState: refused, causeOfFailure: form.cause })
    else Object.assign(point, { authenticationState: passed, state: 'T' })
  }
  return waiting.length
}

export const pickupApplications = {
  calls: answering({
    '/usrPickupPoint/selectUsrPickupPointState'({ form, db }) {
      if (!findPerson(db, form.usrNo)) return refuse('用户不存在')
      return done({ data: pointOf(db, form.usrNo) ?? null })
    },
    '/usrPickupPoint/insert'({ form, db, platform, uploads, caller }) {
      const { id, usrNo, shopName, shopCode, shopAddrs, lng, lat } = form
      if (usrNo !== caller.craftsmanId || findPerson(db, usrNo)?.auditState !== '1') return refuse('请先通过实名认证')
      const known = pointOf(db, usrNo)
      // A first application has to carry an empty id, a repeated one the id of the refused record.
      if ((known?.id ?? '') !== id || (known && known.authenticationState !== refused)) return refuse('请勿重复申请')
      // Number() gives 0 or NaN for a missing or unreadable coordinate, and either makes the form
      // incomplete.
      const isComplete = shopName && shopName.length <= 15 && shopCode && shopAddrs && Number(lng) && Number(lat)
      if (!isComplete || !uploads('shop_image').length) return refuse('资料不完整')
      const application = {
        usrNo,
        shopName,
        shopCode,
        shopAddrs,
        lng,
        lat,
        shopImage: platform.files.save('durazad/usrPickupPoint/image', uploads('shop_image')),
        authenticationState: inReview,
        causeOfFailure: undefined,
        state: 'F',
      } as const
      // The undefined causeOfFailure overwrites the reason of the earlier refusal, which would
      // otherwise stay on the new application.
      if (known) Object.assign(known, application)
      else db.pickupPoints.push({ id: String(newNumber(db)), ...application })
      return done()
    },
  }),
} satisfies Area
