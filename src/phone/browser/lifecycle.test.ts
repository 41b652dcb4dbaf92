import { expect, it, vi } from 'vitest'
import { createBrowserLifecycle } from './lifecycle'

it.each([
  ['the client', '<div id="app"></div><script src="./assets/index.js"></script>', true],
  ["a network's sign-in page", '<form>Room number <input /></form>', false],
])('may start anew where the address gives %s', async (_, page, can) => {
  vi.stubGlobal('fetch', async () => new Response(page))
  expect(await createBrowserLifecycle().canReload()).toBe(can)
})
