import type { App } from '@/core/app'
import { isDone, type Reply } from '@/core/reply'
import { renewRow } from './renewRow'
import type { PagedList } from './usePagedList'

/** Has the server delete a row, then takes it out of its list. After a lost answer the list tells whether it is gone. */
export async function deleteRow<Row>(app: App, list: PagedList<Row>, row: Row, send: () => Promise<Reply>) {
  const answer = await app.deleteRecord({
    name: `${String(list.keyOf(row))} in ${app.screen.value?.name}`,
    isThere: async () => (await list.find(row)) !== undefined,
    send,
  })
  if (isDone(answer)) list.remove(row)
  else void renewRow(list, row)
  return answer
}
