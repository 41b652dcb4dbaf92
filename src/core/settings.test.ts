/*
 * Checks which addresses createSettings derives from an environment and the page's origin, and
 * that two calls share no list rows.
 */
import { expect, it } from 'vitest'
import { createConstants } from './constants'
import { createSettings } from './settings'

it.each([
  ['the page’s own server by default', {}, 'http://phone.local:5173', 'ws://phone.local:5173/wszarn'],
  ['an https server', { VITE_SERVER: 'https://app.example/' }, 'https://app.example', 'wss://app.example/wszarn'],
  [
    'three servers',
    {
      VITE_SERVER: 'https://app.example',
      VITE_FILE_SERVER: 'http://files.example:82/',
      VITE_CHAT_SOCKET: 'ws://c:8082/wszarn',
    },
    'http://files.example:82',
    'ws://c:8082/wszarn',
  ],
])('finds the addresses of %s', (_, env, fileServer, chat) => {
  const settings = createSettings(env, 'http://phone.local:5173')
  expect(settings.fileServer).toBe(fileServer)
  expect(settings.webSocketPort).toBe(chat)
  expect(createConstants(settings.fileServer).img_url_126).toBe(`${fileServer}/file/durazad/usrCompany/image/`)
})

// Screens write `selected` into the rows themselves, so shared rows would carry one client's
// choice over to another.
it('builds the lists that screens mark for each client anew', () => {
  const [mine, other] = [createSettings({}, ''), createSettings({}, '')]
  mine.shopSendList[0]!.selected = true
  expect(other.shopSendList[0]!.selected).toBe(false)
})
