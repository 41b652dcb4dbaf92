import { sumOf, toMills } from '@/helpers/money'
import { accountNo, answering, done, refuse, type Area, type Db } from '../platform'
import type { Lesson } from '../records/courses/lessons'
import { auditStates } from '../reviews'
import { day, isWithin, periodAsked, type Period } from '../times'

/** Nobody counts views by day: each has some for every lesson, and more where more is sold; never more than there were. */
function viewsIn({ from, to }: Period, own: Lesson[], orderNum: number) {
  let visits = 6 * orderNum
  for (let time = from; time < to; time += day) visits += 4 * own.length + ((new Date(time).getDate() * 29) % 37)
  return Math.min(3 * visits, sumOf(...own.map(({ browseQty }) => browseQty)))
}

function figuresOf(db: Db, owner: string, period: Period) {
  // A package sells lessons, too.
  const sold = db.courseOrders.filter(({ fromUsrNo }) => fromUsrNo === owner)
  const paid = sold.filter(({ state, payDate }) => state === 5 && isWithin(period, payDate))
  const own = db.lessons.filter(
    lesson => lesson.owner === owner && lesson.state === 'T' && lesson.auditState === auditStates.passed,
  )
  const pageviews = viewsIn(period, own, paid.length)
  return {
    // Nobody can pay an order later on: one that was left unpaid is no trade.
    amt: sumOf(...paid.map(({ amt }) => amt)),
    payAmt: sumOf(...paid.map(({ amt }) => amt)).toFixed(2),
    personNum: new Set(paid.map(order => accountNo(order))).size,
    orderNum: paid.length,
    visitorNum: Math.ceil(pageviews / 3),
    pageviews,
    entityNum: Math.min(own.length, pageviews),
    favoritesNum: own.reduce((sum, { browseQty }) => sum + Math.round(browseQty / 400), 0),
    tollZrClassNum: own.filter(({ price }) => toMills(price) > 0).length,
  }
}

/** What teachers have sold, and how often they were looked at. */
export const courseFigures = {
  calls: answering({
    '/usrCollegeOrder/classTodayNum'({ form, db, platform, caller }) {
      const period = periodAsked(form, platform.now())
      if (!caller.owns(form.fromUsrNo) || !period) return refuse('获取数据失败')
      return done({ data: figuresOf(db, form.fromUsrNo, period) })
    },
  }),
} satisfies Area
