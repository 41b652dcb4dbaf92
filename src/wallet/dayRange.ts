/** Days as YYYY-MM-DD; an empty one leaves its side open. */
export interface DayRange {
  startDate: string
  endDate: string
}

function dayTitle(day: string) {
  const [year, month, date] = day.split('-')
  return `${year}年${Number(month)}月${Number(date)}日`
}

/** Undefined for all days. */
export function rangeTitle({ startDate, endDate }: DayRange) {
  if (startDate === endDate) return startDate ? dayTitle(startDate) : undefined
  if (!endDate) return `${dayTitle(startDate)}起`
  return startDate ? `${dayTitle(startDate)}-${dayTitle(endDate)}` : `截至${dayTitle(endDate)}`
}
