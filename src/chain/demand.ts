import { escapeHtml } from '@/helpers/escapeHtml'
import { parseMarkup } from '@/helpers/markup'

/** A stored document: "size_token_name", where the name may hold more of these signs. */
export function readAnnex(annex?: string | null) {
  const [size = '', , ...name] = (annex ?? '').split('_')
  return { size, name: name.join('_'), suffix: suffixOf(annex ?? '') }
}

/** A further file of a demand: "size_name". */
export function readFileName(stored: string) {
  const at = stored.indexOf('_')
  const name = stored.slice(at + 1)
  return { size: stored.slice(0, Math.max(0, at)), name, suffix: suffixOf(name) }
}

const suffixOf = (name: string) => (name.includes('.') ? name.slice(name.lastIndexOf('.')) : '')

/** The lines of a description, which is stored with a block for each. */
export function linesOf(markup?: string | null) {
  const body = parseMarkup(markup ?? '')
  for (const hidden of body.querySelectorAll('script, style')) hidden.remove()
  for (const end of body.querySelectorAll('br')) end.replaceWith(end.nextSibling ? '\n' : '')
  for (const block of body.querySelectorAll('div, p')) block.prepend('\n')
  return (body.textContent ?? '').replace(/^\n/, '')
}

export const markupOf = (lines: string) =>
  lines
    .split(/\r?\n/)
    .map(line => `<div>${escapeHtml(line) || '<br>'}</div>`)
    .join('')

/** The part of a class path below the industry that it belongs to. */
export const classBelow = (path: string) => path.trim().split(' ').slice(2).join(' ') || path.trim()
