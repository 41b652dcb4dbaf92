/*
 * Mounts the real windows into the document and drives them with hand-made events, as no film or
 * foreign page is loaded. Since their components appear asynchronously, each step waits for its
 * element.
 */
import { expect, it, vi } from 'vitest'
// Compiled before a test waits for it
import './PageWindow.vue'
import { browserWindows } from './windows'

it('goes on with a film where it broke off', async () => {
  const close = browserWindows.playVideo('film.mp4', () => {})
  const film = () => vi.waitUntil(() => document.querySelector('video'))
  const broken = await film()
  broken.currentTime = 12
  // The second has to be reported before the film breaks, or there would be no place to go on
  // from.
  for (const event of ['timeupdate', 'error']) broken.dispatchEvent(new Event(event))
  const again = await vi.waitUntil(() => document.querySelector<HTMLElement>('.again'))
  again.click()
  const next = await film()
  next.dispatchEvent(new Event('loadedmetadata'))
  // The time is read first, as `close()` then removes the player.
  expect([next.currentTime, close()]).toEqual([12, 12])
})

it('shows that a slow page is on its way', async () => {
  const page = browserWindows.openPage({ id: 'wordPage', address: 'about:blank' })
  const frame = await vi.waitUntil(() => document.querySelector('iframe'))
  const isComing = () => document.querySelector('header i') !== null
  expect(isComing()).toBe(true)
  // As one of another server
  Object.defineProperty(frame, 'contentDocument', { value: null })
  // Without a readable document the load event alone must end the waiting sign.
  frame.dispatchEvent(new Event('load'))
  await vi.waitUntil(() => !isComing())
  page.close()
})
