/*
 * Checks the ledger helpers directly with plain records, then the bill list screens as the user
 * sees them, in an app opened on a simulated platform. A bill list sends two requests, one for the
 * sums of a month and one for its rows; the screen tests tap through tabs and months and compare
 * what was sent with what is shown. Requests pile up in the order they were sent, so a test reads
 * the first, the last or the number of them.
 */
import { expect, it } from 'vitest'
import { getnowtime } from '@/helpers/dates'
import { goToMidMonth } from '../../tests/midMonth'
import { openApp } from '../../tests/openApp'
import { dayText, isIncome, ledgerEntry, maskedName, moneyText } from './ledger'

const paths = { sums: '/userOrder/infoMonthUsrOrder', rows: '/userOrder/queryUserBalanceList' } as const
/**
 * A month is asked for by its first day. Screens on which no month was picked ask for the current
 * one.
 */
const orderDate = `${getnowtime('YYYY-MM')}-01`

it.each([
  [12, '12.00'],
  ['12.5', '12.50'],
  [12.345, '12.345'],
  [0, '0.00'],
  [undefined, '--'],
])('writes the amount %s as %s', (amount, text) => expect(moneyText(amount)).toBe(text))

it('masks a name by characters', () => {
  // One star stands for each hidden character, so 欧阳建新 becomes 欧**新. With one or two characters
  // only the first stays, followed by a star. An empty name stays empty.
  expect(['', '林', '林工', '林建新', '欧阳建新'].map(maskedName)).toEqual(['', '林*', '林*', '林*新', '欧**新'])
})

it('tells income from expense by the payee, and a cash-out by its request', () => {
  const record = { orderNo: '1', sourceName: 'usrShopGoods', goodsName: '导柱', amt: 20, orderDate: '2024-03-05 09:00' }
  // Looks at the record as user 1001. The cast covers an app that has nothing but the own number.
  const entryOf = (fields: object) => {
    const entry = { ...record, ...fields }
    return ledgerEntry(entry, isIncome(entry, { me: { ownNo: '1001' } as never }))
  }
  expect(dayText('2024-03-05 09:07:30')).toBe('3月5日 09:07')
  // The numeric payee 1001 must match the own number '1001'. Income counts colseAmt, 19.8, instead
  // of amt, 20, and the payment time wins over the order time.
  expect(entryOf({ fromUserNo: 1001, colseAmt: 19.8, payDate: '2024-03-05 09:07' })).toMatchObject({
    amount: '+19.80',
    time: '3月5日 09:07',
  })
  expect(entryOf({ fromUserNo: '1002' }).amount).toBe('-20.00')
  // Here goodsName holds a person's name, so it is masked. Without a payDate the time falls back
  // to orderDate, 09:00.
  const cashOut = { sourceName: 'usrCraftsman', goodsName: '林建新', fromUserNo: 'zarn', payDate: null }
  expect(entryOf(cashOut)).toMatchObject({
    name: '提现-林*新',
    time: '3月5日 09:00',
    amount: '-20.00',
    isIncome: false,
  })
})

it('shows a month of each kind', async () => {
  const screen = await openApp('mallOneBillList', { as: 'buyer' })
  const [sums, rows] = [paths.sums, paths.rows].map(path => screen.sentTo(path)[0])
  expect(sums).toEqual({ userNo: '1001', fromUserNo: '1001', isType: '2', orderDate, sourceName: 'usrIntegral' })
  expect(rows).toEqual({ userNo: '1001', isType: '2', orderDate, page: '1', sourceName: 'usrIntegral' })
  const asked = () => screen.sentTo(paths.rows).at(-1)
  await screen.tap('商品')
  expect(asked()).toMatchObject({ sourceName: 'usrShopGoods', isType: '0', shopType: '8' })
  await screen.tap('会员')
  // The exact comparison also proves that shopType of the tab before is no longer sent.
  expect(asked()).toEqual({ ...rows, isType: '0', sourceName: 'usrVipType' })

  await screen.tap('选择月份')
  await screen.tap(`${orderDate.slice(0, 4)}年`)
  await screen.tap('2024')
  await screen.tap('03')
  await screen.tap('确定')
  expect(screen.text()).toContain('2024年3月')
  expect(asked()).toMatchObject({ orderDate: '2024-03-01', sourceName: 'usrVipType' })
  expect(screen.text()).toContain('没有数据记录')
})

it('shows all that was bought in one order', async () => {
  // Both rows carry order number 7, so a list key made of that number alone would let them
  // collide.
  const row = { orderNo: '7', sourceName: 'usrShopGoods', amt: 5, orderDate: 1, fromUserNo: '2101' }
  const answer = { code: 1, rows: ['铣刀', '丝锥'].map(goodsName => ({ ...row, goodsName })) }
  const screen = await openApp('shoppingBillList', {
    as: 'buyer',
    // Queued before the app opens, because opening the list already sends the request.
    seed: (_, { delays }) => void delays.push({ path: paths.rows, answer }),
  })
  expect(screen.text()).toMatch(/铣刀.*丝锥/s)
})

it.each([
  ['shopBillList', 'company', '收入￥ 待入账￥', { sourceName: 'usrShopGoodsStore', inOrOut: 'in' }],
  ['depositBillList', 'company', '收入￥ 支出￥', { sourceName: 'usrCompanyMoney' }],
  ['depositBillList', 'buyer', '收入￥ 支出￥', { sourceName: 'usrCraftsmanMoney' }],
  ['otherMallBillList', 'buyer', '收入￥ 支出￥', { sourceName: 'usrShopGoods', isType: '1' }],
  ['shoppingBillList', 'buyer', '收入￥ 支出￥', { sourceName: 'usrShopGoods', isType: '0', shopType: '0' }],
  ['projectBillList', 'buyer', '支出￥', { sourceName: 'userProject' }],
] as const)('asks for %s of a %s', async (route, as, shown, filter) => {
  const screen = await openApp(route, { as })
  const owner = as === 'company' ? { companyNo: '2001' } : { userNo: '1001' }
  expect(screen.sentTo(paths.rows)).toEqual([{ ...owner, orderDate, page: '1', ...filter }])
  // Each sum must have arrived as an amount with two decimals; after that only its label is kept,
  // with ￥ added.
  const sums = [...document.querySelectorAll('.sums > span')].map(({ firstChild, textContent }) => {
    expect(textContent).toMatch(/￥\d+\.\d\d/)
    return `${firstChild!.textContent}￥`
  })
  // A label that ends in ￥ itself has two by now, so 收入￥￥ is brought back to 收入￥.
  expect(sums.join(' ').replaceAll('￥￥', '￥')).toBe(shown)
})

it('opens a movement as its buyer, comes back without a request, and is read anew when it is opened', async () => {
  goToMidMonth()
  const screen = await openApp('mallSixBillList', { as: 'buyer' })
  const [row] = document.querySelectorAll<HTMLElement>('.row .cover')
  row!.click()
  await screen.settle()
  expect(screen.route()).toBe('billDetail')
  const { orderNo, merchantType, transactionType } = screen.sentTo('/userOrder/queryOrderDetails')[0]!
  expect([merchantType, transactionType]).toEqual(['0', '0'])
  expect(screen.platform.db.orders.find(order => order.orderNo === orderNo)!.shopType).toBe('23')
  screen.app.back()
  await screen.settle()
  // Coming back from the detail keeps the list as it was, so the count stays at one; entering
  // through the menu below makes it two.
  expect(screen.sentTo(paths.sums)).toHaveLength(1)
  await screen.app.push('myBillList')
  await screen.tap('零售商城')
  expect(screen.sentTo(paths.sums)).toHaveLength(2)
})

it('shows no sums of another tab where they cannot be read, but the rows', async () => {
  goToMidMonth()
  const screen = await openApp('mallOneBillList', { as: 'company' })
  const sums = () => document.querySelector('.sums')!.textContent
  expect(sums()).toMatch(/^收入￥\d+\.\d\d支出￥\d+\.\d\d$/)
  // Fails the next request for sums only. The old sums belong to another query and must give way
  // to "--", while the rows are read as usual.
  screen.platform.delays.push({ path: paths.sums, status: 500, times: 1 })
  await screen.tap('商品')
  expect(sums()).toBe('收入￥--支出￥--')
  expect(document.querySelectorAll('.row').length).toBeGreaterThan(0)
  expect(screen.sentTo(paths.rows)).toMatchObject([{ companyNo: '2001', isType: '1' }, { sourceName: 'usrShopGoods' }])
})

it.each([
  ['buyer', '生活超市 购物账单 采购 门店 红包 转账 保证金 会员 零售商城 店铺/商城 课程 项目 投资'],
  ['company', '采购 店铺 红包 转账 保证金 会员 店铺/商城 课程 求职 项目 投资'],
] as const)('offers %s the bills of its kind', async (as, names) => {
  const screen = await openApp('myBillList', { as })
  expect([...document.querySelectorAll('.icon-tile')].map(tile => tile.textContent).join(' ')).toBe(names)
  await screen.tap('转账')
  expect(screen.route()).toBe('transferBillList')
})
