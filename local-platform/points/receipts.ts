/*
 * Shows the sender of a red envelope who took a share and how much, along with totals in yuan.
 */
import { sumOf } from '@/helpers/money'
import { answering, page, type Area } from '../platform'
import { findCompany, seenPerson } from '../records/account/accounts'
import { findEnvelope, inYuan } from '../records/circles/envelopes'

export const receipts = {
  calls: answering({
    /** Only the sender may read it. */
    '/usrRedEnvelopeItem/query'({ form, db, caller }) {
      const envelope = findEnvelope(db, form.envelopeId)
      // An unknown envelope has no owner to match the form's text, so it gets the same empty
      // answer as a stranger's.
      if (envelope?.owner !== form.fromUsrId || !caller.owns(form.fromUsrId)) return {}
      const { taken, qty, total } = envelope
      // Latest takers first; toReversed copies, so the envelope keeps its own order.
      const records = page(taken.toReversed(), form).rows.map(({ no, amount, time }) => ({
        id: `${envelope.id}-${no}`,
        receiveUsrNo: no,
        receiveDate: time,
        amountReceived: inYuan(amount),
        usrCompany: findCompany(db, no) ?? null,
        usrCraftsman: seenPerson(db, no) ?? null,
      }))
      // Adds up what has been taken so far, just as remainingQty counts the takers.
      const remainingPrice = sumOf(...taken.map(({ amount }) => inYuan(amount)))
      return {
        typeList: [{ qty, amt: inYuan(total), remainingQty: taken.length, remainingPrice }],
        mainPageList: { records },
      }
    },
  }),
} satisfies Area
