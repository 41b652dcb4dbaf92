import type { App } from '@/core/app'
import { isDone, type Reply } from '@/core/reply'
import type { PagedList } from './usePagedList'

/** Has the server delete a row, then takes it out of its list; one that stays is shown as the server has it by now. */
export async function deleteRow<Row>(app: App, list: PagedList<Row>, row: Row, send: () => Promise<Reply>) {
  const answer = await app.deleteRecord({
    name: `${String(list.keyOf(row))} in ${app.screen.value?.name}`,
    async isThere() {
      const found = await list.find(row)
      if (found) list.update(row, found)
      return found
    },
    send,
  })
  if (isDone(answer)) list.remove(row)
  return answer
}
