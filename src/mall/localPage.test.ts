/*
 * Runs the malls' local pages and class pickers inside the opened app, with a simulated phone and
 * platform. The tests tap by visible label or click an element, let the answers arrive with
 * `settle` or `until`, and then look at the text, the route, the stored keys or the requests sent.
 * The place ties much of it together: what the phone gives has to turn up as `lat` and `lng` in
 * requests and as `Lat` and `Lng` in the keys for the next page.
 */
import { expect, it, vi } from 'vitest'
import type { RouteName } from '@/core/routes'
import { positionPatience } from '@/services/position'
import { expectError } from '../../tests/console'
import { openApp, type OpenOptions, stored } from '../../tests/openApp'
import { fakeTimers } from '../../tests/timers'

const classList = '/usrShopGoods/queryLocalShopPage'

// Only a fix leads to 阳明街道. The four other rows fall back to 长安镇, and goods have to be listed
// there just the same.
it.each<[string, OpenOptions['phone'], string]>([
  ['a fix', { position: { lng: 121.165, lat: 30.055 } }, '阳明街道'],
  ['the service switched off', { position: 'off' }, '长安镇'],
  ['a weak signal', { position: 'weak' }, '长安镇'],
  ['a refused right', { refusals: { ACCESS_FINE_LOCATION: 'refused' } }, '长安镇'],
  ['a right refused for good', { refusals: { ACCESS_FINE_LOCATION: 'refusedForGood' } }, '长安镇'],
])('shows local goods after %s', async (_, phone, town) => {
  const { text, until } = await openApp('mallCenterThreeLocation', { phone })
  await until(() => text().includes('人付款'))
  expect(text()).toContain(town)
  expect(text()).toMatch(/平底铣刀.*更多/s)
})

it('shows local goods when the phone never answers, and those of its town when it answers late', async () => {
  // The clock is faked before the page opens, so that the wait for the phone already runs on it
  // and can be run out below.
  fakeTimers()
  const { text, settle, phone } = await openApp('mallCenterThreeLocation', { phone: { position: 'silent' } })
  expect(text()).toMatch(/位置.*人付款/s)
  await vi.advanceTimersByTimeAsync(positionPatience)
  await settle()
  expect(text()).toMatch(/长安镇.*人付款/s)
  // This fix comes after the patience has run out and the fallback town is shown; it must still
  // replace that town.
  phone.fix({ lng: 121.165, lat: 30.055 })
  await settle()
  expect(text()).toContain('阳明街道')
})

it.each<RouteName>(['mallCenterThreeLocation', 'pAndSMain'])(
  'tells nobody who has left %s that the phone gives no place',
  async page => {
    fakeTimers()
    const { app, settle } = await openApp(page, { phone: { position: 'silent' } })
    // The page is left while the phone still owes its answer. The patience runs out only
    // afterwards, so a toast would come from a page that is no longer shown.
    await app.push('helpCenter')
    await settle()
    await vi.advanceTimersByTimeAsync(positionPatience)
    await settle()
    expect(app.$toast.text.value).toBe('')
  },
)

it('asks for the goods of a class near the place, and hands the place on', async () => {
  const { app, tap, sentTo, route } = await openApp('mallCenterFourLocation', {
    phone: { position: { lng: 121.165, lat: 30.055 } },
  })
  // The phone gives numbers, but the requests carry them as text.
  const place = { lat: '30.055', lng: '121.165' }
  // Chooses a class of the top level, whose request is the first one to this path; 精选 then leads
  // back to the themes, where 更多 is tapped.
  document.querySelector<HTMLElement>('.category-bar .scroll-x button')!.click()
  await tap('精选')
  expect(sentTo(classList)[0]).toMatchObject({ ...place, sidx: 't1.top_sort', mallType: '15' })
  await tap('更多')
  expect(route()).toBe('mallFourGoodsList')
  expect(sentTo('/goodsMail/queryGoodsList')[0]).toMatchObject({ ...place, midType: '-1' })
  expect(app.storage.get('mallFourGoodsListfromPage')).toBe('mallCenterFourLocation')
})

it('hands the place on to the class picker, and lists the same class anew for another town', async () => {
  const { app, settle, tap, sentTo } = await openApp('mallCenterFourLocation', {
    phone: { position: { lng: 121.165, lat: 30.055 } },
  })
  await tap('铝材')
  app.back()
  await settle()
  // Moves the cached place while the class stays the same. Rows kept for 铝材 belong to the old
  // town, so the list has to ask a second time, with 22.81 after 30.055.
  Object.assign(app.caches.userPosition, { lat: 22.81, lng: 113.79 })
  void app.replace('my')
  await settle()
  await app.push('mallCenterFourLocation')
  await settle()
  await tap('铝材')
  expect(sentTo('/goodsMail/queryGoodsList').map(({ lat }) => lat)).toEqual(['30.055', '22.81'])
  app.back()
  await settle()
  await tap('分类')
  expect(['Lat', 'Lng'].map(key => stored(`mallFourGoodsList${key}`))).toEqual(['22.81', '113.79'])
})

it('lists a picked class as the page behind the picker said, whatever was opened since', async () => {
  const { app, route, settle, tap, sentTo } = await openApp('mallCenterFourLocation', {
    phone: { position: { lng: 121.165, lat: 30.055 } },
  })
  // Looks up the newest list request at each call, so one check serves after every step.
  const asked = () => sentTo('/goodsMail/queryGoodsList').at(-1)!
  async function pick(at: number) {
    document.querySelectorAll<HTMLElement>('.class-chips button')[at]!.click()
    await settle()
  }
  // The named page must lie in the history already, since reaching it is the only way out of the
  // loop.
  async function backTo(name: RouteName) {
    while (route() !== name) {
      app.back()
      await settle()
    }
  }
  await tap('分类')
  await pick(0)
  const local = { typeId: expect.any(String), lat: '30.055', lng: '121.165' }
  expect(asked()).toMatchObject(local)

  // A second opener comes in between: the home, which has no place, opens the same picker and then
  // lists a class of its own without `lat`.
  await app.push('mallCenterFourMain')
  await settle()
  await tap('分类')
  await backTo('mallCenterFourMain')
  await tap('铝材')
  expect(asked()).toMatchObject({ midType: expect.any(String) })
  expect(asked()).not.toHaveProperty('lat')

  // The way back passes the home and ends at the picker that the local page opened. A class picked
  // there must carry the place again, although the list was last opened without one.
  await backTo('mallFourClassList')
  await pick(1)
  expect(asked()).toMatchObject(local)
})

it('shows unread messages on the way out, and leads to the cart of its own mall', async () => {
  const { app, tap, route, until } = await openApp('mallCenterSixLocation', { as: 'buyer' })
  // The 40 has to be counted and the 500 left out: together they would make 540, far over the
  // bound of 100, which leaves room for other unread messages.
  app.caches.mNum.num1[0].num = 40
  app.caches.mNum.num12[0].num = 500
  const unread = () => Number(document.querySelector('.bottom-bar .badge')?.textContent)
  await until(() => unread() >= 40 && unread() < 100)
  await tap('购物车')
  expect(route()).toBe('mallSixGoodsCar')
})

it("shows a member's prices on mall One's local page, also when its home doesn't know him", async () => {
  const { tap, until, text } = await openApp('mallCenterOneMain', {
    as: 'buyer',
    // Only the first reading of the identities fails. The local page has to read them itself to
    // reach the member's 722 instead of the base price 760.
    seed: (_db, { delays }) => void delays.push({ path: '/usrCraftsman/selectUserIdentity', status: 500, times: 1 }),
  })
  await tap('本地商家')
  await until(() => /自营数显量块套装 送校准证书\s*￥\s*722/.test(text()))
})

it("returns from a class of mall One's local page to its themes before it leaves", async () => {
  const { app, phone, settle, route } = await openApp('mallCenterOneMain', { as: 'buyer' })
  void app.push('mallCenterOneLocation')
  await settle()
  // With a class open the stored flag is 1. The back key then takes one step at a time: first to
  // the themes, where the flag falls to 0, then to the home.
  document.querySelector<HTMLElement>('.category-bar .scroll-x button')!.click()
  await settle()
  expect(app.storage.get('mallLocationBackPage')).toBe('1')
  phone.pressBack()
  await settle()
  expect([route(), app.storage.get('mallLocationBackPage')]).toEqual(['mallCenterOneLocation', '0'])
  phone.pressBack()
  await settle()
  expect(route()).toBe('mallCenterOneMain')
})

it('offers classes without any below them in a block of their own, under the name of the level above', async () => {
  const { text, tap, route } = await openApp('mallTwoClassList', {
    keys: { mallTwoGoodsListClassNumber: 3 },
  })
  // 模架 is the name of the level above and has to stand right before 非标模架, with nothing but blanks
  // between them.
  expect(text()).toMatch(/标准模架.*大水口模架.*模架\s*非标模架/s)
  await tap('标准件')
  await tap('导柱导套')
  expect(route()).toBe('mallTwoGoodsList')
  expect(stored('mallTwoGoodsListClassName')).toBe('导柱导套')
})

it('asks again for the classes below one that the server has refused', async () => {
  const path = '/goodsType/queryGoodsType'
  expectError('系统繁忙')
  const { text, tap, sentTo } = await openApp('mallTwoClassList', {
    // One refusal only, so the tap on the offer succeeds; the two requests counted below are the
    // refused one and its repetition.
    seed: (_, { delays }) => delays.push({ path, answer: { code: 0, msg: '系统繁忙' }, times: 1 }),
  })
  expect(text()).not.toContain('该类没有子级')
  await tap('获取数据失败，点击重试')
  expect(sentTo(path)).toHaveLength(2)
  expect(text()).not.toContain('获取数据失败')
  expect(document.querySelector('main .card')).not.toBeNull()
})

it('says of no class that has been left that there are none below it', async () => {
  const { app, platform, tap, settle } = await openApp('mallTwoClassList')
  const [, second, third] = [...document.querySelectorAll('nav button')].map(({ textContent }) => textContent.trim())
  // The slow, empty answer meets the request for the second class. That tap is not awaited, so the
  // third class is chosen while the answer is still under way.
  platform.delays.push({ path: '/goodsType/queryGoodsType', ms: 200, answer: { code: 1, data: [] }, times: 1 })
  void tap(second!)
  await tap(third!)
  await settle()
  expect(app.$toast.text.value).toBe('')
})
