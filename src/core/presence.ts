import { onActivated, onDeactivated, onScopeDispose } from 'vue'
import { useApp } from './app'

/**
 * Runs whenever a screen that was kept is shown again, also in parts that came only once it was shown; with `state`, only
 * if that has changed meanwhile.
 */
export function onReturn(react: () => unknown, state?: () => string | number) {
  let wasLeft = false
  let before: string | number | undefined
  onDeactivated(() => {
    wasLeft = true
    before = state?.()
  })
  onActivated(() => {
    if (wasLeft && (!state || state() !== before)) void react()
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

/**
 * For what has to be read before something opens: each call begins a turn, and gives a function that tells whether the
 * user still waits for it, on this screen and with nothing begun since.
 */
export function useTurns() {
  const isHere = usePresence()
  let newest = 0
  return () => {
    const own = ++newest
    return () => own === newest && isHere()
  }
}

/** Says what has come of a reading, but to nobody who has left the screen meanwhile. */
export function useToast() {
  const { $toast } = useApp()
  const isHere = usePresence()
  return (text: string) => void (isHere() && $toast.show(text))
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
