/** An answer may be on its way for so long. */
const patience = 30_000

/** Keeps in mind what the user has just changed: an answer that still tells the former value is older than that. */
export function createFormer<Value>() {
  const ends = new Map<Value, number>()
  return {
    add: (value: Value) => void ends.set(value, performance.now() + patience),
    has: (value: Value) => performance.now() < (ends.get(value) ?? 0),
  }
}
