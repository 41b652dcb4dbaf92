/** Names what is wrong with a value; anything but a text accepts it. */
export type Check<Value = string> = (value: Value, values: Readonly<Record<string, unknown>>) => unknown

export function firstFault<Value>(checks: readonly Check<Value>[] = [], value: Value, values = {}) {
  for (const check of checks) {
    const fault = check(value, values)
    if (fault && typeof fault === 'string') return fault
  }
  return undefined
}

/** The fault may name the excess: `atMost(30, excess => ...)`. */
export const atMost =
  (length: number, fault: string | ((excess: number) => string)): Check =>
  value =>
    value.length > length && (typeof fault === 'string' ? fault : fault(value.length - length))

export const must =
  (accepts: (text: string) => boolean, fault: string): Check =>
  value =>
    !accepts(value) && fault
