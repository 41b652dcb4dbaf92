import { onActivated } from 'vue'
import { useApp } from '@/core/app'
import { useOwnScreen } from '@/core/screen'
import type { StorageKeys } from '@/core/storage'

export interface KeptScreenOptions {
  /** What the screen was opened for; when it has changed, the screen loads anew. */
  selection?: () => unknown
  /** The key by which other screens ask for a reload, in place of the screen's name + "Update". */
  flag?: keyof StorageKeys
  /** In place of the flag. */
  isStale?: () => boolean
}

/**
 * Loads at once and, when a kept-alive screen is shown again, only if another screen asked for it or the selection has
 * changed; otherwise the screen stands where it was left.
 */
export function useKeptScreen(load: () => unknown, options: KeptScreenOptions = {}) {
  const { storage } = useApp()
  const screen = useOwnScreen()
  const flag = options.flag ?? (`${screen.name}Update` as const)
  const isStale = options.isStale ?? (() => storage.get(flag) !== '0')
  const selected = () => JSON.stringify(options.selection?.())

  let selection: string | undefined
  let isFirst = true

  function loadNow() {
    selection = selected()
    if (!options.isStale) storage.set(flag, 0)
    screen.startOver()
    load()
  }

  onActivated(() => {
    const isBack = !isFirst
    isFirst = false
    if (isBack && (isStale() || selected() !== selection)) loadNow()
  })

  loadNow()
}
