import { contentOf } from '@/core/deed'
import type { SiteRow } from './content'

/**
 * The rows of a list as the server has them now, but for those that were changed here since they were read. One of these
 * that others have deleted becomes a new row.
 */
export function mergeRows(own: SiteRow[], read: SiteRow[], now: SiteRow[]) {
  const known = new Set(read.map(contentOf))
  const changed = own.filter(row => !known.has(contentOf(row)))
  const stored = now.map(row => changed.find(({ id }) => id === row.id) ?? row)
  const others = changed.filter(row => !stored.includes(row))
  for (const row of others) delete row.id
  return [...stored, ...others]
}
