import type { Scanner } from '../phone'
import { openOverlay } from './overlay'
import type { StandIn } from './standIn'

const lookDelay = 600

export const createBrowserScanner = (standIn: StandIn): Scanner => ({
  open(reactions) {
    const { code } = standIn
    const timer = code && setTimeout(() => reactions.code(code), lookDelay)
    const close = openOverlay(() => import('./ScannerWindow.vue'), { reactions }, reactions.error)
    return () => {
      // Keeps a code from arriving after the scanner was closed.
      clearTimeout(timer)
      close()
    }
  },
})
