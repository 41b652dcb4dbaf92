/*
 * Opens the screens that lead on from an order line, an after-sale case or an invoice. Most
 * functions pick a route and translate the server's fields into the keys which that screen is
 * handed. The result of an invoice is the exception: depending on its state and type it is told in
 * a hint, opened as a PDF or shown as parcel details whose number can be copied.
 */
import type { App } from '@/core/app'
import { escapeHtml } from '@/helpers/escapeHtml'
import { firstPicture } from '@/helpers/storedFiles'
import type { SalesCase } from './afterSale/useSalesList'
import type { GoodsOrderLine, SysInvoice } from './orderLine'
import type { Reader } from './states'
import { readOrderSpecs } from './texts'

/**
 * The specs travel as JSON text, because the keys of these screens hold plain values.
 */
const shownGoods = ({ _const }: App, line: GoodsOrderLine) => ({
  OrderId: line.orderId,
  GImg: firstPicture(_const.img_url_149, line.goodsImage),
  GName: line.goodsName,
  GSpesc: JSON.stringify(readOrderSpecs(line.goodsSpesc, '默认')),
})

/** What can be done about one goods after its receipt. */
export const openAfterSale = (app: App, line: GoodsOrderLine) =>
  app.open('myOrderOutList', {
    ...shownGoods(app, line),
    OrderNo: line.orderNo,
    GNo: line.goodsNo,
    GQty: line.qty,
    GPrice: line.price,
  })

export const openAppraisal = (app: App, line: GoodsOrderLine) =>
  app.open('myOrderAppraisals', { ...shownGoods(app, line), OrderNo: line.orderNo })

export const openInvoiceRequest = (app: App, { orderNo, fromUserNo }: GoodsOrderLine, total: number) =>
  app.open('printBill', { OrderNo: orderNo, GPrice: total, GUserNo: fromUserNo })

/** The screens of a case end in these, by its kind. */
const caseScreens: Record<number, 'One' | 'Two' | 'Three' | 'Four' | undefined> = {
  5: 'One',
  20: 'Two',
  40: 'Four',
  50: 'Three',
}

/** How far an after-sale case has come, for its buyer or for the shop that answers it. */
export function openSalesCase(app: App, reader: Reader, { kind, orderSalesNo, lines }: SalesCase) {
  // `usrShop` has to stand before `shopName`, whose default reads it. A name on the line itself
  // wins over that of the shop.
  const [{ orderNo, orderId, usrShop = {}, shopName = usrShop.shopName }] = lines as [GoodsOrderLine]
  // Kinds without an entry share the screen of 20, so a kind of 30 opens 'Two'.
  const screen = caseScreens[kind] ?? 'Two'
  // Spreading `false` adds nothing, so on screen 'One' the key `OrderId` is absent rather than
  // undefined.
  const order = { OrderNo: orderNo, ...(screen !== 'One' && { OrderId: orderId }) }
  if (reader === 'shop') {
    const keys = { postSaleServiceOrderSalesNo: orderSalesNo, postSaleServiceShopName: shopName }
    return app.open(`postSaleService${screen}`, { ...order, ...keys })
  }
  const keys = {
    postSaleOrderOutOrderSalesNo: orderSalesNo,
    postSaleOrderOutShopName: shopName,
    postSaleOrderOutGoodsUser: usrShop.shopId,
    postSaleOrderOutGoodsUserType: usrShop.typeId,
  }
  // Only this screen also takes the shop's name as `ShopName`.
  if (screen === 'One') return app.open('postSaleOrderOutOne', { ...order, ...keys, ShopName: shopName })
  return app.open(`postSaleOrderOut${screen}`, { ...order, ...keys })
}

/**
 * The type may come as text or number: '1' and 1 both open the first screen, and other values the
 * second.
 */
export const openInvoiceAnswer = (app: App, { id, invoiceTitleType }: SysInvoice, shopName?: string) =>
  app.open(Number(invoiceTitleType) === 1 ? 'shopPrintBillDetailOne' : 'shopPrintBillDetailTwo', {
    Id: id,
    shopPrintBillDetailShopName: shopName,
  })

/** What the shop has made of a request: nothing yet, a file, a letter on its way, or a refusal. */
export async function showInvoiceResult(app: App, invoice: SysInvoice) {
  const title = '申请结果'
  const state = Number(invoice.state)
  if (state === 0) return app.zarnHintShow({ title, content: '<div>商家尚未处理，请稍后查询</div>' })
  // Every state besides 0 and 5 is told as a refusal, not just 10.
  if (state !== 5) {
    // The hint takes markup, so the cause is escaped before it goes in. Without a cause this is
    // null, undefined or '', which `cause || ''` keeps out of the text.
    const cause = invoice.cause && `，原因：<span style="color: var(--red)">${escapeHtml(invoice.cause)}</span>`
    return app.zarnHintShow({ title, content: `<div>商家拒绝了你的申请${cause || ''}</div>` })
  }
  if (Number(invoice.invoiceType) === 2) {
    return app.open('pdf5Page', { pdf_Url: invoice.updatePdf, Entity: 'sysInvoice' })
  }
  // Missing details leave only their label. The rows are escaped later, when they are joined into
  // markup.
  const rows = [`物流公司：${invoice.sellExpressName ?? ''}`, `物流单号：${invoice.sellExpressNumber ?? ''}`]
  const copies = await app.zarnAlertShow({
    title: '物流信息',
    content: `<div style="text-align: left">${rows.map(row => `<p>${escapeHtml(row)}</p>`).join('')}</div>`,
    confirmButton: '复制单号',
  })
  if (copies) app.copyContent(invoice.sellExpressNumber ?? '')
}
