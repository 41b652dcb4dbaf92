import type { ContactPackage } from '@/chain/calls'

/** The row of a single purchase. */
export const onceIn = (rows: readonly ContactPackage[]) => rows.find(({ setMealUnit }) => Number(setMealUnit) === 6)

const periods: Record<number, [unit: string, days: number]> = {
  1: ['年', 365],
  2: ['季', 120],
  3: ['月', 30],
  4: ['周', 7],
  5: ['日', 1],
}

/** At least two decimals. */
const priceText = (price: number) => (/\.\d\d/.test(String(price)) ? String(price) : price.toFixed(2))

/** What it costs to see who is behind a notice: once, or with a package. */
export function offerOf(rows: readonly ContactPackage[]) {
  const once = onceIn(rows)
  const price = Number(once?.price ?? 0)
  const packages = rows.flatMap(({ id, price, frequency, setMealUnit }) => {
    const [unit, days] = periods[Number(setMealUnit)] ?? []
    if (!unit) return []
    return [{ id, price, priceLabel: `￥${price}/${unit}`, usesLabel: `${frequency}次/${days}天` }]
  })
  const perUse = rows.filter(row => row !== once).map(({ price, frequency }) => price / frequency)
  return {
    goodsNo: once?.id ?? '',
    price,
    text: priceText(price),
    packages,
    lowest: perUse.length ? Math.min(...perUse).toFixed(2) : '00.00',
  }
}

export type PackageOffer = ReturnType<typeof offerOf>
