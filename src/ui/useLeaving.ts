import { onScopeDispose } from 'vue'

/** Runs once a field has been left, late enough for a tap on the button beside it to arrive first. */
export function useLeaving(left: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const stay = () => clearTimeout(timer)
  onScopeDispose(stay)
  return {
    stay,
    leave() {
      stay()
      timer = setTimeout(left, 500)
    },
  }
}
