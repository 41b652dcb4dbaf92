import { shallowReactive } from 'vue'
import type { LayerFlag, Layers } from './layers'

/** All overlays of the root component stand here; App.vue puts them in their order. */
export const overlayLevel = 10_000

/** A box or panel of the root component, driven by one of its services. */
export interface Overlay<Request> {
  isOpen: boolean
  /** What it shows; it keeps the last request while it fades. */
  request?: Request
  open(request: Request): void
  close(): void
  /** It can't be shown: the request ends as by the back key, and the next one is shown anew. */
  giveUp(): void
}

/** The back key closes it, or does what `back` says. */
export function createOverlay<Request>(layers: Layers, flag: LayerFlag, back?: () => void): Overlay<Request> {
  let lower = () => {}

  const overlay: Overlay<Request> = shallowReactive({
    isOpen: false,
    open(request: Request) {
      lower()
      lower = layers.raise(flag, back ?? overlay.close)
      overlay.request = request
      overlay.isOpen = true
    },
    close() {
      lower()
      overlay.isOpen = false
    },
    giveUp() {
      if (overlay.isOpen) (back ?? overlay.close)()
      overlay.request = undefined
    },
  })
  return overlay
}
