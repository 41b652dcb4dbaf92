import { onActivated, onDeactivated, onScopeDispose } from 'vue'

/**
 * Runs whenever a screen that was kept is shown again, also in parts that came only once it was shown. With `deeds`, how
 * often the user has done something, only if he has done it meanwhile.
 */
export function onReturn(react: () => unknown, deeds?: () => number) {
  let wasLeft = false
  let before: number | undefined
  onDeactivated(() => {
    wasLeft = true
    before = deeds?.()
  })
  onActivated(() => {
    if (wasLeft && (!deeds || deeds() !== before)) void react()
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
