import { watch } from 'vue'
import { painted } from '@/helpers/painted'
import { useApp } from './app'
import { useReading } from './reading'
import type { StorageKeys } from './storage'

export type LastVisit = ReturnType<typeof useLastVisit>

/** What a home showed on the last visit: it stands until the server has answered anew. */
export function useLastVisit(key: keyof StorageKeys) {
  const { storage } = useApp()
  const known = storage.recall<Record<string, unknown>>(key)
  const shown = known ?? {}
  /** Each request costs a phone some milliseconds: what is known is painted before the server is asked. */
  const isShown = known ? painted() : Promise.resolve()

  const recall = <Content>(part: string) => shown[part] as Content | undefined
  function keep(part: string, content: unknown) {
    shown[part] = content
    storage.set(key, JSON.stringify(shown))
  }

  return {
    recall,
    keep,
    isShown,
    /** A part that is read by itself. `isUsual`: whether what it shows is what the next visit begins with. */
    read<Content>(part: string, read: () => Promise<Content | null | undefined>, isUsual = () => true) {
      const reading = useReading(() => isShown.then(read))
      reading.value.value = recall(part)
      watch(reading.value, content => isUsual() && keep(part, content))
      return reading
    },
  }
}
