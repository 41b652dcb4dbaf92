import { accounts } from '../account/accounts'
import { answering, type Area } from '../platform'

/** Who has brought in whom, and what each of them has earned by it. */
export const referrals = {
  needs: [accounts],
  calls: answering({}),
} satisfies Area
