import { accounts } from '../account/accounts'
import { answering, type Area } from '../platform'

/** The purchase teams, their members and salesmen. */
export const purchaseMembers = {
  needs: [accounts],
  calls: answering({}),
} satisfies Area
