const drawingTime = 16
const share = 8
const burst = 20

/** Hands what arrives on at once, and a burst in slices that leave the screen time to draw. */
export function createInbox(take: (frame: string) => void) {
  const waiting: string[] = []
  let recent = 0
  let pause: ReturnType<typeof setTimeout> | undefined

  function goOn() {
    const start = performance.now()
    recent = 0
    pause = undefined
    while (waiting.length && performance.now() - start < share) take(waiting.shift()!)
    if (waiting.length) pause = setTimeout(goOn, drawingTime)
  }

  return (frame: string) => {
    pause ??= setTimeout(goOn, drawingTime)
    if (waiting.length || ++recent > burst) waiting.push(frame)
    else take(frame)
  }
}
