/*
 * Checks the number of steps, the cells and the delays of the light's run, and where it rests.
 */
import { expect, it } from 'vitest'
import { lightSteps, restOf } from './light'

// A run takes 64 + won steps, and 8 - from more after an earlier one: to 3 from 4, 64 + 3 + 4 =
// 71.
it.each([
  // won, from, steps, first lit
  [1, 0, 65, 1],
  [8, 0, 72, 1],
  [3, 4, 71, 5],
  [5, 1, 76, 2],
  [2, 8, 66, 1],
])('runs to cell %i from %i in %i steps', (won, from, count, first) => {
  const steps = lightSteps(won, from)
  expect(steps).toHaveLength(count)
  expect(steps[0]!.cell).toBe(first)
  expect(steps.at(-1)!.cell).toBe(won)
  const delays = steps.map(({ delay }) => delay)
  expect(delays.slice(0, 16)).toEqual([190, 180, 170, 160, 150, 140, 130, 120, 110, 100, 90, 80, 70, 60, 50, 40])
  expect(delays.slice(15, -6).every(delay => delay === 40)).toBe(true)
  expect(delays.slice(-6)).toEqual([60, 170, 280, 390, 500, 610])
})

it('rests one cell past the prize', () => {
  // Cell 8 is followed by cell 1.
  expect([restOf(3), restOf(8)]).toEqual([4, 1])
})
