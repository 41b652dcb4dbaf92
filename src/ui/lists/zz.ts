/*
 * Ties the row type that `usePagedList` infers to what `load` gives: the annotated constants
 * compile only if a first row has that field with that type.
 */
import { useApp } from '@/shell/app'
import type { Reply } from '@/shell/reply'
import { ref } from 'vue'
import { usePagedList } from './usePagedList'
interface Demand { id: number; materialName: string }
const app = useApp()
const searchText = ref('')
const list = usePagedList({
  form: () => ({ searchText: searchText.value }),
  load: form => app.post<Reply<Demand>>('/userPurchaseOrders/query', form),
})
export const a: string = list.rows[0]!.materialName
const b = usePagedList({
  key: 'materialName',
  // The rows take a new shape here, so `n` comes from this mapping, not from the reply.
  load: async ({ page }) => (await app.post<Reply<Demand>>('/x', { page })).rows?.map(r => ({ materialName: r.materialName, n: 1 })),
  answered: (answer, page) => console.info(answer?.length, page),
})
export const c: number = b.rows[0]!.n
b.update(b.rows[0]!, { n: 2 })
const d = usePagedList({
  key: row => row.materialName,
  load: async ({ page }) => app.post<Demand[]>('/x', { page }),
})
export const e: number = d.rows[0]!.id
/**
 * With `key` after `load`, the unannotated `row` must still be typed as `Demand`.
 */
const f = usePagedList({
  load: async ({ page }) => app.post<Demand[]>('/x', { page }),
  key: row => row.materialName,
})
export const g: number = f.rows[0]!.id
