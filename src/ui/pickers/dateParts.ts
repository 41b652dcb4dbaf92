/**
 * Maps each picker type to the parts it asks for, works out how many days a month has, and joins
 * the chosen parts into one text.
 */
export type DatePickerType = 'date' | 'month' | 'Y' | 'M' | 'date hh:mm' | 'hh:mm'
export type DatePartType = 'y' | 'm' | 'd' | 'hh' | 'mm'

export const labels: Record<DatePartType, string> = { y: '年', m: '月', d: '日', hh: '时', mm: '分' }

export const partsOf: Record<DatePickerType, DatePartType[]> = {
  date: ['y', 'm', 'd'],
  month: ['y', 'm'],
  Y: ['y'],
  M: ['m'],
  'date hh:mm': ['y', 'm', 'd', 'hh', 'mm'],
  'hh:mm': ['hh', 'mm'],
}

export type ChosenParts = Partial<Record<DatePartType, string>>

/** The texts from one number to another, both included. */
export const numbers = (from: number, to: number) =>
  Array.from({ length: Math.max(0, to - from + 1) }, (_, at) => String(from + at).padStart(2, '0'))

/** Before the year is chosen, February has 29 days. */
export function daysIn({ y, m }: ChosenParts) {
  if (!m) return 31
  // Months count from 0 here, so '02' means March, whose day 0 is the last of February: 29 in
  // 2024, 28 in 2023.
  return new Date(Number(y ?? 2000), Number(m), 0).getDate()
}

const separators: Record<DatePartType, string> = { y: '', m: '-', d: '-', hh: ' ', mm: ':' }

/**
 * The first part gets no separator, so 'hh:mm' gives "08:30" without a leading space.
 */
export const dateText = (parts: DatePartType[], chosen: ChosenParts) =>
  parts.map((part, at) => (at ? separators[part] : '') + chosen[part]).join('')
