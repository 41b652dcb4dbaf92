import type { App } from '@/core/app'
import type { Resume, ResumeItem } from './calls'
import { labelsIn } from './labels'
import { experienceSince, payText, schoolingText } from './texts'

type Given = Partial<Resume> | null | undefined

export const titlesOf = (resume: Given) => labelsIn(resume?.jobTitle, 'text')

/** Empty while nothing is chosen. */
export const expectedPay = (resume: Given) =>
  resume?.salary ? payText({ expectedSalary: resume.salary, salaryUnit: resume.unit ?? '', fullPartTime: 1 }) : ''

/** The list of resumes counts one as filled in without its salary. */
export const isFilledIn = (resume: Given) => Boolean(resume?.usrName && resume.skill && titlesOf(resume).length)
/** Only then it can be sent to a post or stand in an ad. */
export const isComplete = (resume: Given) => isFilledIn(resume) && Boolean(resume?.salary)

const isSet = (value: unknown) => value != null && value !== ''

export function sexText(sex: Resume['sex']) {
  if (!isSet(sex)) return ''
  return Number(sex) === 0 ? '男' : '女'
}
export const ageText = (age: Resume['age']) => (isSet(age) ? `${age}岁` : '')

export const personFacts = (app: App, resume: Given) => [
  sexText(resume?.sex),
  ageText(resume?.age),
  experienceSince(resume?.startWorkDate, '工作经验'),
  schoolingText(app, resume?.education),
]

const monthOf = (month: string | null | undefined) => (month ?? '').replace('-', '.')

/** A time at work or at school as a resume shows it. */
function historyOf(item: ResumeItem) {
  const isWork = Number(item.itemType) === 1
  const [begin, end] = isWork ? [item.workBegin, item.workEnd] : [item.studyBegin, item.studyEnd]
  return {
    id: item.id,
    isWork,
    name: (isWork ? item.positionName : item.schoolName) ?? '',
    period: `${monthOf(begin)}-${monthOf(end)}`,
    facts: isWork ? [item.companyName] : [item.educationName, item.specialty],
    text: isWork ? item.workContent : '',
  }
}
export type History = ReturnType<typeof historyOf>

export const historiesOf = (resume: Given) => (resume?.usrResumeItemList ?? []).map(historyOf)
