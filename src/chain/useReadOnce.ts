import { proxyRefs, shallowRef } from 'vue'

/** What a list has to know before its first page: read once, and again when that failed or was forgotten. */
export function useReadOnce<Value>(read: () => Promise<Value>) {
  const value = shallowRef<Value>()
  let reading: Promise<Value> | undefined

  async function get() {
    const own = (reading ??= read())
    try {
      const found = await own
      if (own === reading) value.value = found
      return found
    } catch (error) {
      if (own === reading) reading = undefined
      throw error
    }
  }

  function forget() {
    reading = value.value = undefined
  }

  return proxyRefs({ value, get, forget })
}
