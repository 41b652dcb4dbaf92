import { useApp } from '@/core/app'
import { openOrder } from '@/payments/openOrder'
import { renewRow } from '@/ui/lists/renewRow'
import { useKeptScreen } from '@/ui/lists/useKeptScreen'
import type { OrderQuery } from './calls'
import { isFactoryDirect, isMembership, type Order } from './orderLine'
import { useBuyerActions } from './useBuyerActions'
import { orderTabs, useOrderList } from './useOrderList'
import { useServerTime } from './useServerTime'

const unpaidTab = 1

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
  const serverTime = useServerTime()

  const { tab, list } = useOrderList(
    tabFilter => ({
      ...app.me.owner('companyNo', 'userNo'),
      // A buyer names the state also where it is all of them.
      ...(tab.value ? tabFilter : { state: '' }),
      sourceName: 'usrShopGoods',
      ...filter(),
    }),
    ({ rows }) => {
      if (rows.length && tab.value <= unpaidTab) void serverTime.ask()
    },
  )

  async function open(order: Order) {
    const { orderNo, lines } = order
    const [line] = lines
    if (isMembership(line!)) return
    const { orderSalesNo } = line!
    if (isFactoryDirect(line!)) {
      return app.open('myOrderDetailFive', { OrderNo: orderNo, myOrderDetailShopName: line!.usrShop?.shopName })
    }
    const isOpened = await openOrder(app, orderNo, { takes: [20, 70, 90], orderSalesNo })
    if (isOpened === false) await renewRow(list, order)
  }

  // A tab that was asked for counts once; the list then stays where the user has left it, until his orders change. What
  // their shops have done meanwhile shows in place.
  const handed = app.handed(screen)
  const namesTab = () => !!orderTabs[Number(handed.Index || NaN)]
  const changed = isMall ? 'mallCenterOneOrderListUpdate' : 'updateIsMyOrderList'

  function show() {
    if (namesTab()) tab.value = Number(handed.Index)
    app.handOver(screen, { Index: '' })
    app.storage.set(changed, 0)
    opened()
    void list.reload()
  }
  useKeptScreen(show, {
    isStale: () => app.storage.is(changed) || namesTab(),
    selection: isMall ? filter : undefined,
    revisit: list.revisit,
  })

  const { now } = serverTime
  return {
    tab,
    list,
    open,
    actionsOf: useBuyerActions({ list, showsAll: () => tab.value === 0, now, isMall, open }),
    now,
  }
}

export type BuyerOrders = ReturnType<typeof useBuyerOrders>
