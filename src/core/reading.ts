import { onMounted, ref, shallowRef } from 'vue'

/** What a screen reads when it opens. Without an answer, or when that is nothing, it can be asked for again. */
export function useReading<Value>(read: () => Promise<Value | undefined>) {
  const value = shallowRef<Value>()
  const isFailed = ref(false)
  let newest = 0

  async function load() {
    const own = ++newest
    isFailed.value = false
    const found = await read().catch(console.error)
    if (own !== newest) return
    // What stands stays, also when a newer reading fails.
    if (found != null) value.value = found
    isFailed.value = value.value === undefined
  }
  onMounted(load)

  return { value, isFailed, load }
}
