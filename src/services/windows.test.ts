/*
 * Opens documents, videos and outside pages over the app and checks what closes them: the back
 * key, a button or the router. The simulated phone keeps the open window in `phone.page`, where
 * `depth` stands for the pages to go back through, `shown` for visibility and `intercept` for the
 * handler of tapped links. The layers of the app are checked beside it, since a layer left behind
 * would swallow the next press of the back key.
 */
import { expect, it, vi } from 'vitest'
import { openApp } from '../../tests/openApp'

const videoPage = 'http://videos.local/?uname=a&pwd=123456&yid=1'

it('closes a document by the back key once its own pages are left', async () => {
  const { app, phone } = await openApp('my')
  // The name holds an `&` on purpose: without the encoding it would end the `_xdoc` parameter and
  // cut the address short.
  app.openWordWindown('http://files.local/外壳&底座.pdf')
  expect(phone.page!.address).toBe(`http://local/xdoc?_xdoc=${encodeURIComponent('http://files.local/外壳&底座.pdf')}`)
  // One page deep, so the first press goes back inside the document and only the second closes it.
  phone.page!.depth = 1
  phone.pressBack()
  expect(phone.page).toBeDefined()
  phone.pressBack()
  expect(phone.page).toBeUndefined()
  expect(app.layers.isOpen('wordPage')).toBe(false)
})

it.each(['返回', 'the back key'])('closes a video by %s', async way => {
  const { app, phone } = await openApp('my')
  app.openVideoWD('http://files.local/模具.mp4?a=1')
  // The characters of the path are percent-encoded, while the query `?a=1` stays as it was.
  expect(phone.log).toContain('video: http://files.local/%E6%A8%A1%E5%85%B7.mp4?a=1')
  if (way === '返回') phone.tap(way)
  else phone.pressBack()
  expect(phone.log).toContain('video closed')
  expect(app.layers.isOpen('openVideoWDPage')).toBe(false)
})

it('stops a sound on the page for a video', async () => {
  const { app } = await openApp('my')
  const sound = document.body.appendChild(document.createElement('audio'))
  // `paused` is a read-only property of the element, so it is redefined to make the sound count as
  // playing.
  Object.defineProperty(sound, 'paused', { value: false })
  sound.pause = vi.fn()
  app.openVideoWD('http://files.local/a.mp4')
  expect(sound.pause).toHaveBeenCalledOnce()
})

it('leaves an outside page by its own button only', async () => {
  const { app, phone, route } = await openApp('my')
  await app.push('helpCenter')
  app.openNewPageModel('http://jobs.local/')
  // Such a page raises no layer, yet the press must not move the app beneath it either: the route
  // stays `helpCenter`.
  phone.pressBack()
  expect(phone.page!.address).toBe('http://jobs.local/')
  expect(route()).toBe('helpCenter')
  phone.tap('关闭')
  expect(phone.page).toBeUndefined()
  expect(phone.log.slice(-2)).toEqual(['full screen', 'full screen left'])
})

it('opens the video page only where an account is set', async () => {
  const { app, phone, settle, text } = await openApp('my', { settings: { videoPage: '' } })
  app.openVideoWebView()
  await settle()
  expect(text()).toContain('参数异常')
  expect(phone.page).toBeUndefined()
})

// One case for each check: an address without the scheme, an unknown action, a goods number that
// is the text 'null', and a `shopType` that is neither 0 nor the mall's own.
it.each([
  ['http://videos.local/next', '参数异常'],
  ['tlqapp://other?gId=1', '未知参数'],
  ['tlqapp://goodsLink?gId=1&gNo=null&shopType=0', '无效的商品链接'],
  ['tlqapp://goodsLink?gId=1&gNo=2&shopType=4', '无效的商品链接'],
])('refuses the link %s of the video page: %s', async (address, message) => {
  const { app, phone, settle, text } = await openApp('my', { settings: { videoPage } })
  app.openVideoWebView()
  // Stands for a tap on a link in the page, which hands its address over and does not follow it.
  phone.page!.intercept!(address)
  await settle()
  // Some refusals appear in the page and others as a toast of the phone, which is found in the
  // log, so both are searched.
  expect(text() + phone.log.join()).toContain(message)
  expect(phone.page!.shown).toBe(true)
})

// `shopType` 0 leads to the shop's goods and 8 to those of the mall. The last row returns through
// the router, because the video page must come back without the back key as well.
it.each([
  ['gId=151&gNo=SP151&shopType=0', 'shopGoodsDetail', 'the back key'],
  ['gId=307&gNo=SP307&shopType=8', 'mallThreeGoodsDetail', 'the back key'],
  ['gId=307&gNo=SP307&shopType=8', 'mallThreeGoodsDetail', 'a browser’s own way back'],
])('brings the video page back from the goods that it opened: %s, %s, by %s', async (goods, detail, way) => {
  const { app, phone, settle, until, route, router } = await openApp('my', { settings: { videoPage } })
  app.openVideoWebView()
  phone.page!.intercept!(`tlqapp://goodsLink?${goods}`)
  // Hidden but not closed, and its layer is lowered; otherwise the back key would act on the
  // unseen page and not on the goods.
  expect(phone.page!.shown).toBe(false)
  expect(app.layers.isOpen('videoWebView1')).toBe(false)
  await until(() => route() === detail)
  await settle()
  if (way === 'the back key') phone.pressBack()
  else router.back()
  await settle()
  expect([phone.page!.shown, route()]).toEqual([true, 'my'])
  // The return has raised the layer again, so this press closes the video page and leaves the
  // route alone.
  phone.pressBack()
  expect([phone.page, route()]).toEqual([undefined, 'my'])
})

it('goes back from another goods as usual while the video page waits', async () => {
  const { app, phone, settle, until, route } = await openApp('my', { settings: { videoPage } })
  app.openVideoWebView()
  phone.page!.intercept!('tlqapp://goodsLink?gId=151&gNo=SP151&shopType=0')
  await until(() => route() === 'shopGoodsDetail')
  // Goods opened from goods: going back from the second must lead to the first and not yet to the
  // video page, which belongs before the first.
  app.openGoods({ id: '101', goodsNo: 'SP101' })
  await until(() => route() === 'mallOneGoodsDetail')
  await settle()
  phone.pressBack()
  await until(() => route() === 'shopGoodsDetail')
  expect(phone.page!.shown).toBe(false)
})
