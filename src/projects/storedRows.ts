/** What is entered against what is stored: rows that aren't stored yet, and stored ones that nobody has entered. */
export function compareRows<Entered extends object, Stored extends object>(
  entered: readonly Entered[],
  stored: readonly Stored[],
  textOf: (row: Entered | Stored) => string,
) {
  const others = [...stored]
  const missing = entered.filter(row => {
    const at = others.findIndex(other => textOf(other) === textOf(row))
    if (at >= 0) others.splice(at, 1)
    return at < 0
  })
  return { missing, others }
}
