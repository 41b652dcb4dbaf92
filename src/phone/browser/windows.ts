import { shallowReactive } from 'vue'
import type { Windows } from '../phone'
import { openOverlay } from './overlay'

export const browserWindows: Windows = {
  openPage(options) {
    const state = shallowReactive({ shown: !options.hidden })
    /** Pages loaded that the window's own history can leave. */
    let depth = -1
    let isGoingBack = false

    function onLoad(address: string) {
      if (!isGoingBack) depth++
      isGoingBack = false
      options.onLoad?.(address)
    }

    return {
      close: openOverlay(() => import('./PageWindow.vue'), { options, state, onLoad }),
      show: () => void (state.shown = true),
      hide: () => void (state.shown = false),
      back() {
        if (depth < 1) return false
        depth--
        isGoingBack = true
        history.back()
        return true
      },
    }
  },
  playVideo: (address, onBack) => openOverlay(() => import('./VideoWindow.vue'), { address, onBack }),
}
