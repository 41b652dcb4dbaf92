import type { App } from '@/core/app'
import { readCase, refundHindrance, unread } from './salesCase'

type LineKind = 20 | 40 | 50

interface SalesOptions {
  /** What the buyer may ask for. */
  kinds: LineKind[]
  /** Why there is nothing. */
  reason?: string
}

const refunding = {
  waits: '当前订单你已经发起退款申请，请等待商家处理后才能再次申请售后',
  agreed: '当前订单商家已同意退款，无法进行操作',
}

const orLost = <Value>(reading: Promise<Value>) => reading.catch(error => void console.error(error))

/** What may be asked for a received line beside the cases that it has; nothing when that can't be told. */
export async function readSalesOptions(
  app: App,
  line: { orderId: string; orderNo: string },
): Promise<SalesOptions | undefined> {
  const read = (kind: LineKind) => orLost(readCase(app, kind, line))
  const [hindrance = unread, refund, goodsBack, exchange] = await Promise.all([
    orLost(refundHindrance(app, line, refunding)),
    read(40),
    read(20),
    read(50),
  ])
  const kinds: LineKind[] = []
  function tell(reason: string) {
    app.$toast.show(reason)
    return { kinds: [], reason }
  }
  /** What is sure by then is offered. */
  function stop() {
    app.$toast.show(unread)
    return kinds.length ? { kinds } : undefined
  }

  if (hindrance === unread) return stop()
  if (hindrance) return tell(hindrance)
  if (refund === undefined) return stop()
  if (Number(refund?.finallyState) === 40) return tell(refunding.waits)
  if (Number(refund?.finallyState) === 45) return tell(refunding.agreed)
  if (!refund) kinds.push(40)

  if (goodsBack === undefined) return stop()
  if (goodsBack) {
    const isRefused = Number(goodsBack.finallyState) === 70
    return {
      kinds: [],
      reason: isRefused ? '商家已拒绝你的退货退款申请' : '当前订单你已经发起退货退款申请，请等待商家处理',
    }
  }
  if (exchange && ![70, 80].includes(Number(exchange.finallyState))) {
    return { kinds: [], reason: '当前订单你已经发起换货申请，请等待商家处理' }
  }
  kinds.push(20)

  if (exchange === undefined) return stop()
  if (!exchange) kinds.push(50)
  return { kinds }
}
