import { isDone } from '@/core/reply'

/**
 * What servers write in different ways without meaning anything else: numbers and texts in each other's place, null for
 * an empty list, nothing for null, and no code where an answer gives what was asked for.
 */
export const loosenesses = ['numbers', 'nulls', 'absent', 'bare'] as const
export type Looseness = (typeof loosenesses)[number]

const isNumber = /(id|no|state|type|mode|flag|code|count|num|qty|size|records)$/i
/** Their zeros count, or they are longer than a number may be. */
const isText = /phone|mobile|card|credit|(order|invoice)No$/i

/** Writes an answer as a server might that is loose in some ways. */
export function loosen(answer: unknown, ways: readonly Looseness[]) {
  const [numbers, nulls, absent, bare] = loosenesses.map(way => ways.includes(way))

  function write(value: unknown, name = ''): unknown {
    if (Array.isArray(value)) return nulls && !value.length ? null : value.map(one => write(one, name))
    if (value instanceof Object) {
      const fields = Object.entries(value).map(([name, one]) => [name, write(one, name)] as const)
      return Object.fromEntries(fields.filter(([, one]) => !absent || one !== null))
    }
    if (!numbers || !isNumber.test(name) || isText.test(name)) return value
    if (typeof value === 'number') return String(value)
    return /^[1-9]\d{0,11}$/.test(String(value)) ? Number(value) : value
  }

  const written = write(answer)
  if (!bare || !(written instanceof Object) || !('code' in written) || Number(written.code) !== 1) return written
  const rest = Object.fromEntries(Object.entries(written).filter(([name]) => name !== 'code'))
  // Where something is left out, only the code tells that nothing went wrong.
  const isWhole = Object.keys(written).length === Object.keys(answer as object).length
  return isWhole && isDone(rest) ? rest : written
}
