/** Runs work once the page has nothing better to do. */
export function whenIdle(work: () => void) {
  // Safari has no such callback.
  if ('requestIdleCallback' in globalThis) requestIdleCallback(work, { timeout: 3000 })
  else setTimeout(work, 200)
}
