/** Of the loads that the returned function gets only the newest counts; a failed one changes nothing. */
export function takeNewest() {
  let newest = 0
  return async <Answer>(load: Promise<Answer>, take: (answer: Answer) => void) => {
    const own = ++newest
    try {
      const answer = await load
      if (own === newest) take(answer)
    } catch (error) {
      console.error(error)
    }
  }
}
