/*
 * Checks the two choices behind a purchase, createSkuChoice for combinations of values and
 * createRowChoice for single rows, without opening the app. The helpers build the combinations and
 * make a choice by name. The tests then follow how each choice changes the stock, the price and
 * the values still on offer.
 */
import { expect, it } from 'vitest'
import type { Sku, Tier } from './formats'
import { createRowChoice } from './rowChoice'
import { createSkuChoice } from './skuChoice'

/**
 * Values get their names by position: '红', 'S' become 颜色 and 尺寸. There are six names so that a
 * test can exceed the limit of five.
 */
const sku = (stock: string, price: string, ...values: string[]): Sku => ({
  specs: values.map((value, index) => ({ name: ['颜色', '尺寸', 'c', 'd', 'e', 'f'][index]!, value })),
  stock,
  price,
  weight: '',
})

const open = (skus: Sku[], tiers: Tier[] = [], range = '8~12') => {
  const choice = createSkuChoice(skus, tiers, range)
  // The dimension has to be the object from the choice itself, since `choose` writes to it and
  // tells it from the others by identity.
  const choose = (name: string, value: string) =>
    choice.choose(
      choice.dimensions.find(d => d.name === name)!,
      value,
    )
  const states = () =>
    Object.fromEntries(
      choice.dimensions.map(({ name, chosen, unavailable }) => [name, [chosen, unavailable.join('')] as const]),
    )
  return { choice, choose, states }
}

const shirts = [sku('5', '8', '红', 'S'), sku('0', '9', '红', 'M'), sku('3', '10', '蓝', 'M')]

it('keeps the choice consistent with the stock', () => {
  const { choice, choose, states } = open(shirts)
  expect(choice.summary).toBe('颜色/尺寸')

  choose('颜色', '红')
  expect(states()).toEqual({ 颜色: ['红', ''], 尺寸: [undefined, 'M'] })
  // 红 in M has no stock, so M is unavailable and the tap changes nothing.
  choose('尺寸', 'M')
  expect(choice.isComplete).toBe(false)

  // Another colour stays open because a choice weighs only the other dimensions. 蓝 is in stock in
  // M alone, which now shuts out S.
  choose('颜色', '蓝')
  expect(states()).toEqual({ 颜色: ['蓝', ''], 尺寸: [undefined, 'S'] })
  choose('尺寸', 'M')
  expect(choice).toMatchObject({ isComplete: true, stock: 3, price: '10' })
})

it('frees every value when the choice is given up', () => {
  const { choice, choose, states } = open([sku('5', '8', '红', 'S'), sku('2', '9', '蓝', 'M')])
  choose('颜色', '红')
  choose('尺寸', 'S')
  // Each choice excludes the other's alternative, so only clearing leads to 蓝.
  expect(states()).toEqual({ 颜色: ['红', '蓝'], 尺寸: ['S', 'M'] })
  choice.clear()
  expect(states()).toEqual({ 颜色: [undefined, ''], 尺寸: [undefined, ''] })
  expect(choice.price).toBe('8~12')
  choose('颜色', '蓝')
  choose('尺寸', 'M')
  expect(choice.stock).toBe(2)
})

it('never excludes a value of the only dimension', () => {
  const { choice, choose, states } = open([sku('0', '8', '红'), sku('2', '9', '蓝')])
  choose('颜色', '红')
  expect(states()).toEqual({ 颜色: ['红', ''] })
  // A sold-out value can be complete here; its stock of 0 is what tells.
  expect(choice).toMatchObject({ isComplete: true, stock: 0 })
})

it.each([[[]], [[sku('5', '8', '1', '2', '3', '4', '5', '6')]], [[sku('5', '8')]]])(
  'offers no choice without one to five dimensions',
  skus => {
    const { choice } = open(skus)
    expect(choice).toMatchObject({ dimensions: [], isComplete: false, summary: '----' })
  },
)

const one = [sku('900', '12.50', '1,5米')]
const tier = (minQty: string, maxQty: string, price: string): Tier => ({
  minQty,
  maxQty,
  unit: '支',
  prices: [{ specs: one[0]!.specs, price }],
})

it('prices by the quantity, which an empty field leaves as it was', () => {
  // From 10 to 99 pieces cost 11.00; the empty maximum leaves the second tier open upwards.
  const { choice, choose } = open(one, [tier('10', '99', '11.00'), tier('100', '', '10.00')])
  choice.quantity = 20
  expect(choice.price).toBe('8~12')
  choose('颜色', '1,5米')
  expect(choice.price).toBe('11.00')
  // The last number, 20, still counts, so the first tier stays active.
  choice.quantity = ''
  expect([choice.price, choice.offers.map(offer => offer.isActive)]).toEqual(['11.00', [true, false]])
  choice.quantity = 100
  expect(choice.price).toBe('10.00')
  // 0 is raised to 1, which is below both tiers, so the combination's own price applies.
  choice.quantity = 0
  expect([choice.quantity, choice.price]).toEqual([1, '12.50'])
})

it('lists no tier that names other combinations only', () => {
  // The tier has a price for 1,5米 only, so 2米 keeps its own 14.
  const { choice, choose } = open([...one, sku('9', '14', '2米')], [tier('1', '', '11')])
  choose('颜色', '2米')
  expect(choice).toMatchObject({ offers: [], price: '14' })
})

const member = [
  { v: 'T', t: '' },
  { v: 'F', t: '' },
]

it.each([
  [undefined, '12.5~14', '12.50'],
  [member, '11~14', 11],
])('sells rows at the price shown to the buyer', (identities, range, price) => {
  // A stock of x counts as 0, which leaves 3 in all. 蓝 has no member price and stays at 14; 红
  // costs the member the number 11, others the text 12.50.
  const choice = createRowChoice(['红,3,12.50,11.00', '蓝,x,14'], identities)
  expect(choice).toMatchObject({ title: '请选择', price: range, stock: 3 })
  choice.choose(0)
  expect(choice).toMatchObject({ title: '红', price, isComplete: true })
  choice.choose(0)
  expect(choice).toMatchObject({ title: '请选择', price: range, isComplete: false })
})

it('keeps the choice when the rows come with other prices', () => {
  const rows = ['红,3,12.50,11.00', '蓝,5,14']
  const earlier = createRowChoice(rows)
  earlier.choose(0)
  earlier.quantity = 2
  // 红 moves from the first row to the second, so it has to be found again by its title.
  const member = createRowChoice(rows.toReversed(), [{ v: 'T', t: '会员' }], earlier)
  expect(member).toMatchObject({ title: '红', quantity: 2, price: 11 })
})
