import { verifyLetterNumber } from '@/helpers/validators'
import { answering, done, refuse, type Area, type Platform } from '../platform'
import { isBeingRefunded } from '../records/orders/cases'
import { boughtLines, keepsPoint, linesOf, type Order } from '../records/orders/order'
import { day } from '../times'

/** From then on the buyer may return a line for a week. */
function receive(line: Order, state: number, now: number) {
  Object.assign(line, { state, receivingDate: now, endSalesDate: now + 7 * day, commentState: 'F' })
}

/** From which state an order can be sent by its shop (10), stored at a pick-up point (90) and handed out (20). */
const statesBefore: Record<string, number> = { 10: 5, 90: 10, 20: 90 }

/** Moves a paid order one step on; false when that isn't its next one. */
function moveOn({ db, now }: Platform, orderNo: string, state: string, parcel: Partial<Order> = {}) {
  const lines = linesOf(db, orderNo).filter(line => line.state === statesBefore[state])
  if (!lines.length || (state !== '10' && lines[0]!.postMode !== '3') || isBeingRefunded(db, orderNo)) return false
  for (const line of lines) {
    if (state === '10') Object.assign(line, parcel, { state: 10, shipmentsDate: now() })
    else if (state === '90') Object.assign(line, { state: 90, warehousingDate: now() })
    else {
      receive(line, 20, now())
      line.pickupDate = now()
    }
  }
  return true
}

/**
 * Moves a paid order on as its shop and its pick-up point would: sent, stored there, handed out. Of a received one
 * the time for returns ends, so that the shop gets its money.
 */
export function moveAlong(platform: Platform, orderNo: string) {
  const lines = linesOf(platform.db, orderNo)
  const [line] = lines
  // Lines with an after-sale case were received, too.
  const isReturnable = ({ state, endSalesDate }: Order) =>
    [20, 70].includes(state) && Number(endSalesDate) > platform.now()
  if (lines.some(isReturnable)) {
    for (const each of lines) each.endSalesDate = platform.now()
    return done({ data: line!.state })
  }
  const next = Object.keys(statesBefore).find(state => statesBefore[state] === line?.state)
  const isParcel = line?.state === 5 && line.postMode === '1'
  const parcel = isParcel ? { expressName: '顺丰速运', expressNumber: `SF${orderNo}` } : {}
  return next && moveOn(platform, orderNo, next, parcel) ? done({ data: line!.state }) : refuse('订单无法继续')
}

/** The way of paid orders to their buyers. */
export const orderSteps = {
  calls: answering({
    '/userOrder/updateState'({ form, db, platform, caller }) {
      const { orderNo, state, expressName, expressNumber } = form
      const [line] = linesOf(db, orderNo)
      const isAsked =
        line && (state === '10' ? caller.owns(line.fromUserNo) : keepsPoint({ db, caller }, line.shopPointNo))
      if (!isAsked) return refuse('订单不存在')
      const isExpress = state === '10' && line.postMode === '1'
      if (isExpress && !(expressName && verifyLetterNumber(expressNumber))) return refuse('快递信息有误')
      const parcel = expressName && { expressName, expressNumber }
      return moveOn(platform, orderNo, state, parcel || {}) ? done() : refuse('订单状态已改变')
    },
    '/userOrder/changestate'({ form, db, platform, caller }) {
      const lines = boughtLines({ db, caller }, form.orderNo).filter(({ state }) => state === 10)
      if (!['20', '55'].includes(form.state) || !lines.length || isBeingRefunded(db, form.orderNo))
        return refuse('订单状态已改变')
      for (const line of lines) receive(line, Number(form.state), platform.now())
      return done()
    },
  }),
} satisfies Area
