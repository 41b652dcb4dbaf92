/** Hides the characters from `begin` up to `end` behind asterisks. */
export function tuomin(text: string, begin: number, end: number): string
export function tuomin(text: string | null | undefined, begin: number, end: number): string | null | undefined
export function tuomin(text: string | null | undefined, begin: number, end: number) {
  if (text == null) return text
  return text.slice(0, begin) + '*'.repeat(Math.max(0, end - begin)) + text.slice(end)
}

/** Long numbers are read in groups of four. */
export const inFours = (text: string) => text.match(/.{1,4}/g)?.join(' ') ?? ''

/** About how many Chinese characters wide a text is: Latin letters, digits and blanks are narrower. */
export const widthOf = (text: string) => text.length - (text.match(/[ -~]/g)?.length ?? 0) * 0.375

/** As much of a text as has room where so many Chinese characters do. */
export const startOf = (text = '', room = Infinity) => [...text].filter(sign => (room -= widthOf(sign)) >= 0).join('')

/** What a comma list holds. Servers may write a list of one number as that number. */
export const inList = (list: string | number | null | undefined) =>
  String(list ?? '')
    .split(',')
    .filter(Boolean)

/** For texts that are sent or compared. It isn't a sanitiser: what is shown goes through SafeHtml. */
export function replaceHtmlContent(text: string | null | undefined) {
  return (text ?? '')
    .replace(/<[^>]+>/g, '')
    .replace(/\r?\n/g, '<br/>')
    .replace(/\s/g, ' ')
}

/** A text from others with its line breaks. Only what begins like a tag goes: "<0.01" and ">100" stay. */
export const withoutTags = (text: string | null | undefined) =>
  (text ?? '').replace(/<br\s*\/?>/gi, '\n').replace(/<\/?[a-z][^<>]*>/gi, '')

/** What a shared article says of itself: its first hundred characters, with whole emojis. */
export const excerptOf = (markup: string | null | undefined) =>
  [...(markup ?? '').replace(/<[^<>]*>/g, '')].slice(0, 100).join('')

/** Whether a formatted text has neither words nor pictures. */
export const isBlank = (markup: string) => !/<img/i.test(markup) && !markup.replace(/<[^>]*>|&nbsp;|\s/g, '')

/** The first two words of an industry path, each followed by a blank. */
export const userClassOf = (industry: string | null | undefined) =>
  (industry ?? '')
    .split(' ')
    .slice(0, 2)
    .map(word => `${word} `)
    .join('')

/** Ten random digits. */
export const randomString = () =>
  Array.from(crypto.getRandomValues(new Uint32Array(10)), number => number % 10).join('')

/** Takes an address in the app's own scheme apart: derezozav://goodsLink?gId=47&shopType=0 */
export function getUrlSchemes(address: string) {
  const [target = '', query] = address.split('?')
  return {
    linkType: target.split(':')[0],
    actionType: target.slice(target.indexOf('//') + 2),
    data: (query?.split('&') ?? []).map(piece => {
      const [name, value] = piece.split('=') as [string, string?]
      return { name, value }
    }),
  }
}
