const drawingTime = 16
const share = 6
const few = 20

/** Hands what arrives on at once, and a burst in portions that leave the screen time to draw. */
export function createInbox(take: (frame: string) => void) {
  const waiting: string[] = []
  /** How many are still handed on at once. */
  let left = few
  let pause: ReturnType<typeof setTimeout> | undefined

  function goOn() {
    // A burst is over once nothing has come while the screen was drawn.
    pause = waiting.length ? setTimeout(goOn, drawingTime) : undefined
    left = pause ? 0 : few
    const start = performance.now()
    while (waiting.length && performance.now() - start < share) take(waiting.shift()!)
  }

  return (frame: string) => {
    pause ??= setTimeout(goOn, drawingTime)
    if (left-- > 0) take(frame)
    else waiting.push(frame)
  }
}
