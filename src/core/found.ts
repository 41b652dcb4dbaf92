/** For so long an answer is fresh enough; a screen that opens later asks for itself. */
const fresh = 3000

/** Keeps the answer by which a record was found for the screen that it opens; this needn't ask again. */
export function createFound<Answer>() {
  let found: { id: string; answer: Answer; time: number } | undefined

  return {
    keep(id: string, answer: Answer) {
      found = { id, answer, time: performance.now() }
    },
    /** That answer, once. */
    take(id: string) {
      const kept = found
      found = undefined
      return kept?.id === id && performance.now() - kept.time < fresh ? kept.answer : undefined
    },
  }
}
