import { computed, reactive, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { countOf, holdsQuantity, offersOf, suits, type Sku, type SpecValue, type Tier } from './formats'
import { useQuantity } from './quantity'

interface Dimension {
  name: string
  values: string[]
  /** Values that no combination in stock shares with the other choices. */
  unavailable: string[]
  chosen?: string
}

interface EarlierChoice {
  specs: SpecValue[]
  quantity: number | ''
  summary?: string
}

const mostDimensions = 5

function dimensionsOf(skus: Sku[]): Dimension[] {
  const names = skus[0]?.specs.map(spec => spec.name) ?? []
  if (names.length > mostDimensions) return []
  return names.map(name => {
    const values = skus.flatMap(sku => sku.specs.filter(spec => spec.name === name).map(spec => spec.value))
    return { name, values: [...new Set(values)], unavailable: [] }
  })
}

const carries = ({ specs }: Sku, wanted: SpecValue[]) =>
  wanted.every(({ name, value }) => specs.some(spec => spec.name === name && spec.value === value))

/**
 * The choice of one combination and a quantity.
 * @param range the price shown until a combination is chosen
 * @param earlier a choice among the combinations as they were before
 */
export function createSkuChoice(skus: Sku[], tiers: MaybeRefOrGetter<Tier[]>, range: string, earlier?: EarlierChoice) {
  const dimensions = reactive(dimensionsOf(skus))
  const inStock = skus.filter(sku => countOf(sku.stock) > 0)
  const total = skus.reduce((sum, { stock }) => sum + countOf(stock), 0)
  const { quantity, counted } = useQuantity(earlier?.quantity)
  const summary = ref(dimensions.map(({ name }) => name).join('/') || '----')

  const specs = computed<SpecValue[]>(() =>
    dimensions.flatMap(({ name, chosen }) => (chosen === undefined ? [] : { name, value: chosen })),
  )
  const isComplete = computed(() => dimensions.length > 0 && specs.value.length === dimensions.length)
  const sku = computed(() => (isComplete.value ? skus.find(row => suits(row.specs, specs.value)) : undefined))

  const offers = computed(() => {
    const all = sku.value ? offersOf(sku.value.specs, toValue(tiers)) : []
    const active = all.find(offer => holdsQuantity(offer, counted.value))
    return all.map(offer => ({ ...offer, isActive: offer === active }))
  })
  const price = computed(() => offers.value.find(offer => offer.isActive)?.price ?? sku.value?.price ?? range)

  /** Weighs the values of the other dimensions; those of the same one stay as they are. */
  function choose(dimension: Dimension, value: string) {
    if (dimension.unavailable.includes(value)) return
    dimension.chosen = value
    const chosen = specs.value
    for (const other of dimensions) {
      if (other === dimension) continue
      const rest = chosen.filter(({ name }) => name !== other.name)
      other.unavailable = other.values.filter(
        each => !inStock.some(row => carries(row, [...rest, { name: other.name, value: each }])),
      )
    }
  }

  function clear() {
    for (const dimension of dimensions) Object.assign(dimension, { chosen: undefined, unavailable: [] })
  }

  for (const dimension of dimensions) {
    const chosen = earlier?.specs.find(({ name }) => name === dimension.name)?.value
    if (chosen !== undefined && dimension.values.includes(chosen)) choose(dimension, chosen)
  }
  if (isComplete.value && earlier?.summary) summary.value = earlier.summary

  return reactive({
    dimensions,
    quantity,
    specs,
    isComplete,
    /** That of all combinations until one is chosen. */
    stock: computed(() => (isComplete.value ? countOf(sku.value?.stock) : total)),
    price,
    offers,
    hasTiers: computed(() => toValue(tiers).length > 0),
    /** The names of the dimensions; after an addition to the cart the values chosen. */
    summary,
    choose,
    clear,
  })
}

export type SkuChoice = ReturnType<typeof createSkuChoice>
