import { done, type Platform } from '../platform'

/** Won goods that wait for their parcel get it. */
export function shipPrizes({ db }: Platform) {
  const waiting = db.wonPrizes.filter(({ orderState }) => orderState === '0')
  for (const prize of waiting) {
    const expressNumber = `SF${1_430_268_850_000 + Number(prize.id)}`
    Object.assign(prize, { orderState: 5, expressName: '顺丰速运', expressNumber })
  }
  return done({ data: waiting.map(({ productName }) => productName) })
}
