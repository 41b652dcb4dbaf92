/*
 * Starts the database with an empty list of reports.
 */
import type { Seed } from '../../platform'

export const reports = {
  seed: db => void (db.reports = []),
} satisfies Seed
