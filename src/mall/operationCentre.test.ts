/*
 * Runs a centre's front and its class list in the opened app, and judges them by the page's text
 * and by the requests sent. Each test opens an app of its own, with the owner put in under the
 * keys that the screen reads. From the front the tests go to the classes and on to the list of one
 * class, including the cases where a read fails on the way.
 */
import { expect, it } from 'vitest'
import { openApp, stored } from '../../tests/openApp'
import { pullDown } from '../../tests/timers'

const centre = { operationCenterUserId: '1105', operationCenterUserType: 0 }
const goodsList = '/goodsMail/queryGoodsList'

it('shows a store by goods and by classes, with member prices', async () => {
  const { text, tap, sentTo, route } = await openApp('operationCenter', { as: 'buyer', keys: centre })
  expect(text()).toMatch(/长安运营中心.*已售\d+件.*￥9\.5/s)
  // A column starts at DESC and turns only when it is tapped twice running, so 价格 after 销量 is DESC
  // again. The first query expected below is that of the opening.
  for (const order of ['价格', '价格', '销量', '价格']) await tap(order)
  expect(sentTo(goodsList).map(({ sidx, sord }) => `${sidx} ${sord}`)).toEqual([
    'shop_sort DESC',
    'price DESC',
    'price ASC',
    'sales_qty DESC',
    'price DESC',
  ])
  await tap('分类查看')
  await tap('润滑')
  expect(route()).toBe('operationCenterGoodsList')
  expect(sentTo(goodsList).at(-1)).toMatchObject({ usrNo: '1105', sidx: 'mid_sort', midTypeCom: expect.any(String) })
  expect(stored('operationCenterGoodsListIsUserS')).toBe('1')
})

it('reads the classes of a store anew when they are pulled', async () => {
  const { tap, settle, sentTo } = await openApp('operationCenter', { as: 'buyer', keys: centre })
  await tap('分类查看')
  pullDown(document.querySelectorAll('.content')[1]!)
  await settle()
  // One read for the front, one for the pull.
  expect(sentTo('/usrGoodsType/queryUsrGoodsType')).toHaveLength(2)
})

it('opens its list for the class that was tapped, also after the list went on to another', async () => {
  const { app, tap, settle, sentTo } = await openApp('operationCenter', { as: 'buyer', keys: centre })
  await tap('分类查看')
  await tap('润滑')
  const asked = sentTo(goodsList).at(-1)!.midTypeCom
  await tap('小工具')
  app.back()
  await settle()
  // The list has moved on to 小工具 in the meantime; the front's tap has to win over what the list
  // remembers.
  await tap('润滑')
  expect(sentTo(goodsList).at(-1)!.midTypeCom).toBe(asked)
})

it('reads the classes again after a failure, by a pull or at the next showing', async () => {
  const { app, text, settle, sentTo } = await openApp('operationCenterGoodsList', {
    keys: { operationCenterGoodsListUserId: '1105', operationCenterGoodsListUserType: 0 },
    // Only the first read fails, so the one on coming back succeeds.
    seed: (_, { delays }) => delays.push({ path: '/usrGoodsType/queryUsrGoodsType', status: 500, times: 1 }),
  })
  expect(text()).not.toContain('清洁润滑')
  await app.push('helpCenter')
  app.back()
  await settle()
  expect(text()).toContain('清洁润滑')
  expect(text()).toContain('没有数据记录')
  // The keys name no class, so there is nothing to ask goods for.
  expect(sentTo(goodsList)).toEqual([])
})

it('shows members their prices in a class, too, that was opened before it was known who asks', async () => {
  const path = '/usrCraftsman/selectUserIdentity'
  const { text, tap, route } = await openApp('operationCenter', {
    as: 'buyer',
    keys: centre,
    // The identities are unknown when the front opens; the member price must still reach the list.
    seed: (_, { delays }) => void delays.push({ path, status: 500, times: 1 }),
  })
  await tap('分类查看')
  await tap('润滑')
  expect(route()).toBe('operationCenterGoodsList')
  expect(text()).toContain('￥188')
})
