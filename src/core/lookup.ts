import { ref, shallowRef } from 'vue'

/** Reads at once what a screen needs to know; what couldn't be read is read again when it is wanted. */
export function useLookup<Value>(read: () => Promise<Value | undefined>) {
  const value = shallowRef<Value>()
  const isReading = ref(false)

  async function load() {
    if (isReading.value) return
    isReading.value = true
    value.value = (await read().catch(console.error)) ?? undefined
    isReading.value = false
  }
  void load()

  return {
    value,
    isReading,
    /** What is known by now; when that is nothing, a new read begins, so that the next tap finds it. */
    want() {
      if (value.value === undefined) void load()
      return value.value
    },
  }
}
