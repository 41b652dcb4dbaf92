import type { App } from '@/core/app'
import { fmtDate, fmtDay, type TimeValue } from '@/helpers/dates'
import type { JobPost, Pay } from './calls'

export const isPartTime = ({ fullPartTime }: Pick<Pay, 'fullPartTime'>) => Number(fullPartTime) === 2

/** Full-time pay has two bounds. Invitations name the unit once, at the end. */
export function payText(job: Pay, { isUnitOnce = false } = {}) {
  const { salaryUnit: unit } = job
  const [from = '', to = ''] = String(job.expectedSalary ?? '').split(',')
  if (!Number(from)) return '面议'
  return isPartTime(job) || !to ? from + unit : `${from}${isUnitOnce ? '' : unit}-${to}${unit}`
}

export const schoolingText = (app: App, education: string | number | null | undefined) =>
  app._const.educationalLevelList.find(({ value }) => value === String(education))?.text ?? ''

/** What the feeds say of the experience that a post asks for. */
export const experienceOffered = ({ experienceMin: min, experienceMax: max }: JobPost) =>
  !Number(min) ? '经验不限' : `${min}-${max}年经验`

export const experienceAsked = ({ experienceMin: min, experienceMax: max }: JobPost) =>
  !Number(min) ? '经验不限' : `${min}-${max}年`

/** Whole years since a day. */
export function wholeYears(day: TimeValue, now = new Date()) {
  const start = fmtDay(day)
  const years = now.getFullYear() - Number(start.slice(0, 4))
  const isFull = fmtDate(now).slice(5) >= start.slice(5)
  return Math.max(0, isFull ? years : years - 1)
}

/** How long somebody has worked; empty while that isn't known. */
export function experienceSince(start: TimeValue, words = '经验', now = new Date()) {
  if (!fmtDay(start)) return ''
  const years = wholeYears(start, now)
  return years ? `${years}年${words}` : `1年内${words}`
}

/** The day of a publication, with the year when it isn't this one. */
export function publishedOn(time: TimeValue, now = new Date()) {
  const [year = '', month, day] = fmtDate(time).split('-')
  if (!year) return ''
  return `${Number(year) === now.getFullYear() ? '' : `${year}年`}${month}月${day}日发布`
}
