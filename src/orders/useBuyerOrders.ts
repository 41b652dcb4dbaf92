import { ref } from 'vue'
import { useApp } from '@/core/app'
import type { AlertRequest } from '@/core/questions'
import { isDone } from '@/core/reply'
import { openOrder } from '@/payments/openOrder'
import { useKeptScreen } from '@/ui/lists/useKeptScreen'
import { usePagedList } from '@/ui/lists/usePagedList'
import { applyForRefund } from './applyForRefund'
import type { OrderQuery } from './calls'
import { changeOrder, orderChanges, type OrderChange } from './changeOrder'
import { isFactoryDirect, isGiven, isMembership, isOffShelf, ordersIn, orderTotal, type Order } from './orderLine'
import { stateOf } from './states'
import { timeToPay } from './timeToPay'
import { useChangeAddress } from './useChangeAddress'
import { usePayAgain } from './usePayAgain'
import { useServerTime } from './useServerTime'

interface OrderAction {
  text: string
  run(): unknown
  /** The one that is expected next. */
  isMain?: boolean
}

/** Filters of the tabs "全部", "待付款", "待发货", "待收货" and "待评价". */
const tabFilters: Partial<OrderQuery>[] = [
  { state: '' },
  { state: 0 },
  { state: 5 },
  { state: 10 },
  { commentState: 'F' },
]
const unpaidTab = 1

const refundStates: Record<string, string> = {
  5: '当前订单已经发起退款，请等待商家处理',
  10: '当前订单商家已同意退款，无法重复申请',
  15: '当前订单商家已同意退款，无法重复申请',
}

/**
 * The orders of the signed-in buyer, with all that can be done to them.
 * @param filter which of them the list holds
 * @param opened takes over what else the opener has left
 */
export function useBuyerOrders(
  screen: 'myOrderList' | 'mallCenterOneOrderList',
  filter: () => Partial<OrderQuery>,
  opened: () => void = () => {},
) {
  const app = useApp()
  const isMall = screen === 'mallCenterOneOrderList'
  const tab = ref(0)
  const serverTime = useServerTime()

  const list = usePagedList({
    key: 'orderNo',
    form: () => ({
      ...app.me.owner('companyNo', 'userNo'),
      ...tabFilters[tab.value],
      sourceName: 'usrShopGoods' as const,
      ...filter(),
    }),
    load: async form => ordersIn(await app.post('/userOrder/queryPurchaserOrderList', form)),
    answered: orders => {
      if (orders.length && tab.value <= unpaidTab) void serverTime.ask()
    },
  })

  const takeOut = (orderNo: string) => {
    const order = list.rows.find(row => row.orderNo === orderNo)
    if (order) list.remove(order)
  }
  async function change(orderNo: string, question: AlertRequest, kind: OrderChange) {
    if ((await app.zarnAlertShow(question)) && (await changeOrder(app, orderNo, kind))) takeOut(orderNo)
  }
  const askToDelete = (orderNo: string) =>
    change(orderNo, { title: '删除订单', content: '<div>确定要删除订单吗?</div>' }, orderChanges.delete)
  const askToReceive = (orderNo: string) => change(orderNo, { content: '<div>确认收货？</div>' }, orderChanges.receive)
  const chooseAddress = useChangeAddress(list.reload)
  const { payAgain } = usePayAgain({
    refused: reason => app.tell(reason),
    takes: [20],
  })

  function changeAddress({ orderNo, lines }: Order) {
    if (isMall && Number(lines[0]!.postMode) !== 1) {
      return app.$toast.show('当前订单配送方式暂时不支持更换地址操作')
    }
    return chooseAddress(orderNo)
  }

  /** In a mall an order may be asked back once only. */
  async function mayBeRefunded(orderNo: string) {
    if (!isMall) return true
    try {
      const fields = { orderNo, orderState: 5 }
      const answer = await app.withMask('', () => app.post('/sysOrderSales/querySysOrderOne', fields))
      const earlier = answer.listData?.find(({ finallyState }) => finallyState in refundStates)
      if (!isDone(answer)) app.$toast.show('获取订单信息失败')
      else if (earlier) app.$toast.show(refundStates[earlier.finallyState]!)
      else return true
    } catch (error) {
      console.error(error)
    }
    return false
  }

  async function refund(order: Order) {
    if (await mayBeRefunded(order.orderNo)) await applyForRefund(app, order, 10)
  }

  function open({ orderNo, lines }: Order) {
    const [line] = lines
    if (isMembership(line!)) return
    if (!isFactoryDirect(line!)) return openOrder(app, orderNo, { takes: [20, 70, 90] })
    return app.open('myOrderDetailFive', { OrderNo: orderNo, myOrderDetailShopName: line!.usrShop?.shopName })
  }

  function actionsOf(order: Order): OrderAction[] {
    const { orderNo, lines } = order
    const { status, sale } = stateOf(lines)
    const [line] = lines
    if (Number(line!.saleType) !== 1 || isMembership(line!)) return []

    if (status === 0 && !sale && !lines.some(isOffShelf)) {
      return [
        { text: '修改地址', run: () => changeAddress(order) },
        { text: '删除', run: () => askToDelete(orderNo) },
        {
          text: '付款',
          run: () => payAgain(orderNo, orderTotal(lines)),
          isMain: !timeToPay(line!.orderDate, serverTime.now.value).isOver,
        },
      ]
    }
    if (status === 10) {
      const refunding = { text: '申请退款', run: () => refund(order) }
      const receiving = { text: '确认收货', run: () => askToReceive(orderNo), isMain: true }
      return [...(sale || isGiven(app, line!) ? [] : [refunding]), ...(!sale || sale === 70 ? [receiving] : [])]
    }
    const isReceived = status === 20 || status === 55
    const mayBeAppraised = lines.some(({ commentState }) => commentState === 'F') && !isGiven(app, line!)
    return isReceived && mayBeAppraised ? [{ text: '待评价', run: () => open(order) }] : []
  }

  // A tab that was asked for counts once; the list then stays where the user has left it, until an order changes.
  const handed = app.handed(screen)
  const namesTab = () => !!tabFilters[Number(handed.Index || NaN)]
  const changed = isMall ? 'mallCenterOneOrderListUpdate' : 'updateIsMyOrderList'

  function show() {
    if (namesTab()) tab.value = Number(handed.Index)
    app.handOver(screen, { Index: '' })
    app.storage.set(changed, 0)
    opened()
    void list.reload()
  }
  useKeptScreen(show, { isStale: () => app.storage.is(changed) || namesTab(), selection: isMall ? filter : undefined })

  return {
    tab,
    list,
    open,
    actionsOf,
    now: serverTime.now,
  }
}

export type BuyerOrders = ReturnType<typeof useBuyerOrders>
