import { countOf, type SpecValue } from '@/mall/formats'

/** The price of one combination within a tier. */
export interface TierPrice {
  specs: SpecValue[]
  price: string
  isCovered: boolean
}

/** A range of quantities that a merchant sells at prices of its own; without an upper bound it is open. */
export interface EditedTier {
  minQty: string
  maxQty: string
  unit: string
  prices: TierPrice[]
}

export const emptyTier = (): EditedTier => ({ minQty: '', maxQty: '', unit: '', prices: [] })

/** Bounds are whole numbers: 2.7 counts as 2. */
export const withWholeBounds = (tier: EditedTier): EditedTier => ({
  ...tier,
  minQty: tier.minQty && String(countOf(tier.minQty)),
  maxQty: tier.maxQty && String(countOf(tier.maxQty)),
})

/** What is wrong with the ranges of a goods' tiers, if anything is. */
export function tiersFault(tiers: EditedTier[]) {
  if (tiers.some(({ minQty }) => !minQty)) return '最低数量不能为空'
  const ranges = tiers.map(({ minQty, maxQty }) => ({ from: countOf(minQty), to: maxQty ? countOf(maxQty) : Infinity }))
  const open = ranges.filter(({ to }) => to === Infinity)
  const bounded = ranges.filter(({ to }) => to < Infinity)

  if (open.length > 1) return '最高数量只能有一个为空，而且该规格的最低数量必须高于其他规格的最高数量'
  if (open.some(({ from }) => bounded.some(({ to }) => to >= from)))
    return '最高数量为空的规格，最低数量必须高于其他规格的最高数量'
  for (const range of bounded) {
    const { from, to } = range
    if (from <= 0 || to <= 0) return '最低数量或最高数量必须大于0'
    if (from >= to) return '最低数量必须小于最高数量'
    const holds = (quantity: number) =>
      bounded.some(other => other !== range && other.from <= quantity && quantity <= other.to)
    if (holds(from) || holds(to)) return '不符合批发规则，请检查'
  }
  return undefined
}
