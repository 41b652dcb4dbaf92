import { ref } from 'vue'
import { useApp } from '@/core/app'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { OrderQuery } from './calls'
import { ordersIn, type Order } from './orderLine'

type TabFilter = Pick<OrderQuery, 'state' | 'commentState'>

/** The tabs of an order list, by their places. */
export const orderTabs: { text: string; filter: TabFilter }[] = [
  { text: '全部', filter: {} },
  { text: '待付款', filter: { state: 0 } },
  { text: '待发货', filter: { state: 5 } },
  { text: '待收货', filter: { state: 10 } },
  { text: '待评价', filter: { commentState: 'F' } },
]

/**
 * Orders in pages, in one tab at a time.
 * @param form what is asked for, with the filter of the tab
 * @param answered gets each page that counts, and how many orders the server knows
 */
export function useOrderList(
  form: (filter: TabFilter) => Omit<OrderQuery, 'page'>,
  answered?: (page: { rows: Order[]; records?: number }) => void,
) {
  const app = useApp()
  const tab = ref(0)

  const list = usePagedList({
    key: 'orderNo',
    form: () => form(orderTabs[tab.value]!.filter),
    async load(fields) {
      const answer = await app.post('/userOrder/queryPurchaserOrderList', fields)
      return { rows: ordersIn(answer), records: answer.records }
    },
    answered,
  })

  return { tab, list }
}

export type OrderList = ReturnType<typeof useOrderList>['list']
