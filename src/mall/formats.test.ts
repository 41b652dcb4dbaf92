/*
 * Checks the text formats in which goods carry their specs, stocks and prices, and the pricing
 * built on them. Most lists are written, passed through an imitation of the server's changes and
 * read back, which must give the starting value. The shared combinations and tiers leave gaps on
 * purpose, so that falling back to a combination's own price can be tested.
 */
import { expect, it } from 'vitest'
import {
  priceOf,
  priceRange,
  readSkus,
  readSpecRows,
  readSpecs,
  readTiers,
  summary,
  writeSkus,
  writeSpecRows,
  writeTiers,
  type Sku,
  type Tier,
} from './formats'
import { lowestOfRows, rowPrice } from './memberPrice'

const specs = (colour: string, length: string) => [
  { name: '颜色', value: colour },
  { name: '长度', value: length },
]
const sku = (colour: string, length: string, price: string): Sku => ({
  specs: specs(colour, length),
  stock: '30',
  price,
  weight: '0.2',
})
/**
 * The comma inside 1,5米 checks that spec values survive a separator character.
 */
const skus = [sku('红', '1,5米', '12.50'), sku('红', '2米', '14'), sku('蓝', '1,5米', '13')]
const row = (colour: string, length: string, price: string) => ({ specs: specs(colour, length), price })
const tiers: Tier[] = [
  { minQty: '1', maxQty: '9', unit: '支', prices: [row('红', '1,5米', '12.50'), row('蓝', '1,5米', '12')] },
  { minQty: '10', maxQty: '99', unit: '支', prices: [row('红', '1,5米', '11.00')] },
  { minQty: '100', maxQty: '', unit: '支', prices: [row('红', '1,5米', '10.00')] },
]

/** What the server makes of the lists that an editor sends. */
const answered = (sent: string) =>
  JSON.parse(sent).map((record: Record<string, unknown>) => ({
    ...record,
    specName: JSON.stringify(record.specName),
    maxQty: record.maxQty === '0' ? null : record.maxQty,
  }))

it('reads spec rows as they were written', () => {
  const text = '红色,100,12.5;蓝色,80,13,11,10.5,10'
  const rows = readSpecRows(text)
  expect(rows[1]).toEqual({ title: '蓝色', stock: '80', price: '13', memberPrices: ['11', '10.5', '10'] })
  expect(writeSpecRows(rows)).toBe(text)
  // The rows may also come already split into an array.
  expect(readSpecRows(text.split(';'))).toEqual(rows)
  expect([readSpecRows(null), readSpecRows('null'), readSpecRows('')]).toEqual([[], [], []])
})

it('reads combinations and tiers as they were written', () => {
  expect(readSkus(answered(writeSkus(skus, tiers)))).toEqual(skus)
  // The mark is 1 where some tier prices the combination. No tier has 红 with 2米, so the second
  // gets 0.
  expect(JSON.parse(writeSkus(skus, tiers)).map((record: { specType: string }) => record.specType)).toEqual([
    '1',
    '0',
    '1',
  ])
  // An open upper bound is held as an empty text, sent as 0 and answered as null; reading turns it
  // back into the empty text.
  expect(JSON.parse(writeTiers(tiers)).at(-1)).toMatchObject({ minQty: '100', maxQty: '0' })
  expect(readTiers(answered(writeTiers(tiers)))).toEqual(tiers)
  expect(writeTiers([])).toBe('[]')
})

it.each(['0', 0, '', 'null', null, undefined])('takes an upper bound of %j as open', maxQty => {
  expect(readTiers([{ specName: '[]', minQty: 1, maxQty, price: 1 }])[0]!.maxQty).toBe('')
})

it.each([
  [9, '12.50'],
  [10, '11.00'],
  [99, '11.00'],
  [100, '10.00'],
  [5000, '10.00'],
])('prices %i pieces at %s', (quantity, price) => {
  expect(priceOf(skus[0]!, tiers, quantity)).toBe(price)
})

it('prices by the combination where no tier offers it', () => {
  // Fifty pieces fall into the tier from 10 to 99, but that one lists only 红, so 蓝 keeps its own
  // 13 although the first tier has it at 12.
  expect(priceOf(skus[2]!, tiers, 50)).toBe('13')
  expect(priceOf(skus[1]!, tiers, 5)).toBe('14')
})

it('lets the first of two overlapping tiers win', () => {
  // Sixty lies in both 10 to 99 and 50 upwards; order decides, not the lower price.
  const overlapping = [tiers[1]!, { ...tiers[2]!, minQty: '50' }]
  expect(priceOf(skus[0]!, overlapping, 60)).toBe('11.00')
})

it('sums up prices and stocks', () => {
  expect(summary(skus)).toEqual({ shopPrice: '12.5', shopPriceArea: '12.5~14', shopUserQty: 90 })
  expect(summary([skus[0]!, skus[0]!])).toMatchObject({ shopPriceArea: '12.5' })
  // A price of zero counts as the lowest, whereas empty or unreadable prices are left out of a
  // range.
  expect(summary([skus[0]!, { ...skus[1]!, price: '0' }])).toMatchObject({ shopPrice: '0', shopPriceArea: '0~12.5' })
  expect([priceRange([]), priceRange(['', 'x', '8.00'])]).toEqual(['0', '8'])
})

it.each(['单瓶', '', 'null', '{"name":"x"}', null])('finds no spec values in %j', text => {
  expect(readSpecs(text)).toEqual([])
})

/**
 * Identities stand in the same order as a row's member prices, so index 0 unlocks the first of
 * them.
 */
const holding = (...held: number[]) => [0, 1, 2].map(index => ({ v: held.includes(index) ? 'T' : 'F', t: '' }))

// With several identities the lowest price wins: 0 and 2 unlock 90 and 70, giving 70.
it.each([
  [[], 100],
  [[0], 90],
  [[1], 80],
  [[0, 2], 70],
])('prices a row for the identities %j at %i', (held, price) => {
  expect(rowPrice(readSpecRows('大,9,100,90,80,70')[0]!, holding(...held))).toBe(price)
})

it('never lets a dearer, missing or unreadable member price win', () => {
  expect(rowPrice(readSpecRows('大,9,100,,120')[0]!, holding(0, 1, 2))).toBe(100)
  // The first row comes to 10 through its member price, the second to 9.9, and the third has no
  // price and is passed over rather than taken as 0.
  expect(lowestOfRows('大,9,12.00,10;小,9,9.90,9.90;无,9,', holding(0))).toBe('9.9')
  expect(lowestOfRows('大,9,12.50')).toBe('12.5')
})
