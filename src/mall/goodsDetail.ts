import type { SkuRecord, TierRecord } from './formats'

type Text = string | null | undefined
type Count = string | number | null | undefined

/** A goods as its detail reads it. */
export interface GoodsDetail {
  id: string
  goodsNo: string
  goodsName: string
  /** File names, joined by commas. */
  goodsImage: Text
  detailsImages: Text
  goodsVides: Text
  detailsContent?: Text
  /** Markup. */
  goodsDescribe?: Text
  remarks: Text
  /** Prices in the mall and in the seller's own shop. */
  priceArea?: Text
  shopPriceArea?: Text
  priceShowType: Count
  saleType: Count
  sevenDay?: Text
  shopName: Text
  shopLogo: Text
  /** The seller: a company's number, else a person's. */
  companyNo: Text
  usrNo: Text
  commentnum?: Count
  salesQty: Count
  shopSalesQty: Count
  tempSalesQty: Count
  /** Shelves of the seller's shop and of the mall: 5 on sale. */
  shopState: Count
  state: Count
  mallType: Count
  isOc: Text
  /** Spec rows in the mall and in the seller's own store. */
  strList?: string[] | null
  shopSpecList?: string[] | null
  comShopSpecList?: SkuRecord[] | null
  usrGoodsSpecBatchList?: TierRecord[] | null
  /** Points mall: what it costs in points, and besides. */
  integralQty?: Count
  price?: Count
}
