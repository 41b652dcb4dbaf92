/*
 * Starts rightUses as an empty list; memberships must come first.
 */
import type { Seed } from '../../platform'
import { memberships } from '../wallet/memberships'

export const memberRights = {
  needs: [memberships],
  seed(db) {
    db.rightUses = []
  },
} satisfies Seed
