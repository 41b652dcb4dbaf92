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

export const isWithin = ({ from, to }: Period, time = 0) => time >= from && time < to

export function dayOf(time: number): Period {
  const from = new Date(time).setHours(0, 0, 0, 0)
  return { from, to: new Date(from).setDate(new Date(from).getDate() + 1) }
}

function monthOf(time: number): Period {
  const [year, month] = [new Date(time).getFullYear(), new Date(time).getMonth()]
  return { from: new Date(year, month).getTime(), to: new Date(year, month + 1).getTime() }
}

/** The period that figures are asked for, up to now: today, or the day or month of a date; nothing when it lies ahead. */
export function periodAsked({ orderTime, orderDate }: Record<'orderTime' | 'orderDate', string>, now: number) {
  const time = orderTime === 'toDay' ? now : midnightOf(orderDate)
  if (!(time <= now)) return undefined
  const { from, to } = orderTime === 'thisMonth' ? monthOf(time) : dayOf(time)
  return { from, to: Math.min(to, now + 1) }
}
