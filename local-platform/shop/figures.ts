/*
 * Works out the turnover of a shop for a period and answers it to the shop's owner. Orders,
 * payments and refund cases come from the records, while visits are computed by a fixed formula,
 * so the same data and period give the same figures.
 */
import { sumOf } from '@/helpers/money'
import { answering, done, refuse, type Area, type Db } from '../platform'
import { goodsOnSale } from '../records/mall/goods'
import { casesIn, isPaidBack } from '../records/orders/cases'
import { buyerOf, soldBy, type Order } from '../records/orders/order'
import { shopOf } from '../records/shop/shops'
import { day, isWithin, periodAsked, type Period } from '../times'

/** Nobody counts visits: each day has some for every goods that was on sale before, and more where more is sold. */
function visitsOf(db: Db, owner: string, { from, to }: Period, orderNum: number) {
  const goods = goodsOnSale(db, owner)
  let visits = 3 * orderNum
  for (let time = from; time < to; time += day) {
    const count = goods.filter(({ createDate }) => Number(createDate) < time).length
    // No goods add nothing, as count && stops at 0. Two goods on the 10th add 3 * 2 + (370 % 50) =
    // 26.
    visits += count && 3 * count + ((new Date(time).getDate() * 37) % 50)
  }
  return visits
}

/** What a shop has turned over in a period. */
export function figuresOf(db: Db, owner: string, period: Period) {
  const sold = soldBy(db, owner)
  // A line without payDate counts as time 0 in isWithin, so unpaid lines stay out of today's
  // figures.
  const paid = sold.filter(({ payDate }) => isWithin(period, payDate))
  // Cases are sought for whatever the shop has sold, since a refund asked for in the period may
  // concern an earlier order.
  const cases = casesIn(db, new Set(sold.map(({ orderNo }) => orderNo)))
  const refunds = cases.filter(({ orderState, createTime }) => orderState !== 50 && isWithin(period, createTime))
  const sum = (lines: Order[]) => sumOf(...lines.flatMap(({ amt, postage }) => [amt, postage]))
  // Several lines can share an orderNo, and the set counts them as one order.
  const orderNum = new Set(paid.map(({ orderNo }) => orderNo)).size
  const visitorNum = visitsOf(db, owner, period, orderNum)
  return {
    amt: sum(sold.filter(({ orderDate }) => isWithin(period, orderDate))),
    payAmt: sum(paid),
    personNum: new Set(paid.map(buyerOf)).size,
    orderNum,
    visitorNum,
    pageviews: 4 * visitorNum + orderNum,
    refundNum: refunds.length,
    refundAmt: sumOf(...refunds.filter(isPaidBack).map(({ amt }) => amt)),
  }
}

export const figures = {
  calls: answering({
    '/userOrder/shopTodayNum'({ form, db, platform, caller }) {
      const period = periodAsked(form, platform.now())
      if (!shopOf(db, form.fromUserNo) || !caller.owns(form.fromUserNo) || !period) return refuse('获取数据失败')
      return done({ data: figuresOf(db, form.fromUserNo, period) })
    },
  }),
} satisfies Area
