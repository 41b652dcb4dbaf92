import { watch } from 'vue'
import { useApp } from './app'
import { useScreen } from './screen'
import type { ConfirmRequest, HintRequest } from './services'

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

/** Tells something and waits until the user has closed it; nothing follows once the screen is gone. */
export function useNotice() {
  const app = useApp()
  let settle = () => {}
  watch(
    () => app.hintBox.isOpen,
    isOpen => isOpen || settle(),
  )
  return function notify(hint: HintRequest) {
    app.zarnHintShow(hint)
    return new Promise<void>(resolve => (settle = resolve))
  }
}
