/** Gives keys to the rows of a list that have none of their own; a text is its own. */
export function createKeys() {
  const keys = new WeakMap<object, symbol>()
  return function keyOf(row: object | string) {
    if (typeof row === 'string') return row
    const key = keys.get(row) ?? Symbol()
    keys.set(row, key)
    return key
  }
}
