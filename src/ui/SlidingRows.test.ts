/*
 * Swipes rows by made-up touch events and reads from their styles how far they have moved.
 * `mountRows` builds two rows, and its helpers work on them by index. The tests cover how far and
 * how straight a swipe must be, that one row is open at a time, and what a tap on a button does.
 */
import { expect, it, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import SlidingRows from './SlidingRows.vue'

const remove = { text: '删除', type: 'delete', isShow: true }
/**
 * The width of the buttons in pixels; a tenth of it, 15, is the least swipe that opens a row.
 */
const strip = 150

/**
 * With `shared`, the buttons are also passed as one list for all rows, besides those in each row's
 * data.
 */
function mountRows(shared = false) {
  const action = vi.fn()
  const dataArray = ['0', '1'].map(indexId => ({ indexId, name: `行${indexId}`, button: [remove] }))
  const host = document.createElement('div')
  createApp({
    render: () =>
      h(
        SlidingRows,
        { dataArray, action, buttonList: shared ? [remove] : undefined },
        { rows: ({ v }: { v: { name: string } }) => v.name },
      ),
  }).mount(host)

  // The width is fixed by hand before any touch, so that the limits don't depend on a layout.
  for (const place of host.querySelectorAll('.strip')) Object.defineProperty(place, 'offsetWidth', { value: strip })

  async function touch(row: number, type: string, x: number, y = 0) {
    const points = [{ clientX: x, clientY: y }]
    // A plain Event has no touch points, so they are added; the same point serves as current and
    // as changed one.
    const event = Object.assign(new Event(type, { cancelable: true }), { touches: points, changedTouches: points })
    host.querySelectorAll('.slide')[row]!.dispatchEvent(event)
    await nextTick()
  }
  // A positive x means a swipe to the left.
  async function swipe(row: number, x: number, y = 0) {
    await touch(row, 'touchstart', 0)
    await touch(row, 'touchmove', -x, y)
    await touch(row, 'touchend', -x, y)
  }
  // Keeps just the digits, so translateX(-150px) reads as '150' and a row without a shift as '0'.
  const shifts = () => [...host.querySelectorAll('li')].map(({ style }) => style.transform.replace(/\D/g, '') || '0')
  return { action, dataArray, host, shifts, swipe, touch }
}

// With 60 px sideways, 19 px of height still count as a swipe and 20 px as scrolling.
it.each([
  ['a tenth of the buttons opens the row', 15, 0, '150'],
  ['less leaves it closed', 14, 0, '0'],
  ['a wobble still opens it', 60, 19, '150'],
  ['scrolling does not', 60, 20, '0'],
])('%s', async (_, x, y, shift) => {
  const { swipe, shifts } = mountRows()
  await swipe(0, x, y)
  expect(shifts()).toEqual([shift, '0'])
})

it('has one row open at a time and closes it when any row is touched', async () => {
  const { swipe, touch, shifts } = mountRows()
  await swipe(0, 60)
  await swipe(1, 60)
  expect(shifts()).toEqual(['0', '150'])
  // The touch begins on the closed row and has no movement, yet it closes the other one.
  await touch(0, 'touchstart', 0)
  expect(shifts()).toEqual(['0', '0'])
})

it('closes the row and hands back the button and the row', async () => {
  const { swipe, shifts, host, action, dataArray } = mountRows()
  await swipe(1, 60)
  // There is one button per row, so index 1 belongs to the second row.
  host.querySelectorAll<HTMLElement>('.strip button')[1]!.click()
  await nextTick()
  expect(shifts()).toEqual(['0', '0'])
  expect(action).toHaveBeenCalledWith(remove, dataArray[1])
})

// Unlike a button from the row's own data, a shared one doesn't close the row.
it('leaves the row open after a shared button was tapped', async () => {
  const { swipe, shifts, host } = mountRows(true)
  await swipe(0, 60)
  host.querySelectorAll<HTMLElement>('.strip button')[0]!.click()
  await nextTick()
  expect(shifts()).toEqual(['150', '0'])
})

// The same control opens and closes, so the buttons can be reached without touch events.
it('opens a row and closes it again without a swipe', async () => {
  const { host, shifts } = mountRows()
  const more = host.querySelectorAll<HTMLElement>('[aria-label="更多操作"]')[1]!
  more.click()
  await nextTick()
  expect(shifts()).toEqual(['0', '150'])
  more.click()
  await nextTick()
  expect(shifts()).toEqual(['0', '0'])
})
