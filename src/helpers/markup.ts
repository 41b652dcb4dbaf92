/** Browsers open these again in each later paragraph, until they are closed. */
const formats = 'a b big code em font i nobr s small strike strong tt u'.split(' ')
const tag = new RegExp(`<(/?)(${formats.join('|')})(?=[\\s/>])`, 'gi')

/**
 * Markup whose text formats have names that a browser doesn't know, and so end with their paragraph: of others' texts a
 * few hundred that nobody closes would stop the page for minutes.
 */
export const withPlainFormats = (markup: string) => markup.replace(tag, '<$1x-$2')

/** Gives the formats their names back. */
export function restoreFormats(content: ParentNode) {
  for (const format of content.querySelectorAll(formats.map(name => `x-${name}`).join())) {
    const restored = document.createElement(format.localName.slice(2))
    for (const { name, value } of format.attributes) restored.setAttribute(name, value)
    while (format.firstChild) restored.append(format.firstChild)
    format.replaceWith(restored)
  }
}

/** For its texts and pictures alone. */
export const parseMarkup = (markup: string) =>
  new DOMParser().parseFromString(withPlainFormats(markup), 'text/html').body

/** What markup says, as a text that can be typed on. */
export function plainText(markup: string | null | undefined) {
  const lines = (markup ?? '').replace(/<br\s*\/?>|<\/(p|div|li|h\d)>/gi, '$&\n')
  return parseMarkup(lines).textContent.trim()
}
