import { safeMarkup } from '../safeMarkup'

/**
 * Formatted text as the editor takes it. That would drop tags that centre, and the styles and named colours of fonts:
 * these get a tag inside that says the same and that it knows.
 */
export function editable(markup: string) {
  // The editor takes blanks of no width away later, which would count as the user's own change.
  const content = safeMarkup(markup.replaceAll('\u200B', ''), /^(display|height|margin|max-width)/)
  for (const old of content.querySelectorAll<HTMLElement>('center, font')) {
    const isFont = old.matches('font')
    const known = document.createElement(isFont ? 'span' : 'div')
    known.style.cssText = isFont ? `color:${old.getAttribute('color')};${old.style.cssText}` : 'text-align:center'
    known.append(...old.childNodes)
    old.append(known)
  }
  // Empty lines take no room where the text is read, but would in the editor.
  for (const line of content.querySelectorAll('p:empty')) line.remove()
  // The user can write on below a list or a table.
  if (content.lastElementChild?.matches('ul, ol, table')) content.append(document.createElement('p'))
  return content
}
