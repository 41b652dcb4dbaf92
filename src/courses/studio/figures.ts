import type { App } from '@/core/app'
import type { PeriodFields } from '@/ui/pickers/usePeriod'

/** What the user has sold of his lessons in a period, and how many have looked at them. */
export const readFigures = (app: App, period: PeriodFields & { state?: '5' }) =>
  app.post('/usrCollegeOrder/classTodayNum', {
    fromUsrNo: app.me.ownNo,
    fromUsrType: app.me.isCompany ? 1 : 0,
    ...period,
    sourceName: 'zrClassCourse',
  })
