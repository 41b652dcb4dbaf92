import { proxyRefs, ref, shallowRef } from 'vue'
import { useUnread } from '@/core/unread'
import type { LoadState } from '@/ui/lists/usePagedList'

interface BatchOptions<Row> {
  load: (page: number) => Promise<Row[]>
  /** Rows that aren't shown; a page without any other is followed by the next. */
  isHidden?: (row: Row) => boolean
}

export type Batches<Row extends object> = ReturnType<typeof useBatches<Row>>

/** Rows shown one page at a time; after the last page comes the first again. */
export function useBatches<Row extends object>({ load, isHidden = () => false }: BatchOptions<Row>) {
  const rows = shallowRef<Row[]>([])
  const loadState = ref<LoadState>('')
  let newestRequest = 0
  let nextPage = 1

  /** The first page from this one on that has something to show, and the one after it. */
  async function find(page: number): Promise<{ found: Row[]; next: number }> {
    const answered = await load(page)
    const found = answered.filter(row => !isHidden(row))
    return answered.length && !found.length ? find(page + 1) : { found, next: page + 1 }
  }

  async function show(page: number) {
    const request = ++newestRequest
    loadState.value = 'loading-img'
    try {
      let { found, next } = await find(page)
      if (!found.length && page > 1) ({ found, next } = await find(1))
      if (request !== newestRequest) return
      rows.value = found
      nextPage = next
      loadState.value = found.length ? '' : 'nodata'
    } catch (error) {
      if (request !== newestRequest) return
      loadState.value = rows.value.length ? '' : 'failed'
      throw error
    }
  }

  const { tryRead } = useUnread()
  const showFirst = () => show(1)

  return proxyRefs({
    rows,
    loadState,
    /** Shows the first page of another search. */
    restart() {
      rows.value = []
      void tryRead(showFirst)
    },
    /** Exchanges the rows, unless others are on their way. */
    async next() {
      if (loadState.value !== 'loading-img') await show(nextPage)
    },
  })
}
