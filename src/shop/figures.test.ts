/*
 * Drives the shop's data centre screen through the local test platform and checks both what it
 * asks the server and what it writes on the page. Each test opens the screen anew, taps its way
 * through and compares the last request to the shared path, or the figures that `shown` reads from
 * the document.
 */
import { expect, it } from 'vitest'
import { getnowtime, monthText } from '@/helpers/dates'
import { goToMidMonth } from '../../tests/midMonth'
import { openApp } from '../../tests/openApp'

const path = '/userOrder/shopTodayNum'
const shown = () => [...document.querySelectorAll('dd, .total b')].map(({ textContent }) => textContent)
const owner = { fromUserNo: '2001', sourceName: 'usrShopGoods' }

it('shows today, a day or a month of the shop', async () => {
  goToMidMonth()
  const { tap, text, sentTo } = await openApp('shopDataCenter', { as: 'company' })
  const today = getnowtime('YYYY-MM-DD')
  // Turning the parts into numbers drops leading zeros, as the button's label has none:
  // "2024-06-09" gives 6月9日.
  const [, month, day] = today.split('-').map(Number)
  const asked = () => sentTo(path).at(-1)
  expect(asked()).toEqual({ ...owner, orderTime: 'toDay' })
  expect(text()).toMatch(/\d\d-\d\d \d\d:\d\d/)
  await tap('日报')
  expect(asked()).toEqual({ ...owner, orderDate: today, orderTime: 'yesterday' })
  await tap(`${month}月${day}日`)
  await tap('确定')
  expect(asked()).toEqual({ ...owner, orderDate: today, orderTime: 'yesterday' })
  await tap('月报')
  // A month is asked for by its first day: 2024-06-15 becomes 2024-06-01.
  expect(asked()).toEqual({ ...owner, orderDate: `${today.slice(0, 7)}-01`, orderTime: 'thisMonth' })
  expect(Number(shown()[0])).toBeGreaterThan(0)
  expect(text()).toContain(monthText(today))
})

it('takes no day that is still to come', async () => {
  const { tap, text, sentTo } = await openApp('shopDataCenter', { as: 'company' })
  await tap('月报')
  await tap(monthText(getnowtime('YYYY-MM')))
  const year = new Date().getFullYear()
  // `getMonth` counts from 0, so 11 is December, when month 12 is no longer to come and this
  // refusal cannot be tried.
  if (new Date().getMonth() < 11) {
    await tap(`${year}年`)
    await tap(String(year))
    await tap('12')
    await tap('确定')
    expect(text()).toContain('你选择的时间有误')
  }
  await tap(`${year}年`)
  await tap(String(year - 1))
  await tap('03')
  await tap('确定')
  expect(sentTo(path).at(-1)).toMatchObject({ orderDate: `${year - 1}-03-01` })
  expect(text()).toContain(`${year - 1}年3月`)
})

it('writes amounts with two decimals, and what is missing as nothing', async () => {
  const answer = { code: 1, data: { amt: 12.5, payAmt: 12.345, personNum: 3 } }
  await openApp('shopDataCenter', { as: 'company', seed: (_, { delays }) => delays.push({ path, answer }) })
  // 12.5 is filled up to two decimals, 12.345 keeps its third, and fields that the answer lacks
  // become 0 or 0.00.
  expect(shown()).toEqual(['12.50', '12.345', '3', '0', '0', '0', '0', '0.00'])
})

it('tells figures that could not be read from none, and reads them again', async () => {
  const refusal = { path, answer: { code: 0 }, times: 1 } as const
  const screen = await openApp('shopDataCenter', { as: 'company', seed: (_, { delays }) => delays.push(refusal) })
  expect(screen.text()).toContain('获取数据失败！')
  // The set folds equal texts together, so this holds only if there are figures and each of them
  // is "--".
  expect(new Set(shown())).toEqual(new Set(['--']))
  await screen.tap('获取数据失败，点击重试')
  expect(shown()).not.toContain('--')
})
