import { isFactoryDirect, isMembership, type GoodsOrderLine } from './orderLine'
import { orderText } from './states'

const secondsToPay = 1800

interface TimeToPay {
  text: string
  isOver: boolean
}

/** How long an order may still be paid, by the server's clock. */
export function timeToPay(orderDate: number, now: number): TimeToPay {
  const left = secondsToPay - Math.trunc((now - orderDate) / 1000)
  if (left < 0) return { text: '已失效', isOver: true }
  const minutes = Math.floor(left / 60) || '00'
  const seconds = String(left % 60).padStart(2, '0')
  return { text: `此订单将在${minutes}:${seconds}关闭，请尽快支付`, isOver: false }
}

/** How far an order has come, for its card: the time left stands on a line of its own, a state beside the shop's name. */
export function standingOf(lines: GoodsOrderLine[], now: number) {
  const [line] = lines as [GoodsOrderLine]
  // The factory settles these by itself.
  if (isMembership(line) || isFactoryDirect(line)) return {}
  const { text, colour } = orderText(lines)
  const time = text === '待付款' ? timeToPay(line.orderDate, now) : undefined
  if (time) return time.isOver ? { state: time.text } : { notice: time.text }
  return { state: text, stateColor: colour }
}
