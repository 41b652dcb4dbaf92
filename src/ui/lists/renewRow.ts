import type { PagedList } from './usePagedList'

/** Finds out what has become of a row whose change got no answer. The list stays where it is. */
export async function renewRow<Row>(list: PagedList<Row>, row: Row) {
  try {
    const found = await list.find(row)
    // The user may have changed it meanwhile.
    if (!list.rows.includes(row)) return
    if (found) list.update(row, found)
    else list.remove(row)
  } catch (error) {
    console.error(error)
  }
}
