import {
  countOf,
  priceOf,
  readSkus,
  readSpecRows,
  readSpecs,
  readTiers,
  sameSpecs,
  type SkuRecord,
} from '@/mall/formats'
import { rowPrice } from '@/mall/memberPrice'
import type { Db } from '../../platform'
import { identitiesOf } from '../wallet/memberships'
import type { Goods } from './goods'

interface Purchase {
  /** The row's title, or the JSON text of the spec values. */
  spec: string
  quantity: number
  isShop: string
  /** A personal buyer's number: members pay their own prices. */
  userNo?: string
}

/** The prices that the buyer may have been shown and the stock; nothing when the goods lacks the spec. */
export function termsOf(db: Db, goods: Goods, { spec, quantity, isShop, userNo = '' }: Purchase) {
  if (goods.comShopSpecList) {
    const sku = readSkus(goods.comShopSpecList).find(row => sameSpecs(row.specs, readSpecs(spec)))
    if (!sku) return undefined
    return {
      prices: [Number(priceOf(sku, readTiers(goods.usrGoodsSpecBatchList), quantity))],
      stock: countOf(sku.stock),
    }
  }
  const rows = readSpecRows(isShop === '5' ? goods.specType : goods.shopSpecType)
  const row = rows.find(({ title }) => title === spec)
  if (!row) return undefined
  const { usrVip, usrShopUsr, usrCompany } = identitiesOf(db, userNo)
  const identities = [usrVip, usrShopUsr, usrCompany].map(v => ({ v: v ?? 'F', t: '' }))
  return { prices: [Number(row.price), rowPrice(row, identities)], stock: countOf(row.stock) }
}

/** Counts what was paid for among the sales that lists, shops and details show. */
export function countSale(goods: Goods, pieces: number) {
  goods.orderNumber = String(countOf(goods.orderNumber) + 1)
  goods.salesQty = String(countOf(goods.salesQty) + pieces)
  goods.shopSalesQty = String(countOf(goods.shopSalesQty) + pieces)
}

/** Takes pieces out of the stock of a spec; a count below nothing puts them back. */
export function takeFromStock(goods: Goods, spec: string, count: number) {
  // A person may offer fewer pieces in the mall than in the own shop.
  const less = (stock: SkuRecord['qty']) => String(Math.max(0, countOf(stock) - count))
  for (const sku of goods.comShopSpecList ?? []) {
    if (sameSpecs(readSkus([sku])[0]!.specs, readSpecs(spec))) sku.qty = less(sku.qty)
  }
  const rewrite = (rows: string) =>
    rows
      .split(';')
      .map(row => {
        const [title, stock = '', ...rest] = row.split(',')
        return title === spec ? [title, less(stock), ...rest].join(',') : row
      })
      .join(';')
  goods.specType &&= rewrite(goods.specType)
  goods.shopSpecType &&= rewrite(goods.shopSpecType)
}
