export interface Stocked {
  stock: string
  /** What was in stock when the goods was read; none in a row that the merchant has added. */
  stockRead?: string
}

/**
 * Buyers go on buying while a goods is edited: what the merchant left as it was read has the stock of now. `isSame`
 * tells which rows are one.
 */
export const withStockOfNow = <Row extends Stocked, Known extends Stocked>(
  rows: Row[],
  now: Known[],
  isSame: (row: Row, known: Known) => boolean,
) =>
  rows.map(row => {
    const stock = now.find(known => isSame(row, known))?.stock
    return stock !== undefined && row.stock === row.stockRead ? { ...row, stock, stockRead: stock } : row
  })
