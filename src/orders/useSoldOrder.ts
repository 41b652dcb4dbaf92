/*
 * Turns the order that useOrderDetail loads into what the shop's detail screen shows. The stage
 * picks an entry of soldOrders, which settles the times, whether delivery is read and shown, and
 * whether the parcel appears as rows, in a box or not at all. Rows, mode and parcel are computed,
 * so they fill in once the order is loaded.
 */
import { computed } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { openBuyerChat } from './openBuyerChat'
import { openInvoiceAnswer } from './openers'
import type { GoodsOrderLine } from './orderLine'
import { numberRows, rowOf, type OrderRow } from './orderRows'
import { soldOrders, type SoldOrderStage, type SoldOrderView } from './soldOrders'
import { useOrderDetail } from './useOrderDetail'

const express = '1'

/** An order as its shop sees it, with the way to the buyer. */
export function useSoldOrder(stage: SoldOrderStage) {
  const app = useApp()
  const { attempt } = useBusy()
  const { times, showsDelivery = false, parcel: parcelIn }: SoldOrderView = soldOrders[stage]
  const detail = useOrderDetail({ showsDelivery })
  const { line, orderNo, shop } = detail
  // A stage that doesn't show delivery counts as express, whatever mode the order has, so its
  // parcel box can still appear.
  const mode = computed(() => (showsDelivery ? detail.delivery.value?.value : express))

  function deliveryRows({ expressName, expressNumber, sysInvoice }: GoodsOrderLine): OrderRow[] {
    // Called from the link of the invoice row, whose text exists only with sysInvoice; hence the
    // assertion.
    const open = () => openInvoiceAnswer(app, sysInvoice!, shop.value.shopName)
    // Built in each case but used only where the stage wants rows.
    const parcel = [...rowOf('物流公司', expressName), ...rowOf('物流单号', expressNumber, { isNumber: true })]
    return [
      { name: '配送方式', text: detail.delivery.value?.text ?? '' },
      ...(parcelIn === 'rows' ? parcel : []),
      ...rowOf('提货地址', detail.shopAddress.value),
      ...rowOf('发票信息', sysInvoice && '需要发票，', { link: { text: '点击查看发票信息', open } }),
    ]
  }

  const rowsOf = (line: GoodsOrderLine): OrderRow[] => [
    ...(showsDelivery ? deliveryRows(line) : []),
    { name: '订单备注', text: line.remark ?? '无' },
    ...numberRows(orderNo, times(line)),
  ]

  return {
    ...detail,
    /** 1 express, 2 in the shop, 3 at a pick-up point, 4 by the merchant */
    mode,
    isExpress: computed(() => mode.value === express),
    rows: computed(() => (line.value ? rowsOf(line.value) : [])),
    parcel: computed(() => {
      const { expressName, expressNumber } = line.value ?? {}
      // The box is tied to the mode and not to the data: an express order without a parcel yet
      // gets a box with empty texts.
      const isShown = parcelIn === 'box' && mode.value === express
      return isShown ? { name: expressName ?? '', number: expressNumber ?? '' } : undefined
    }),
    contact: { text: '联系买家', open: () => attempt(async () => openBuyerChat(app, line.value!.orderId)) },
  }
}

export type SoldOrder = ReturnType<typeof useSoldOrder>
