/*
 * Starts the record of cash-out codes empty, once accounts and sign-in are seeded.
 */
import type { Seed } from '../../platform'
import { accounts } from '../account/accounts'
import { signIn } from '../account/signIn'

export const cashOut = {
  needs: [accounts, signIn],
  seed(db) {
    db.cashOutCodes = {}
  },
} satisfies Seed
