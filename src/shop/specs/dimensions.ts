import type { Sku, SpecValue } from '@/mall/formats'

interface DimensionValue {
  value: string
  isTicked: boolean
}

/** What a goods differs in, such as its colour, with the values that are offered and those ticked among them. */
export interface Dimension {
  name: string
  /** The ticked values, as its card shows them. */
  text: string
  values: DimensionValue[]
}

/** More can't be added; a goods that was made elsewhere may have one more. */
export const mostDimensions = 4

export const tickedValues = ({ values }: Pick<Dimension, 'values'>) =>
  values.filter(({ isTicked }) => isTicked).map(({ value }) => value)

/** The same name and the same ticks: nothing that was filled in for them has to go. */
export const isSameDimension = (one: Dimension, other: Dimension) =>
  one.name === other.name && JSON.stringify(tickedValues(one)) === JSON.stringify(tickedValues(other))

/** Every combination of the ticked values; those of the last dimension change first. */
export const combine = (dimensions: Dimension[]): SpecValue[][] =>
  dimensions.reduce<SpecValue[][]>(
    (rows, dimension) =>
      rows.flatMap(specs => tickedValues(dimension).map(value => [...specs, { name: dimension.name, value }])),
    dimensions.length ? [[]] : [],
  )

/** The dimensions that a stored goods was made of. */
export function dimensionsOf(skus: Sku[]): Dimension[] {
  const names = skus[0]?.specs.map(({ name }) => name) ?? []
  return names.map(name => {
    const found = skus.flatMap(({ specs }) => specs.filter(spec => spec.name === name).map(({ value }) => value))
    const values = [...new Set(found)]
    return { name, text: values.join(','), values: values.map(value => ({ value, isTicked: true })) }
  })
}
