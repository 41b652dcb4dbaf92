import type { SkuRecord, TierRecord } from '@/mall/formats'
import type { Db } from '../../platform'
import type { AuditState } from '../../reviews'
import { commentRecord, commentsOn } from '../comments/comments'

/** The record usrShopGoods as the server keeps it. */
export interface Goods {
  id: string
  goodsNo: string
  /** The seller: a company's number or a person's. */
  companyNo: string
  usrNo: string
  goodsName: string
  goodsImage: string
  /** The mall that lists it and its class there; the deepest one stands in typeId. */
  mallType: string
  topType: string
  midType: string
  typeId: string
  typeName: string
  /** Its class in the seller's own shop. */
  topTypeCom: string
  midTypeCom: string
  typeIdCom: string
  typeNameCom: string
  /** Shelves of the mall and of the seller's shop: 5 on sale. */
  state: number
  shopState: number
  auditState: AuditState
  shopAuditState: AuditState
  saleType: number
  priceShowType: string
  isOc: 'T' | 'F'
  /** Prices its delivery. */
  templateId: string
  /** What the merchant pays a pick-up point for handing it over. */
  writeOffPricle?: string
  produDate?: string
  createDate: number
  /** Spec rows of a person's goods, in the mall and in the store. */
  specType?: string
  shopSpecType?: string
  shopPrice: string
  price: string
  /** Total stock. */
  shopUserQty: number
  userQty: number
  goodsVides: string
  detailsImages: string
  detailsContent?: string
  goodsDescribe?: string
  remarks: string
  sevenDay?: string
  commentnum?: number
  salesQty: string
  shopSalesQty: string
  orderNumber: string
  tempSalesQty: string
  /** What a company's goods has in their place. */
  priceArea?: string
  shopPriceArea?: string
  comShopSpecList?: SkuRecord[]
  usrGoodsSpecBatchList?: TierRecord[]
  /** Its price in the mall of points. */
  integralQty?: number
}

export interface GoodsClass {
  typeId: string
  typeName: string
  parentTypeId: string
  level: number
  mallType: string
  imgPath: string
}

declare module '../../platform' {
  interface Db {
    goods: Goods[]
    goodsClasses: GoodsClass[]
  }
}

export const findGoods = (db: Db, id: string) => db.goods.find(goods => goods.id === id)
/** Orders and comments name a goods by this number. */
export const findGoodsByNo = (db: Db, goodsNo: string) => db.goods.find(goods => goods.goodsNo === goodsNo)

export const sellerOf = (goods: Goods) => goods.companyNo || goods.usrNo
export const goodsOf = (db: Db, owner: string) => db.goods.filter(goods => sellerOf(goods) === owner)
/** What stands on the shelves of the owner's own shop. */
export const goodsOnSale = (db: Db, owner: string) => goodsOf(db, owner).filter(({ shopState }) => shopState === 5)
export const goodsIn = (db: Db, mallType: string) => db.goods.filter(goods => goods.mallType === mallType)

export function addGoods(db: Db, fields: Omit<Goods, 'id' | 'goodsNo'>) {
  const id = String(1 + Math.max(700, ...db.goods.map(goods => Number(goods.id))))
  db.goods.push({ ...fields, id, goodsNo: `SP${id}` })
  return db.goods.at(-1)!
}

export const reviewsOf = (db: Db, goodsNo: string) =>
  commentsOn(db, 'usrShopGoods', goodsNo).map(review => commentRecord(db, review))

export const childrenOf = <Row extends { parentTypeId: string }>(rows: Row[], typeId: string) =>
  rows.filter(row => row.parentTypeId === typeId)

/** The classes of a mall on their first level. */
export const topClasses = (db: Db, mallType: string) =>
  db.goodsClasses.filter(row => row.level === 1 && row.mallType === mallType)
export const classesBelow = (db: Db, typeId: string) => childrenOf(db.goodsClasses, typeId)
export const hasClass = (db: Db, mallType: string, typeId: string) =>
  db.goodsClasses.some(row => row.typeId === typeId && row.mallType === mallType)

/** The drawing that the first of some pictures shows; a merchant's own picture is one of its own. */
export const drawingIn = (pictures: string) => /^[a-z]+(-[a-z]+)*/.exec(pictures)?.[0] ?? pictures

/** The malls of points and of members' gifts; the shops don't sell what they offer. */
export const pointsMall = '11'
export const giftsMall = '13'
export const isGivenIn = (mallType: unknown) => [pointsMall, giftsMall].includes(String(mallType))
