/*
 * Starts with no factory orders marked as seen.
 */
import type { Seed } from '../../platform'
import { orders } from './orders'

export const orderLists = {
  needs: [orders],
  seed(db) {
    db.factoryOrdersSeen = {}
  },
} satisfies Seed
