import { expect, it } from 'vitest'
import { getnowtime } from '@/helpers/dates'
import { openApp } from '../../tests/openApp'
import { dayText, ledgerEntry, moneyText } from './ledger'

it.each([
  [12, '12.00'],
  ['12.5', '12.50'],
  [12.345, '12.345'],
  [undefined, '0.00'],
])('writes the amount %s as %s', (amount, text) => expect(moneyText(amount)).toBe(text))

it('tells income from expense by the payee', () => {
  const record = {
    orderId: '1',
    orderNo: '1',
    goodsName: '导柱',
    payDate: '2024-03-05 09:07:30',
    amt: 20,
    colseAmt: 19.8,
  }
  expect(dayText(record.payDate)).toBe('3月5日 09:07')
  expect(ledgerEntry({ ...record, fromUserNo: '1001' }, '1001').amount).toBe('+19.80')
  expect(ledgerEntry({ ...record, fromUserNo: '1002' }, '1001').amount).toBe('-20.00')
})

it('shows a month of each kind, sums first', async () => {
  const screen = await openApp('mallOneBillList', { as: 'buyer' })
  const orderDate = `${getnowtime('YYYY-MM')}-01`
  const paths = ['/userOrder/infoMonthUsrOrder', '/userOrder/queryUserBalanceList'] as const
  const [sums, rows] = paths.map(path => screen.sentTo(path)[0])
  expect(sums).toEqual({ userNo: '1001', fromUserNo: '1001', isType: '2', orderDate, sourceName: 'usrIntegral' })
  expect(rows).toEqual({ userNo: '1001', isType: '2', orderDate, page: '1', sourceName: 'usrIntegral' })
  const asked = () => screen.sentTo('/userOrder/queryUserBalanceList').at(-1)
  await screen.tap('商品')
  expect(asked()).toMatchObject({ sourceName: 'usrShopGoods', isType: '0', shopType: '8' })
  await screen.tap('会员')
  expect(asked()).toEqual({ ...rows, isType: '0', sourceName: 'usrVipType' })

  await screen.tap('选择月份')
  await screen.tap('2024')
  await screen.tap('03')
  await screen.tap('确定')
  expect(screen.text()).toContain('2024年3月')
  expect(asked()).toMatchObject({ orderDate: '2024-03-01', sourceName: 'usrVipType' })
  expect(screen.text()).toContain('没有数据记录')
})

it('opens a movement as its buyer, and comes back without a request', async () => {
  const screen = await openApp('mallSixBillList', { as: 'buyer' })
  const [row] = document.querySelectorAll<HTMLElement>('.row .cover')
  row!.click()
  await screen.settle()
  const { OrderNo, TransactionType, MerchantType } = screen.app.handed('billDetail')
  expect([screen.route(), TransactionType, MerchantType]).toEqual(['billDetail', '0', '0'])
  expect(screen.platform.db.orders.find(({ orderNo }) => orderNo === OrderNo)!.shopType).toBe('23')
  screen.app.back()
  await screen.settle()
  expect(screen.sentTo('/userOrder/infoMonthUsrOrder')).toHaveLength(1)
})

it('asks for a company alike in each tab, and for no rows without the sums', async () => {
  const screen = await openApp('mallOneBillList', {
    as: 'company',
    seed: (_, platform) => void platform.delays.push({ path: '/userOrder/infoMonthUsrOrder', status: 500, times: 1 }),
  })
  expect(screen.sentTo('/userOrder/infoMonthUsrOrder')).toMatchObject([{ companyNo: '2001', isType: '1' }])
  expect(screen.sentTo('/userOrder/queryUserBalanceList')).toEqual([])
  expect(screen.text()).not.toContain('没有数据记录')
  await screen.tap('商品')
  expect(screen.sentTo('/userOrder/queryUserBalanceList')).toMatchObject([{ companyNo: '2001', isType: '1' }])
})
