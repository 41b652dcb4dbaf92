import { expect, it } from 'vitest'
import { openApp } from '../../tests/openApp'

const list = '/goodsMail/queryGoodsList'
const themeList = '/goodsMail/queryMsgForPageGoods'

it('shows pictures, classes and the goods of the first theme', async () => {
  const home = await openApp('mallCenterTwoMain')
  expect(home.text()).toMatch(/本地商家.*导向件.*精选好物.*标准模架/s)
  expect(home.sentTo(themeList)).toEqual([{ itemId: '1', isShow: '1', page: '1', mallType: '4' }])
  await home.tap('工厂直供')
  await home.tap('工厂直供')
  expect(home.sentTo(themeList).map(({ itemId }) => itemId)).toEqual(['1', '2'])
})

it('narrows the goods by up to three levels of classes and returns to the themes as they were', async () => {
  const home = await openApp('mallCenterTwoMain')
  for (const name of ['标准件', '导向件', '导柱导套', '导柱导套']) await home.tap(name)
  expect(home.sentTo(list).map(({ sidx }) => sidx)).toEqual(['top_sort', 'mid_sort', 'bot_sort'])
  expect(home.sentTo(list)[2]).toMatchObject({ sord: 'ASC', state: '5', mallType: '4', page: '1' })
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

  for (let tap = 0; tap < 3; tap++) await screen.tap('价格')
  await screen.tap('销量')
  expect(screen.sentTo(list).map(({ sidx, sord }) => `${sidx} ${sord}`)).toEqual([
    'mid_sort ASC',
    'price DESC',
    'price ASC',
    'price DESC',
    'sales_qty DESC',
  ])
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
  home.platform.delays.push({ path: '/goodsMail/queryGoodsTypeMall', ms: 20 }, { path: list, ms: 20 })
  const [first, second] = document.querySelectorAll<HTMLElement>('.category-bar .scroll-x button')
  first!.click()
  second!.click()
  await home.settle()
  expect(document.querySelector('.category-bar .sub')?.textContent).toBe('导向件顶出件弹性件定位件')
  expect(home.text()).toContain('SKD61')
  expect(home.text()).not.toContain('大水口模架')
})

it('names the word that filters a class', async () => {
  const home = await openApp('mallCenterTwoMain')
  await home.tap('标准件')
  await home.tap('搜索')
  await home.fill('请输入要搜索的商品', 'SKD61')
  await home.tap('确定')
  expect(document.querySelector('.caption')?.textContent).toContain('SKD61')
  expect(home.sentTo(list).at(-1)).toMatchObject({ searchText: 'SKD61' })
  await home.tap('精选')
  expect(document.querySelector('.caption')?.textContent).toContain('搜索')
})

it("opens mall One's classes in the home's name, also after a visit to the local page", async () => {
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
  expect(search.sentTo(list).map(({ searchText }) => searchText)).toEqual(['铣刀', '钻', '钻'])
})
