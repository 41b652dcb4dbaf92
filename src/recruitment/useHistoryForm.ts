/*
 * Provides two forms for the entries of a resume, one for work and one for school. They share the
 * row for the period, whose beginning and end travel as one value through the form and are split
 * when sent. Each hook returns its form, the title of its period row, `fill` to turn a stored
 * entry into values, and `collect` to get what is to be sent.
 */
import { useApp } from '@/core/app'
import { loadIndustryTypePicker } from '@/data/load'
import { atMost } from '@/ui/forms/checks'
import type { Chosen } from '@/ui/forms/rows'
import { useRowForm } from '@/ui/forms/useRowForm'
import type { ResumeItem } from './calls'

const missing = ({ title }: { title: string }) => `${title}不能为空`

/**
 * Makes the row for a period, with the names of the two fields to send as parameters. The
 * beginning is held in `value` and the end in `text`, so an empty `value` means that no beginning
 * was chosen.
 */
const periodRow = <Begin extends string, End extends string>(title: string, begin: Begin, end: End) =>
  ({
    kind: 'other',
    title,
    field: 'period',
    required: true,
    // The end is always set.
    lastChecks: [(period: Chosen) => !period.value && missing({ title })],
    // A period with value '2015-06' and text 至今 is sent from the school form as `studyBegin`
    // '2015-06' and `studyEnd` 至今.
    send: (period?: Chosen) => ({ [begin]: String(period!.value), [end]: period!.text }) as Record<Begin | End, string>,
  }) as const

const until = '至今'
/**
 * An entry without an end counts as lasting until now; one without a beginning gets '', which the
 * check of the row refuses.
 */
const periodOf = (begin: ResumeItem['workBegin'], end: ResumeItem['workEnd']): Chosen => ({
  value: begin ?? '',
  text: end || until,
})
const newPeriod = periodOf('', until)

/** A time at work. */
export function useWorkForm() {
  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '公司名称',
            field: 'companyName',
            required: true,
            checks: [atMost(20, '公司名称过长，最多20个字')],
          },
          {
            kind: 'text',
            title: '职位名称',
            field: 'positionName',
            required: true,
            checks: [atMost(10, '职位名称过长，最多10个字')],
          },
          { kind: 'lines', title: '工作内容', field: 'workContent', required: true, panel: '请输入内容' },
          {
            kind: 'choice',
            title: '所属行业',
            field: 'industryType',
            required: true,
            choices: loadIndustryTypePicker,
            // The industry is stored by its text, so `fill` uses that text as the value too.
            send: industry => ({ industryType: industry!.text }),
          },
          periodRow('在职时间', 'workBegin', 'workEnd'),
        ],
      },
    ],
    { missing },
  )
  // Sets the open end at once, leaving only the beginning to be chosen in a new entry.
  form.fill({ period: newPeriod })
  return {
    form,
    period: '在职时间',
    // Only returns the values and leaves the form untouched.
    fill: (item: ResumeItem) => ({
      companyName: item.companyName ?? '',
      positionName: item.positionName ?? '',
      workContent: item.workContent ?? '',
      industryType: item.industryType ? { text: item.industryType, value: item.industryType } : undefined,
      period: periodOf(item.workBegin, item.workEnd),
    }),
    // When the form yields nothing, that result is passed on as it is. Otherwise '1' is added, by
    // which `historyOf` tells work from school.
    collect() {
      const entered = form.collect()
      return entered && ({ ...entered, itemType: '1' } as const)
    },
  }
}

/** A time at school. */
export function useSchoolForm() {
  const { _const } = useApp()
  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'text',
            title: '学校名称',
            field: 'schoolName',
            required: true,
            checks: [atMost(20, '学校名称过长，最多20个字')],
          },
          {
            kind: 'choice',
            title: '学历',
            field: 'education',
            required: true,
            choices: () => _const.educationalLevelList,
            // One choice fills two fields: 本科 is sent as `education` '4' together with its name.
            send: level => ({ education: String(level!.value), educationName: level!.text }),
          },
          {
            kind: 'text',
            title: '所学专业',
            field: 'specialty',
            required: true,
            checks: [atMost(20, '所学专业名称过长，最多20个字')],
          },
          periodRow('在校时间', 'studyBegin', 'studyEnd'),
        ],
      },
    ],
    { missing },
  )
  form.fill({ period: newPeriod })
  return {
    form,
    period: '在校时间',
    // The level is shown by its stored name; without one, the row stays empty even if `education`
    // is set.
    fill: (item: ResumeItem) => ({
      schoolName: item.schoolName ?? '',
      education: item.educationName ? { text: item.educationName, value: item.education } : undefined,
      specialty: item.specialty ?? '',
      period: periodOf(item.studyBegin, item.studyEnd),
    }),
    // Works like its counterpart for work, but marks the entry with '2'.
    collect() {
      const entered = form.collect()
      return entered && ({ ...entered, itemType: '2' } as const)
    },
  }
}
