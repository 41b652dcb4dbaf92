import { priceOf, readSkus, readSpecRows, readTiers } from '@/mall/formats'
import type { Db } from '../platform'
import { findCompany, findPerson } from '../records/account/accounts'
import type { Goods } from '../records/mall/goods'
import type { Order } from '../records/orders/order'
import { ownerFields } from '../records/wallet/booking'
import { day, minute } from '../times'

/** The first spec of a goods, at what so many pieces of it cost. */
export function specOf(goods: Goods, qty = 1) {
  const [record] = goods.comShopSpecList ?? []
  const [sku] = readSkus(goods.comShopSpecList)
  if (record && sku) {
    return { goodsSpesc: String(record.specName), price: priceOf(sku, readTiers(goods.usrGoodsSpecBatchList), qty) }
  }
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

const inChangan = '林工,13800001001,广东省 东莞市 长安镇-振安路8号精密模具园B栋3楼东侧收货处'
const addresses = {
  1001: inChangan,
  1002: '陈敏,13800001002,广东省 东莞市 长安镇-乌沙社区兴发路16号',
  1201: '宋志强,13800001201,浙江省 宁波市 余姚市-阳明街道谭家岭路188号',
  2001: inChangan,
  2104: '李工,13800001103,广东省 东莞市 长安镇-锦厦社区河南路52号博达工业园二期一楼',
}
export type Buyer = keyof typeof addresses

/** Who has ordered, and where to. */
export const boughtBy = (no: Buyer) => ({ ...ownerFields(String(no)), address: addresses[no] })

const streets = [
  '广东省 东莞市 长安镇-乌沙社区兴发路16号',
  '广东省 东莞市 长安镇-锦厦社区河南路52号二楼',
  '浙江省 宁波市 余姚市-阳明街道谭家岭西路188号模具城3幢',
  '广东省 东莞市 长安镇-振安中路320号，靠近加油站的蓝色厂房',
  '浙江省 宁波市 余姚市-阳明街道长安路75号',
]

/** The same of a merchant's customer, whoever he is. */
export function soldTo(db: Db, no: string) {
  const { usrName, usrTel } = findPerson(db, findCompany(db, no)?.craftsmanId ?? no)!
  return { ...ownerFields(no), address: [usrName, usrTel, streets[Number(no) % streets.length]].join() }
}
