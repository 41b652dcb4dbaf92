import { ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useUnsent } from '@/core/screen'
import type { FormGroup, ValuesOf } from './rows'
import { useRowForm } from './useRowForm'

/** A row with a number is stored already. */
export interface SubRow<Values> {
  id?: string
  values: Values
}

interface SubRowsOptions {
  /** What one row is called, such as "成员". */
  name: string
  /** Takes a stored row from the server, which happens at once. False keeps it. */
  forget: (id: string) => Promise<boolean>
}

/** Rows of a form that are entered on a page of their own; they are never changed, only added and taken out. */
export function useSubRows<const Groups extends readonly FormGroup[]>(
  groups: Groups,
  { name, forget }: SubRowsOptions,
) {
  type Row = SubRow<ValuesOf<Groups>>
  const app = useApp()
  const { attempt } = useBusy()
  const form = useRowForm(groups)
  const rows = shallowRef<readonly Row[]>([])
  const isOpen = ref(false)
  // Also what was typed on their page and is still there, although that was closed.
  useUnsent(() => rows.value.some(({ id }) => id === undefined) || form.isUnsaved())

  function save() {
    // The page still takes a tap while it fades.
    if (!isOpen.value || !form.collect()) return
    rows.value = [...rows.value, { values: { ...form.values } }]
    form.clear()
    isOpen.value = false
  }

  const question = `<div>删除后<span style="color: var(--red)">不可恢复</span>该${name}，确认删除？</div>`
  const isForgotten = async (id: string) => (await app.confirmShowAction({ content: question })) && (await forget(id))

  async function remove(row: Row) {
    if (row.id === undefined || (await isForgotten(row.id))) rows.value = rows.value.filter(other => other !== row)
  }

  return {
    form,
    rows,
    isOpen,
    open: () => (isOpen.value = true),
    save,
    remove: (row: Row) => attempt(() => remove(row), { caption: '' }),
  }
}
