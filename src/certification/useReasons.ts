import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { escapeHtml } from '@/helpers/escapeHtml'

/** Why something was refused, as markup with one reason a line; empty when nobody says. */
export const reasonLines = (reason: string | null | undefined) =>
  (reason ?? '')
    .split(',,')
    .filter(text => text.trim())
    .map((text, at) => `<div>${at + 1}、${escapeHtml(text)}</div>`)
    .join('')

/** Tells it, if it is known, unless the screen was left meanwhile. */
export function useReasons() {
  const app = useApp()
  const isHere = usePresence()

  return function tellReasons(reason: string | null | undefined) {
    if (isHere()) void app.zarnAlertShow({ content: reasonLines(reason) })
  }
}
