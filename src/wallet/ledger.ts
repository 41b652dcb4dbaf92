import type { App } from '@/core/app'
import { fmtDate_two } from '@/helpers/dates'
import { toMills, toYuan } from '@/helpers/money'
import type { LedgerDetail, LedgerRecord } from './calls'

/** At least two decimals; none is ever cut off. An amount that isn't known is "--". */
export function moneyText(amount: number | string | null | undefined) {
  if (amount == null || amount === '') return '--'
  const [whole, decimals = ''] = String(amount).split('.')
  return `${whole}.${decimals.padEnd(2, '0')}`
}

/** "3月5日 09:07" */
export function dayText(time: number | string) {
  const [, month, day, clock] = /-(\d+)-(\d+) (\d+:\d+)/.exec(fmtDate_two(time)) ?? []
  return month ? `${Number(month)}月${Number(day)}日 ${clock}` : ''
}

/** The first and the last character stay: 林建新 is 林*新, 林工 is 林*. */
export function maskedName(name: string) {
  const characters = [...name]
  const [first = ''] = characters
  if (characters.length < 3) return first && `${first}*`
  return `${first}${'*'.repeat(characters.length - 2)}${characters.at(-1)}`
}

export const isCashOut = ({ sourceName }: LedgerRecord) => ['usrCompany', 'usrCraftsman'].includes(sourceName)

export const isIncome = ({ fromUserNo, fromUsrNo }: LedgerRecord, { me }: Pick<App, 'me'>) =>
  [fromUserNo, fromUsrNo].some(payee => String(payee) === me.ownNo)

/** What the payee got. */
const netOf = ({ colseAmt, amt, feeAmt }: LedgerRecord & Pick<LedgerDetail, 'feeAmt'>) =>
  colseAmt ?? toYuan(toMills(amt) - toMills(feeAmt))

export const signedAmount = (record: LedgerRecord, isIn: boolean) =>
  isIn ? `+${moneyText(netOf(record))}` : `-${moneyText(record.amt)}`

/** A movement as its row shows it. `entry` tells it from others of the same order. */
export function ledgerEntry(record: LedgerRecord, isIn: boolean, time: 'payDate' | 'orderDate' = 'payDate') {
  const { goodsName, collegeName, orderDate, [time]: shownTime } = record
  const name = goodsName || collegeName || ''
  return {
    entry: JSON.stringify(record),
    name: isCashOut(record) ? `提现-${maskedName(name)}` : name,
    time: dayText((!isCashOut(record) && shownTime) || orderDate),
    amount: signedAmount(record, isIn),
    isIncome: isIn,
  }
}
