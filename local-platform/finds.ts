/** Whether the texts hold each word that was typed, in any order, in capitals or not. */
export function finds(typed: string | undefined, ...texts: (string | null | undefined)[]) {
  const text = texts.join(' ').toLowerCase()
  return (typed ?? '')
    .toLowerCase()
    .split(/\s+/)
    .every(word => text.includes(word))
}
