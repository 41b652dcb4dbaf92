import type { App } from '@/core/app'
import { isDone, rowsIn } from '@/core/reply'
import { ordersChanged } from '@/payments/ordersChanged'
import type { SalesStep } from '../calls'
import { rowOf, type OrderRow } from '../orderRows'

/**
 * What an after-sale case is about, which is also the state of its request: 5 the refund of a whole order before its
 * receipt, 20 a return with refund, 40 a refund only, 50 an exchange.
 */
export type CaseKind = 5 | 20 | 40 | 50

/** A row in the history of a case: the request, then each step of either side. */
export interface CaseRow {
  orderState: number | string
  createTime: number
  cause?: string | null
  amt?: number | string | null
  qty?: number | string | null
  /** Names of the request's pictures, joined by commas. */
  voucherImg?: string | null
  /** Where the buyer sends the goods. */
  buyAddressee?: string | null
  buyTelephone?: string | null
  buyAddr?: string | null
  /** The parcel of either side. */
  buyExpressName?: string | null
  buyExpressNumber?: string | null
  remark?: string | null
}

/** A case: its request, and how far it has come. */
export interface CaseHead extends CaseRow {
  orderSalesNo: string
  finallyState: number | string
}

interface ShownStep {
  by: 'shop' | 'buyer'
  text: string
  rows: OrderRow[]
}

const agreed = '商家已同意了申请'
const sendTo = (label: string) => (row: CaseRow) => [
  ['收件人', row.buyAddressee],
  ['联系电话', row.buyTelephone],
  [label, row.buyAddr],
]
const parcel = (numberLabel: string, remarkLabel?: string) => (row: CaseRow) => [
  ['物流公司', row.buyExpressName],
  [numberLabel, row.buyExpressNumber],
  ...(remarkLabel ? [[remarkLabel, row.remark || '无']] : []),
]

type Details = (row: CaseRow) => (string | null | undefined)[][]
const steps: Record<number, [by: ShownStep['by'], text: string, details?: Details]> = {
  10: ['shop', agreed],
  15: ['shop', agreed],
  25: ['shop', agreed, sendTo('退货地址')],
  30: ['buyer', '买家已退货', parcel('退货单号', '退货说明')],
  35: ['shop', '商家已收到货，退款成功'],
  45: ['shop', agreed],
  55: ['shop', agreed, sendTo('换货地址')],
  60: ['buyer', '买家已发货', parcel('物流单号', '换货说明')],
  75: ['shop', '商家已收到货，并重新发货', parcel('物流单号')],
  80: ['buyer', '买家已确认收货'],
}

/** Once the goods came back. */
const refusals: Partial<Record<CaseKind, string>> = {
  20: '商家已收到货，但拒绝了退款',
  50: '商家已收到货，但拒绝了换货',
}

/** What a step says to both sides; nothing for the request, and for states that nobody knows. */
export function shownStep(history: CaseRow[], index: number): ShownStep | undefined {
  const row = history[index]!
  const state = Number(row.orderState)
  const kind = Number(history[0]!.orderState) as CaseKind
  const [by, text, details] =
    state === 70
      ? (['shop', (index > 2 && refusals[kind]) || '商家已拒绝了申请', () => [['原因', row.cause]]] as const)
      : (steps[state] ?? [])
  if (!by || !text) return undefined
  return { by, text, rows: (details?.(row) ?? []).flatMap(([name, value]) => rowOf(name!, value)) }
}

/** The buyer's lists of orders and cases load anew when they are shown next. */
export function casesChanged(app: App) {
  ordersChanged(app)
  app.storage.setAll({ myPostSaleServiceListUpdate: 1, mallCenterOnePostSaleServiceListUpdate: 1 })
}

const buyersSteps = [30, 60, 80]

/** Takes a step once, also when its answer is lost, and gives it as it stands; false when it was refused. */
export async function takeSalesStep(app: App, step: SalesStep) {
  const { orderNo, orderSalesNo, orderState } = step
  // An agreed refund is paid at once.
  const states: number[] = orderState === 10 ? [10, 15] : [orderState]
  const answer = await app.makeSure({
    name: `step ${orderState} of ${orderSalesNo}`,
    content: step,
    send: () => app.post('/sysOrderSales/insert', { ...step, chainTypeId: app.settings.chainTypeId }),
    async isSo() {
      const answer = await app.post('/sysOrderSales/querySysOrderSalesList', { orderNo, orderSalesNo })
      return rowsIn(answer, answer.listData).find(row => states.includes(Number(row.orderState)))
    },
  })
  if (!isDone(answer)) return false
  if (buyersSteps.includes(orderState)) casesChanged(app)
  return answer.found ?? { ...step, createTime: Date.now() }
}

export const unread = '获取订单信息失败'

const isRefunding = ({ finallyState }: CaseHead) => [5, 10, 15].includes(Number(finallyState))

/**
 * The case of a kind that an order line has, or the refund that runs on an order: null when there is none, nothing when
 * the server doesn't say.
 */
export async function readCase(app: App, kind: CaseKind, order: { orderId?: string; orderNo?: string }) {
  const answer = await app.post('/sysOrderSales/querySysOrderOne', { ...order, orderState: kind })
  if (!isDone(answer)) return undefined
  return (kind === 5 ? answer.listData.find(isRefunding) : answer.data) ?? null
}

/**
 * Why nothing else may begin while an order is being refunded; empty when no refund runs.
 * @param texts for one that waits for the shop, and for one that the shop has agreed to
 */
export async function refundHindrance(
  app: App,
  order: { orderId?: string; orderNo: string },
  texts: { waits: string; agreed: string },
) {
  const running = await readCase(app, 5, order)
  if (!running) return running === null ? '' : unread
  return Number(running.finallyState) === 5 ? texts.waits : texts.agreed
}
