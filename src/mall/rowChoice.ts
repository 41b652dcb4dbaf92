import { computed, reactive, ref } from 'vue'
import { countOf, priceRange, readSpecRows } from './formats'
import { holdsAny, rowPrice, type MemberIdentity } from './memberPrice'
import { useQuantity } from './quantity'

/**
 * The choice of one spec row and a quantity; members see their own prices.
 * @param earlier a choice among the rows as they were before
 */
export function createRowChoice(
  texts: string[] | null | undefined,
  identities: MemberIdentity[] = [],
  earlier?: { title: string; quantity: number | '' },
) {
  const isMember = holdsAny(identities)
  // A price that isn't a member's is shown and sold as the merchant wrote it.
  const rows = readSpecRows(texts).map(row => ({
    title: row.title,
    stock: row.stock,
    price: isMember ? rowPrice(row, identities) : row.price,
  }))
  const range = priceRange(rows.map(row => row.price))
  const total = rows.reduce((sum, row) => sum + countOf(row.stock), 0)

  const { quantity } = useQuantity(earlier?.quantity)
  const index = ref(rows.findIndex(({ title }) => title === earlier?.title))
  const row = computed(() => rows[index.value])

  return reactive({
    rows,
    range,
    total,
    index,
    quantity,
    isComplete: computed(() => row.value !== undefined),
    title: computed(() => row.value?.title ?? '请选择'),
    stock: computed(() => (row.value ? countOf(row.value.stock) : total)),
    price: computed(() => row.value?.price ?? range),
    /** The chosen row, tapped again, is given up. */
    choose: (tapped: number) => void (index.value = tapped === index.value ? -1 : tapped),
  })
}

export type RowChoice = ReturnType<typeof createRowChoice>
