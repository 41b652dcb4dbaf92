/*
 * Drives the malls' homes, and the lists and searches opened from them, inside the opened app on a
 * simulated platform. The tests compare what is shown with what was asked, since many of the rules
 * are about asking once, asking again or not asking at all. Trouble is arranged through the
 * platform's `delays`, where an entry ties a path to a status, an answer or a wait. Entries for
 * requests sent on opening have to be seeded; those pushed later meet only later requests.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { nextTick } from 'vue'
import type { RouteName } from '@/core/routes'
import { openApp, type OpenOptions, stored } from '../../tests/openApp'
import { pullDown } from '../../tests/timers'

const list = '/goodsMail/queryGoodsList'
/**
 * Goods of a theme come from another path than those of a class or a search, so the path tells
 * which of the two was asked for.
 */
const themeList = '/goodsMail/queryMsgForPageGoods'
const shownGoods = () => document.querySelector<HTMLElement>('.goods-grid')!.textContent

it('shows pictures, classes and the goods of the first theme', async () => {
  const home = await openApp('mallCenterTwoMain', {
    // A merchant's own
    seed: db => (db.goods.find(({ mallType }) => mallType === '4')!.goodsImage = '17668.png'),
  })
  expect(home.text()).toMatch(/本地商家.*导向件.*精选好物.*标准模架/s)
  expect(home.sentTo(themeList)).toEqual([{ itemId: '1', isShow: '1', page: '1', mallType: '4' }])
  await home.tap('工厂直供')
  // The second tap is on the theme already chosen and must send nothing, which leaves one request
  // for theme 1 and one for theme 2.
  await home.tap('工厂直供')
  expect(home.sentTo(themeList).map(({ itemId }) => itemId)).toEqual(['1', '2'])
})

it('begins with what the last visit showed, also when no answer comes', async () => {
  const first = await openApp('mallCenterTwoMain')
  // Takes over what the first visit stored. The 4 in the key is the mall's type, the same that its
  // requests send as `mallType`. As the three paths below answer with status 500, the text
  // expected at the end can only come from this key.
  const keys = { mallShown4: stored('mallShown4') }
  first.leave()
  const paths = ['/goodsMail/queryGoodsType', '/goodsMail/queryGoodsLifeClassify', themeList] as const
  const seed: OpenOptions['seed'] = (_db, { delays }) => void delays.push(...paths.map(path => ({ path, status: 500 })))
  const home = await openApp('mallCenterTwoMain', { keys, seed })
  expect(home.text()).toMatch(/导向件.*精选好物.*标准模架/s)
})

it('narrows the goods by up to three levels of classes and returns to the themes as they were', async () => {
  const home = await openApp('mallCenterTwoMain')
  // The last name is tapped twice, yet three requests are expected, one for each level: choosing
  // the chosen class again asks for nothing.
  for (const name of ['标准件', '导向件', '导柱导套', '导柱导套']) await home.tap(name)
  expect(home.sentTo(list).map(({ sidx }) => sidx)).toEqual(['top_sort', 'mid_sort', 'bot_sort'])
  expect(home.sentTo(list)[2]).toMatchObject({ sord: 'ASC', state: '5', mallType: '4', page: '1' })
  // Counts requests to all paths, so the themes have to come back from what the page still holds.
  const asked = home.sent.length
  await home.tap('精选')
  expect(home.sent).toHaveLength(asked)
  expect(home.text()).toContain('精选好物')
})

it('hands a class to the list, which keeps its rows for the same one', async () => {
  const screen = await openApp('mallCenterTwoMain')
  await screen.tap('顶出件')
  expect(screen.route()).toBe('mallTwoGoodsList')
  expect(screen.text()).toMatch(/顶出件.*SKD61/s)
  expect(screen.sentTo(list)[0]).toMatchObject({ sidx: 'mid_sort', midType: expect.any(String) })
  expect(screen.sentTo(list)[0]).not.toHaveProperty('lat')

  // Each tap on 价格 turns the direction, beginning with DESC, and 销量 begins with DESC as well.
  // Together with the opening request that makes five.
  for (let tap = 0; tap < 3; tap++) await screen.tap('价格')
  await screen.tap('销量')
  expect(screen.sentTo(list).map(({ sidx, sord }) => `${sidx} ${sord}`)).toEqual([
    'mid_sort ASC',
    'price DESC',
    'price ASC',
    'price DESC',
    'sales_qty DESC',
  ])
  // Opening the same class again keeps its rows and asks nothing. Another class asks anew and
  // starts from `mid_sort` ASC, not from the sales order chosen before.
  const asked = screen.sentTo(list).length
  screen.app.back()
  await screen.settle()
  await screen.tap('顶出件')
  expect(screen.sentTo(list)).toHaveLength(asked)
  screen.app.back()
  await screen.settle()
  await screen.tap('弹性件')
  expect(screen.sentTo(list).at(-1)).toMatchObject({ sidx: 'mid_sort', sord: 'ASC' })
})

it('lets only the newest choice fill the lines of classes and the list', async () => {
  const home = await openApp('mallCenterTwoMain')
  // The wait of 20 ms keeps the answers for the first click under way while the second one
  // follows.
  home.platform.delays.push({ path: '/goodsMail/queryGoodsTypeMall', ms: 20 }, { path: list, ms: 20 })
  const [first, second] = document.querySelectorAll<HTMLElement>('.category-bar .scroll-x button')
  first!.click()
  second!.click()
  await home.settle()
  // Anchored at the start, so that classes below the first choice cannot stand in front of those
  // below the second.
  expect(document.querySelector('.category-bar .segment')?.textContent).toMatch(/^导向件顶出件弹性件定位件/)
  expect(home.text()).toContain('SKD61')
  expect(home.text()).not.toContain('大水口模架')
})

it('offers to read only the classes below the one that is chosen', async () => {
  const home = await openApp('mallCenterTwoMain')
  const offer = '获取数据失败，点击重试'
  const choose = async (at: number) => {
    document.querySelectorAll<HTMLElement>('.category-bar .scroll-x button')[at]!.click()
    await home.settle()
  }
  // Pushed after the page has opened, so the single failure meets the choice of the first class.
  // Choosing the next one has to take the offer away, because it belongs to a class that is no
  // longer chosen.
  home.platform.delays.push({ path: '/goodsMail/queryGoodsTypeMall', status: 500, times: 1 })
  await choose(0)
  expect(home.text()).toContain(offer)
  await choose(1)
  expect(home.text()).not.toContain(offer)
})

it('names the word that filters a class', async () => {
  const home = await openApp('mallCenterTwoMain')
  await home.tap('标准件')
  document.querySelector<HTMLElement>('.caption')!.click()
  // One tick and no `settle`: a focus that waited for requests or timers would come too late for
  // the check.
  await nextTick()
  expect(document.activeElement, 'has the focus with the tap itself').toBe(document.querySelector('[type=search]'))
  // The blank at the end must be gone from the `searchText` that is sent.
  await home.fill('请输入要搜索的商品', 'SKD61 ')
  await home.tap('确定')
  expect(document.querySelector('.caption')?.textContent).toContain('SKD61')
  expect(home.sentTo(list).at(-1)).toMatchObject({ searchText: 'SKD61' })
  await home.tap('精选')
  expect(document.querySelector('.caption')?.textContent).toContain('搜索')
})

it("opens mall One's classes in the home's name, also after a visit to the local page", async () => {
  // The stored key still names the local page as opener. The home has to write its own name over
  // it when it opens the list, and the list must then ask without a place.
  const home = await openApp('mallCenterOneMain', {
    as: 'buyer',
    keys: { mallOneGoodsListfromPage: 'mallCenterOneLocation' },
    seed: (_, { delays }) => void delays.push({ path: '/usrCraftsman/selectUserIdentity', status: 500, times: 1 }),
  })
  await home.tap('润滑')
  expect(home.app.storage.get('mallOneGoodsListfromPage')).toBe('mallCenterOneMain')
  expect(home.sentTo(list).at(-1)).not.toHaveProperty('lat')
})

it('looks for the word confirmed last when a search is come back to', async () => {
  const keys = { mallThreeSearchGoodsListText: '铣刀', mallThreeSearchGoodsListFromPage: 'mallCenterThreeMain' }
  const search = await openApp('mallThreeSearchGoodsList', { keys })
  await search.fill('请输入要搜索的商品名称', '钻')
  document.querySelector('form')!.dispatchEvent(new Event('submit'))
  await search.app.push('helpCenter')
  search.app.back()
  await search.settle()
  // The first request looks for the word handed over and the second for the word confirmed. Coming
  // back asks a third time and must use the confirmed one, not the 铣刀 still found in the keys at
  // the start.
  expect(search.sentTo(list).map(({ searchText }) => searchText)).toEqual(['铣刀', '钻', '钻'])
})

it('asks again for themes that failed, and says so when there are none', async () => {
  const themes = '/goodsMail/queryGoodsLifeClassify'
  // Gives elements a height of 700, since a simulated DOM does no layout. The getter sits on a
  // shared prototype, so it is restored when the test ends, even if it fails.
  const height = vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(700)
  onTestFinished(() => height.mockRestore())
  const failed = await openApp('mallCenterTwoMain', {
    seed: (_, { delays }) => void delays.push({ path: themes, status: 500, times: 1 }),
  })
  expect(failed.text()).not.toContain('精选好物')
  // The one failure is used up by now, so the themes that scrolling asks for again can arrive.
  document.querySelector('.scroll')!.dispatchEvent(new Event('scroll'))
  await failed.until(() => failed.text().includes('精选好物'))

  // A successful answer without themes is a result of its own, to be told apart from the failure
  // above.
  const empty = await openApp('mallCenterTwoMain', {
    seed: (_, { delays }) => void delays.push({ path: themes, answer: { code: 1, listData: [] } }),
  })
  expect(empty.text()).toContain('没有数据记录')
})

it('keeps the way to the local merchants when the classes are refused', async () => {
  const screen = await openApp('mallCenterTwoMain', {
    seed: (_, { delays }) => void delays.push({ path: '/goodsMail/queryGoodsType', answer: { code: 0 } }),
  })
  // The notice of the failure and the way to the local merchants have to stand side by side; the
  // first must not take the place of the second.
  expect(screen.text()).toContain('获取数据失败')
  await screen.tap('本地商家')
  expect(screen.route()).toBe('mallCenterTwoLocation')
})

// Who is signed in, the page he leaves, and where 退出 leads. The same buyer gets to pIndex from a
// home but to circlesCenter from mall One's local page.
it.each<[OpenOptions['as'], RouteName, RouteName]>([
  [undefined, 'mallCenterTwoMain', 'shiPinIndex'],
  ['buyer', 'mallCenterTwoMain', 'pIndex'],
  ['company', 'mallCenterSixMain', 'eIndex'],
  ['buyer', 'mallCenterOneLocation', 'circlesCenter'],
])('lets %s leave %s for %s', async (as, route, target) => {
  const screen = await openApp(route, { as })
  await screen.tap('退出')
  expect(screen.route()).toBe(target)
})

it.each<[RouteName, RouteName, RouteName]>([
  ['mallCenterThreeMain', 'shopCar', 'mallThreeService'],
  ['mallCenterOneMain', 'mallOneGoodsCar', 'mallOneMy'],
])('opens the cart and the own page of %s after a sign-in only', async (route, cart, own) => {
  // The label follows from the route: mallOneMy is reached by 我的, mallThreeService by 客服.
  const label = own.endsWith('My') ? '我的' : '客服'
  const guest = await openApp(route)
  // The spy lets the real method run. Both taps must call it, and the guest must still be on the
  // same page afterwards.
  const linkLogin = vi.spyOn(guest.app, 'linkLogin')
  await guest.tap('购物车')
  await guest.tap(label)
  expect([linkLogin.mock.calls.length, guest.route()]).toEqual([2, route])

  const buyer = await openApp(route, { as: 'buyer' })
  await buyer.tap('购物车')
  expect(buyer.route()).toBe(cart)
  buyer.app.back()
  await buyer.settle()
  await buyer.tap(label)
  expect(buyer.route()).toBe(own)
})

it("returns from a class of mall One's home to its themes, where the back key does nothing", async () => {
  const { tap, phone, settle, route, app } = await openApp('mallCenterOneMain')
  await tap('清洁润滑')
  // The first press goes from the class to the themes. The second finds the themes already shown
  // and must change neither the route nor the flag.
  for (let press = 0; press < 2; press++) {
    phone.pressBack()
    await settle()
    expect([route(), app.storage.get('mallOneBackPage')]).toEqual(['mallCenterOneMain', '0'])
  }
  expect(document.querySelector('[aria-current=true]')!.textContent).toBe('精选')
})

it("leaves mall One's home by the arrow, but from a class for the themes", async () => {
  // Starts on another page, so that the arrow has one to return to once the themes are shown.
  const { app, tap, settle, route } = await openApp('my')
  await app.push('mallCenterOneMain')
  await settle()
  await tap('清洁润滑')
  await tap('返回')
  expect(route()).toBe('mallCenterOneMain')
  await tap('返回')
  expect(route()).toBe('my')
})

it.each([
  ['at their price to members', 0, '722'],
  ['at base prices when the identities cannot be read', 500, '760'],
])("shows mall One's goods of the operation centre %s", async (_, status, price) => {
  const { tap, route } = await openApp('mallCenterOneMain', {
    as: 'buyer',
    // A status of 0 is falsy, so nothing is pushed and the identities are read normally; with 500
    // the reading fails and the price stays at 760.
    seed: (_db, { delays }) => void (status && delays.push({ path: '/usrCraftsman/selectUserIdentity', status })),
  })
  expect(shownGoods()).toContain(`自营数显量块套装 送校准证书￥${price}4212人付款`)
  await tap('自营数显量块套装')
  // `Form` tells the detail page that it was opened from a mall and not from the centre's own
  // store.
  expect([route(), stored('operationCenterGoodsDetailForm')]).toEqual(['operationCenterGoodsDetail', 'mall'])
})

it('shows no card for a goods that is gone from its theme', async () => {
  await openApp('mallCenterTwoMain', {
    // The theme still has a row, but its `usrShopGoods` is null; the row has to be passed over.
    seed: (_, { delays }) =>
      void delays.push({ path: themeList, answer: { code: 1, rows: [{ isOc: 'F', usrShopGoods: null }] }, times: 1 }),
  })
  expect(document.querySelector('.goods-card')).toBeNull()
})

it('shows members their prices in a list that was first opened before it was known who asks', async () => {
  const { app, tap, fill, settle } = await openApp('mallCenterOneMain', {
    as: 'buyer',
    // Two failures cover the readings made before the list first shows its goods, hence the base
    // price 760. After them the identities can be read.
    seed: (_, { delays }) => void delays.push({ path: '/usrCraftsman/selectUserIdentity', status: 500, times: 2 }),
  })
  // Takes the last grid of the document, as the home's own may still be there before it.
  const listed = () => [...document.querySelectorAll('.goods-grid')].at(-1)!.textContent
  await tap('搜索')
  await fill('请输入要搜索的商品', '数显量块')
  await tap('确定')
  expect(listed()).toContain('￥760')
  app.back()
  await settle()
  pullDown(document.querySelector('.content')!)
  await settle()
  // Opens the list a second time with the same word. It has to take the identities handed to it
  // now, or it would go on showing 760.
  await tap('搜索')
  await fill('请输入要搜索的商品', '数显量块')
  await tap('确定')
  expect(listed()).toContain('￥722')
})
