import type { App } from '@/core/app'
import type { FiguresPeriod } from '@/shop/calls'

/** What the user has sold of his lessons in a period, and how many have looked at them. */
export const readFigures = (app: App, period: FiguresPeriod & { state?: '5' }) =>
  app.post('/usrCollegeOrder/classTodayNum', {
    fromUsrNo: app.me.ownNo,
    fromUsrType: app.me.isCompany ? 1 : 0,
    sourceName: 'zrClassCourse',
    ...period,
  })
