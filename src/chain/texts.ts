import { townOf } from '@/data/regions'
import { distanceBetween } from '@/helpers/coordinates'
import { fmtDate } from '@/helpers/dates'

type Text = string | null | undefined

const wordsOf = (path: Text) => (path ?? '').split(' ')
const join = (...words: (string | undefined)[]) => words.filter(word => word !== undefined).join(' ')

/** Of a class path, the industry type and the class below its group; of a short one the first two. */
export function classText(path: Text) {
  const words = wordsOf(path)
  return words.length > 3 ? join(words[1], words[3]) : join(words[0], words[1])
}

/** The city of a region path; of a path of one name that one. */
export const regionText = (path: Text) => townOf(path ?? '') || (path ?? '')

/** The same without the word for its kind, as the directories show it. */
export function cityText(path: Text) {
  const town = townOf(path ?? '')
  return town ? town.replace('市', '') : wordsOf(path)[0]!.replace('省', '')
}

/** Cut, never rounded. */
export function distanceText(metres: number) {
  const whole = Math.trunc(metres)
  if (whole < 1000) return `${whole}m`
  return `${String(whole / 1000).replace(/(\.\d)\d*$/, '$1')}km`
}

export interface MapPlace {
  lat?: number | string | null
  lng?: number | string | null
}

const numbersOf = ({ lat, lng }: MapPlace) => (lat && lng ? { lat: Number(lat), lng: Number(lng) } : undefined)

/** Nothing while one of the two places isn't known. */
export function metresBetween(here: MapPlace, there: MapPlace) {
  const [from, to] = [numbersOf(here), numbersOf(there)]
  return from && to && distanceBetween(from, to)
}

export function distanceFrom(here: MapPlace, there: MapPlace) {
  const metres = metresBetween(here, there)
  return metres === undefined ? '' : distanceText(metres)
}

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

const minutesText = (ms: number) => (ms < minute ? '刚刚' : `${Math.trunc(ms / minute)}分钟前`)
const hoursText = (ms: number) => (ms < hour ? minutesText(ms) : `${Math.trunc(ms / hour)}小时前`)

/** The age of a job: today in hours and minutes, before that in days. */
export function jobAge(time: number | undefined, now = Date.now()) {
  if (!time) return ''
  const midnight = new Date(now).setHours(0, 0, 0, 0)
  if (time > midnight) return hoursText(Math.max(0, now - time))
  const days = Math.trunc((midnight - time) / day)
  return days >= 7 ? '7天以前' : `${Math.max(1, days)}天前`
}

/** The age of an article: its date after a day. */
export function newsAge(time: number | undefined, now = Date.now()) {
  if (!time) return ''
  const age = now - time
  if (age > day) return fmtDate(time)
  return age > hour ? hoursText(age) : minutesText(age)
}

/** Ten thousands with at most two digits behind the point, cut. */
export const countText = (count: number) => (count < 10_000 ? String(count) : `${Math.trunc(count / 100) / 100}万`)
