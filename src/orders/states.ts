/** Who reads: the buyer, or the shop that sold the goods. */
export type Reader = 'buyer' | 'shop'

/** What tells the state of an order line; the numbers may come as texts. */
export interface LineState {
  state: number | string
  /** Its latest after-sale case: kind, state, and the state of the order when it was opened. */
  userOrderState?: number | string | null
  finallyState?: number | string | null
  orderSaleState?: number | string | null
}

type Colour = 'amber' | 'blue' | 'green' | 'red' | undefined
export interface StateText {
  text: string
  /** Grey without one. */
  colour?: Colour
}

const inService = 70
const number = (value: unknown) => Number(value ?? 0) || 0
const originOf = (lines: LineState[]) => number(lines.findLast(({ orderSaleState }) => orderSaleState)?.orderSaleState)

/** What the lines say together. */
export const stateOf = (lines: LineState[]) => ({
  /** That of the last line which isn't in after-sale service; -1 when all are. */
  status: number(lines.findLast(({ state }) => Number(state) !== inService)?.state ?? -1),
  /** Latest state of the first line's case; 0 without one. */
  sale: number(lines[0]?.finallyState),
})

const texts: Record<number, StateText> = {
  0: { text: '待付款', colour: 'amber' },
  5: { text: '待发货', colour: 'blue' },
  10: { text: '待收货', colour: 'blue' },
  20: { text: '交易完成' },
  55: { text: '交易成功' },
  [-1]: { text: '交易关闭' },
}

const refunds: Record<number, StateText> = {
  5: { text: '已申请退款', colour: 'blue' },
  10: { text: '退款中', colour: 'blue' },
  15: { text: '已退款' },
}

/** What waits for its reader; for the other one it is under way. */
const turns: Record<Reader, string[]> = { buyer: ['待付款'], shop: ['待发货', '已申请退款'] }

/** The state of an order, in the colours of its reader. */
export function orderText(lines: LineState[], reader: Reader = 'buyer'): StateText {
  const { text, colour } = plainText(lines)
  return { text, colour: colour && (turns[reader].includes(text) ? 'amber' : 'blue') }
}

function plainText(lines: LineState[]): StateText {
  const { status, sale } = stateOf(lines)
  const none = { text: '' }
  if (status === 0 && sale) return none
  const isRefund = [5, 10].includes(status) && [5, 10].includes(originOf(lines))
  if (isRefund && sale !== 70) return refunds[sale] ?? none
  return texts[status] ?? none
}

const waits = (text: string): StateText => ({ text, colour: 'amber' })
const runs = (text: string): StateText => ({ text, colour: 'blue' })
const over = (text: string): StateText => ({ text })
const refused = (text: string): StateText => ({ text, colour: 'red' })

const lineTexts: Record<Reader, Record<number, Record<number, StateText>>> = {
  buyer: {
    20: {
      20: runs('申请退货退款'),
      70: refused('拒绝退货退款'),
      25: waits('请你发货'),
      30: runs('商家待收货'),
      35: over('退货退款成功'),
    },
    50: {
      50: runs('申请换货'),
      70: refused('商家拒绝换货'),
      55: waits('请你发货'),
      60: runs('商家待收货'),
      75: runs('待收货'),
      80: over('换货成功'),
    },
    40: { 40: runs('已申请退款'), 45: over('已退款'), 70: refused('已拒绝退款') },
  },
  shop: {
    20: {
      20: waits('申请退货退款'),
      70: refused('拒绝退货退款'),
      25: runs('顾客待发货'),
      30: waits('顾客已发货'),
      35: over('退货退款成功'),
    },
    50: {
      50: waits('顾客申请换货'),
      70: refused('拒绝换货'),
      55: runs('顾客待发货'),
      60: waits('顾客已发货'),
      75: runs('顾客待收货'),
      80: over('换货成功'),
    },
    40: { 40: waits('已申请退款'), 45: over('已退款'), 70: refused('已拒绝退款') },
  },
}
const lineRefunds = { ...refunds, 70: refused('已拒绝退款') } as Record<number, StateText>

/** The after-sale text of one line of a received order. */
export function lineText(lines: LineState[], index: number, reader: Reader): StateText | undefined {
  if (![20, 55].includes(originOf(lines.slice(0, index + 1)))) return undefined
  const { userOrderState, finallyState } = lines[index]!
  const byState = lineTexts[reader][number(userOrderState)] ?? lineRefunds
  return byState[number(finallyState)]
}

/** Tabs of the after-sale lists: refunds before the receipt, returns, exchanges. */
export type SalesTab = 5 | 20 | 50

const salesTexts: Record<Reader, Record<SalesTab, Record<number, StateText>>> = {
  buyer: {
    5: { 5: runs('待处理'), 70: refused('拒绝退款'), 10: over('同意退款'), 15: over('同意退款') },
    20: {
      20: runs('待处理'),
      70: refused('商家拒绝退货退款'),
      25: waits('请你发货'),
      30: runs('商家待收货'),
      35: over('退货退款成功'),
      40: runs('待处理'),
      45: over('同意退款'),
    },
    50: {
      50: runs('待处理'),
      70: refused('商家拒绝换货'),
      55: waits('请你发货'),
      60: runs('商家待收货'),
      75: waits('商家已发货'),
      80: over('换货成功'),
    },
  },
  shop: {
    5: { 5: waits('待处理'), 70: refused('拒绝退款'), 10: over('同意退款'), 15: over('同意退款') },
    20: {
      20: waits('待处理'),
      70: refused('拒绝退货退款'),
      25: runs('顾客待发货'),
      30: waits('顾客已发货'),
      35: over('已同意退货退款'),
      40: waits('待处理'),
      45: over('同意退款'),
    },
    50: {
      50: waits('待处理'),
      70: refused('拒绝换货'),
      55: runs('顾客待发货'),
      60: waits('顾客已发货'),
      75: runs('顾客待收货'),
      80: over('换货成功'),
    },
  },
}

/** The state of a case in the after-sale lists. */
export const salesText = (tab: SalesTab, finallyState: unknown, reader: Reader): StateText =>
  salesTexts[reader][tab][number(finallyState)] ?? over('数据异常')
