import { onBeforeMount, ref, shallowRef } from 'vue'
import { useUnread } from './unread'

/**
 * What a screen reads when it opens. Without an answer, or when that is nothing, it can be asked for again; when the
 * answer got lost, the page offers to.
 */
export function useReading<Value>(read: () => Promise<Value | null | undefined>) {
  const value = shallowRef<Value>()
  const isReading = ref(false)
  const isFailed = ref(false)
  let newest: ReturnType<typeof read> | undefined
  const unread = useUnread()

  async function load() {
    const own = (newest = read())
    isReading.value = true
    isFailed.value = false
    unread.note(load)
    let cause: unknown
    const found = await own.catch((error: unknown) => console.error((cause = error)))
    if (own !== newest) return
    // What stands stays, also when a newer reading fails.
    if (found != null) value.value = found
    isReading.value = false
    isFailed.value = value.value === undefined
    if (isFailed.value) unread.note(load, cause)
  }

  /** For another subject than before: what stands goes at once. */
  function renew() {
    value.value = undefined
    return load()
  }

  onBeforeMount(() => void (isReading.value || load()))

  function want() {
    if (value.value === undefined && !isReading.value) void load()
    return value.value
  }

  async function need(): Promise<Value> {
    const found = want() === undefined || isReading.value ? await newest : value.value
    if (found == null) throw new Error('Nothing was found')
    return found
  }

  return {
    value,
    isReading,
    isFailed,
    load,
    renew,
    /** What is known by now; when that is nothing, a new reading begins, so that the next tap finds it. */
    want,
    /** Waits for a reading that is under way; rejects when there is nothing. */
    need,
    /** The same for what another phone may have changed since. */
    needNow() {
      void load()
      return need()
    },
  }
}
