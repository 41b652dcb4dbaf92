import { shallowReactive } from 'vue'
import type { Windows } from '../phone'
import { createFrames } from './frames'
import { openOverlay } from './overlay'
import VideoWindow from './VideoWindow.vue'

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
  // Films that are kept on the phone are watched without a network.
  playVideo: (address, onBack) => openOverlay(async () => ({ default: VideoWindow }), { address, onBack }),
}
