/*
 * Starts the database with an empty cart.
 */
import type { Seed } from '../../platform'

export const carts = {
  seed(db) {
    db.cart = []
  },
} satisfies Seed
