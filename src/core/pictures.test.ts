/*
 * Checks that platformPicture rebuilds an address on the configured file server, and gives an
 * empty string for one that names nothing inside its file folder.
 */
import { expect, it } from 'vitest'
import type { App } from './app'
import { platformPicture } from './pictures'

it.each([
  ['https://files.example/file/shop/a.png?1', '/file/shop/a.png?1'],
  ['http://10.0.0.1:8080/file/shop/模具.png', '/file/shop/模具.png'],
  ['/file/shop/a.png', '/file/shop/a.png'],
  ['https://elsewhere.example/a.png', undefined],
  ['//elsewhere.example/a.png', undefined],
  ['/file/../userOrder/delete', undefined],
  ['/file/%2e%2e/userOrder/delete', undefined],
  ['data:image/png;base64,AA==', undefined],
  [undefined, undefined],
])('has %s from the file server, or not at all', (address, path) => {
  // The second server has a path and the default https port, which URL drops from both sides of
  // the comparison.
  for (const fileServer of ['https://files.example', 'https://cdn.example:443/mould']) {
    const app = { settings: { fileServer } } as App
    expect(platformPicture(app, address)).toBe(path ? fileServer + path : '')
  }
})
