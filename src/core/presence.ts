import { onActivated, onDeactivated, onScopeDispose } from 'vue'

/** Runs whenever a screen that was kept is shown again, also in parts that came only once it was shown. */
export function onReturn(react: () => unknown) {
  let wasLeft = false
  onDeactivated(() => (wasLeft = true))
  onActivated(() => {
    if (wasLeft) void react()
    wasLeft = false
  })
}

/** Tells whether the user is still on this screen: an answer that comes later has nothing to say. */
export function usePresence() {
  let isHere = true
  onActivated(() => (isHere = true))
  onDeactivated(() => (isHere = false))
  onScopeDispose(() => (isHere = false))
  return () => isHere
}

/** Runs work after a while, unless the screen was left before. */
export function useLater() {
  let timer: ReturnType<typeof setTimeout> | undefined
  const cancel = () => clearTimeout(timer)
  onDeactivated(cancel)
  onScopeDispose(cancel)
  return (delay: number, work: () => void) => {
    cancel()
    timer = setTimeout(work, delay)
  }
}
