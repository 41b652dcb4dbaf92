import { fmtDate_two, type TimeValue } from '@/helpers/dates'

/** A row of what is told about an order. */
export interface OrderRow {
  name: string
  text: string
  /** Stands after the text, or below it. */
  link?: { text: string; open(): unknown; isBelow?: boolean }
  /** In digits of one width. */
  isNumber?: boolean
  isPrice?: boolean
  /** What the others are found by. */
  isMain?: boolean
  /** A tap copies it. */
  isCopied?: boolean
}

/** The row, unless there is nothing to tell. */
export const rowOf = (name: string, text?: string | null, more?: Partial<OrderRow>): OrderRow[] =>
  text ? [{ name, text, ...more }] : []

/** The number of an order, and by their names the times that it has reached. */
export const numberRows = (orderNo: string, times: Record<string, TimeValue>): OrderRow[] => [
  { name: '订单编号', text: orderNo, isNumber: true },
  ...Object.entries(times).flatMap(([name, time]) => rowOf(name, fmtDate_two(time), { isNumber: true })),
]

/** An express parcel, whose number can be copied. */
export const parcelRows = (name: string, number: string): OrderRow[] => [
  { name: '快递名称', text: name },
  { name: '快递单号', text: number, isCopied: true },
]
