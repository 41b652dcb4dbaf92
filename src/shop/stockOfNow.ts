export interface Stocked {
  stock: string
  /** What was in stock when the goods was read; none in a row that the merchant has added. */
  stockRead?: string
}

/**
 * Buyers go on buying while a goods is edited: what the merchant left as it was read, or as the server has it by now, has
 * the stock of now. `isSame` tells which rows are one.
 */
export const withStockOfNow = <Row extends Stocked, Known extends Stocked>(
  rows: Row[],
  now: Known[],
  isSame: (row: Row, known: Known) => boolean,
) =>
  rows.map(row => {
    const stock = now.find(known => isSame(row, known))?.stock
    return stock !== undefined && [row.stockRead, stock].includes(row.stock) ? { ...row, stock, stockRead: stock } : row
  })
