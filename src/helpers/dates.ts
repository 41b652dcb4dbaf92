/** Milliseconds, or a date-time text. */
export type TimeValue = number | string | Date | null | undefined

export function readTime(time: TimeValue) {
  if (typeof time !== 'string') return new Date(time ?? NaN)
  if (/^-?\d{9,}$/.test(time)) return new Date(Number(time))
  // Safari reads parts of a second only behind a T.
  const text = time.replace(/^(\d{4}-\d\d-\d\d) (\d\d:\d\d:\d\d\.\d+)$/, '$1T$2')
  // With slashes a text without a zone is local time in every web view.
  return new Date(text.replace(/^(\d{4})-(\d\d?)-(\d\d?)(?![\dT])/, '$1/$2/$3'))
}

/** Whether a record's time, in whatever form it comes, isn't before `start`. */
export const isSince = (time: TimeValue, start: number) => Number(readTime(time)) >= start

function format(date: Date, pattern: string) {
  if (isNaN(date.getTime())) return ''
  const fields: Record<string, number> = {
    YYYY: date.getFullYear(),
    MM: date.getMonth() + 1,
    DD: date.getDate(),
    hh: date.getHours(),
    mm: date.getMinutes(),
    ss: date.getSeconds(),
  }
  return pattern.replace(/YYYY|MM|DD|hh|mm|ss/g, field => String(fields[field]).padStart(field.length, '0'))
}

export const fmtDate = (time: TimeValue) => format(readTime(time), 'YYYY-MM-DD')
export const fmtDate_one = (time: TimeValue) => format(readTime(time), 'hh:mm')
export const fmtDate_two = (time: TimeValue) => format(readTime(time), 'YYYY-MM-DD hh:mm:ss')
export const fmtDate_Three = (time: TimeValue) => format(readTime(time), 'hh:mm:ss')
export const fmtDate_four = (time: TimeValue) => format(readTime(time), 'YYYY-MM-DD hh:mm')

/** The day that a record names. Servers tell it as its midnight in China, on a phone abroad maybe the evening before. */
export function fmtDay(time: TimeValue) {
  const date = readTime(time)
  const isDayHere = ['', '00:00:00'].includes(fmtDate_Three(date))
  return isDayHere ? fmtDate(date) : date.toLocaleDateString('sv', { timeZone: 'Asia/Shanghai' })
}

/** Reads milliseconds, also wrapped as "/Date(0)/". */
export function changeDateFormat(value: number | string | null | undefined) {
  if (value == null) return undefined
  return fmtDate_two(parseInt(String(value).replace('/Date(', '').replace(')/', ''), 10))
}

/** "2024-03" as 2024年3月 */
export function monthText(month: string) {
  const [year, number] = month.split('-')
  return `${year}年${Number(number)}月`
}

const nowPatterns = [
  'YYYY-MM-DD',
  'YYYY-MM',
  'MM-DD',
  'YYYY-MM-DD hh:mm:ss',
  'YYYYMMDDhhmmss',
  'MM-DD hh:mm',
  'hh:mm:ss',
  'hh:mm',
] as const

/** The current time in one of the patterns; in milliseconds for anything else. */
export function getnowtime(pattern: (typeof nowPatterns)[number]): string
export function getnowtime(pattern?: unknown): number
export function getnowtime(pattern?: unknown) {
  const known = nowPatterns.find(each => each === pattern)
  return known ? format(new Date(), known) : Date.now()
}
