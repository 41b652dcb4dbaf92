import { watch } from 'vue'
import { useApp } from './app'
import { useReading } from './reading'
import type { StorageKeys } from './storage'

/** What a home showed on the last visit: it stands until the server has answered anew. */
export function useLastVisit(key: keyof StorageKeys) {
  const { storage } = useApp()
  const shown = storage.recall<Record<string, unknown>>(key) ?? {}

  const recall = <Content>(part: string) => shown[part] as Content | undefined
  function keep(part: string, content: unknown) {
    shown[part] = content
    storage.set(key, JSON.stringify(shown))
  }

  return {
    recall,
    keep,
    /** A part that is read by itself. */
    read<Content>(part: string, read: () => Promise<Content | null | undefined>) {
      const reading = useReading(read)
      reading.value.value = recall(part)
      watch(reading.value, content => keep(part, content))
      return reading
    },
  }
}
