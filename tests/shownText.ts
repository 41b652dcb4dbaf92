/**
 * Reads an element's text roughly as a page lays it out. shownText() calls itself for child
 * elements, leaves out what is hidden, and begins a new line at a block that follows other text.
 * An inline display decides first whether a child is a block, and without one its tag name is
 * looked up here.
 */
const blocks = new Set(
  'ADDRESS ARTICLE ASIDE BLOCKQUOTE DD DETAILS DIV DL DT FIELDSET FIGCAPTION FIGURE FOOTER FORM H1 H2 H3 H4 H5 H6 HEADER HR LEGEND MAIN MENU NAV OL OPTGROUP OPTION P PRE SECTION SUMMARY UL'.split(
    ' ',
  ),
)
/**
 * HTML elements give their tagName in capitals, an svg element in small letters, so the spelling
 * here matters.
 */
const unseen = new Set('AUDIO DATALIST DIALOG SCRIPT STYLE TEMPLATE svg'.split(' '))

/** What can be read in an element. No styles are loaded: its own alone say what is shown. */
export function shownText(element: Element) {
  let text = ''
  for (const node of element.childNodes) {
    if (node.nodeType === Node.TEXT_NODE) text += node.textContent!.replace(/[\n\r]/, '')
    if (node.nodeType !== Node.ELEMENT_NODE || unseen.has((node as Element).tagName)) continue
    const child = node as HTMLElement
    // False without a style attribute and empty when the style sets no display: both fall back to
    // the tag name.
    const display = child.hasAttribute('style') && child.style.display
    if (display === 'none') continue
    const inner = shownText(child)
    const isBlock = display ? /^(block|flex)$/.test(display) : blocks.has(child.tagName)
    // The break needs text on both sides: a<div></div><div>b</div> reads as a, a break, b, with no
    // blank line for the empty div.
    text += isBlock && text && inner ? `\n${inner}` : inner
  }
  return text
}
