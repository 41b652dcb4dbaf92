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
