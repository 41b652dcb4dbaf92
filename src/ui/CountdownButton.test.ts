/*
 * Runs the button with a real countdown on fake time, through one full minute.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick } from 'vue'
import { useCountdown } from './countdown'
import CountdownButton from './CountdownButton.vue'

// Runs after a failed test too, so fake time can't leak into another one.
afterEach(() => void vi.useRealTimers())

it('counts from 59 to 0 and can be tapped again after a minute', async () => {
  // The clock has to be replaced before the tap starts the countdown.
  vi.useFakeTimers()
  const host = document.createElement('div')
  const screen = defineComponent(() => {
    const countdown = useCountdown(60)
    return () => h(CountdownButton, { countdown, onClick: countdown.start })
  })
  createApp(screen).mount(host)
  const button = host.querySelector('button')!
  expect(button.textContent).toBe('获取验证码')

  button.click()
  await nextTick()
  expect(button.textContent).toBe('59s')
  await vi.advanceTimersByTimeAsync(59_000)
  // At 59 s the button shows 0 but stays disabled for one more second.
  expect([button.textContent, button.disabled]).toEqual(['0s', true])
  await vi.advanceTimersByTimeAsync(1000)
  expect([button.textContent, button.disabled]).toEqual(['获取验证码', false])
  expect(vi.getTimerCount()).toBe(0)
})
