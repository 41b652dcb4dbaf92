/*
 * Replaces `db.visits` with generated visits to three owners, whose visitors are taken in turn
 * from the people and companies in the database, leaving out the first three of each.
 */
import type { Seed } from '../../platform'
import type { Visit } from '../../records/messaging/visits'
import { day } from '../../times'
import { strangers } from './strangers'

export const visits = {
  needs: [strangers],
  seed(db, clock) {
    const now = clock.now()
    const midnight = new Date(now).setHours(0, 0, 0, 0)
    const visitors = [
      ...db.people.slice(3).map(each => each.craftsmanId),
      ...db.companies.slice(3).map(each => each.companyId),
    ]
    // Index 0 is the newest and has the highest id. Today's visits divide the time since midnight
    // evenly, 6 of them at 1/7 to 6/7 of the way back; the rest go back from midnight by 0.37 day
    // each.
    const seedVisits = (owner: string, today: number, total: number, step: number): Visit[] =>
      Array.from({ length: total }, (_, index) => ({
        id: `${owner}-${total - index}`,
        owner,
        userId: visitors[(index * step) % visitors.length]!,
        time:
          index < today
            ? now - ((index + 1) * (now - midnight)) / (today + 1)
            : midnight - (index - today + 1) * 0.37 * day,
      }))
    db.visits = [...seedVisits('1001', 6, 84, 7), ...seedVisits('1002', 2, 19, 5), ...seedVisits('2001', 23, 168, 11)]
  },
} satisfies Seed
