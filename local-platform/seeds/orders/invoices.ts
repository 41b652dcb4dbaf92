/*
 * Starts the database with an empty list of invoices.
 */
import type { Seed } from '../../platform'

export const invoices = {
  seed(db) {
    db.invoices = []
  },
} satisfies Seed
