/*
 * Checks the plain functions behind the order screens: money sums, order totals, the reading of
 * specs and receivers, and the wording of order and after-sale states. No app is opened here; each
 * test passes small objects in and compares the result. Numbers and numeric texts are mixed among
 * the inputs, since state fields and amounts may come as either.
 */
import { expect, it } from 'vitest'
import { amountOf, sumOf } from '@/helpers/money'
import { shownStep } from './afterSale/salesCase'
import { orderTotal } from './orderLine'
import { lineText, orderText, salesText } from './states'
import { readOrderSpecs, readReceiver, writeReceiver } from './texts'

it('adds amounts exactly', () => {
  // 146.66 × 7 is 1026.62, and 12.3 more makes 1038.92. `toBe` allows no rounding error, so plain
  // floating-point sums such as 0.1 + 0.2 would not do.
  expect(sumOf(amountOf(146.66, 7), 12.3)).toBe(1038.92)
  expect(amountOf('19.99', 3)).toBe(59.97)
  expect(amountOf(2.01, 3)).toBe(6.03)
  expect(sumOf(0.1, 0.2, '10.00', '', null, undefined)).toBe(10.3)
  // A price that is a word counts as 0, so it can't turn a whole sum into NaN.
  expect(amountOf('详谈', 2)).toBe(0)
})

it('counts the freight of an order once', () => {
  const lines = [
    { amt: 0.1, postage: 10 },
    { amt: '0.2', postage: 0 },
  ]
  // 0.1 + 0.2 for the goods and 10 + 0 for the freight make 10.3.
  expect(orderTotal(lines)).toBe(10.3)
  expect(orderTotal([])).toBe(0)
})

it('reads specs from a list and from a plain text', () => {
  const specs = [{ name: '直径', value: '10mm' }]
  expect(readOrderSpecs(JSON.stringify(specs))).toEqual(specs)
  // Of a plain text only the part before the first comma is the value; the second argument names
  // it.
  expect(readOrderSpecs('M8 单支,99,12.5', '默认')).toEqual([{ name: '默认', value: 'M8 单支' }])
  // '180' is valid JSON too, so parsing without an error is not enough: only a list counts as
  // specs.
  expect(readOrderSpecs('180')).toEqual([{ name: '标准规格', value: '180' }])
  expect(readOrderSpecs(null)).toEqual([])
  expect(readOrderSpecs('[]')).toEqual([])
})

it('keeps commas of an address, and those of a name out of its way', () => {
  // The comma in the name comes back full-width, while the space, hyphen and comma of the address
  // survive the round trip.
  const receiver = { name: '林工,采购', phone: '13800001001', address: '广东省 东莞市-A栋,3楼' }
  expect(readReceiver(writeReceiver(receiver))).toEqual({ ...receiver, name: '林工，采购' })
  expect(readReceiver('')).toEqual({ name: '', phone: '', address: '' })
})

it.each([
  [[{ state: '0' }], '待付款'],
  [[{ state: 5 }], '待发货'],
  [[{ state: 10, orderSaleState: 10, finallyState: 70 }], '待收货'],
  [[{ state: 5, orderSaleState: '5', finallyState: '5' }], '已申请退款'],
  [[{ state: 70, orderSaleState: 20, finallyState: 20 }, { state: 20 }], '交易完成'],
  [[{ state: 70, orderSaleState: 5, finallyState: 15 }], '交易关闭'],
  [[{ state: 90 }], ''],
])('names the state of an order: %j', (lines, text) => {
  // Lines in state 70 are passed over: 70 and 20 together give 20, and 70 alone gives -1, the
  // closed order. A refused refund (`finallyState` 70) falls back to the order's own state, and
  // the unknown 90 gives an empty text.
  expect(orderText(lines).text).toBe(text)
})

it('names the state of after-sale cases for each reader', () => {
  const lines = [{ state: 20 }, { state: 70, userOrderState: 20, finallyState: 25, orderSaleState: 20 }]
  expect(lineText(lines, 0, 'buyer')).toBeUndefined()
  expect(lineText(lines, 1, 'buyer')?.text).toBe('请你发货')
  expect(lineText(lines, 1, 'shop')?.text).toBe('顾客待发货')
  const refunded = (finallyState: number) =>
    lineText([{ state: 70, userOrderState: 40, finallyState, orderSaleState: 20 }], 0, 'buyer')?.text
  expect([40, 45].map(refunded)).toEqual(['已申请退款', '已退款'])
  expect(salesText(50, '75', 'buyer').text).toBe('商家已发货')
  expect(salesText(20, 40, 'shop').text).toBe('待处理')
  // 50 belongs to the exchange tab and has no entry under tab 20, hence the fallback text.
  expect(salesText(20, 50, 'buyer').text).toBe('数据异常')
})

it('tells a refusal of a request from one after the goods came back', () => {
  const row = (orderState: number | string, cause = '') => ({ orderState, cause, createTime: 0 })
  const returned = [row('50'), row(55), row(60), row('70', '已使用')]
  expect(shownStep(returned, 3)).toEqual({
    by: 'shop',
    text: '商家已收到货，但拒绝了换货',
    rows: [{ name: '原因', text: '已使用' }],
  })
  expect(shownStep([row(20), row(70)], 1)).toEqual({ by: 'shop', text: '商家已拒绝了申请', rows: [] })
  // A step 25 in between doesn't change the wording; in `returned` the refusal follows 60 instead.
  expect(shownStep([row(20), row(25), row(70)], 2)?.text).toBe('商家已拒绝了申请')
  expect(shownStep(returned, 2)).toMatchObject({ by: 'buyer', text: '买家已发货' })
  expect(shownStep(returned, 0)).toBeUndefined()
})
