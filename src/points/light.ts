const cells = 8
const laps = 8
const startDelay = 200
const lowestDelay = 40

interface Step {
  /** 1 to 8, clockwise from the top left. */
  cell: number
  /** Until the next step, in milliseconds. */
  delay: number
}

const after = (cell: number) => (cell % cells) + 1

/**
 * How the light runs around the prizes until it stops on the one that was won. `from` is where the last run has ended,
 * one cell past its prize; 0 before the first one. Its last step lights nothing.
 */
export function lightSteps(won: number, from = 0): Step[] {
  const count = laps * cells + won + (from && cells - from)
  let cell = from
  let delay = startDelay
  return Array.from({ length: count }, (_, at) => {
    const step = at + 1
    cell = after(cell)
    if (step < count - 5) delay -= 10
    else delay += step === count - 5 ? 20 : 110
    delay = Math.max(delay, lowestDelay)
    return { cell, delay }
  })
}

/** Where the next run begins. */
export const restOf = (won: number) => after(won)
