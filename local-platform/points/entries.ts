/*
 * Lists the points movements of an account that belongs to the caller, newest first if the table
 * is in booking order; for other accounts the page is empty.
 */
import { fmtDate } from '@/helpers/dates'
import { accountNo, answering, page, type Area } from '../platform'
import type { PointsMovement } from '../records/points/entries'

export const pointsEntries = {
  calls: answering({
    '/usrCraftsmanIntegral/query'({ form, db, caller }) {
      const no = accountNo(form)
      const isMeant = ({ integralDate }: PointsMovement) => {
        const date = fmtDate(integralDate)
        // A given date works as a prefix and overrides the range, whose two ends are inclusive and
        // optional.
        if (form.integralDate) return date.startsWith(form.integralDate)
        return (!form.startDate || date >= form.startDate) && (!form.endDate || date <= form.endDate)
      }
      const rows = db.pointsEntries.filter(
        entry =>
          caller.owns(no) &&
          entry.no === no &&
          (!form.integralType || String(entry.integralType) === form.integralType) &&
          isMeant(entry),
      )
      // filter made a new array, so reversing it leaves the table alone.
      return page(rows.reverse(), form)
    },
  }),
} satisfies Area
