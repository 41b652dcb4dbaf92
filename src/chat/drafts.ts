import { customRef } from 'vue'
import type { AppStorage } from '@/core/storage'

/** What the user has begun to write, by conversation; it outlives a reload. */
export function createDrafts(storage: AppStorage, key: `chatDrafts${string}`) {
  const texts = storage.recall<Record<string, string>>(key) ?? {}

  function write(chatNo: string, text: string) {
    if (text) texts[chatNo] = text
    else delete texts[chatNo]
    if (Object.keys(texts).length) storage.set(key, JSON.stringify(texts))
    else storage.remove(key)
  }

  return (chatNo: string) =>
    customRef<string>((track, trigger) => ({
      get() {
        track()
        return texts[chatNo] ?? ''
      },
      set(text) {
        write(chatNo, text)
        trigger()
      },
    }))
}
