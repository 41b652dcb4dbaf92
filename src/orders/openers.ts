import { firstPicture } from '@/helpers/storedFiles'
import type { App } from '@/shell/app'
import type { RouteName } from '@/shell/routes'
import { escapeHtml } from '@/ui/escapeHtml'
import type { GoodsOrderLine, SysInvoice } from './orderLine'
import { readOrderSpecs } from './texts'
import type { SalesCase } from './useSalesList'

function open(app: App, screen: RouteName, fields: Record<string, unknown>) {
  app.storage.setAll(fields, screen)
  return app.push(screen)
}

const shownGoods = ({ _const }: App, line: GoodsOrderLine) => ({
  OrderId: line.orderId,
  GImg: firstPicture(_const.img_url_149, line.goodsImage),
  GName: line.goodsName,
  GSpesc: JSON.stringify(readOrderSpecs(line.goodsSpesc, '默认')),
})

/** What can be done about one goods after its receipt. */
export const openAfterSale = (app: App, line: GoodsOrderLine) =>
  open(app, 'myOrderOutList', {
    ...shownGoods(app, line),
    OrderNo: line.orderNo,
    GNo: line.goodsNo,
    GQty: line.qty,
    GPrice: line.price,
  })

export const openAppraisal = (app: App, line: GoodsOrderLine) => open(app, 'myOrderAppraisals', shownGoods(app, line))

export const openInvoiceRequest = (app: App, { orderNo, fromUserNo }: GoodsOrderLine, total: number) =>
  open(app, 'printBill', { OrderNo: orderNo, GPrice: total, GUserNo: fromUserNo })

const caseScreens: Record<number, RouteName> = {
  5: 'postSaleOrderOutOne',
  20: 'postSaleOrderOutTwo',
  40: 'postSaleOrderOutFour',
  50: 'postSaleOrderOutThree',
}

/** How far an after-sale case of the buyer has come. */
export function openSalesCase(app: App, { kind, orderSalesNo, lines }: SalesCase) {
  const [{ orderNo, orderId, usrShop = {} }] = lines as [GoodsOrderLine]
  const common = {
    OrderSalesNo: orderSalesNo,
    ShopName: usrShop.shopName,
    GoodsUser: usrShop.shopId,
    GoodsUserType: usrShop.typeId,
  }
  app.storage.setAll(common, 'postSaleOrderOut')
  const own = kind === 5 ? { ShopName: usrShop.shopName } : { OrderId: orderId }
  return open(app, caseScreens[kind] ?? 'postSaleOrderOutTwo', { OrderNo: orderNo, ...own })
}

/** What the shop has made of a request: nothing yet, a file, a letter on its way, or a refusal. */
export function showInvoiceResult(app: App, invoice: SysInvoice) {
  const title = '申请结果'
  const state = Number(invoice.state)
  if (state === 0) return app.zarnHintShow({ title, content: '<div>商家尚未处理，请稍后查询</div>' })
  if (state !== 5) {
    const cause = `<span class="red">${escapeHtml(invoice.cause ?? '')}</span>`
    return app.zarnHintShow({ title, content: `<div>商家拒绝了你的申请，原因：${cause}</div>` })
  }
  if (Number(invoice.invoiceType) === 2) {
    app.storage.set('pdf_Url', invoice.updatePdf)
    app.storage.set('pdf5PageEntity', 'sysInvoice')
    return void app.push('pdf5Page')
  }
  const rows = [`物流公司：${invoice.sellExpressName ?? ''}`, `物流单号：${invoice.sellExpressNumber ?? ''}`]
  app.zarnAlertShow({
    title: '物流信息',
    content: `<div style="text-align: left">${rows.map(row => `<p>${escapeHtml(row)}</p>`).join('')}</div>`,
    confirmButton: '复制单号',
    confirmFun: 'myOrderDetailOneCopyNumber',
  })
}
