import { onActivated } from 'vue'
import { onBeforeRouteLeave, useRoute } from 'vue-router'
import { useApp } from '@/core/app'
import { useRouteName } from '@/core/screen'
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
  const route = useRoute()
  const flag = options.flag ?? `${useRouteName()}Update`
  const isStale = options.isStale ?? (() => storage.get(flag) !== '0')
  const selected = () => JSON.stringify(options.selection?.())
  const area = () => document.querySelector('.screen .scroll')

  let selection: string | undefined
  let isFirst = true

  function loadNow() {
    selection = selected()
    if (!options.isStale) storage.set(flag, 0)
    load()
  }

  function restore() {
    const scroller = area()
    if (scroller) scroller.scrollTop = route.matched[0]!.meta.scroll
  }

  onBeforeRouteLeave((_to, from) => {
    from.matched[0]!.meta.scroll = area()?.scrollTop ?? 0
  })

  onActivated(() => {
    const isBack = !isFirst
    isFirst = false
    if (!isBack) return
    if (isStale() || selected() !== selection) loadNow()
    else restore()
  })

  loadNow()
}
