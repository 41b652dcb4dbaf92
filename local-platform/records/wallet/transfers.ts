import { waiting, type received, type sentBack } from '@/messaging/transfer'
import type { Db } from '../../platform'
import type { Order } from '../orders/order'

/** Money that friends have sent, and nobody has taken yet. */
export const openTransfers = (db: Db) =>
  db.orders.filter(({ sourceName, state }) => sourceName === 'usrTransfer' && state === waiting)

export type Outcome = typeof received | typeof sentBack
/** Gives the money of a transfer to its receiver, or back: the balances follow from its state. */
export const settleTransfer = (order: Order, state: Outcome, now: number) =>
  void Object.assign(order, { state, receivingDate: now })
