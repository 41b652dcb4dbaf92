import { onActivated } from 'vue'
import type { PagedList } from '@/ui/lists/usePagedList'
import type { Mark } from './markServices'

/**
 * Reads a list of what the user has marked whenever it is shown, without what he has given up on its own screen: the
 * server may hear of that later.
 */
export function useMarkedList<Row>(list: PagedList<Row>, markOf: (row: Row) => Mark | undefined) {
  function dropGivenUp() {
    for (const row of list.rows.filter(row => markOf(row)?.isGivenUp)) list.remove(row)
  }
  onActivated(async () => {
    dropGivenUp()
    await list.revisit()
    dropGivenUp()
  })
}
