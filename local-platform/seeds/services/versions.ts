/*
 * Sets the single version record to fixed starting values.
 */
import type { Seed } from '../../platform'

export const versions = {
  seed(db) {
    db.version = { childVersions: '1.0.0', cacheState: 'F' }
  },
} satisfies Seed
