import { fmtDate_two } from '@/helpers/dates'
import type { LedgerRecord } from './calls'

/** At least two decimals; none is ever cut off. */
export function moneyText(amount: number | string | null | undefined) {
  const [whole, decimals = ''] = String(amount ?? 0).split('.')
  return `${whole}.${decimals.padEnd(2, '0')}`
}

/** "3月5日 09:07" */
export function dayText(time: number | string) {
  const [, month, day, clock] = /-(\d+)-(\d+) (\d+:\d+)/.exec(fmtDate_two(time)) ?? []
  return month ? `${Number(month)}月${Number(day)}日 ${clock}` : ''
}

/** A movement as the account with this number sees it. */
export function ledgerEntry(record: LedgerRecord, ownNo: string) {
  const isIncome = String(record.fromUserNo) === ownNo
  return {
    name: record.goodsName,
    time: dayText(record.payDate),
    isIncome,
    amount: isIncome ? `+${moneyText(record.colseAmt)}` : `-${moneyText(record.amt)}`,
  }
}
