import DOMPurify from 'dompurify'
import { restoreFormats, withPlainFormats } from '@/helpers/markup'

const tags =
  'p div section article header footer blockquote pre br hr h1 h2 h3 h4 h5 h6 center figure figcaption ' +
  'ul ol li dl dt dd table caption colgroup col thead tbody tfoot tr th td img ' +
  'span del ins sub sup mark x-font x-b x-strong x-i x-em x-u x-s x-small x-big x-code'
const attributes = 'style src alt width height align valign color size bgcolor border colspan rowspan start'
const rules = {
  ALLOWED_TAGS: tags.split(' '),
  ALLOWED_ATTR: attributes.split(' '),
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
}

const textStyles =
  /^(color|background-color|border|font|letter-spacing|line-height|list-style|padding|text|vertical-align|white-space|width)/

/** Formatted text from others: blocks, lists, tables, pictures and text styles, and what else `keeps` names. */
export function safeMarkup(html: string | null | undefined, keeps?: RegExp) {
  const content = DOMPurify.sanitize(withPlainFormats(html ?? ''), { ...rules, RETURN_DOM_FRAGMENT: true })!
  restoreFormats(content)
  // Pictures of an office program have stayed on its machine, and would leave holes.
  for (const picture of content.querySelectorAll('img:not([src])')) picture.remove()
  for (const { style } of content.querySelectorAll<HTMLElement>('[style]')) {
    for (const name of Array.from(style)) if (!textStyles.test(name) && !keeps?.test(name)) style.removeProperty(name)
    // What was copied from a page or a program may forbid its lines to break.
    if (style.whiteSpace === 'pre') style.whiteSpace = 'pre-wrap'
    for (const name of ['white-space', 'text-wrap']) {
      if (style.getPropertyValue(name) === 'nowrap') style.removeProperty(name)
    }
    // A first line that hangs into a margin, as points of office programs do, would begin outside the page without it.
    if (!parseFloat(style.marginLeft || style.paddingLeft) && style.textIndent.startsWith('-')) style.textIndent = ''
  }
  return content
}
