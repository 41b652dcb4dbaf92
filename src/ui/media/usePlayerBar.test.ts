/*
 * Checks the player bar against a plain object that stands for a media element, then the gallery
 * around a real `video` node. Time is faked throughout, so a test moves the clock itself and reads
 * the refs afterwards. The bar works by polling once a second, which is why a changed
 * `currentTime` shows only after a tick, and the length only after the first one.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { effectScope, h, KeepAlive, nextTick, ref } from 'vue'
import { mountScreen } from '../../../tests/mountScreen'
import MediaGallery from './MediaGallery.vue'
import { usePlayerBar } from './usePlayerBar'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A medium of a set length that plays as the fake clock runs. */
function open(duration: number) {
  // `play` must return a promise, because the bar calls `catch` on its result.
  const calls = { play: vi.fn(async () => {}), pause: vi.fn(), load: vi.fn(), removeAttribute: vi.fn() }
  const media = { duration, currentTime: 0, ended: false, ...calls }
  const events = { startState: vi.fn(), stopState: vi.fn(), over: vi.fn() }
  const scope = effectScope()
  const bar = scope.run(() => usePlayerBar(() => media as unknown as HTMLMediaElement, events))!
  onTestFinished(() => scope.stop())
  // The medium moves before the clock does, so the bar's tick in the same second already sees the
  // new place.
  const run = (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      // With a NaN length `media.duration || Infinity` lifts the cap; Math.min with NaN would turn
      // the place into NaN.
      if (bar.isPlaying.value) media.currentTime = Math.min(media.currentTime + 1, media.duration || Infinity)
      media.ended = media.currentTime === media.duration
      vi.advanceTimersByTime(1000)
    }
  }
  return { media, events, bar, run, scope }
}

it('shows itself for 2.5 s once the length is known', () => {
  const { bar, run } = open(125.6)
  expect([bar.time.value, bar.isNavShown.value]).toEqual(['0:00/0:00', false])
  run(1)
  expect([bar.time.value, bar.isNavShown.value]).toEqual(['0:00/2:05', true])
  run(2)
  // The bar showed at 1000 ms and hides at 3500. This call at 3000 doesn't prolong it, as a hide
  // is already pending, so 499 ms later it still shows and 1 ms after that it is gone.
  bar.showNav()
  vi.advanceTimersByTime(499)
  expect(bar.isNavShown.value).toBe(true)
  vi.advanceTimersByTime(1)
  expect(bar.isNavShown.value).toBe(false)
})

// Lengths are rounded down: 125.6 becomes 125, which the place can pass. For 100 the place never
// exceeds the length, so only `ended` stops it.
it.each([125.6, 100])('plays a medium of %d s to its end once', length => {
  const { media, events, bar, run } = open(length)
  bar.playStart()
  bar.playStart()
  run(50)
  // While playing, the text runs one second ahead of the place: 50 reads as 0:51.
  expect(bar.time.value).toMatch(/^0:51/)
  expect(bar.position.value).toBe(Math.floor(5000 / Math.floor(length)))
  run(100)
  expect([media.play, events.startState, events.over].map(call => call.mock.calls.length)).toEqual([1, 1, 1])
  expect(bar.isPlaying.value).toBe(false)
})

it('goes on with a medium that begins anew', () => {
  const { media, bar } = open(125.6)
  // Without `loop`, 125.3 > 125 would count as the end and stop the bar.
  Object.assign(media, { loop: true })
  vi.advanceTimersByTime(1000)
  bar.playStart()
  const times = [125.3, 0.7].map(currentTime => {
    Object.assign(media, { currentTime })
    vi.advanceTimersByTime(1000)
    return bar.time.value
  })
  expect([bar.isPlaying.value, ...times]).toEqual([true, '2:05/2:05', '0:01/2:05'])
})

it('plays on while the length is unknown', () => {
  const { media, events, bar, run } = open(NaN)
  // The length is still 0 in the bar, so `seek` returns before it plays.
  bar.seek(0.5)
  expect(media.play).not.toHaveBeenCalled()
  bar.playStart()
  run(5)
  expect([bar.position.value, bar.time.value, events.over.mock.calls.length]).toEqual([0, '0:06/0:00', 0])
})

it('seeks, and pauses', () => {
  const { media, events, bar, run } = open(100)
  run(1)
  bar.seek(0.5)
  expect([media.currentTime, bar.time.value, bar.isPlaying.value]).toEqual([50, '0:50/1:40', true])
  // `seek` starts the medium through `play`, not `playStart`, so `startState` isn't told.
  expect(events.startState).not.toHaveBeenCalled()
  bar.playStop()
  run(3)
  expect(media.currentTime).toBe(50)
  expect(events.stopState).toHaveBeenCalledOnce()
})

it('asks anew for what broke off, and goes on where it stood', () => {
  const { media, bar, run } = open(100)
  // Loading puts the medium back to 0, so the bar has to set the place after `load`, from the 30 s
  // it noted at its last tick.
  const load = vi.fn(() => void (media.currentTime = 0))
  bar.playStart()
  run(30)
  bar.playStop()
  Object.assign(media, { error: { code: 2 }, load })
  bar.playStart()
  expect([load.mock.calls.length, media.currentTime]).toEqual([1, 30])
})

it('stops what else plays on the page, and knows when the phone stops it and lets it go on', () => {
  const { media, bar } = open(100)
  const film = document.body.appendChild(document.createElement('video'))
  onTestFinished(() => film.remove())
  // `paused` has only a getter on media elements, so it is shadowed on this one node to make it
  // look as if it plays.
  Object.defineProperty(film, 'paused', { value: false })
  film.pause = vi.fn()
  bar.playStart()
  expect(film.pause).toHaveBeenCalledOnce()
  const { onpause, onplay } = media as unknown as Record<'onpause' | 'onplay', () => void>
  Object.assign(media, { paused: true })
  onpause()
  expect(bar.isPlaying.value).toBe(false)
  // A call is over.
  Object.assign(media, { paused: false })
  onplay()
  expect(bar.isPlaying.value).toBe(true)
})

it.each(['told', 'heard'])('shows that a slow line keeps it waiting until it is %s to go on', way => {
  const { media, bar } = open(100)
  bar.playStart()
  const { onwaiting, onplaying } = media as unknown as Record<'onwaiting' | 'onplaying', () => void>
  media.currentTime = 0.7
  // This notes 0.7 as the place. Had it stayed 0, the next tick would take 0.7 for progress and
  // end the waiting.
  onwaiting()
  vi.advanceTimersByTime(2000)
  expect(bar.isWaiting.value).toBe(true)
  if (way === 'told') onplaying()
  else media.currentTime = 1
  vi.advanceTimersByTime(1000)
  expect(bar.isWaiting.value).toBe(false)
})

it('leaves no timer behind, and nothing that the phone could go on with', () => {
  const { bar, media, scope } = open(100)
  bar.playStart()
  // At this point the length poll, the progress interval and the hide timeout are all pending.
  scope.stop()
  expect(vi.getTimerCount()).toBe(0)
  expect(media.removeAttribute).toHaveBeenCalledWith('src')
  expect(media.load).toHaveBeenCalledOnce()
})

it('keeps a film while its slide is away, and its slide while the film is in a window', async () => {
  const { app, texts } = mountScreen(() => () => h(MediaGallery, { video: 'a.mp4', pictures: ['1.png', '2.png'] }))
  await vi.advanceTimersByTimeAsync(1000)
  const film = document.querySelector('video')
  const lower = app.layers.raise('openVideoWDPage', () => {})
  await vi.advanceTimersByTimeAsync(12_000)
  expect(texts('.counter')).toEqual(['1/3'])
  lower()
  await vi.advanceTimersByTimeAsync(6000)
  expect(texts('.counter')).toEqual(['2/3'])
  // The same node, not an equal one: a film mounted anew would have lost its place.
  expect(document.querySelector('video')).toBe(film)
})

it('lets the pictures turn again when the user comes back to a film that he has left playing', async () => {
  const isHere = ref(true)
  const gallery = () => h(MediaGallery, { video: 'a.mp4', pictures: ['1.png', '2.png'] })
  const { texts } = mountScreen(() => () => h(KeepAlive, () => (isHere.value ? gallery() : undefined)))
  await vi.advanceTimersByTimeAsync(1000)
  document.querySelector('video')!.dispatchEvent(new Event('play'))
  await vi.advanceTimersByTimeAsync(6000)
  expect(texts('.counter')).toEqual(['1/3'])
  for (const is of [false, true]) {
    isHere.value = is
    // Each change needs its own flush; set back in the same tick, the gallery would never have
    // been away.
    await nextTick()
  }
  await vi.advanceTimersByTimeAsync(6000)
  expect(texts('.counter')).toEqual(['2/3'])
})
