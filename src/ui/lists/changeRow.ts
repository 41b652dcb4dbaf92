import { isDone, type Reply } from '@/core/reply'
import { renewRow } from './renewRow'
import type { PagedList } from './usePagedList'

/** Has the server change a row, then shows it like that. */
export async function changeRow<Row>(
  list: PagedList<Row>,
  row: Row,
  changes: Partial<Row>,
  send: () => Promise<Reply>,
) {
  const answer = await send()
  if (isDone(answer)) {
    list.update(row, changes)
    void list.revisit()
  } else void renewRow(list, row)
  return answer
}
