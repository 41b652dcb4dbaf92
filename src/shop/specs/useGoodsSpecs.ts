import { computed, ref, shallowRef } from 'vue'
import { verifyInteger, verifyPrice } from '@/helpers/validators'
import {
  readSkus,
  readTiers,
  sameSpecs,
  summary,
  writeSkus,
  writeTiers,
  type Sku,
  type SkuRecord,
  type TierRecord,
} from '@/mall/formats'
import { withStockOfNow, type Stocked } from '../stockOfNow'
import { combine, dimensionsOf, type Dimension } from './dimensions'
import type { EditedTier } from './tiers'

/** A combination in the table; one that is left out isn't sold. */
export interface SkuRow extends Sku, Stocked {
  isKept: boolean
}

/** What a company's goods is sold in: dimensions, the combinations of their values, and wholesale tiers. */
export function useGoodsSpecs() {
  const dimensions = shallowRef<Dimension[]>([])
  const skus = shallowRef<SkuRow[]>([])
  const tiers = shallowRef<EditedTier[]>([])
  const keptSkus = computed(() => skus.value.filter(({ isKept }) => isKept))

  return {
    dimensions,
    skus,
    keptSkus,
    tiers,
    /** Price, stock and weight last given to many rows at once. */
    batch: ref({}),

    /** Takes over a stored goods. */
    restore(skuRecords?: SkuRecord[] | null, tierRecords?: TierRecord[] | null) {
      skus.value = readSkus(skuRecords).map(sku => ({ ...sku, stockRead: sku.stock, isKept: true }))
      dimensions.value = dimensionsOf(skus.value)
      tiers.value = readTiers(tierRecords).map(tier => ({
        ...tier,
        prices: tier.prices.map(price => ({ ...price, isCovered: true })),
      }))
    },

    /** Takes over what was bought meanwhile. */
    takeStock(skuRecords?: SkuRecord[] | null) {
      skus.value = withStockOfNow(skus.value, readSkus(skuRecords), (row, known) => sameSpecs(row.specs, known.specs))
    },

    /** Gives the way back to all this as it is now. */
    keep() {
      const kept = [dimensions.value, skus.value, tiers.value] as const
      return () => {
        ;[dimensions.value, skus.value, tiers.value] = kept
      }
    },

    /** Other dimensions have other combinations: what was filled in for the old ones goes. */
    forget() {
      skus.value = []
      tiers.value = []
    },

    /** The table to fill in: the one saved before, else a new one for these dimensions. */
    tableFor: (edited: Dimension[]): SkuRow[] =>
      skus.value.length
        ? skus.value.map(sku => ({ ...sku }))
        : combine(edited).map(specs => ({ specs, price: '', stock: '', weight: '', isKept: true })),

    /** Why the goods can't be published as it is, if it can't. */
    fault() {
      if (!keptSkus.value.length) return '请设置商品规格明细'
      const isFilled = keptSkus.value.every(({ price, stock }) => verifyPrice(price) && verifyInteger(stock))
      if (!isFilled) return '商品规格明细信息尚未填写完整，请检查'
      return tiers.value.some(({ minQty }) => !minQty) ? '商品批发规格信息尚未填写完整，请检查' : undefined
    },

    /** What is sent of all this. */
    fields() {
      const covered = tiers.value.map(tier => ({ ...tier, prices: tier.prices.filter(({ isCovered }) => isCovered) }))
      const { shopPrice, shopPriceArea, shopUserQty } = summary(keptSkus.value)
      return {
        shopPriceArea,
        shopPrice,
        shopUserQty,
        goodsSpecJson: writeSkus(keptSkus.value, covered),
        goodsSpecBatchJson: writeTiers(covered),
      }
    },
  }
}

export type GoodsSpecs = ReturnType<typeof useGoodsSpecs>
