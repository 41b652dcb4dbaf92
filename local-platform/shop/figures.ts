import { sumOf } from '@/helpers/money'
import { answering, done, refuse, type Area, type Db } from '../platform'
import { goodsOnSale } from '../records/mall/goods'
import { casesIn, isPaidBack } from '../records/orders/cases'
import { buyerOf, soldBy, type Order } from '../records/orders/order'
import { shopOf } from '../records/shop/shops'
import { day, periods, type Period } from '../times'

/** Nobody counts visits: each day has some for every goods that was on sale before, and more where more is sold. */
function visitsOf(db: Db, owner: string, { from, to }: Period, orderNum: number) {
  const goods = goodsOnSale(db, owner)
  let visits = 3 * orderNum
  for (let time = from; time < to; time += day) {
    const count = goods.filter(({ createDate }) => Number(createDate) < time).length
    visits += count && 3 * count + ((new Date(time).getDate() * 37) % 50)
  }
  return visits
}

/** What a shop has turned over in a period. */
export function figuresOf(db: Db, owner: string, period: Period) {
  const isIn = (time = 0) => time >= period.from && time < period.to
  const sold = soldBy(db, owner)
  const paid = sold.filter(({ payDate }) => isIn(payDate))
  const cases = casesIn(db, new Set(sold.map(({ orderNo }) => orderNo)))
  const refunds = cases.filter(({ orderState, createTime }) => orderState !== 50 && isIn(createTime))
  const sum = (lines: Order[]) => sumOf(...lines.flatMap(({ amt, postage }) => [amt, postage]))
  const orderNum = new Set(paid.map(({ orderNo }) => orderNo)).size
  const visitorNum = visitsOf(db, owner, period, orderNum)
  return {
    amt: sum(sold.filter(({ orderDate }) => isIn(orderDate))),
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
      const { fromUserNo, orderTime, orderDate } = form
      const now = platform.now()
      const start = orderTime === 'toDay' ? now : new Date(`${orderDate}T00:00`).getTime()
      const periodOf = periods[orderTime]
      if (!shopOf(db, fromUserNo) || !caller.owns(fromUserNo) || !periodOf || !(start <= now))
        return refuse('获取数据失败')
      const { from, to } = periodOf(start)
      return done({ data: figuresOf(db, fromUserNo, { from, to: Math.min(to, now) }) })
    },
  }),
} satisfies Area
