import { ref } from 'vue'
import { useApp } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { SalesQuery } from '../calls'
import { ordersIn, orderTotal, type GoodsOrderLine } from '../orderLine'
import type { SalesTab } from '../states'

/** An after-sale case: the refund of a whole order, or what is asked for one received line. */
export interface SalesCase {
  orderSalesNo?: string
  /** 5 refund before the receipt, 20 return, 40 refund only, 50 exchange */
  kind: number
  lines: GoodsOrderLine[]
  /** How many goods it is about. */
  count: number | string
  /** What is asked back; empty for an exchange. */
  total: number | string
}

const caseOfOrder = ({ lines }: { lines: GoodsOrderLine[] }): SalesCase => ({
  orderSalesNo: lines[0]!.orderSalesNo,
  kind: 5,
  lines,
  count: lines.reduce((sum, { qty }) => sum + Number(qty), 0),
  total: orderTotal(lines),
})

function caseOfLine(line: GoodsOrderLine): SalesCase {
  const { orderSalesNo, orderState, qty, amt } = line.sysOrderSales ?? {}
  return {
    orderSalesNo,
    kind: Number(orderState),
    lines: [line],
    count: qty ?? line.qty,
    total: Number(amt) ? amt! : '',
  }
}

/**
 * After-sale cases in three tabs.
 * @param fields whose cases, of which kind and of which goods
 */
export function useSalesList(fields: (kind: Pick<SalesQuery, 'orderState'>) => Omit<SalesQuery, 'page'>) {
  const app = useApp()
  const tab = ref<SalesTab>(5)

  const list = usePagedList({
    key: 'orderSalesNo',
    // The tab of returns also holds refunds of what was received.
    form: () => fields({ orderState: tab.value === 20 ? '' : tab.value }),
    async load(form) {
      if (form.orderState === 5) {
        return ordersIn(await app.post('/userOrder/queryAfterSaleOrderList', form)).map(caseOfOrder)
      }
      return rowsIn(await app.post('/userOrder/queryDistinctExchange', form)).map(caseOfLine)
    },
  })

  return { tab, list }
}

export type SalesList = ReturnType<typeof useSalesList>
