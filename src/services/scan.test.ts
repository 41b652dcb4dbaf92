/*
 * Holds codes in front of the fake scanner and checks where the app goes. `scan` does the common
 * part: it starts the scanner, delivers the code, and makes sure that scanner and layer are gone
 * before a test looks at the route, the requests or the stored page values.
 */
import { expect, it } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'

async function scan(code: string, options: OpenOptions = { as: 'company' }) {
  const screen = await openApp('my', options)
  screen.app.searchBarcode()
  expect(screen.app.layers.isOpen('barcodeClose')).toBe(true)
  screen.phone.scan(code)
  await screen.settle()
  expect(screen.phone.log).toContain('scanner closed')
  // With an account no layer may be left; a guest's only scan here ends in the question to sign
  // in.
  expect(screen.app.layers.top()).toBe(options.as ? undefined : 'zarnAlert')
  return screen
}

it.each([
  ['a company', 'codeType=1&userType=1&craftsmanId=12', 'eFriendIndex', 'eFriendIndexId'],
  ['a person', 'codeType=1&userType=0&craftsmanId=12', 'pFriendIndex', 'pFriendIndexId'],
])('opens the home page of %s', async (_, query, page, key) => {
  const { route } = await scan(`http://any.where/page?${query}`)
  expect(route()).toBe(page)
  expect(localStorage.getItem(key)).toBe('12')
})

// In order: no code type, an unhandled type, the user's own company, the user's own person number
// (no `userType` counts as a person), and no number.
it.each([
  'http://any.where/',
  'http://any.where/?codeType=2&craftsmanId=12',
  'http://any.where/?codeType=1&userType=1&craftsmanId=2001',
  'http://any.where/?codeType=1&craftsmanId=1001',
  'http://any.where/?codeType=1',
])('does nothing with %s', async code => {
  const { route, phone } = await scan(code)
  expect(route()).toBe('my')
  expect(phone.log.filter(line => line.startsWith('opened'))).toEqual([])
})

it('reads a won gift before it is written off', async () => {
  const { route, sentTo } = await scan('x?codeType=3&id=7', { as: 'buyer' })
  expect(sentTo('/sysLuckUserProduct/querySysLuckUserProduct')).toEqual([{ usrNo: '1001', id: '7' }])
  expect(route()).toBe('verificationGifts')
  expect(localStorage.getItem('verificationGiftsName')).toBe('数显游标卡尺 0-150mm')
})

// The empty options replace the default company, so nobody is signed in.
it('asks a guest with a gift code to sign in', async () => {
  const { text, sentTo } = await scan('x?codeType=3&id=7', {})
  expect(text()).toContain('你尚未登录')
  expect(sentTo('/sysLuckUserProduct/querySysLuckUserProduct')).toEqual([])
})

// Two ways come from the scanner, the third from the raised layer; all must end in the same
// clean-up.
it.each(['取消', '故障', 'the back key'])('closes the scanner by %s', async way => {
  const { app, phone } = await openApp('my')
  app.searchBarcode()
  if (way === 'the back key') phone.pressBack()
  else phone.tap(way)
  expect(phone.log).toContain('scanner closed')
  expect(app.layers.top()).toBeUndefined()
})
