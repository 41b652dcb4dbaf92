/*
 * Opens goods through goodsLink and openGoods in an app started on myCollection, then checks the
 * route reached, the keys left in localStorage and the messages shown. Each test lets the screen
 * settle before it looks, because openGoods goes on only once its request is answered. Failures
 * come from changed seed goods or from an answer queued as failing or late.
 */
import { expect, it, vi } from 'vitest'
import { openApp, type OpenOptions } from '../../tests/openApp'
import type { GoodsDetailName } from './goods'

const open = (seed?: OpenOptions['seed']) => openApp('myCollection', { as: 'buyer', seed })
const link = (id: string, isShop: number | string, isType = 0) => ({
  goodsData: { gId: id, gNo: `SP${id}`, isShop, isType },
})

// With isShop 5, as number or string, no detail is named and the record's mall decides; otherwise
// isType 1 leads to eShopGoodsDetail and 0 to shopGoodsDetail. The last column is the key prefix,
// which differs from the route only in the last row: goods 101 is kept there as shopGoodsNo
// "SP101" and shopGoodsId "101".
it.each([
  ['101', 5, 0, 'mallOneGoodsDetail', 'mallOneGoodsDetail'],
  ['201', 5, 0, 'mallTwoGoodsDetail', 'mallTwoGoodsDetail'],
  ['301', 5, 1, 'mallThreeGoodsDetail', 'mallThreeGoodsDetail'],
  ['401', 5, 1, 'mallFourGoodsDetail', 'mallFourGoodsDetail'],
  ['501', 5, 1, 'mallFiveGoodsDetail', 'mallFiveGoodsDetail'],
  ['601', '5', 1, 'mallSixGoodsDetail', 'mallSixGoodsDetail'],
  ['301', '0', 1, 'eShopGoodsDetail', 'eShopGoodsDetail'],
  ['101', '0', 0, 'shopGoodsDetail', 'shopGoods'],
])('opens the linked goods %s (%j, %i) in %s', async (id, isShop, isType, route, keys) => {
  const screen = await open()
  screen.app.goodsLink(link(id, isShop, isType))
  await screen.settle()
  expect(screen.route()).toBe(route)
  expect([`${keys}No`, `${keys}Id`].map(key => localStorage.getItem(key))).toEqual([`SP${id}`, id])
})

it.each<[GoodsDetailName, string]>([
  ['operationCenterGoodsDetail', 'mall'],
  ['operationCenterShop', 'shop'],
])('opens the centre goods as %s', async (detail, form) => {
  const screen = await open()
  screen.app.openGoods({ id: '151', goodsNo: 'SP151' }, { detail, quiet: true })
  await screen.settle()
  expect(screen.route()).toBe('operationCenterGoodsDetail')
  expect(localStorage.getItem('operationCenterGoodsDetailForm')).toBe(form)
})

it('tells of goods off a shelf, unknown malls and lost answers', async () => {
  const screen = await open(db => {
    for (const goods of db.goods) {
      if (goods.id === '101') goods.shopState = 0
      if (goods.id === '102') goods.mallType = '99'
    }
  })
  screen.app.goodsLink(link('101', 5))
  await screen.settle()
  expect(screen.text()).toContain('该商品状态已发生变化，无法查看详情')
  await screen.tap('确定')

  screen.app.goodsLink(link('102', 5))
  await screen.settle()
  expect(screen.text()).toContain('该链接已失效')

  screen.platform.delays.push({ path: '/yUsr1008/getUsrShopDetails', status: 500 })
  screen.app.goodsLink(link('103', 5))
  // Set after the call, because openGoods clears this flag before it first waits. Finding it false
  // later shows that the failed opening cleared it again.
  screen.app.storage.set('backVideoWebView', 1)
  await screen.settle()
  expect(screen.text()).toContain('获取商品信息失败')
  expect(screen.app.storage.is('backVideoWebView')).toBe(false)
  expect(screen.route()).toBe('myCollection')
})

it('opens nothing over a screen that the user went to meanwhile, and nothing twice', async () => {
  const screen = await open()
  const move = vi.spyOn(screen.app, 'move')
  screen.app.goodsLink(link('301', 5))
  // Same screen and same id while the first is pending, so openGoods returns before it sends a
  // request.
  screen.app.goodsLink(link('301', 5))
  await screen.settle()
  expect(move).toHaveBeenCalledTimes(1)

  // Holds the answer back until push has left the screen.
  screen.platform.delays.push({ path: '/yUsr1008/getUsrShopDetails', ms: 20 })
  screen.app.goodsLink(link('201', 5))
  void screen.app.push('my')
  await screen.settle()
  expect(screen.route()).toBe('my')
})
