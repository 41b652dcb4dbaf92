import { shallowReactive } from 'vue'
import type { Windows } from '../phone'
import { createFrames } from './frames'
import { openOverlay } from './overlay'

export const browserWindows: Windows = {
  openPage(options) {
    const state = shallowReactive({ shown: !options.hidden })
    const frames = createFrames(options)
    return {
      close: openOverlay(() => import('./PageWindow.vue'), {
        frames: frames.element,
        state,
        bare: options.bare,
        onClose: options.onClose,
      }),
      show: () => void (state.shown = true),
      hide: () => void (state.shown = false),
      back: frames.back,
    }
  },
  playVideo: (address, onBack) => openOverlay(() => import('./VideoWindow.vue'), { address, onBack }),
}
