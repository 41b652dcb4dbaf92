/*
 * Drives the search bar through focus, blur and submit events on fake time, and watches when its
 * button is visible. `mountBar` gives each test a fresh bar with its own search spy.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import { appKey, type App } from '@/core/app'
import SearchBar from './SearchBar.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The text is fixed, and an empty object stands in for the app, which is enough for these events.
 */
function mountBar() {
  const search = vi.fn()
  const host = document.createElement('div')
  createApp({ render: () => h(SearchBar, { modelValue: '铣刀', onSearch: search }) })
    .provide(appKey, {} as App)
    .mount(host)
  const field = host.querySelector('input')!
  const fire = async (type: string) => {
    field.dispatchEvent(new Event(type))
    await nextTick()
  }
  // The button stays in the document while hidden, so its display style is what tells.
  const isButtonShown = () => host.querySelector<HTMLElement>('.confirm')!.style.display !== 'none'
  return { host, fire, isButtonShown, search }
}

it('shows its button from the focus until 500 ms after it', async () => {
  const { fire, isButtonShown } = mountBar()
  expect(isButtonShown()).toBe(false)
  await fire('focus')
  await fire('blur')
  // 499 ms and then 1 ms more pin the limit from both sides.
  await vi.advanceTimersByTimeAsync(499)
  expect(isButtonShown()).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  expect(isButtonShown()).toBe(false)
})

it('keeps the button when the focus returns in time', async () => {
  const { fire, isButtonShown } = mountBar()
  await fire('focus')
  await fire('blur')
  await fire('focus')
  // 1000 ms is well past the 500 ms limit, so a hiding left over from the blur would show.
  await vi.advanceTimersByTimeAsync(1000)
  expect(isButtonShown()).toBe(true)
})

it('searches and hides the button', async () => {
  const { host, fire, isButtonShown, search } = mountBar()
  await fire('focus')
  host.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }))
  // No time is advanced here, so the button is hidden by the search itself and not by the delay.
  await nextTick()
  expect(search).toHaveBeenCalledExactlyOnceWith('铣刀')
  expect(isButtonShown()).toBe(false)
})
