/*
 * Checks, case by case, which price text a goods card shows, depending on the goods' fields and
 * the look asked for.
 */
import { expect, it } from 'vitest'
import { cardPrice, type CardLook, type GoodsRecord } from './goodsItem'

/**
 * Each row holds name, stock, price and member price. The last has no price and must be skipped,
 * not counted as 0: the lowest of 12.50 and 9.90 is "9.9", and for members the lower of 8 and 9 is
 * "8".
 */
const rows = '大,9,12.50,8;小,9,9.90,9;无,9,'
const member = [{ v: 'T', t: '会员' }]
const open = { priceShowType: '1', saleType: '2' }

it.each<[string, Partial<GoodsRecord>, CardLook, string]>([
  ['the range as written', { priceArea: '8.00~12' }, { from: 'priceArea' }, '8.00~12'],
  ['the lowest row', { specType: rows }, { from: 'specType' }, '9.9'],
  ['rows in place of a missing range', { priceArea: null, specType: rows }, { from: 'priceArea' }, '9.9'],
  ['the range in place of missing rows', { priceArea: '8~12', specType: 'null' }, { from: 'specType' }, '8~12'],
  ['no figure at all', { specType: '大,9,' }, { from: 'priceArea' }, '0'],
  ['an open price', { priceArea: '8', ...open }, { from: 'priceArea', canBeNegotiated: true }, '详谈'],
  ['an open price where prices are fixed', { specType: rows, ...open }, { from: 'specType' }, '9.9'],
  ["a member's price", { specType: rows, isOc: 'T' }, { from: 'specType', identities: member }, '8'],
  ["other sellers' price for members", { specType: rows }, { from: 'specType', identities: member }, '9.9'],
  ['the price of a shop', { priceArea: '8', shopPriceArea: '7' }, { from: 'shopPriceArea' }, '7'],
])('shows %s', (_, goods, look, price) => {
  expect(cardPrice({ id: '1', goodsNo: 'SP1', goodsName: '', ...goods }, look)).toBe(price)
})
