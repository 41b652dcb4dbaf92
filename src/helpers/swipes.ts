/** Keeps a sideways move: a browser takes a quick one for scrolling, and the next tap for the end of that. */
export function keepSwipe(event: TouchEvent, right: number, down: number) {
  if (Math.abs(right) > Math.abs(down) && event.cancelable) event.preventDefault()
}
