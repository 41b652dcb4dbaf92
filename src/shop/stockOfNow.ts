interface Stocked {
  stock: string
}

/**
 * Buyers go on buying while a goods is edited: what the merchant left as it was read has the stock of now. `isSame`
 * tells which rows are one.
 */
export const withStockOfNow = <Row extends Stocked, Known extends Stocked>(
  rows: Row[],
  read: Known[],
  now: Known[],
  isSame: (row: Row, known: Known) => boolean,
) =>
  rows.map(row => {
    const [before, current] = [read, now].map(list => list.find(known => isSame(row, known)))
    return before && current && row.stock === before.stock ? { ...row, stock: current.stock } : row
  })
