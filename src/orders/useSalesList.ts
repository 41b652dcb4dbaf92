import { ref } from 'vue'
import { useApp } from '@/core/app'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { SalesQuery } from './calls'
import { ordersIn, orderTotal, type GoodsOrderLine } from './orderLine'
import type { SalesTab } from './states'

/** An after-sale case: the refund of a whole order, or what is asked for one received line. */
export interface SalesCase {
  orderSalesNo?: string
  /** 5 refund before the receipt, 20 return, 40 refund only, 50 exchange */
  kind: number
  lines: GoodsOrderLine[]
  total: number | string
}

const caseOfOrder = ({ lines }: { lines: GoodsOrderLine[] }): SalesCase => ({
  orderSalesNo: lines[0]!.orderSalesNo,
  kind: 5,
  lines,
  total: orderTotal(lines),
})

const caseOfLine = (line: GoodsOrderLine): SalesCase => ({
  orderSalesNo: line.sysOrderSales?.orderSalesNo,
  kind: Number(line.sysOrderSales?.orderState),
  lines: [line],
  total: line.sysOrderSales?.amt ?? 0,
})

/**
 * After-sale cases in three tabs.
 * @param fields whose cases, and of which goods
 */
export function useSalesList(fields: () => Omit<SalesQuery, 'page' | 'orderState'>) {
  const app = useApp()
  const tab = ref<SalesTab>(5)

  const list = usePagedList({
    key: 'orderSalesNo',
    form: () => ({ ...fields(), orderState: tab.value === 20 ? ('' as const) : tab.value }),
    async load(form) {
      if (form.orderState === 5) {
        return ordersIn(await app.post('/userOrder/queryAfterSaleOrderList', form)).map(caseOfOrder)
      }
      const { rows = [] } = await app.post('/userOrder/queryDistinctExchange', form)
      return rows.map(caseOfLine)
    },
  })

  return { tab, list }
}

export type SalesList = ReturnType<typeof useSalesList>
