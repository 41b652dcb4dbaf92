/*
 * Reads the order of a payment and opens it by its state. When that fails, a screen that has done
 * its work gives way to an order list, chosen by the shop type of the first line; on other screens
 * the user stays.
 */
import type { App } from '@/core/app'
import type { RouteName } from '@/core/routes'
import { leaveFor } from './leaveFor'
import { askForOrder, openByState, type OrderLine } from './openOrder'
import { ordersChanged } from './ordersChanged'

/** Once the order exists, these screens have nothing left to do. */
const passedScreens: RouteName[] = ['aliPay', 'wxPay', 'mallCenterOneConfirmOrder', 'confirmOrderMessageOne']

function openList(app: App, line?: OrderLine) {
  const { mallTypeSix, mallTypeNine } = app.settings
  const mallType = Number(line?.shopType)
  ordersChanged(app)
  if (![mallTypeSix, mallTypeNine].includes(mallType)) return leaveFor(app, 'myOrderList')
  app.storage.set('mallCenterOnePlatformOrderMallType', mallType)
  return leaveFor(app, 'mallCenterOneOrderList')
}

/** After a payment: the order takes the place of the screen shown. */
export async function goodsOrderLink(app: App, orderNo: string) {
  const answer = await askForOrder(app, orderNo)
  const lines = answer?.listData
  const isPassed = app.isShown(...passedScreens)
  // An answer without lines is passed over in silence where the user can stay. A lost answer goes
  // on to the toast.
  if (answer && !lines?.length && !isPassed) return

  if (!lines?.length) app.$toast.show('获取订单信息失败')
  else if (openByState(app, orderNo, lines, { replaces: true, offShelf: '该订单有商品状态发生改变，请刷新' })) {
    app.keepFoundOrder(orderNo, answer!)
    return app.storage.set('fromUrl', '')
  }
  if (isPassed) await openList(app, lines?.[0])
}
