import { toValue, type MaybeRef } from 'vue'
import type { App } from '@/core/app'
import { firstPicture } from '@/helpers/storedFiles'
import { countOf, textOf } from './formats'
import { lowestOfRows, type MemberIdentity } from './memberPrice'

/** A goods as the lists answer it. */
export interface GoodsRecord {
  id: string
  goodsNo: string
  goodsName: string
  /** File names. */
  goodsImage?: string | null
  isOc?: string | null
  orderNumber?: string | number | null
  salesQty?: string | number | null
  tempSalesQty?: string | number | null
  saleType?: string | number | null
  priceShowType?: string | number | null
  /** Price or range as the server writes it, and the spec rows: for the mall, for the seller's own shop. */
  priceArea?: string | null
  specType?: string | null
  shopPriceArea?: string | null
  shopSpecType?: string | null
  /** Points mall: what it costs in points, and besides. */
  integralQty?: string | number | null
  price?: string | number | null
}

/** A goods as a list holds it. */
export interface GoodsItem {
  id: string
  goodsNo: string
  /** Sold by an operation centre. */
  isOc: boolean
  card: { picture: string; name: string; price: string; buyers: string }
}

/** How a list shows its goods. */
export interface CardLook {
  /** The field that the price is read from; without it the other one of the same shelf counts. */
  from: 'priceArea' | 'specType' | 'shopPriceArea' | 'shopSpecType'
  /** Goods whose price is agreed on read "详谈". */
  canBeNegotiated?: boolean
  /** Lower the prices of an operation centre's goods. */
  identities?: MaybeRef<MemberIdentity[]>
  /** Their sum is the number of buyers. */
  counters?: ('orderNumber' | 'salesQty' | 'tempSalesQty')[]
}

export function cardPrice(goods: GoodsRecord, { from, canBeNegotiated, identities }: CardLook): string {
  if (canBeNegotiated && Number(goods.priceShowType) === 1 && Number(goods.saleType) === 2) return '详谈'
  const isShop = from.startsWith('shop')
  const area = textOf(isShop ? goods.shopPriceArea : goods.priceArea)
  const rows = textOf(isShop ? goods.shopSpecType : goods.specType)
  const lowest = rows && lowestOfRows(rows, goods.isOc === 'T' ? toValue(identities) : undefined)
  return (from.endsWith('Area') ? area || lowest : lowest || area) || '0'
}

const listFields = [
  'id',
  'goodsNo',
  'goodsName',
  'goodsImage',
  'isOc',
  'orderNumber',
  'salesQty',
  'tempSalesQty',
  'saleType',
  'priceShowType',
  'priceArea',
  'specType',
] as const
/** Only what the lists of a mall show of a goods. */
export const briefly = (goods: GoodsRecord) =>
  Object.fromEntries(listFields.map(field => [field, goods[field]])) as unknown as GoodsRecord

export function goodsItem(app: App, goods: GoodsRecord, look: CardLook): GoodsItem {
  const { counters = ['orderNumber', 'tempSalesQty'] } = look
  return {
    id: String(goods.id),
    goodsNo: goods.goodsNo,
    isOc: goods.isOc === 'T',
    card: {
      picture: firstPicture(app._const.img_url_149, goods.goodsImage),
      name: goods.goodsName,
      // Follows the identities, which may be known later than the goods.
      get price() {
        return cardPrice(goods, look)
      },
      buyers: `${counters.reduce((sum, counter) => sum + countOf(goods[counter]), 0)}人付款`,
    },
  }
}
