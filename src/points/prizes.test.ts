/*
 * Checks the label and tap of won prizes in each state, and the text that names a prize.
 */
import { expect, it } from 'vitest'
import { prizeLook, prizeText } from './prizes'

/**
 * The two samples differ in type on purpose: the fields may be numbers or strings, and both must
 * be read alike.
 */
const parcel = { goodsType: 2, postMode: 2, state: 0 }
const atPoint = { goodsType: '2', postMode: '1', state: '0' }

// A row without a fourth entry expects no tap, since the missing argument is undefined. Expiry
// counts for a parcel only while it has not been ordered.
it.each<[string, Parameters<typeof prizeLook>[0], string, string?]>([
  ['a parcel that nobody ordered', parcel, '待核销', 'chooseAddress'],
  ['one without a state of delivery', { ...parcel, orderState: '' }, '待核销', 'chooseAddress'],
  ['one that expired before it was ordered', { ...parcel, state: 2 }, '已过期'],
  ['an ordered parcel', { ...parcel, orderState: '0' }, '待发货', 'showAddress'],
  ['an ordered parcel, as a number', { ...parcel, orderState: 0 }, '待发货', 'showAddress'],
  ['a sent parcel', { ...parcel, state: 1, orderState: 5 }, '已核销', 'showParcel'],
  ['goods without a pick-up point', atPoint, '待核销', 'choosePoint'],
  ['goods at a pick-up point', { ...atPoint, shopId: '702' }, '待核销', 'showCode'],
  ['goods that were handed over', { ...atPoint, shopId: '702', state: '1' }, '已核销'],
  ['goods that were never fetched', { ...atPoint, state: 2 }, '已过期'],
  ['money', { goodsType: 3, state: 1 }, '已到账'],
  ['points', { goodsType: 4, state: 1 }, '已到账'],
  ['phone credit', { goodsType: 5, state: 1 }, '已发放'],
  ['phone credit on its way', { goodsType: 5, state: 0 }, ''],
  ['a voucher', { goodsType: 6, state: 0 }, '待核销'],
  ['nothing', { goodsType: 1, state: 1 }, ''],
])('tells how %s stands', (_, prize, label, tap) => {
  const look = prizeLook(prize)
  expect([look.label, look.tap]).toEqual([label, tap])
})

// Money is cut to whole units, not rounded: 5.8 becomes "5元红包". Kind 2 keeps its name and ignores
// the price.
it.each([
  [3, 5.8, '红包', '5元红包'],
  [4, 100, '积分', '100积分'],
  [2, 128, '数显卡尺', '数显卡尺'],
])('names a prize of kind %i and price %d', (goodsType, price, goodsName, text) => {
  expect(prizeText({ goodsType, price, goodsName })).toBe(text)
})
