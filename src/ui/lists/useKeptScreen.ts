import { onActivated } from 'vue'
import { useApp } from '@/core/app'
import { useOwnScreen } from '@/core/screen'

export interface KeptScreenOptions {
  /** What the screen was opened for; when it has changed, the screen loads anew. */
  selection?: () => unknown
  /** Other screens may ask for a reload, by the key screen's name + "Update". */
  hasFlag?: boolean
  /** Asked each time that the screen is shown again. */
  isStale?: () => boolean
  /** Runs when the screen is shown again as it was left. */
  revisit?: () => unknown
}

/**
 * Loads at once and, when a kept-alive screen is shown again, only if another screen asked for it or the selection has
 * changed; otherwise the screen stands where it was left.
 */
export function useKeptScreen(load: () => unknown, options: KeptScreenOptions = {}) {
  const { storage } = useApp()
  const screen = useOwnScreen()
  const flag = `${screen.name}Update` as const
  const isStale = () => options.isStale?.() || (options.hasFlag && storage.get(flag) !== '0')
  const selected = () => JSON.stringify(options.selection?.())

  let selection: string | undefined
  let isFirst = true

  function loadNow() {
    selection = selected()
    if (options.hasFlag) storage.set(flag, 0)
    screen.startOver()
    load()
  }

  onActivated(() => {
    const isBack = !isFirst
    isFirst = false
    if (!isBack) return
    if (isStale() || selected() !== selection) loadNow()
    else options.revisit?.()
  })

  loadNow()
}
