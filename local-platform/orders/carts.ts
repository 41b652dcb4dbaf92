/*
 * Carries goods from the cart to placed orders. A line is added with state 1, settling gives it an
 * order number per shop and a common payment number with state 0, and checkout sells the settled
 * lines and removes them from the cart. Settling with an address skips the waiting stage and sells
 * at once. Prices are worked out again at settlement and at checkout, on copies, so a refusal
 * leaves the cart as it was. Settled lines can return to the cart, on request or when their time
 * to pay has run out.
 */
import { amountOf } from '@/helpers/money'
import { specTexts } from '@/orders/texts'
import { accountNo, answering, done, newNumber, page, refuse, type Area, type Db, type Platform } from '../platform'
import { findGoods, findGoodsByNo, sellerOf } from '../records/mall/goods'
import { nextOrderNo, tellSellers, timeToPay } from '../records/orders/order'
import { fareOf, parcelFare } from '../records/shop/freight'
import { shopOf } from '../records/shop/shops'
import { askForInvoice, invoiceFault } from './invoices'
import { checkPurchase, placeOf, sell } from './purchases'

export interface CartLine {
  /**
   * Identifies the line throughout its time in the cart, while orderNo is replaced at each
   * settlement.
   */
  orderId: string
  /** Shared by the lines of a shop once they are settled. */
  orderNo: string
  /** The number of the settlement. */
  payOrderNo: string
  /** The buyer: a company's number or a person's. */
  companyNo: string
  userNo: string
  goodsNo: string
  goodsName: string
  /** The row's title, or the JSON text of the spec values. */
  goodsSpesc: string
  qty: number
  price: string
  /**
   * Stays 0 until the line is priced at settlement.
   */
  amt: number
  postage: number
  saleType: string
  isType: string
  shopType: string
  isShop: string
  /** 1 in the cart, 0 settled and waiting for its checkout */
  state: 1 | 0
  /**
   * Only read while state is 0, so a line that was given back may keep its old value.
   */
  settledAt?: number
}

declare module '../platform' {
  interface Db {
    cart: CartLine[]
  }
}

type Form = Record<string, string>

const goodsOf = (db: Db, { goodsNo }: CartLine) => findGoodsByNo(db, goodsNo)!
/**
 * A company number decides alone. Without one, the person's number must not be empty, or a blank
 * form would match the lines of companies that have a blank there.
 */
const isOwn = (line: CartLine, form: Form) =>
  form.companyNo ? line.companyNo === form.companyNo : line.userNo !== '' && line.userNo === (form.userNo || form.usrNo)

/**
 * The cart says userNo where orders say usrNo, so the number is carried over under the second
 * name.
 */
const purchaseOf = (db: Db, line: CartLine) => ({ ...line, usrNo: line.userNo, goods: goodsOf(db, line) })

/** The lines by shop, in the order in which they came into the cart. */
function groupByShop(db: Db, lines: CartLine[]) {
  // A Set keeps the order of first appearance: lines of shops A, B, A give the group A with two
  // lines, then B with one.
  const owners = new Set(lines.map(line => sellerOf(goodsOf(db, line))))
  return [...owners].map(owner => {
    const list = lines.filter(line => sellerOf(goodsOf(db, line)) === owner)
    const shop = shopOf(db, owner)!
    return { usrShop: { ...shop, isOC: shop.isOc }, list }
  })
}

/**
 * Changes the cart's own rows, so it must be given those and not priced copies.
 */
const giveBack = (lines: CartLine[]) => {
  for (const line of lines) Object.assign(line, { state: 1, payOrderNo: '', postage: 0 })
}

/**
 * Returns the rows themselves, not copies. An empty number finds nothing.
 */
const settledUnder = (db: Db, payOrderNo: string) =>
  db.cart.filter(line => line.state === 0 && payOrderNo !== '' && line.payOrderNo === payOrderNo)

const nameOf = ({ goodsName, goodsSpesc }: CartLine) => `${goodsName}（${specTexts(goodsSpesc).join(' ')}）`

/** The lines with what they cost today; a text says why they can't be bought together. */
function priceLines(db: Db, lines: CartLine[]): string | CartLine[] {
  const priced: CartLine[] = []
  for (const line of lines) {
    const same = lines.filter(other => other.goodsNo === line.goodsNo && other.goodsSpesc === line.goodsSpesc)
    // The same goods with the same spec may lie in the cart twice. With 2 and 3 pieces each line
    // is checked for 5 together, but its amount is still that of its own 2 or 3.
    const pieces = same.reduce((sum, { qty }) => sum + qty, 0)
    const checked = checkPurchase(db, purchaseOf(db, line), pieces)
    if (checked.fault !== undefined) return `${nameOf(line)}：${checked.fault}`
    priced.push({ ...line, price: checked.price, amt: amountOf(checked.price, line.qty) })
  }
  return priced
}

/** Takes the lines that a settlement names, with its quantities and prices; a text says why it can't be. */
function readSettlement(db: Db, form: Form): string | CartLine[] {
  const [ids, qtys, prices] = [form.ids, form.qtys, form.prices].map(text => text!.split(';'))
  const lines: CartLine[] = []
  for (const [index, id] of ids!.entries()) {
    const line = db.cart.find(({ orderId, state }) => orderId === id && state === 1)
    // A line named twice would otherwise be sold twice.
    const isTaken = lines.some(({ orderId }) => orderId === id)
    if (!line || isTaken || !isOwn(line, form)) return '购物车商品已发生变化，请刷新'
    // A copy, so the form's quantity and price don't touch the cart yet; priceLines then replaces
    // the price with the one from checkPurchase.
    lines.push({ ...line, qty: Number(qtys![index]), price: prices![index]! })
  }
  return priceLines(db, lines)
}

function settle(form: Form, platform: Platform) {
  const { db, now } = platform
  const lines = readSettlement(db, form)
  if (typeof lines === 'string') return refuse(lines)
  // One number for the payment and one more for each shop: lines from two shops use up three.
  const payOrderNo = nextOrderNo(db)
  for (const { list } of groupByShop(db, lines)) {
    const orderNo = nextOrderNo(db)
    for (const line of list) {
      // Looked up anew for each line, because the splice below shifts the positions of those that
      // follow.
      const at = db.cart.findIndex(({ orderId }) => orderId === line.orderId)
      if (!form.address) {
        // The priced copy replaces the row, so the cart now holds the settled quantity and price.
        // No order exists yet.
        db.cart[at] = { ...line, orderNo, payOrderNo, postage: 0, state: 0, settledAt: now() }
        continue
      }
      // Factory direct: the orders are placed at once.
      sell(db, now(), {
        ...purchaseOf(db, line),
        state: 0,
        orderNo,
        payOrderNo,
        address: form.address,
        saleType: '2',
      })
      db.cart.splice(at, 1)
    }
  }
  // Has to follow the loop, since orders that are placed directly exist only then.
  tellSellers(platform, payOrderNo)
  return done({ msg: payOrderNo })
}

/**
 * Pairs of goods number and reason; an empty list means that every line can be delivered.
 */
const notSent = (db: Db, lines: CartLine[], address: string) =>
  lines.flatMap(line => {
    const { reason } = fareOf(db, goodsOf(db, line), line.qty, address)
    return reason ? [[line.goodsNo, reason] as const] : []
  })

const readList = <Entry>(text: string | undefined): Entry[] => JSON.parse(text || '[]')

/** One order for each shop, all paid under the number of the settlement. */
function placeOrders(form: Form, { db, now }: Platform) {
  // Priced again, because prices or stock may have changed since the settlement.
  const lines = priceLines(db, settledUnder(db, form.orderNo!))
  if (typeof lines === 'string') return refuse(lines)
  const groups = groupByShop(db, lines)
  // A second submission ends here: the first one has already taken its lines out of the cart.
  if (!groups.length) return refuse('订单已提交，请在购物订单中查看')
  if (!form.address) return refuse('请选择收货地址')
  const addr = placeOf(form.address)
  // Remarks and pick-up points belong to the shops by position, so their order must be that of the
  // groups; modes and invoices are matched by order number instead.
  const remarks = readList<{ remark: string }>(form.remarkStr)
  const modes = readList<{ postMode: string; orderNo: string }>(form.postModeStr)
  const points = readList<{ pointNo: string }>(form.pointNoStr)
  const invoices = readList<Form>(form.sysInvoiceStr)

  // Everything is worked out and checked for all shops before the first sale, so a fault in one
  // shop's order stops the others too.
  const orders = groups.map(({ list, usrShop }, index) => {
    const { orderNo } = list[0]!
    const postMode = modes.find(mode => mode.orderNo === orderNo)?.postMode ?? '1'
    const invoice = invoices.find(request => request.orderNo === orderNo)
    const isExpress = postMode === '1'
    return {
      list,
      orderNo,
      invoice,
      delivery: { postMode, shopPointNo: points[index]?.pointNo ?? '', remark: remarks[index]?.remark ?? '' },
      postage: isExpress ? parcelFare(db, list, addr) : 0,
      fault:
        (isExpress && notSent(db, list, addr).length ? '你选择的订单中有不配送当前地址的商品，请确认' : undefined) ??
        (invoice && invoiceFault(invoice, usrShop.invoiceType)),
    }
  })
  const fault = orders.find(order => order.fault)?.fault
  if (fault) return refuse(fault)

  for (const { list, orderNo, invoice, delivery, postage } of orders) {
    // The shop's postage goes on its first line only: 12 for three lines becomes 12, 0 and 0, and
    // the sum stays right.
    for (const [index, line] of list.entries()) {
      sell(db, now(), {
        ...purchaseOf(db, line),
        ...delivery,
        state: 0,
        address: form.address,
        postage: index ? 0 : postage,
      })
    }
    if (invoice) askForInvoice(db, now(), orderNo, invoice)
  }
  // Comes last, after every line was sold; lines under other numbers stay.
  db.cart = db.cart.filter(line => line.payOrderNo !== form.orderNo)
  return done({ msg: form.orderNo })
}

export const carts = {
  calls: answering({
    '/yUsr1010/addUserOrder'({ form, db, caller }) {
      const goods = findGoods(db, form.id)
      if (!goods || !caller.owns(accountNo(form))) return refuse('商品不存在')
      const orderId = String(newNumber(db))
      const line: CartLine = {
        orderId,
        orderNo: `GWC${orderId}`,
        payOrderNo: '',
        companyNo: form.companyNo,
        userNo: form.userNo,
        goodsNo: goods.goodsNo,
        goodsName: goods.goodsName,
        goodsSpesc: form.spec,
        qty: Number(form.totalGood),
        price: form.price,
        amt: 0,
        postage: 0,
        saleType: form.saleType,
        isType: form.isType,
        shopType: form.shopType,
        isShop: form.isShop,
        state: 1,
      }
      // Checked before the push, so what can't be bought never enters the cart. Other lines with
      // the same goods are counted in only at settlement.
      const { fault } = checkPurchase(db, purchaseOf(db, line))
      if (fault !== undefined) return refuse(fault)
      db.cart.push(line)
      return done()
    },
    '/yUsr1010/queryUsrShoppingcar'({ form, db, platform, caller }) {
      // Nobody stands at that checkout any more: its phone has forgotten the number.
      const isLeft = ({ state, settledAt = 0 }: CartLine) => !state && platform.now() - settledAt > timeToPay
      // Expired settlements have no timer; they are released when the owner next asks for the
      // lines in state 1, before the search below, so they already show up in it.
      if (form.state === '1') giveBack(db.cart.filter(line => isOwn(line, form) && isLeft(line)))
      const names = ['shopType', 'isType', 'saleType', 'state', 'payOrderNo'] as const
      // With a payment number the form needn't name the owner, but the caller must still own each
      // line.
      const lines = db.cart.filter(
        line =>
          caller.owns(accountNo(line)) &&
          (form.payOrderNo || isOwn(line, form)) &&
          names.every(name => !form[name] || String(line[name]) === form[name]),
      )
      const groups = groupByShop(db, lines)
      // Pages count shops, not lines, so a shop's lines are never split between two pages.
      const list = (form.page ? page(groups, form).rows : groups).map(group => ({
        ...group,
        list: group.list.map(line => ({ ...line, usrShopGoods: goodsOf(db, line), usrShop: group.usrShop })),
      }))
      return done({ list })
    },
    '/yUsr1010/settlingUsrShoppingcar': ({ form, platform, caller }) =>
      caller.owns(accountNo(form)) ? settle(form, platform) : refuse('购物车商品已发生变化，请刷新'),
    '/yUsr1010/deleteUsrshoppingcar'({ form, db, caller }) {
      const ids = form.str.split(',')
      // Ids of lines that belong to others are passed over in silence, and the answer is the same.
      db.cart = db.cart.filter(line => !ids.includes(line.orderId) || !caller.owns(accountNo(line)))
      return done()
    },
    /** Takes back what was settled, but isn't ordered yet. */
    '/yUsr1010/UpdateUsrShoppingcar'({ form, db, caller }) {
      giveBack(settledUnder(db, form.orderNo).filter(line => caller.owns(accountNo(line))))
      return done()
    },

    '/usrFareTemplate/orderUsrFareTemplate'({ form, db }) {
      const lines = settledUnder(db, form.payOrderNo)
      const refused = notSent(db, lines, form.addr)
      // One undeliverable line is enough to refuse, and no postage is written then.
      if (refused.length) {
        return {
          ...refuse('不支持配送'),
          map: Object.fromEntries(refused),
          reutrnUrl: refused.map(([no]) => no).join(),
        }
      }
      for (const { list } of groupByShop(db, lines)) {
        // Cleared first, so that asking again with another address leaves no old postage behind.
        // The groups hold the cart's own rows, so the new values stay there.
        for (const line of list) line.postage = 0
        list[0]!.postage = parcelFare(db, list, form.addr)
      }
      return done()
    },
    '/userOrder/addShopOrder': ({ form, db, platform, caller }) =>
      settledUnder(db, form.orderNo).every(line => caller.owns(accountNo(line)))
        ? placeOrders(form, platform)
        : refuse('购物车商品已发生变化，请刷新'),
  }),
} satisfies Area
