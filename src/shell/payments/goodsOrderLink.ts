/*
 * Leads from a payment to its order. goodsOrderLink reads the order and tries to open it by its
 * state; where that fails, a screen that has served its purpose gives way to a list of orders.
 */
import type { App } from '../app'
import type { RouteName } from '../routes'
import { leaveFor } from './leaveFor'
import { openByState, readOrder, type OrderLine } from './openOrder'

/** Once the order exists, these screens have nothing left to do. */
const passedScreens: RouteName[] = ['aliPay', 'wxPay', 'mallCenterOneConfirmOrder', 'confirmOrderMessageOne']

function openList(app: App, line?: OrderLine) {
  const { mallTypeSix, mallTypeNine } = app.settings
  const mallType = Number(line?.shopType)
  // Without a line the type is NaN, which matches neither mall type, so the general list opens.
  if (![mallTypeSix, mallTypeNine].includes(mallType)) return leaveFor(app, 'myOrderList', { updateIsMyOrderList: 1 })
  return leaveFor(app, 'mallCenterOneOrderList', {
    updateIsMyOrderList: 1,
    mallCenterOnePlatformOrderMallType: mallType,
  })
}

/** After a payment: the order takes the place of the screen shown. */
export async function goodsOrderLink(app: App, orderNo: string) {
  const lines = await readOrder(app, orderNo)
  const isPassed = app.isShown(...passedScreens)
  const line = lines?.[0]
  if (lines && !line && !isPassed) return

  if (!line) app.$toast.show('获取订单信息失败')
  else if (openByState(app, orderNo, lines!, { replaces: true, offShelf: '该订单有商品状态发生改变，请刷新' })) {
    // The order has opened; openList needs no such step, as leaveFor clears the tag itself.
    return app.storage.set('fromUrl', '')
  }
  if (isPassed) await openList(app, line)
}
