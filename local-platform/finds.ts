/** Capitals and letters of full width are like others. */
const plain = (text: string) => text.normalize('NFKC').toLowerCase()

/** Whether the texts hold each word that was typed, in any order. */
export function finds(typed: string | undefined, ...texts: (string | null | undefined)[]) {
  const text = plain(texts.join(' '))
  return plain(typed ?? '')
    .split(/\s+/)
    .every(word => text.includes(word))
}
