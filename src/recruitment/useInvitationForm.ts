/*
 * Describes the form with which an interview is offered, and adds one rule on top of it. The rows
 * check their own values; collectAll then gathers them and refuses an empty remark, which its row
 * declares as not required. Whoever sends the result must use collectAll, since the plain collect
 * is handed out too and knows nothing of that rule.
 */
import { checkMobile } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'

const thisYear = new Date().getFullYear()
/**
 * The T makes '2030-03-01 09:30' a standard form that is read as local time. The answer depends on
 * the clock: a time that passed when it was picked can fail later.
 */
const isOver = (date: string) => new Date(date.replace(' ', 'T')).getTime() < Date.now() && '你选择的时间要大于当前时间'

/** What a company enters to invite somebody. */
export function useInvitationForm() {
  // Spread first in a row, so that what follows wins: the remark sets required back to false.
  const asked = (panelTitle: string) => ({ required: true, panelTitle, panel: `请输入${panelTitle}` }) as const

  const form = useRowForm(
    [
      {
        rows: [
          {
            kind: 'date',
            title: '时间',
            field: 'interviewDate',
            required: true,
            picker: { type: 'date hh:mm', beginYear: thisYear, endYear: thisYear + 10 },
            checks: [isOver],
            lastChecks: [isOver],
          },
          {
            ...asked('面试地址'),
            kind: 'text',
            title: '地址',
            field: 'interviewAddress',
            checks: [atMost(50, '详细地址过长，最多50个字')],
          },
          {
            ...asked('联系人信息'),
            kind: 'text',
            title: '联系人',
            field: 'person',
            checks: [atMost(10, '联系人名称过长，最多10个字')],
          },
          {
            ...asked('联系方式'),
            kind: 'text',
            title: '电话',
            field: 'interviewPhone',
            keyboard: 'tel',
            checks: [must(checkMobile, '联系电话格式不对')],
          },
          {
            ...asked('备注信息'),
            kind: 'text',
            title: '备注',
            field: 'interviewDetails',
            required: false,
            checks: [atMost(100, '备注信息过长，最多100个字')],
          },
        ],
      },
    ],
    { missing: ({ title }) => `${title}不能为空` },
  )

  /** The remark may be emptied in its panel, but not be missing in what is sent. */
  function collectAll() {
    const fields = form.collect()
    const { interviewDetails } = fields ?? {}
    // void makes the answer undefined, which a caller's test takes like a failed collect.
    if (fields && !interviewDetails) return void form.refuse('interviewDetails', '备注不能为空')
    return fields && { ...fields, interviewDetails: interviewDetails! }
  }

  return { ...form, collectAll }
}
