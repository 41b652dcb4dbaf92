import type { AnswerOf } from '@/core/calls'

type OrderAnswer = AnswerOf<'/userOrder/queryDetails'>

export interface FoundOrderServices {
  /** Keeps the answer by which an order was found for the screen that it opens. */
  keepFoundOrder(orderNo: string, answer: OrderAnswer): void
  /** That answer, once: the screen needn't ask again. */
  takeFoundOrder(orderNo: string): OrderAnswer | undefined
}

declare module '@/core/app' {
  interface App extends FoundOrderServices {}
}

/** A screen that comes later asks for itself: orders move on. */
const fresh = 3000

export function createFoundOrder(): FoundOrderServices {
  let found: { orderNo: string; answer: OrderAnswer; time: number } | undefined

  return {
    keepFoundOrder(orderNo, answer) {
      found = { orderNo, answer, time: performance.now() }
    },
    takeFoundOrder(orderNo) {
      const kept = found
      found = undefined
      return kept?.orderNo === orderNo && performance.now() - kept.time < fresh ? kept.answer : undefined
    },
  }
}
