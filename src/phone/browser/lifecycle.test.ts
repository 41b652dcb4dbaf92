/*
 * Checks when the client may reload: its page must be the real one, and the files named in it must
 * be there.
 */
import { expect, it, vi } from 'vitest'
import { createBrowserLifecycle } from './lifecycle'

it.each([
  ['the client', '<div id="app"></div><script src="./assets/index.js"></script>', true],
  ["a network's sign-in page", '<form>Room number <input /></form>', false],
])('may start anew where the address gives %s', async (_, page, can) => {
  // A Response made from a string counts as plain text, so this answer also passes for the script
  // that the page names.
  vi.stubGlobal('fetch', async () => new Response(page))
  expect(await createBrowserLifecycle().canReload()).toBe(can)
})

it.each([
  ['once a file is there whose absence the browser has kept', true],
  ['while a file is missing', false],
])('may start anew %s: %s', async (_, isThere) => {
  const page = '<div id="app"></div><script src="./assets/index.js"></script>'
  const html = { headers: { 'content-type': 'text/html' } }
  // The script shows up only when the cache is passed over; any other request gets the HTML page,
  // which doesn't count as the file.
  vi.stubGlobal('fetch', async (address: string, { cache = 'default' }: RequestInit = {}) =>
    isThere && address.endsWith('.js') && cache === 'reload' ? new Response('start()') : new Response(page, html),
  )
  expect(await createBrowserLifecycle().canReload()).toBe(isThere)
})
