import { getnowtime } from '@/helpers/dates'
import { must } from '@/ui/forms/checks'

/** The day on which a company was founded. */
export function foundingDate() {
  const year = new Date().getFullYear()
  return {
    kind: 'date',
    title: '成立时间',
    field: 'registDate',
    picker: { beginYear: year - 50, endYear: year, sortY: 'a' },
    checks: [must(date => date <= getnowtime('YYYY-MM-DD'), '你选择的时间有误！')],
  } as const
}
