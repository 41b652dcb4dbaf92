import { shallowRef } from 'vue'
import { useDataPicker, type PickerNode } from './useDataPicker'

/** A filter by a path in a tree, such as a region; choosing nothing takes it away. */
export function useTreeFilter(
  title: string,
  load: () => Promise<readonly PickerNode[]>,
  changed: () => unknown,
  whenEmpty?: string,
) {
  const pick = useDataPicker()
  const path = shallowRef<string[]>([])

  async function choose() {
    const chosen = await pick(await load(), { title, start: path.value.join(' '), confirm: true, whenEmpty })
    if (!chosen) return
    path.value = chosen.map(({ text }) => text)
    changed()
  }

  return { path, choose }
}
