import { useApp } from '@/core/app'
import { usePresence } from '@/core/screen'
import { escapeHtml } from '@/helpers/escapeHtml'

/** Says why an application was refused, one reason a line, unless the screen was left meanwhile. */
export function useReasons() {
  const app = useApp()
  const isHere = usePresence()

  return function tellReasons(reason: string | null | undefined) {
    const lines = (reason ?? '').split(',,').map((text, at) => `<div>${at + 1}、${escapeHtml(text)}</div>`)
    if (isHere()) void app.zarnAlertShow({ content: lines.join('') })
  }
}
