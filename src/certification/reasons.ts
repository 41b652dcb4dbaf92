import type { App } from '@/core/app'
import { escapeHtml } from '@/helpers/escapeHtml'

/** Says why an application was refused, one reason a line. */
export function tellReasons(app: App, reason: string | null | undefined) {
  const lines = (reason ?? '').split(',,').map((text, at) => `<div>${at + 1}、${escapeHtml(text)}</div>`)
  void app.zarnAlertShow({ content: lines.join('') })
}
