/*
 * Stores only the keys of chosen rows and derives `chosen` and `hasAll` from them and the current
 * `rows()`. A key whose row has left the list stays stored but no longer counts as chosen.
 * Switching managing on or off empties the keys unless `stays` is set.
 */
import { computed, proxyRefs, ref } from 'vue'

/** The rows of a list that are chosen while it is managed. With `stays` they are still chosen the next time. */
export function useSelection<Row>(
  rows: () => readonly Row[],
  keyOf: (row: Row) => PropertyKey,
  { stays = false } = {},
) {
  const isManaging = ref(false)
  const keys = ref<PropertyKey[]>([])
  const has = (row: Row) => keys.value.includes(keyOf(row))
  const chosen = computed(() => rows().filter(has))
  const hasRows = computed(() => rows().length > 0)
  // Without `hasRows` an empty list would count as fully chosen, since 0 === 0.
  const hasAll = computed(() => hasRows.value && chosen.value.length === rows().length)

  return proxyRefs({
    isManaging,
    chosen,
    hasRows,
    hasAll,
    has,
    manage(isOn: boolean) {
      isManaging.value = isOn
      if (!stays) keys.value = []
    },
    toggle(row: Row) {
      const key = keyOf(row)
      keys.value = has(row) ? keys.value.filter(other => other !== key) : [...keys.value, key]
    },
    toggleAll: () => void (keys.value = hasAll.value ? [] : rows().map(keyOf)),
  })
}

export type Selection = Pick<
  ReturnType<typeof useSelection>,
  'isManaging' | 'chosen' | 'hasRows' | 'hasAll' | 'manage' | 'toggleAll'
>
