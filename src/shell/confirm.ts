import { useApp } from './app'
import { useScreen } from './screen'
import type { ConfirmRequest } from './services'

/** Asks in the confirm dialog: true for its right button, false for the left one. */
export function useConfirm() {
  const app = useApp()
  let settle: ((isConfirmed: boolean) => void) | undefined
  useScreen({
    confirmConfirmAction: () => settle?.(true),
    confirmCancelsAction: () => settle?.(false),
  })
  return function confirm(question: ConfirmRequest) {
    app.confirmShowAction({ ...question, isCancels: true })
    return new Promise<boolean>(resolve => (settle = resolve))
  }
}
