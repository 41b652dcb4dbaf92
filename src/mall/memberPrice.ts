import { priceRange, readSpecRows, type SpecRow } from './formats'

/** One of the three member identities, in the order of userSateList: `v` is "T" for those that the user holds. */
export interface MemberIdentity {
  v: string
  t: string
}

export const holdsAny = (identities: MemberIdentity[]) => identities.some(({ v }) => v === 'T')

/** What a user pays for a row: the lowest of its own price and the prices of the identities held. */
export const rowPrice = (row: SpecRow, identities: MemberIdentity[] = []) =>
  identities.reduce((price, { v }, index) => {
    const memberPrice = parseFloat(row.memberPrices[index] ?? '')
    return v === 'T' && memberPrice < price ? memberPrice : price
  }, parseFloat(row.price))

/** The price on a goods card; rows without a number are skipped. */
export const lowestOfRows = (rows: string | string[] | null | undefined, identities?: MemberIdentity[]) =>
  priceRange(readSpecRows(rows).map(row => rowPrice(row, identities))).split('~')[0]!
