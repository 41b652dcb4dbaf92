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
