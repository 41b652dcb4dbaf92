const order = new Intl.Collator('zh-Hans-CN-u-co-pinyin')

/** The letters that a syllable may begin with, each before the first character of its own. */
const letters = [...'ABCDEFGHJKLMNOPQRSTWXYZ']
const starts = [...'吖八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥扨它穵夕丫匝']

/** Names that begin otherwise than their first character does alone. */
const exceptions = Object.entries({
  长: 'C',
  重庆: 'C',
  厦门: 'X',
  曾: 'Z',
  单: 'S',
  解: 'X',
  查: 'Z',
  翟: 'Z',
  仇: 'Q',
  区: 'O',
  覃: 'Q',
  乐: 'L',
})

/** The letter under which a name is found; "#" for anything that isn't written in Chinese or Latin characters. */
function initialOf(name: string): string {
  const [first = ''] = name
  if (/[a-z]/i.test(first)) return first.toUpperCase()
  if (!/\p{Script=Han}/u.test(first)) return '#'
  const exception = exceptions.find(([start]) => name.startsWith(start))
  return exception?.[1] ?? letters[starts.findLastIndex(start => order.compare(first, start) >= 0)] ?? '#'
}

/** The rows under their letters, "#" first; those of a letter stay in their order. */
export function groupByInitial<Row>(rows: readonly Row[], nameOf: (row: Row) => string) {
  const groups = new Map<string, Row[]>()
  for (const row of rows) {
    const letter = initialOf(nameOf(row))
    groups.set(letter, [...(groups.get(letter) ?? []), row])
  }
  return [...groups]
    .map(([letter, rows]) => ({ letter, rows }))
    .sort((one, other) => (one.letter < other.letter ? -1 : 1))
}
