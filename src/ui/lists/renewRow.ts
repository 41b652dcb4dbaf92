import type { PagedList } from './usePagedList'

/**
 * Finds out what has become of a row whose change got no answer, or was refused: another phone may have been faster. The
 * list stays where it is.
 */
export async function renewRow<Row>(list: PagedList<Row>, row: Row) {
  const shown = () => list.rows.find(other => list.keyOf(other) === list.keyOf(row))
  const before = shown()
  try {
    const found = await list.find(row)
    // The user may have changed it meanwhile.
    if (shown() !== before) return
    if (found) list.update(row, found)
    else list.remove(row)
  } catch (error) {
    console.error(error)
  }
}
