import {
  priceOf,
  readSkus,
  readSpecRows,
  readSpecs,
  readTiers,
  sameSpecs,
  type SkuRecord,
  type TierRecord,
} from '@/mall/formats'
import { rowPrice, type MemberIdentity } from '@/mall/memberPrice'

type Code = number | string

/** The record usrShopGoods, as far as a cart reads it. */
export interface CartGoods {
  id: string
  goodsNo: string
  goodsName: string
  goodsImage: string
  mallType?: Code | null
  /** Shelf of the mall and of the seller's shop: 0 off. */
  state?: Code | null
  shopState?: Code | null
  price?: Code | null
  shopPrice?: Code | null
  /** Spec rows, for mall and shop. */
  specType?: string | null
  shopSpecType?: string | null
  /** Combinations of specs, and their prices by quantity. */
  comShopSpecList?: SkuRecord[] | null
  usrGoodsSpecBatchList?: TierRecord[] | null
}

/** The record cartLine. */
export interface CartRecord {
  orderId: string
  orderNo: string
  /** The number of its settlement. */
  payOrderNo?: string
  goodsNo: string
  goodsName: string
  /** A row's title, or the JSON text of the spec values. */
  goodsSpesc?: string | null
  qty: Code
  /** Unit price of the day when it was added, later that of the settlement. */
  price: Code
  amt?: Code
  postage?: Code
  /** 5 bought in a mall, 0 in the seller's own shop */
  isShop: Code
  /** The seller: 1 a company, 0 a person */
  isType: Code
  shopType: Code
  usrShopGoods: CartGoods
}

type LineState = 'valid' | 'invalid' | 'off'

export interface LineTerms {
  price: number
  state: LineState
}

const isZero = (value: Code | null | undefined) => value != null && value !== '' && Number(value) === 0
const isFromMall = ({ isShop }: CartRecord) => Number(isShop) === 5

function combinationPrice(
  { price, usrShopGoods: goods }: CartRecord,
  specs: ReturnType<typeof readSpecs>,
  quantity: number,
) {
  const known = readSkus(goods.comShopSpecList).find(sku => sameSpecs(sku.specs, specs))
  const sku = known ?? { specs, price: String(price), stock: '', weight: '' }
  return Number(priceOf(sku, readTiers(goods.usrGoodsSpecBatchList), quantity))
}

function combinationState(line: CartRecord): LineState {
  const { state, shopState, mallType } = line.usrShopGoods
  if (!isFromMall(line)) return isZero(shopState) ? 'off' : 'valid'
  // The goods has moved to another mall.
  if (String(line.shopType) !== String(mallType)) return 'invalid'
  return isZero(shopState) || isZero(state) ? 'off' : 'valid'
}

function rowState(line: CartRecord): LineState {
  const { price, state, shopPrice, shopState } = line.usrShopGoods
  if (isZero(isFromMall(line) ? price : shopPrice)) return 'invalid'
  return isZero(isFromMall(line) ? state : shopState) ? 'off' : 'valid'
}

/**
 * What a quantity of a line costs today, each, and whether it can be bought.
 * @param identities those of the buyer, for goods that have member prices
 */
export function termsOfLine(line: CartRecord, quantity: number, identities: MemberIdentity[] = []): LineTerms {
  const specs = readSpecs(line.goodsSpesc)
  if (specs.length) return { price: combinationPrice(line, specs, quantity), state: combinationState(line) }
  const { specType, shopSpecType } = line.usrShopGoods
  const row = readSpecRows(isFromMall(line) ? specType : shopSpecType).find(({ title }) => title === line.goodsSpesc)
  return row ? { price: rowPrice(row, identities), state: rowState(line) } : { price: 0, state: 'invalid' }
}
