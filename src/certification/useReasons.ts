import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { escapeHtml } from '@/helpers/escapeHtml'

/** Why an application was refused, as markup with one reason a line. */
export const reasonLines = (reason: string | null | undefined) =>
  (reason ?? '')
    .split(',,')
    .map((text, at) => `<div>${at + 1}、${escapeHtml(text)}</div>`)
    .join('')

/** Tells it, if there is one, unless the screen was left meanwhile. */
export function useReasons() {
  const app = useApp()
  const isHere = usePresence()

  return function tellReasons(reason: string | null | undefined) {
    if (reason && isHere()) void app.zarnAlertShow({ content: reasonLines(reason) })
  }
}
