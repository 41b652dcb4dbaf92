/*
 * Gives prizes their text and, once won, their label, colour and tap. Both functions first turn
 * the fields into numbers, because they may come as strings. `prizeLook` treats parcels apart,
 * then expiry, then what is handed over, and last what is credited; a combination it does not know
 * gets an empty label.
 */
import type { Prize, WonPrize } from './calls'

type Named = Pick<Prize, 'goodsName' | 'goodsType' | 'price'>

/** "5元红包", "100积分", or the name alone. */
export function prizeText({ goodsName, goodsType, price }: Named) {
  const kind = Number(goodsType)
  if (![3, 4, 5, 6].includes(kind)) return goodsName
  // Cuts off decimals, so '5.8' gives 5, and counts a price that is no number as 0. Kind 4 takes
  // no 元.
  return `${Math.trunc(Number(price) || 0)}${kind === 4 ? '' : '元'}${goodsName}`
}

/** What a tap on a won prize does. */
type PrizeTap = 'chooseAddress' | 'showAddress' | 'showParcel' | 'choosePoint' | 'showCode'

interface PrizeLook {
  label: string
  colour: 'amber' | 'red' | 'green' | 'grey'
  tap?: PrizeTap
}

const written: PrizeLook = { label: '已核销', colour: 'grey' }
const waiting: PrizeLook = { label: '待核销', colour: 'amber' }
const expired: PrizeLook = { label: '已过期', colour: 'red' }
const none: PrizeLook = { label: '', colour: 'grey' }

/** How a won prize stands, in the list of its winner. */
export function prizeLook(
  prize: Pick<WonPrize, 'goodsType' | 'postMode' | 'state' | 'orderState' | 'shopId'>,
): PrizeLook {
  const kind = Number(prize.goodsType)
  const state = Number(prize.state)
  const mode = Number(prize.postMode)
  // The order decides before the state does: a parcel with `orderState` 0 is still to be sent even
  // if its state is 2.
  if (kind === 2 && mode === 2) {
    // Absent and empty are not 0.
    const order = String(prize.orderState ?? '')
    if (order === '5') return { ...written, tap: 'showParcel' }
    if (order === '0') return { label: '待发货', colour: 'red', tap: 'showAddress' }
    return state === 2 ? expired : { ...waiting, tap: 'chooseAddress' }
  }
  if (state === 2) return expired
  if (kind === 2 || kind === 6) {
    if (state === 1) return written
    if (state !== 0) return none
    if (kind === 6 || mode !== 1) return waiting
    // The code can be shown only once a pick-up point is chosen.
    return { ...waiting, tap: prize.shopId ? 'showCode' : 'choosePoint' }
  }
  if (state === 1 && (kind === 3 || kind === 4)) return { label: '已到账', colour: 'green' }
  if (state === 1 && kind === 5) return { label: '已发放', colour: 'green' }
  return none
}
