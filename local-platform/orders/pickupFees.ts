/*
 * Works out what a pick-up point earned in a month. The call checks that the caller keeps the
 * point, feesOf turns the lines handed out into one entry per order, and the answer holds a page
 * of these with the total in msg.
 */
import { fmtDate } from '@/helpers/dates'
import { amountOf, sumOf } from '@/helpers/money'
import { answering, page, refuse, type Area, type Db } from '../platform'
import { findGoodsByNo } from '../records/mall/goods'
import { keepsPoint, linesOf, type Order } from '../records/orders/order'
import { shopOf } from '../records/shop/shops'

/** What its shop pays for each piece that a pick-up point hands out. */
const feeOf = (db: Db, { goodsNo, qty }: Order) => amountOf(findGoodsByNo(db, goodsNo)?.writeOffPricle || '0.5', qty)

/** What a point got in a month, newest first. */
function feesOf(db: Db, shopPointNo: string, month: string) {
  // The month is compared as text, the first seven characters of the date, which is why the call
  // cuts orderDate to that length too.
  const handedOut = db.orders.filter(
    line => line.shopPointNo === shopPointNo && line.pickupDate && fmtDate(line.pickupDate).slice(0, 7) === month,
  )
  // The Map leaves one line per order, yet the fee adds up all its lines: at 0.5 a piece, lines of
  // 2 and 1 pieces give one entry of 1.5.
  return [...new Map(handedOut.map(line => [line.orderNo, line])).values()]
    .toSorted((one, other) => other.pickupDate! - one.pickupDate!)
    .map(({ orderNo, pickupDate, fromUserNo }) => ({
      orderNo,
      orderDate: pickupDate!,
      amt: sumOf(...linesOf(db, orderNo).map(line => feeOf(db, line))),
      usrShop: shopOf(db, fromUserNo),
    }))
}

/** What pick-up points earn. */
export const pickupFees = {
  calls: answering({
    '/userOrder/queryOffPricle'({ form, db, caller }) {
      const { shopPointNo, orderDate } = form
      if (!keepsPoint({ db, caller }, shopPointNo)) return refuse('自提点不存在')
      const fees = feesOf(db, shopPointNo, orderDate.slice(0, 7))
      // The total is taken from all fees of the month, not just those on the page.
      return { ...page(fees, form), msg: String(sumOf(...fees.map(({ amt }) => amt))) }
    },
  }),
} satisfies Area
