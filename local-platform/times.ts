export const minute = 60_000
export const hour = 60 * minute
export const day = 24 * hour
/** Days of a package's unit: year, season, month, week, day. */
export const unitDays: Record<number, number> = { 1: 365, 2: 120, 3: 30, 4: 7, 5: 1 }

/** When a day begins that is written as 2026-12-24. */
export const midnightOf = (date: string) => new Date(`${date}T00:00`).getTime()

export interface Period {
  from: number
  to: number
}

export function dayOf(time: number): Period {
  const from = new Date(time).setHours(0, 0, 0, 0)
  return { from, to: new Date(from).setDate(new Date(from).getDate() + 1) }
}

export function monthOf(time: number): Period {
  const [year, month] = [new Date(time).getFullYear(), new Date(time).getMonth()]
  return { from: new Date(year, month).getTime(), to: new Date(year, month + 1).getTime() }
}

export const periods: Record<string, (time: number) => Period> = { toDay: dayOf, yesterday: dayOf, thisMonth: monthOf }
