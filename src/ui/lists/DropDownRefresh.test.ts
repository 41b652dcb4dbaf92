/*
 * Sends made-up touches to the list's element and checks whether and when its refresh callback
 * runs. pull() plays a whole gesture on a newly mounted list and gives back what came of it, for
 * the cases that differ only in heights and props. The last two cases send their touches
 * themselves, because there the list has to vanish before, during or right after the gesture.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h, KeepAlive, nextTick, ref } from 'vue'
import { mountScreen } from '../../../tests/mountScreen'
import DropDownRefresh from './DropDownRefresh.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Pulls from 100 to each of these heights in turn and lets go. */
function pull(
  heights: number[],
  props: { isRefresh?: boolean; offset?: number; scrollTop?: number; reaches?: number; x?: number } = {},
) {
  // Unless reaches is given, the list stays at scrollTop while it is pulled. With 10 and 0 the
  // finger lands in a scrolled list that is at its top by the first move.
  const { isRefresh = false, offset, scrollTop = 0, reaches = scrollTop, x = 0 } = props
  const refreshCallback = vi.fn()
  const { app } = mountScreen(() => () => h(DropDownRefresh, { refreshCallback, isRefresh, offset }, () => h('p')))
  const list = document.querySelector<HTMLElement>('.content')!
  document.querySelector('.scroll')!.scrollTop = scrollTop
  function touch(type: string, pageY: number, pageX = 0) {
    const touches = [{ pageX, pageY }]
    list.dispatchEvent(Object.assign(new Event(type, { cancelable: true }), { touches, changedTouches: touches }))
  }
  touch('touchstart', 100)
  document.querySelector('.scroll')!.scrollTop = reaches
  heights.forEach(height => touch('touchmove', height, x))
  const top = list.style.transform
  touch('touchend', 0)
  // The callback has to wait for exactly 1200 ms after the release. That touchend lies at 0, above
  // the start, shows that the moves before it decide.
  vi.advanceTimersByTime(1199)
  expect(refreshCallback).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  return { top, calls: refreshCallback.mock.calls.length, toast: app.$toast.text.value, rest: list.style.transform }
}

// From 100 to 234 is a pull of 134, which refreshes, while 132 doesn't; with an offset of 70 it
// takes 203 instead of 202. The sideways one first goes 10 down and 200 across, and going 200 down
// after that no longer helps.
it.each([
  ['past the threshold', [150, 234], {}, 1],
  ['short of it', [150, 232], {}, 0],
  ['past a higher threshold', [303], { offset: 70 }, 1],
  ['short of a higher threshold', [302], { offset: 70 }, 0],
  ['down and back up', [300, 90], {}, 0],
  ['in a list that is scrolled down', [300], { scrollTop: 10 }, 0],
  ['that only scrolls back to the top', [300], { scrollTop: 10, reaches: 0 }, 0],
  ['sideways', [110, 300], { x: 200 }, 0],
])('a pull %s', (_, heights, props, calls) => {
  expect(pull(heights, props)).toMatchObject({ calls, toast: '', rest: '' })
})

it('only says so while the list still loads', () => {
  expect(pull([300], { isRefresh: true })).toMatchObject({ calls: 0, toast: '正在获取数据' })
})

it('says nothing on the next screen', async () => {
  const isHere = ref(true)
  const list = () => h(DropDownRefresh, { refreshCallback() {}, isRefresh: true })
  const { app } = mountScreen(() => () => h(KeepAlive, () => (isHere.value ? list() : undefined)))
  for (const [type, pageY] of Object.entries({ touchstart: 100, touchmove: 400, touchend: 400 })) {
    const touches = [{ pageX: 0, pageY }]
    document
      .querySelector('.content')!
      .dispatchEvent(Object.assign(new Event(type), { touches, changedTouches: touches }))
  }
  // KeepAlive only deactivates the list, so the message has to be held back without an unmount.
  isHere.value = false
  await nextTick()
  vi.advanceTimersByTime(1200)
  expect(app.$toast.text.value).toBe('')
})

it.each(['touchstart', 'touchend'])('takes no touch any more once it is gone before the %s', async last => {
  const isHere = ref(true)
  const refreshCallback = vi.fn()
  mountScreen(() => () => (isHere.value ? h(DropDownRefresh, { refreshCallback, isRefresh: false }) : undefined))
  const list = document.querySelector('.content')!
  for (const [type, pageY] of Object.entries({ touchstart: 100, touchmove: 400, touchend: 400 })) {
    // The variable still holds the element after Vue has removed it, so the remaining touches do
    // reach it.
    if (type === last) isHere.value = false
    await nextTick()
    const touches = [{ pageX: 0, pageY }]
    list.dispatchEvent(Object.assign(new Event(type), { touches, changedTouches: touches }))
  }
  vi.advanceTimersByTime(1200)
  expect(refreshCallback).not.toHaveBeenCalled()
})
