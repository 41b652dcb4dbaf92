/*
 * Checks the texts of a bill's detail, first by calling billReceipt with variations of one record,
 * then on the screens. The same record reads differently for payer and payee, so each case names
 * its viewer. The screen tests open a bill from its list and check which ledger the detail is read
 * from, and how often.
 */
import { expect, it } from 'vitest'
import type { App } from '@/core/app'
import { goToMidMonth } from '../../tests/midMonth'
import { openApp } from '../../tests/openApp'
import { billReceipt } from './billReceipt'
import type { LedgerDetail } from './calls'

/**
 * User 1001 pays 20 and user 1002 receives 19.6, which is 20 less the fee of 0.4.
 */
const record: LedgerDetail = {
  orderNo: '1',
  payOrderNo: 'ZF1',
  sourceName: 'usrShopGoods',
  goodsName: '导柱',
  state: 55,
  payType: 4,
  amt: 20,
  colseAmt: 19.6,
  feeAmt: 0.4,
  orderDate: '2024-03-05 09:00:00',
  payDate: '2024-03-05 09:07:30',
  fromUserNo: '1002',
  userNo: '1001',
  shopName: '陈敏模具耗材',
  shopType: 0,
  usrCraftsman: { usrName: '陈敏' },
}
/**
 * Mall 8 is the only one known: shop type 8 gives its name, while 77 falls back to the kind of
 * trade.
 */
const viewer = (ownNo: string) =>
  ({ me: { ownNo, isCompany: false }, caches: { allMallList: [{ name: '生活超市', mallId: 8 }] } }) as App

/**
 * Takes the first three lines as they were added, so a change in their order fails the cases too.
 */
const shown = (fields: Partial<LedgerDetail>, ownNo: string) => {
  const { title, amount, lines } = billReceipt({ ...record, ...fields }, viewer(ownNo))
  return [title, amount, ...Object.values(lines).slice(0, 3)].join(' | ')
}

// States and shop types come as numbers or as strings and must read the same. An unknown
// sourceName leaves title and state empty instead of failing, and a cash-out shows price, 30.50,
// instead of amt.
it.each([
  ['1001', {}, '商品交易 | -20.00 | 支付成功 | 导柱 | 陈敏模具耗材'],
  ['1001', { state: '90' }, '商品交易 | -20.00 | 支付成功 | 导柱 | 陈敏模具耗材'],
  [
    '1001',
    { sourceName: 'userProject', fromUserNo: 'zarn', state: 5 },
    '项目增值服务 | -20.00 | 支付成功 | 导柱 | 平台',
  ],
  ['1001', { sourceName: 'usrTransfer', state: 80 }, '好友转账 | -20.00 | 支付成功 | 导柱 | 陈敏'],
  ['1001', { sourceName: 'somethingNew' }, ' | -20.00 |  | 导柱 | '],
  ['1002', {}, '商品交易 | +19.60 | 已存入余额 | 导柱 | 门店'],
  ['1002', { payType: 1, shopType: '8' }, '商品交易 | +19.60 | 已存入余额 | 导柱 | 生活超市'],
  ['1002', { state: 20, shopType: 77 }, '商品交易 | +19.60 | 待处理 | 导柱 | 商品交易'],
  ['1002', { sourceName: 'usrShopGoodsRefund', state: 70 }, '商品退款 | +19.60 | 已存入余额 | 导柱 | 商品退款'],
  [
    '1002',
    { sourceName: 'usrShopGoodsRefund', state: 70, payType: 2 },
    '商品退款 | +19.60 | 已退回原支付宝账户 | 导柱 | 商品退款',
  ],
  ['1002', { sourceName: 'vipOrderProfit' }, '分润 | +19.60 | 待处理 | 导柱 | VIP分润'],
  ['1002', { sourceName: 'usrTransfer', state: 85 }, '好友转账 | +19.60 | 已存入余额 | 导柱 | 陈敏-好友转账'],
  ['1002', { sourceName: 'usrTransfer', state: 70 }, '好友转账退款 | +19.60 | 已存入余额 | 导柱 | 平台-好友转账退款'],
  [
    '1001',
    { sourceName: 'usrCraftsman', price: 30.5, payType: 5, fromUserNo: 'zarn', payDate: null },
    '提现 | -30.50 | 已到账 | ￥30.50 | 2024-03-05 09:00:00',
  ],
] as const)('shows %s the bill %j', (ownNo, fields, text) => {
  expect(shown(fields, ownNo)).toBe(text)
})

it('reads the ledger that a bill was opened from, once', async () => {
  goToMidMonth()
  const screen = await openApp('coursesBillList', { as: 'buyer' })
  const openFirst = async () => {
    document.querySelector<HTMLElement>('.row .cover')!.click()
    await screen.settle()
  }
  await openFirst()
  expect(screen.sentTo('/usrCollegeOrder/queryOrderDetails')).toHaveLength(1)
  await screen.app.push('transferBillList')
  await screen.settle()
  await openFirst()
  // Only one request may have gone to this ledger, although a course bill was opened before; that
  // one was read from its own.
  expect(screen.sentTo('/userOrder/queryOrderDetails')).toMatchObject([{ merchantType: '2' }])
})

it('shows no amount of a bill that could not be read, and reads it again', async () => {
  goToMidMonth()
  const path = '/userOrder/queryOrderDetails'
  const screen = await openApp('transferBillList', { as: 'buyer' })
  screen.platform.delays.push({ path, status: 500, times: 1 })
  document.querySelector<HTMLElement>('.row .cover')!.click()
  await screen.settle()
  // The amount gives way to "--" and the message offers the retry. Only the first reading fails,
  // so the tap brings the bill.
  expect(document.querySelector('.card')!.textContent).toBe('--获取数据失败，点击重试')
  await screen.tap('获取数据失败，点击重试')
  expect(screen.text()).toContain('支付成功')
})
