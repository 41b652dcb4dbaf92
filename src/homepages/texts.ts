import { townOf } from '@/data/regions'
import { plainText } from '@/helpers/markup'
import type { ContactRecord, HomePicture } from './calls'

/** Of a region path the town counts. */
export function regionText(path?: string | null) {
  if (!path) return '所属地区无'
  return townOf(path) || path.split(' ')[0]!
}

/** Of an industry path the first level and the deepest of the next three. */
export function industryText(path?: string | null) {
  if (!path) return '所属行业无'
  const [first, ...others] = path.split(' ').filter(Boolean)
  return [first, others[2] ?? others[1] ?? others[0]].filter(Boolean).join(' ')
}

/** Paragraphs, and the lines of a text that was typed, become lines; nothing but line breaks is empty. */
function linesOf(markup?: string | null) {
  const text = markup ?? ''
  const isTyped = !/<[a-z]/i.test(text)
  const lines = isTyped ? text.replace(/\n/g, '<br/>') : text.replace(/<p\b[^<>]*>/gi, '').replace(/<\/p>/gi, '<br/>')
  return /^(\s|&nbsp;|<br\s*\/?>)*$/i.test(lines) ? '' : lines
}

/** The markup of the block and the plain text that is shared; only companies name their business. */
export function composeBrief({
  remarks,
  mainBusiness,
  subBusiness,
}: Pick<ContactRecord, 'remarks' | 'mainBusiness' | 'subBusiness'>) {
  const brief = linesOf(remarks)
  const main = linesOf(mainBusiness)
  const side = linesOf(subBusiness)
  const parts = [brief, main && `<b>主营业务：</b>${main}`, side && `<b>次营业务：</b>${side}`]
  return {
    markup: parts.filter(Boolean).join('<br/>'),
    shared: plainText(brief).replace(/\s/g, ''),
  }
}

export const isLinked = ({ isType }: HomePicture) => Number(isType) === 2

/** Linked pictures come first; others than the owner see only the last of them. */
export function orderPictures(pictures: HomePicture[], showsAll: boolean) {
  const linked = pictures.filter(isLinked)
  return [...(showsAll ? linked : linked.slice(-1)), ...pictures.filter(picture => !isLinked(picture))]
}
