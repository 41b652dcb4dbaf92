/*
 * Opens pages and films as overlays and hands back the functions that steer them. A page's window
 * shares one reactive state with its caller, so `show`, `hide` and each load reach the mounted
 * component without mounting it anew.
 */
import { shallowReactive } from 'vue'
import type { Windows } from '../phone'
import { pressBack } from './backKey'
import { createFrames } from './frames'
import { openOverlay } from './overlay'
import VideoWindow from './VideoWindow.vue'

export const browserWindows: Windows = {
  openPage(options) {
    const state = shallowReactive({ shown: !options.hidden, isForeign: false, isLoaded: false })
    const frames = createFrames({
      ...options,
      onLoad(address) {
        // An empty address means that the page's own can't be known; it still counts as loaded.
        Object.assign(state, { isForeign: !address, isLoaded: true })
        options.onLoad?.(address)
      },
    })
    return {
      close: openOverlay(
        () => import('./PageWindow.vue'),
        { frames: frames.element, state, bare: options.bare, onClose: options.onClose },
        options.onClose ?? pressBack,
      ),
      show: () => void (state.shown = true),
      hide: () => void (state.shown = false),
      back: frames.back,
    }
  },
  // Films that are kept on the phone are watched without a network.
  playVideo(address, onBack, start = 0) {
    // Follows the player's reports, so closing before the first one gives `start` back.
    let place = start
    const onPlace = (second: number) => (place = second)
    const close = openOverlay(async () => ({ default: VideoWindow }), { address, start, onBack, onPlace }, onBack)
    return () => {
      close()
      return place
    }
  },
}
