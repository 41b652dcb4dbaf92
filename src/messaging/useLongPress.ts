const longEnough = 450

/** Handlers for what also has a menu on a long press; the tap that ends such a press is none. */
export function useLongPress(open: () => void) {
  let start: number | undefined
  let wasLong = false

  return {
    pointerdown() {
      start = performance.now()
      wasLong = false
    },
    pointerup() {
      wasLong = start !== undefined && performance.now() - start >= longEnough
      start = undefined
      if (wasLong) open()
    },
    // The finger scrolls.
    pointercancel: () => (start = undefined),
    contextmenu: (event: Event) => event.preventDefault(),
    clickCapture(event: Event) {
      if (wasLong) event.stopPropagation()
      wasLong = false
    },
  }
}
