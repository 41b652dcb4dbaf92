import { readJson } from '@/helpers/readJson'

// The compound texts and lists inside a goods record: read and written here only.

/** A row of goods that sell by one level of specs. */
export interface SpecRow {
  title: string
  stock: string
  /** As the merchant wrote it. */
  price: string
  /** Goods of an operation centre: a price for each member identity, in the order of userSateList. */
  memberPrices: string[]
}

export interface SpecValue {
  name: string
  value: string
}

/** One combination of spec values. */
export interface Sku {
  specs: SpecValue[]
  stock: string
  price: string
  weight: string
}

/** A range of quantities with its prices; an empty upper bound leaves it open. */
export interface Tier {
  minQty: string
  maxQty: string
  unit: string
  prices: { specs: SpecValue[]; price: string }[]
}

/** A combination as the server answers it. */
export interface SkuRecord {
  /** JSON text of the spec values. */
  specName: string
  qty: string | number
  price: string | number
  weight?: string | number
}

export interface TierRecord {
  specName: string
  minQty: string | number
  maxQty?: string | number | null
  unit?: string | null
  price: string | number
}

/** What is missing comes as nothing or as "null". */
export const textOf = (value: unknown) =>
  value === null || value === undefined || value === 'null' ? '' : String(value)

/** Stocks, counters and bounds come as texts, as numbers or not at all. */
export const countOf = (value: unknown) => parseInt(textOf(value)) || 0

/** "红色,100,12.5;蓝色,80,13", or the list of its rows. */
export function readSpecRows(text: string | string[] | null | undefined): SpecRow[] {
  const rows = Array.isArray(text) ? text : textOf(text).split(';')
  return rows
    .filter(row => row.trim())
    .map(row => {
      const [title = '', stock = '', price = '', ...memberPrices] = row.split(',')
      return { title, stock, price, memberPrices }
    })
}

export const writeSpecRows = (rows: SpecRow[]) =>
  rows.map(row => [row.title, row.stock, row.price, ...row.memberPrices].join(',')).join(';')

/** The spec values of a combination, an order line or a review; none when the text is no such list. */
export function readSpecs(text: unknown): SpecValue[] {
  const list = typeof text === 'string' ? readJson(text) : text
  return Array.isArray(list) ? list.map(spec => ({ name: textOf(spec?.name), value: textOf(spec?.value) })) : []
}

export const readSkus = (records: SkuRecord[] | null | undefined): Sku[] =>
  (records ?? []).map(({ specName, qty, price, weight }) => ({
    specs: readSpecs(specName),
    stock: textOf(qty),
    price: textOf(price),
    weight: textOf(weight),
  }))

/** Rows of one tier share their bounds and unit; the tiers keep the order in which they first occur. */
export function readTiers(records: TierRecord[] | null | undefined): Tier[] {
  const tiers = new Map<string, Tier>()
  for (const { specName, minQty, maxQty, unit, price } of records ?? []) {
    // An open range is written as "0" and answered as nothing.
    const bounds = { minQty: textOf(minQty), maxQty: Number(textOf(maxQty)) ? textOf(maxQty) : '', unit: textOf(unit) }
    const key = JSON.stringify(bounds)
    if (!tiers.has(key)) tiers.set(key, { ...bounds, prices: [] })
    tiers.get(key)!.prices.push({ specs: readSpecs(specName), price: textOf(price) })
  }
  return [...tiers.values()]
}

export const sameSpecs = (one: SpecValue[], other: SpecValue[]) =>
  one.length === other.length && one.every(({ value }, index) => value === other[index]!.value)

/** The list of combinations as the editor sends it; `type` is always "0". */
export const writeSkus = (skus: Sku[], tiers: Tier[]) =>
  JSON.stringify(
    skus.map(({ specs, stock, price, weight }) => ({
      specName: specs,
      specType: tiers.some(tier => tier.prices.some(row => sameSpecs(row.specs, specs))) ? '1' : '0',
      qty: stock,
      price,
      weight: weight || '0',
      type: '0',
    })),
  )

export const writeTiers = (tiers: Tier[]) =>
  JSON.stringify(
    tiers.flatMap(({ minQty, maxQty, unit, prices }) =>
      prices.map(({ specs, price }) => ({ specName: specs, minQty, maxQty: maxQty || '0', unit, price })),
    ),
  )

/** "8~12.5", or the one price: numbers in their shortest form. */
export function priceRange(prices: (string | number)[]): string {
  const numbers = prices.map(price => parseFloat(String(price))).filter(price => !Number.isNaN(price))
  if (!numbers.length) return '0'
  const lowest = Math.min(...numbers)
  const highest = Math.max(...numbers)
  return lowest === highest ? String(lowest) : `${lowest}~${highest}`
}

/** What the editors send beside the specs: lowest price, range and total stock. */
export const summary = (rows: { stock: string; price: string }[]) => ({
  shopPrice: priceRange(rows.map(row => row.price)).split('~')[0]!,
  shopPriceArea: priceRange(rows.map(row => row.price)),
  shopUserQty: rows.reduce((sum, row) => sum + countOf(row.stock), 0),
})

export const holdsQuantity = ({ minQty, maxQty }: Pick<Tier, 'minQty' | 'maxQty'>, quantity: number) =>
  Number(minQty) <= quantity && (!maxQty || quantity <= Number(maxQty))

/** A row applies to a combination unless it names another value of one of its specs. */
export const suits = (row: SpecValue[], specs: SpecValue[]) =>
  row.every(({ name, value }) => specs.every(spec => spec.name !== name || spec.value === value))

interface Offer extends Omit<Tier, 'prices'> {
  price: string
}

/** The tiers that offer a combination, with its price in each. */
export const offersOf = (specs: SpecValue[], tiers: Tier[]): Offer[] =>
  tiers.flatMap(({ prices, ...bounds }) => {
    const row = prices.find(price => suits(price.specs, specs))
    return row ? [{ ...bounds, price: row.price }] : []
  })

/** The unit price of a quantity: that of the first tier which holds it, else the combination's own. */
export const priceOf = (sku: Sku, tiers: Tier[], quantity: number) =>
  offersOf(sku.specs, tiers).find(offer => holdsQuantity(offer, quantity))?.price ?? sku.price

/** "1-9支", "50支以上" */
export const tierText = ({ minQty, maxQty, unit }: Omit<Tier, 'prices'>) =>
  maxQty ? `${minQty}-${maxQty}${unit}` : `${minQty}${unit}以上`
