import type { App } from '../app'
import type { Reply } from '../reply'
import type { RouteName } from '../routes'
import { leaveFor } from './leaveFor'

export interface OrderLine {
  state: number | string
  /** The payee. */
  fromUserNo: string
  /** 5 bought in a mall, else in the seller's own shop. */
  isShop: number | string
  shopType: number | string
  usrShopGoods?: { state?: number | string; shopState?: number | string }
}

/** False when goods of the order have left the shelf that they were bought from. */
export const orderShelfCheck = (lines: OrderLine[]) =>
  lines.every(({ isShop, usrShopGoods }) => {
    const state = Number(isShop) === 5 ? usrShopGoods?.state : usrShopGoods?.shopState
    return String(state) !== '0'
  })

const detailsByState: Record<string, RouteName | undefined> = {
  55: 'myOrderDetailOne',
  0: 'myOrderDetailTwo',
  5: 'myOrderDetailThree',
  10: 'myOrderDetailFour',
}

/** Once the order exists, these screens have nothing left to do. */
const passedScreens: RouteName[] = ['aliPay', 'wxPay', 'mallCenterOneConfirmOrder', 'confirmOrderMessageOne']

async function readLines(app: App, orderNo: string) {
  try {
    const answer = await app.withMask('', () =>
      app.post<Reply<unknown, OrderLine>>('/userOrder/queryDetails', { orderNo }),
    )
    return answer?.listData ?? []
  } catch {
    return undefined
  }
}

function openList(app: App, line?: OrderLine) {
  const { mallTypeSix, mallTypeNine } = app.settings
  const mallType = Number(line?.shopType)
  if (![mallTypeSix, mallTypeNine].includes(mallType)) return leaveFor(app, 'myOrderList', { updateIsMyOrderList: 1 })
  return leaveFor(app, 'mallCenterOneOrderList', {
    updateIsMyOrderList: 1,
    mallCenterOnePlatformOrderMallType: mallType,
  })
}

/** Opens a goods order by its state. */
export async function goodsOrderLink(app: App, orderNo: string) {
  const lines = await readLines(app, orderNo)
  const isPassed = app.isShown(...passedScreens)
  const line = lines?.[0]
  if (lines && !line && !isPassed) return

  const route = line && detailsByState[line.state]
  if (route && (route !== 'myOrderDetailTwo' || orderShelfCheck(lines!))) {
    if (route === 'myOrderDetailOne') app.storage.set('myOrderDetailOneGUserNo', line.fromUserNo)
    return leaveFor(app, route, { [`${route}OrderNo`]: orderNo })
  }

  if (!line) app.$toast.show('获取订单信息失败')
  else app.$toast.show(route ? '该订单有商品状态发生改变，请刷新' : '订单状态异常，无法查看详情')
  if (isPassed) await openList(app, line)
}
