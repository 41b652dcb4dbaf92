import { readSpecRows, summary, writeSpecRows, type SpecRow } from '@/mall/formats'
import type { Stocked } from './stockOfNow'

/** What a person's goods is sold in: one level of specs, each with its stock and price. */
export interface EditedRow extends Pick<SpecRow, 'title' | 'price'>, Stocked {
  /** Its name when the goods was read. */
  titleRead?: string
}

export const emptyRow = (): EditedRow => ({ title: '', stock: '', price: '' })

/** At least one row; member prices aren't edited. */
export function editedRows(text: string | null | undefined): EditedRow[] {
  const rows = readSpecRows(text).map(({ title, stock, price }) => ({
    title,
    stock,
    price,
    titleRead: title,
    stockRead: stock,
  }))
  return rows.length ? rows : [emptyRow()]
}

const isPrice = (text: string) => /^\d{1,7}(\.\d{1,2})?$/.test(text)

function rowFault({ title, stock, price }: EditedRow, worthless: string, mostStock: number) {
  if (!title) return '规格名称尚未填写'
  if (title.includes(',')) return "规格名称不能出现','符号"
  if (title.includes(';')) return "规格名称不能出现';'符号"
  if (!stock) return '库存数量尚未填写'
  if (!/^\d+$/.test(stock)) return '库存数量必须是整数！'
  if (Number(stock) > mostStock) return `库存数量不能大于${mostStock}！`
  if (!price) return '商品价格尚未填写'
  if (Number(price) <= 0) return worthless
  return isPrice(price) ? '' : '商品价格必须是数字,小数最多精确到两位,最高位为百万！'
}

/** What is wrong with the first row that can't be sold; `worthless` is said of a price of nothing. */
export function rowsFault(rows: EditedRow[], worthless: string, mostStock = Infinity) {
  for (const [index, row] of rows.entries()) {
    const fault = rowFault(row, worthless, mostStock)
    if (fault) return `第${index + 1}组的${fault}`
    // Whoever chose the second one would be sold the first.
    if (rows.findIndex(({ title }) => title.trim() === row.title.trim()) < index)
      return `第${index + 1}组的规格名称重复`
  }
  return undefined
}

/** The rows as they are sent, with their lowest price and all their stock. */
export function rowsSent(rows: EditedRow[]) {
  const { shopPrice, shopUserQty } = summary(rows)
  const sent = rows.map(row => ({ ...row, price: String(Number(row.price)), memberPrices: [] }))
  return { text: writeSpecRows(sent), price: shopPrice, stock: shopUserQty }
}
