import type { App } from '@/core/app'
import { fmtDate, type TimeValue } from '@/helpers/dates'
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
  Number(min) === 0 ? '1年内经验' : `${min}-${max}年经验`

/** Whole years of work since a day. */
export function experienceSince(start: TimeValue, words = '经验', now = new Date()) {
  const day = fmtDate(start)
  if (!day) return ''
  const years = now.getFullYear() - Number(day.slice(0, 4))
  const isFull = fmtDate(now).slice(5) >= day.slice(5)
  const whole = years > 0 && !isFull ? years - 1 : years
  return whole > 0 ? `${whole}年${words}` : `1年内${words}`
}
