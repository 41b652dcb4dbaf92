/** Gives keys to the rows of a list that have none of their own; a text is its own. */
export function createKeys() {
  const keys = new WeakMap<object, number>()
  let last = 0
  return function keyOf(row: object | string) {
    if (typeof row === 'string') return row
    if (!keys.has(row)) keys.set(row, ++last)
    return keys.get(row)
  }
}
