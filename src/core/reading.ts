import { onMounted, ref, shallowRef } from 'vue'

/** What a screen reads when it opens. Without an answer, or when that is nothing, it can be asked for again. */
export function useReading<Value>(read: () => Promise<Value | undefined>) {
  const value = shallowRef<Value>()
  const isFailed = ref(false)

  async function load() {
    isFailed.value = false
    value.value = (await read().catch(console.error)) ?? undefined
    isFailed.value = value.value === undefined
  }
  onMounted(load)

  return { value, isFailed, load }
}
