import { watch } from 'vue'
import { escapeHtml } from '@/ui/escapeHtml'
import { useApp, type App } from './app'
import { useScreen } from './screen'
import type { ConfirmRequest, HintRequest } from './services'

/** Asks in the confirm dialog: true for its right button, false for every other way to close it. */
export function useConfirm() {
  const app = useApp()
  let settle = (_isConfirmed: boolean) => {}
  useScreen({ confirmConfirmAction: () => settle(true) })
  watch(
    () => app.confirmBox.isOpen,
    isOpen => isOpen || settle(false),
  )
  return function confirm(question: ConfirmRequest) {
    app.confirmShowAction(question)
    return new Promise<boolean>(resolve => (settle = resolve))
  }
}

/** Tells something and waits until the user has closed it; nothing follows once the screen is gone. */
export function useHint() {
  const app = useApp()
  let settle = () => {}
  watch(
    () => app.hintBox.isOpen,
    isOpen => isOpen || settle(),
  )
  return function tell(hint: HintRequest) {
    app.zarnHintShow(hint)
    return new Promise<void>(resolve => (settle = resolve))
  }
}

/** Shows a plain text in the hint box. */
export const showHint = (app: App, text: string) => app.zarnHintShow({ content: `<div>${escapeHtml(text)}</div>` })
