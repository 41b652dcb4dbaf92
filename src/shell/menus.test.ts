/*
 * Drives the app's panels as a user would: the menu of malls, the share sheet, the picture viewers
 * and the hint box. Each test opens a whole app on helpCenter, calls a service on it, and then
 * reads the outcome from the panel's isOpen, the route, the toast, the storage or the phone's log.
 */
import { expect, it, vi } from 'vitest'
import type { Role } from '../../local-platform/demo'
import { expectError } from '../../tests/console'
import { openApp } from '../../tests/openApp'

const content = { title: '顶针', link: 'http://local/share', content: '', imgOne: 'one', imgTwo: 'two' }

it.each<[string, Role, '2' | '3', string, string[]]>([
  ['a person of the trade', 'buyer', '2', '', ['耗材商城', '标准件商城', '工匠商城']],
  ['a company of the trade', 'company', '2', '', ['标准件商城', '刀具商城', '模料商城', '自动化商城']],
  ['a company of another trade', 'company', '2', '日用产品 饰品类 ', ['刀具商城', '模料商城', '自动化商城']],
  ["the chain's own malls, for others", 'buyer', '3', '日用产品 饰品类 ', ['工匠商城', '耗材商城']],
])('offers the malls allowed to %s', async (_, as, type, userClass, names) => {
  // The class goes into storage only for rows that give one; the others run without the key.
  const { app, until, text, tap, route } = await openApp('helpCenter', { as, keys: userClass ? { userClass } : {} })
  app.buttonListAction([{ type }])
  expect(app.mallMenu.request?.map(({ title }) => title)).toEqual(names)
  await until(() => text().includes(names[0]!))
  await tap(names.at(-1)!)
  // Any mall's main screen will do, such as mallCenterOneMain.
  expect(route()).toMatch(/^mallCenter\w+Main$/)
  expect(app.mallMenu.isOpen).toBe(false)
})

it.each([
  ['lost', { status: 500 }],
  ['refused', { answer: { code: 0 } }],
])('loads malls that were %s again for a menu, and opens the only one at once', async (_, failing) => {
  expectError('The server refused')
  const { app, settle, route } = await openApp('helpCenter', {
    as: 'company',
    // The failure is queued for one request only, so the load that the menu starts later gets a
    // proper answer.
    seed: (_, { delays }) => delays.push({ path: '/usrMallType/queryMallTypeForPage', ...failing, times: 1 }),
  })
  app.buttonListAction([{ type: '3' }])
  // Read before settling, because the toast has to be there while the malls are still loading.
  expect(app.$toast.text.value).toBe('正在获取商城信息,请稍后...')
  await settle()
  // Cuts the cached list in place down to its first mall, so the next call has a single choice and
  // goes to its screen without a tap.
  app.caches.mallList.splice(1)
  app.buttonListAction([{ type: '3' }])
  await settle()
  expect(route()).toBe('mallCenterOneMain')
})

it('shares through the chosen service, sends goods to friends as a card, and closes with the back key', async () => {
  const { app, phone, until, text, tap, settle, route } = await openApp('helpCenter', {
    as: 'buyer',
    phone: { shareServices: [{ id: 'weixin' }] },
  })
  // The spy still calls the real shareHref; it only records the arguments.
  const shareHref = vi.spyOn(app, 'shareHref')
  // A channel of an unknown type leaves nothing to offer, so the sheet stays closed.
  app.shareService([{ type: '未知' }], content)
  expect(app.shareSheet.isOpen).toBe(false)

  const channels = [{ type: '好友' }, { type: '朋友圈' }]
  app.shareService(channels, content)
  await until(() => text().includes('朋友圈'))
  phone.pressBack()
  expect(app.shareSheet.isOpen).toBe(false)

  app.shareService(channels, content)
  await settle()
  await tap('朋友圈')
  // The id weixin comes from the phone's shareServices above, and the scene from the channel that
  // was tapped.
  expect(shareHref).toHaveBeenCalledWith(content, 'weixin', 'WXSceneTimeline')

  const card = { goodsNo: 'SP301' } as Parameters<typeof app.shareService>[2]
  app.shareService(channels, content, card, { pageName: 'mallThreeGoodsDetail' })
  await settle()
  await tap('好友')
  expect(route()).toBe('recommendMyfriendList')
  // Only the card is handed to the list of friends, as JSON; the title and link of the content are
  // not in it.
  expect(localStorage.getItem('recommendMyfriendListContent')).toBe('{"goodsNo":"SP301"}')
})

it('asks guests to sign in before they choose a friend', async () => {
  const { app, until, text, tap, route } = await openApp('helpCenter')
  app.shareService([{ type: '好友' }], content)
  await until(() => text().includes('好友'))
  await tap('好友')
  // No role was given to openApp, so the user is a guest: the question comes up and the route
  // stays until it is answered.
  await until(() => text().includes('你尚未登录，是否跳转到登录页？'))
  expect(route()).toBe('helpCenter')
})

it('shows pictures, also one alone, and copies a text', async () => {
  const { app, phone, until } = await openApp('helpCenter')
  app.openImgBox([])
  expect(app.$toast.text.value).toBe('没有图片要展示')
  // The second argument counts from 0, so 1 opens the second picture and the viewer reads 2 / 2.
  app.openImgBox([{ img: 'a.png' }, { img: 'b.png' }], 1)
  await until(() => document.querySelector('.van-image-preview__index')?.textContent === '2 / 2')
  phone.pressBack()
  expect(app.pictureViewer.isOpen).toBe(false)

  app.lookImage('c.png')
  await until(() => document.querySelector('img[src="c.png"]'))
  document.querySelector<HTMLElement>('img[src="c.png"]')!.click()
  expect(app.singlePicture.isOpen).toBe(false)

  app.copyContent('SF1234567')
  await until(() => app.$toast.text.value === '复制成功')
  expect(phone.log).toContain('copied: SF1234567')
})

it('closes its panels when the screen beneath is left', async () => {
  const { app, settle } = await openApp('helpCenter')
  app.shareService([{ type: '好友' }], content)
  app.lookImage('c.png')
  // Not awaited, since nobody answers the hint in this test and it is still open at the end.
  void app.zarnHintShow({ content: '已提交' })
  await app.push('my')
  await settle()
  // Leaving the screen closes the share sheet and the picture, but a hint outlasts the move.
  expect([app.shareSheet.isOpen, app.singlePicture.isOpen, app.hintBox.isOpen]).toEqual([false, false, true])
  expect(app.storage.get('publicShare')).toBe('0')
})
