/*
 * Holds the order states of a transfer with their wording and colour, and checks an amount before
 * it is sent. The waiting state comes from the payments code, so both share one value.
 */
import { checkNum, checkNum2 } from '@/helpers/validators'
import { waitingTransfer } from '@/payments/transferCard'

interface TransferState {
  text: string
  color: string
  /** What the time of the answer is called. */
  time?: string
}

export const received = 85
export const waiting = waitingTransfer.state
export const sentBack = 70

export const transferStates: Record<number, TransferState> = {
  [received]: { text: '已收款', color: 'green', time: '收款时间' },
  [waiting]: { text: waitingTransfer.text, color: 'amber' },
  [sentBack]: { text: '已退款', color: 'grey', time: '退款时间' },
}
/**
 * Text works as well as a number: '70' finds sentBack. A state without an entry, such as
 * undefined, which turns into NaN, reads as received.
 */
export const stateOf = (orderState: unknown) => transferStates[Number(orderState)] ?? transferStates[received]!

/** Why an amount can't be sent. */
export function amountFault(amount: string) {
  if (!amount) return '请输入转账金额'
  if (!checkNum(amount) && !checkNum2(amount)) return '请输入正确的转账金额，小数精确两位'
  // Zero is refused here even if its format passed.
  return Number(amount) > 0 ? undefined : '转账金额最少为0.01元'
}
