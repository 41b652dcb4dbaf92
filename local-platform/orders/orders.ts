/*
 * Takes new orders and looks after them until they are paid. addUserOrder sends a form on to
 * cash-outs, services, exchanges or buyNow, depending on its kind. Stock is taken when an order is
 * placed, not when it is paid, so an unpaid one has to give it back exactly once: through catchUp
 * after its time has run out, or through delete before that.
 */
import { accountNo, answering, done, refuse, type Area, type Db, type Platform } from '../platform'
import { findGoodsByNo, isGivenIn, sellerOf } from '../records/mall/goods'
import {
  addService,
  boughtLines,
  factoryDirect,
  hasEnded,
  isExpired,
  nextOrderNo,
  tellSellers,
  type Order,
} from '../records/orders/order'
import { serviceFault } from '../records/payments/services'
import { fareOf, parcelFare } from '../records/shop/freight'
import { shopOf } from '../records/shop/shops'
import { bookCashOut } from '../records/wallet/cashOuts'
import { isCashOut } from '../records/wallet/ledger'
import { exchange } from './exchange'
import { askForInvoice, invoiceFault } from './invoices'
import { checkPurchase, placeOf, putBack, sell, type PurchaseForm } from './purchases'

const notSentThere = '商品不支持配送当前所选地址'

/** Sends an unpaid order elsewhere, which may cost another freight; a text says why it can't be. */
function sendTo(db: Db, lines: Order[], receiver: string) {
  // The list must not be empty; modifySave makes sure of it.
  const [first] = lines as [Order]
  // Goods that don't come by express, or for points, have no freight template to ask.
  if (first.postMode === '1' && first.saleType !== factoryDirect && !isGivenIn(first.shopType)) {
    const place = placeOf(receiver)
    // All lines are tried before anything is written, so a refusal leaves address and postage as
    // they were.
    const isSent = lines.every(({ goodsNo, qty }) => !fareOf(db, findGoodsByNo(db, goodsNo)!, qty, place).reason)
    if (!isSent) return notSentThere
    // The freight of the whole parcel is put on the first line, as it is worked out for all lines
    // together.
    first.postage = parcelFare(db, lines, place)
  }
  for (const line of lines) line.address = receiver
  return undefined
}

function buyNow(form: PurchaseForm, platform: Platform) {
  const { db, now } = platform
  const goods = findGoodsByNo(db, form.goodsNo)
  if (!goods) return refuse('商品不存在')
  const { goodsSpesc, price, isShop, shopType, address, remark, companyNo, usrNo, shopPointNo } = form
  const saleType = form.saleType || '1'
  const postMode = form.postMode || '1'
  // A quantity that isn't a number becomes NaN here and is turned down by checkPurchase.
  const purchase = { goods, goodsSpesc, price, isShop, shopType, companyNo, usrNo, qty: Number(form.txtQty), saleType }
  const checked = checkPurchase(db, purchase)
  if (checked.fault !== undefined) return refuse(checked.fault)
  if (!address) return refuse('请选择收货地址')
  // Freight is charged only for express orders of sale type "1". For others the postage is 0 and a
  // reason against delivery is ignored.
  const isExpress = postMode === '1' && saleType === '1'
  const { fare, reason } = fareOf(db, goods, purchase.qty, placeOf(address), checked.price)
  if (isExpress && reason) return refuse(notSentThere)
  // The invoice is checked before sell, because a refusal after it would leave the order placed
  // and the stock taken. Without an invoiceType no invoice is wanted.
  const invoice = form.invoiceType && invoiceFault(form, shopOf(db, sellerOf(goods))?.invoiceType ?? '')
  if (invoice) return refuse(invoice)

  const delivery = { address, remark, postMode, shopPointNo, postage: isExpress ? fare : 0 }
  // The checked price replaces the one in the form; for factory-direct sales it is the last of the
  // price terms, whatever the form said.
  const order = sell(db, now(), { ...purchase, price: checked.price, ...delivery })
  if (form.invoiceType) askForInvoice(db, now(), order.orderNo, form)
  // sell sets no payment deadline for these orders, and their seller hears of them right away.
  if (saleType === factoryDirect) tellSellers(platform, order.payOrderNo)
  return done({ msg: order.orderNo })
}

export const orders = {
  /** Goods that weren't paid in time are sold to others. */
  catchUp(platform) {
    // Each entry waits equally long and new ones are added at the end, so the loop can stop at the
    // first that isn't due. Entries of paid or deleted orders are removed too, but the filter on
    // state 0 leaves their stock alone.
    const { db, now } = platform
    while (db.keptGoods.length && db.keptGoods[0]!.until < now()) {
      const { orderId } = db.keptGoods.shift()!
      putBack(
        platform,
        db.orders.filter(line => line.orderId === orderId && line.state === 0),
      )
    }
  },

  calls: answering({
    '/userOrder/addUserOrder'({ form, platform, caller }) {
      const buyer = accountNo(form)
      if (!buyer) return refuse('订单信息有误')
      if (!caller.owns(buyer)) return refuse('请先登录')
      // Cash-outs leave before the checks for services and goods, which aren't meant to see them.
      if (isCashOut(form)) return bookCashOut(form, platform)
      const fault = serviceFault(platform.db, form)
      if (fault) return refuse(fault)
      if (form.sourceName !== 'usrShopGoods') return addService(form, platform)
      return isGivenIn(form.shopType) ? exchange(form, platform, caller) : buyNow(form, platform)
    },
    '/userOrder/updateOrderPayOrderNo'({ form, db, platform, caller }) {
      const unpaid = boughtLines({ db, caller }, form.orderNo).filter(({ state }) => state === 0)
      if (!unpaid.length) return refuse('订单已支付或已关闭')
      if (isExpired(unpaid[0]!, platform.now())) return refuse('订单超时未支付，已关闭')
      // All unpaid lines get the same new number, so that one payment covers them; orderNo stays
      // as it is.
      const payOrderNo = nextOrderNo(db)
      for (const order of unpaid) order.payOrderNo = payOrderNo
      return done({ data: payOrderNo })
    },
    '/userOrder/modifySave'({ form, db, caller }) {
      const unpaid = boughtLines({ db, caller }, form.orderNo).filter(({ state }) => state === 0)
      if (!unpaid.length || !form.address) return refuse('订单状态已改变，无法修改地址')
      const fault = sendTo(db, unpaid, form.address)
      return fault ? refuse(fault) : done()
    },
    '/userOrder/delete'({ form, db, platform, caller }) {
      const lines = boughtLines({ db, caller }, form.orderNo)
      if (form.state !== '35' || !lines.length || lines.some(({ state }) => state !== 0)) return refuse('删除失败')
      // Worked out before the state changes. Lines past their time are left to catchUp, since
      // putting them back here as well would return stock and points twice.
      const kept = lines.filter(line => !hasEnded(line, platform.now()))
      for (const line of lines) line.state = 35
      putBack(platform, kept)
      return done()
    },
  }),
} satisfies Area
