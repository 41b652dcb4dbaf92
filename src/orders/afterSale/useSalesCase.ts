/*
 * Reads one after-sale case and prepares it for the screen of either the buyer or the shop. The
 * keys left by the opener say which case it is, and the kind chooses between two readers that both
 * yield a history and a state. Rows, pictures and steps are computed from that history, so they
 * change whenever the reading does. The refund of a whole order needs a second reading for its
 * goods, while in the other kinds the line comes along with the history. What is returned also
 * feeds useCaseSteps, which acts on the case, reads it again and may write to it.
 */
import { computed, onMounted, shallowRef } from 'vue'
import { useApp, type App } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone } from '@/core/reply'
import { useRouteName } from '@/core/screen'
import { fmtDate_two } from '@/helpers/dates'
import { filesIn, firstPicture } from '@/helpers/storedFiles'
import { openShopChat } from '@/messaging/open'
import { openBuyerChat, readBuyer, type Buyer } from '../openBuyerChat'
import type { GoodsOrderLine } from '../orderLine'
import { rowOf, type OrderRow } from '../orderRows'
import type { Reader } from '../states'
import { specTexts } from '../texts'
import { shownStep, unread, type CaseKind, type CaseRow } from './salesCase'
import { salesRequests } from './salesRequests'

type Place = 'One' | 'Two' | 'Three' | 'Four'

interface OpenedCase {
  orderNo: string
  /** Empty when it is about the whole order. */
  orderId: string
  orderSalesNo: string
  shopName: string
  /** For the buyer. */
  seller?: Pick<Buyer, 'userId' | 'userType'>
}

/** What the opener has left for a case. */
function openedCase(app: App, route: string, reader: Reader): OpenedCase {
  if (reader === 'shop') {
    // The cast is for the types alone. The route name itself chooses the keys, so this works only
    // on screens whose names fit the pattern.
    const keys = app.handed(route as `postSaleService${Place}`)
    return {
      orderNo: keys.OrderNo,
      orderId: keys.OrderId,
      orderSalesNo: keys.postSaleServiceOrderSalesNo,
      shopName: keys.postSaleServiceShopName,
    }
  }
  const keys = app.handed(route as `postSaleOrderOut${Place}`)
  // The screen of a refund finds the shop's name under ShopName, the other three under
  // postSaleOrderOutShopName.
  const isRefund = route === 'postSaleOrderOutOne'
  return {
    orderNo: keys.OrderNo,
    orderId: keys.OrderId,
    orderSalesNo: keys.postSaleOrderOutOrderSalesNo,
    shopName: isRefund ? app.handed(route).ShopName : keys.postSaleOrderOutShopName,
    seller: { userId: keys.postSaleOrderOutGoodsUser, userType: keys.postSaleOrderOutGoodsUserType },
  }
}

interface ReadCase {
  /** The request, and what followed up to a refusal. */
  history: CaseRow[]
  /**
   * Where the case stands now: finallyState for a whole order, otherwise the orderState of the
   * last row kept. It is NaN when a line has no rows.
   */
  state: number
  /** The line that it is about, unless that is the whole order. */
  line?: GoodsOrderLine
}

/** What an order was when its case began. */
const orderStates: Record<number, string> = { 5: '待发货', 10: '待收货', 20: '已完成', 55: '已完成' }

/** An after-sale case as one of its two sides sees it. */
export function useSalesCase(reader: Reader, kind: CaseKind) {
  const app = useApp()
  const toast = useToast()
  const route = useRouteName()
  const { orderNo, orderId, orderSalesNo, ...opened } = openedCase(app, route, reader)
  const isRefund = kind === 5

  // Gives undefined back so that both readers can tell the user and end in one statement.
  function refused() {
    toast(unread)
    return undefined
  }
  async function readRefund(): Promise<ReadCase | undefined> {
    const answer = await app.post('/sysOrderSales/querySysOrderSalesList', { orderNo, orderSalesNo })
    if (!isDone(answer)) return refused()
    const { data, listData } = answer
    // At most one row follows the request, and it is the second of listData: from [a, b, c] the
    // history becomes [data, b], from [a] just [data].
    return { history: [data, ...listData.slice(1, 2)], state: Number(data.finallyState) }
  }
  async function readLineCase(): Promise<ReadCase | undefined> {
    const answer = await app.post('/userOrder/queryOrderRefund', { orderId, orderSalesNo })
    if (!isDone(answer)) return refused()
    // The answer is the order line with the rows of the case inside it. Taking the rows out leaves
    // the line.
    const { sysOrderSalesList: rows, ...line } = answer.data
    const refusal = rows.findIndex(({ orderState }) => Number(orderState) === 70)
    // Rows after the first refusal are dropped: orderStates 20, 70, 20 become 20, 70, and the
    // state is 70. Without a refusal, findIndex gives -1 and all rows stay.
    const history = refusal < 0 ? rows : rows.slice(0, refusal + 1)
    return { history, state: Number(history.at(-1)?.orderState), line }
  }
  const sale = useReading(isRefund ? readRefund : readLineCase)

  /** The goods of a whole order come with an answer of their own. */
  const order =
    isRefund &&
    useReading(async () => {
      // An order that the app already holds saves the request. An answer without lines counts as
      // no order at all.
      const answer = app.takeFoundOrder(orderNo) ?? (await app.post('/userOrder/queryDetails', { orderNo }))
      return isDone(answer) && answer.listData.length ? answer : undefined
    })

  // Empty until the reading has come, so what is built on it must bear having no first line.
  const lines = computed(() => {
    if (order) return order.value.value?.listData ?? []
    const line = sale.value.value?.line
    return line ? [line] : []
  })
  const shop = computed(() => (order && order.value.value?.data?.usrShop) || lines.value[0]?.usrShop)
  const shopName = computed(() => shop.value?.shopName || opened.shopName)

  const buyer = shallowRef<Buyer>()
  // Only the shop has to look up the buyer, and only by an orderId. A failed lookup is swallowed:
  // the name then stays empty and the case is still shown.
  onMounted(async () => {
    if (reader === 'shop' && orderId) buyer.value = await readBuyer(app, orderId).catch(() => undefined)
  })
  const buyerName = () => (reader === 'shop' ? (buyer.value?.uName ?? '') : app.me.name)

  const history = computed(() => sale.value.value?.history ?? [])
  const rows = computed((): OrderRow[] => {
    // The first entry of the history is the request itself. Without it there is nothing to list,
    // not even the order number.
    const [request] = history.value
    if (!request) return []
    const { cause, hasAmount, quantity } = salesRequests[kind]
    // A whole order has its state beside its lines, a single line carries its own. A state missing
    // from orderStates gives an empty text.
    const orderState = order ? order.value.value?.data?.orderSaleState : lines.value[0]?.orderSaleState
    return [
      { name: cause, text: request.cause ?? '' },
      { name: '订单状态', text: orderStates[Number(orderState)] ?? '' },
      ...(hasAmount ? [{ name: '退款金额', text: String(request.amt ?? '--'), isPrice: true }] : []),
      ...(quantity ? rowOf('申请件数', String(request.qty ?? ''), { isNumber: true }) : []),
      { name: '申请时间', text: fmtDate_two(request.createTime), isNumber: true },
      { name: '订单编号', text: orderNo, isNumber: true },
    ]
  })

  const { attempt } = useBusy()
  async function contact() {
    // openedCase sets a seller only for the buyer, so without one it is the shop that wants to
    // talk.
    if (!opened.seller) return openBuyerChat(app, lines.value[0]!.orderId, buyer.value)
    const userImg = firstPicture(app._const.img_url_148, shop.value?.shopLogo)
    return openShopChat(app, { owner: { ...opened.seller, uName: shopName.value, userImg }, isSilent: true })
  }

  const parts = order ? [sale, order] : [sale]
  // The sale handed out is the ref itself, not its present value. After a step in a refund
  // useCaseSteps assigns a new history and state to it without a line, which does no harm there
  // because the goods come from the order.
  return {
    orderNo,
    orderSalesNo,
    sale: sale.value,
    read: sale.load,
    needNow: sale.needNow,
    isFailed: computed(() => parts.some(({ isFailed }) => isFailed.value)),
    // Loads only the readings that failed and leaves the other one as it is.
    retry: () => parts.filter(({ isFailed }) => isFailed.value).forEach(({ load }) => void load()),
    goods: computed(() =>
      lines.value.map(({ goodsImage, goodsName, goodsSpesc, price }) => ({
        picture: firstPicture(app._const.img_url_149, goodsImage),
        name: goodsName,
        specs: specTexts(goodsSpesc),
        price,
      })),
    ),
    rows,
    pictures: computed(() => filesIn(app._const.img_url_115, history.value[0]?.voucherImg)),
    /** On its way to the buyer when he asked for the money. */
    parcel: computed(() => {
      // Without an order or its first line the empty object is taken apart, which leaves no
      // expressName and so no parcel.
      const { expressName, expressNumber } = (order && lines.value[0]) || {}
      return expressName ? { name: expressName, number: expressNumber ?? '' } : undefined
    }),
    /** What either side has done since the request. */
    steps: computed(() =>
      history.value.flatMap(({ createTime }, index) => {
        // shownStep needs the whole history and a place in it. Entries for which it gives nothing
        // disappear, as flatMap adds no element for an empty array.
        const step = shownStep(history.value, index)
        if (!step) return []
        const who = step.by === 'shop' ? shopName.value : `顾客：${buyerName()}`
        return [{ ...step, who, time: fmtDate_two(createTime) }]
      }),
    ),
    contact: () => attempt(contact),
  }
}

export type ShownCase = ReturnType<typeof useSalesCase>
