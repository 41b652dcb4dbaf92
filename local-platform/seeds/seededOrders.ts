import { readSpecRows } from '@/mall/formats'
import type { Goods } from '../records/mall/goods'
import type { Order } from '../records/orders/order'
import { day, minute } from '../times'

export function specOf(goods: Goods) {
  const [sku] = goods.comShopSpecList ?? []
  if (sku) return { goodsSpesc: String(sku.specName), price: String(sku.price) }
  const [row] = readSpecRows(goods.specType)
  return { goodsSpesc: row!.title, price: row!.price }
}

/** What an order has gone through on its way to a state; that of a pick-up point is stored and handed out there. */
export function timesOf(orderNo: string, state: number, orderDate: number, postMode = '1') {
  const isSent = state >= 10
  const isReceived = state === 20 || state === 55
  const isStored = postMode === '3' && state >= 20
  return {
    orderDate,
    ...(state && { payDate: orderDate + 2 * minute, payType: 1 }),
    ...(isSent && { shipmentsDate: orderDate + 120 * minute }),
    ...(isSent && postMode === '1' && { expressName: '顺丰速运', expressNumber: `SF${orderNo}` }),
    ...(isStored && { warehousingDate: orderDate + day }),
    ...(isStored && isReceived && { pickupDate: orderDate + 2 * day }),
    ...(isReceived && { receivingDate: orderDate + 2 * day, endSalesDate: orderDate + 9 * day, commentState: 'F' }),
  } as Partial<Order>
}

export const buyers = {
  1001: { usrNo: '1001', address: '林工,13800001001,广东省 东莞市 长安镇-振安路8号精密模具园B栋3楼东侧收货处' },
  1002: { usrNo: '1002', address: '陈敏,13800001002,广东省 东莞市 长安镇-乌沙社区兴发路16号' },
  2001: { companyNo: '2001', address: '林工,13800001001,广东省 东莞市 长安镇-振安路8号精密模具园B栋3楼东侧收货处' },
}
