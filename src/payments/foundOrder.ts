import type { AnswerOf } from '@/core/calls'
import { createFound } from '@/core/found'

type OrderAnswer = AnswerOf<'/userOrder/queryDetails'>

interface FoundOrderServices {
  /** Keeps the answer by which an order was found for the screen that it opens. */
  keepFoundOrder(orderNo: string, answer: OrderAnswer): void
  /** That answer, once: the screen needn't ask again. */
  takeFoundOrder(orderNo: string): OrderAnswer | undefined
}

declare module '@/core/app' {
  interface App extends FoundOrderServices {}
}

export function createFoundOrder(): FoundOrderServices {
  const { keep, take } = createFound<OrderAnswer>()
  return { keepFoundOrder: keep, takeFoundOrder: take }
}
