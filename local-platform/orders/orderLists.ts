/*
 * Answers lists, details and counts of orders for buyers, shops and pick-up points. The list call
 * checks the caller's right, selects matching lines, and ordersAnswer turns these into pages of
 * whole orders, each line joined with its records. The one thing written here is
 * factoryOrdersSeen: opening the factory-direct list sets it, and queryOrderStateNum counts the
 * orders that came later.
 */
import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Db, type Platform } from '../platform'
import { accountOf, nameOf } from '../records/account/accounts'
import { findGoodsByNo, isGivenIn, sellerOf } from '../records/mall/goods'
import { latestCase } from '../records/orders/cases'
import { buyerOf, factoryDirect, hasEnded, isParty, keepsPoint, linesOf, type Order } from '../records/orders/order'
import { shopOf } from '../records/shop/shops'
import { invoiceOf } from './invoices'

declare module '../platform' {
  interface Db {
    /** When a shop last looked at its factory-direct orders. */
    factoryOrdersSeen: Record<string, number>
  }
}

/** A line with the records that its readers find in it; its after-sale case is the latest one unless another is meant. */
export function withRecords(db: Db, line: Order, sale = latestCase(db, line)) {
  // The result is a new object, so the joined fields never get into the stored line. Without an
  // after-sale case the spread adds nothing and the case fields are absent.
  return {
    ...line,
    remark: line.remark || undefined,
    usrShopGoods: findGoodsByNo(db, line.goodsNo),
    usrShop: shopOf(db, line.fromUserNo),
    sysInvoice: invoiceOf(db, line.orderNo),
    ...(sale && {
      orderSalesNo: sale.orderSalesNo,
      orderState: sale.orderState,
      userOrderState: sale.orderState,
      finallyState: sale.finallyState,
      orderSaleState: sale.orderSaleState,
      sysOrderSales: sale,
    }),
  }
}

/** Orders by their numbers, in this order; ten a page. */
function ordersAnswer(db: Db, lines: Order[], form: Record<string, string>) {
  // Paging runs over order numbers, not lines, so no order is split between pages. A Set keeps the
  // first occurrence: lines of orders A, B, A give A, B in the order of the sorted lines.
  const { rows, records } = page([...new Set(lines.map(({ orderNo }) => orderNo))], form)
  // All lines of an order are fetched again, so an order found through one matching line is shown
  // complete.
  const orders = rows.map(orderNo => [orderNo, linesOf(db, orderNo).map(line => withRecords(db, line))] as const)
  const resList: [Record<string, ReturnType<typeof withRecords>[]>] = [Object.fromEntries(orders)]
  return done({ resList, records })
}

function listOrders({ db, now }: Platform, form: Record<string, string>) {
  const buyer = accountNo(form)
  const isShop = Boolean(form.fromUserNo)
  const isPersonal = form.shopType === '0' && form.isType === '0'
  // Lines in state 35 were deleted by their buyer and are left out for the shop as well. An empty
  // filter in the form matches everything.
  return db.orders
    .filter(line => {
      // A shop doesn't see lines that have ended; the buyer still finds them among his own.
      const isSide = isShop ? line.fromUserNo === form.fromUserNo && !hasEnded(line, now()) : buyerOf(line) === buyer
      // Orders of the malls of points and gifts stand among those of the personal stores.
      const isPlace = isPersonal ? (line.shopType === '0' || isGivenIn(line.shopType)) && line.isType === '0' : true
      // For personal stores the exact comparison of these two is dropped, because it would throw
      // out the points and gift lines that isPlace has just let in.
      const names = isPersonal ? [] : ['shopType', 'isType']
      return (
        isSide &&
        isPlace &&
        line.sourceName === 'usrShopGoods' &&
        line.state !== 35 &&
        // What was given can't be appraised.
        (!form.commentState || (line.commentState === form.commentState && !isGivenIn(line.shopType))) &&
        finds(
          form.searchText,
          line.goodsName,
          line.orderNo,
          ...(isShop ? [nameOf(db, buyerOf(line)), line.address] : []),
        ) &&
        [...names, 'state', 'saleType', 'postMode'].every(name => !form[name] || String(line[name]) === form[name])
      )
    })
    .toSorted((one, other) => other.orderDate - one.orderDate)
}

/** The parcels of a pick-up point, whichever mall they come from; those that moved last come first. */
function listParcels(db: Db, form: Record<string, string>) {
  // The latest step reached counts: handing out before storing before sending. A line with none of
  // these dates gets 0 and comes last.
  const timeOf = (line: Order) => line.pickupDate ?? line.warehousingDate ?? line.shipmentsDate ?? 0
  // The search looks at the second part of "name,phone,address", so a few digits of the phone are
  // enough. Every address of a point's lines has to have that part.
  return db.orders
    .filter(
      line =>
        line.shopPointNo === form.shopPointNo &&
        String(line.state) === form.state &&
        (!form.searchText || line.address.split(',')[1]!.includes(form.searchText)),
    )
    .toSorted((one, other) => timeOf(other) - timeOf(one))
}

/** What buyers, shops and pick-up points see of their orders. */
export const orderLists = {
  calls: answering({
    '/userOrder/queryOneOrder': ({ form, db, caller }) =>
      done({
        data: db.orders.find(line => line.payOrderNo === form.orderNo && caller.owns(buyerOf(line))) ?? null,
      }),
    '/userOrder/queryCurrentTime': ({ platform }) => platform.now(),
    '/userOrder/queryShopGoods'({ form, db }) {
      const goods = findGoodsByNo(db, form.goodsNo)
      if (!goods) return refuse('商品不存在')
      return done({ data: accountOf(db, sellerOf(goods)).record })
    },
    '/userOrder/queryDetails'({ form, db, caller }) {
      // Lines that don't concern the caller are dropped instead of refused, so a stranger gets an
      // empty list and no data.
      const listData = linesOf(db, form.orderNo)
        .filter(line => isParty({ db, caller }, line))
        .map(line => withRecords(db, line))
      const [first] = listData
      const data = first && {
        postMode: first.postMode,
        shopPointNo: first.shopPointNo,
        usrShop: first.usrShop,
        orderSaleState: first.orderSaleState,
      }
      return done({ listData, data })
    },
    '/userOrder/queryPurchaserOrderList'({ form, db, platform, caller }) {
      const { shopPointNo, fromUserNo } = form
      // A point number takes precedence; otherwise the caller has to own the shop, or the buying
      // account when no shop is named.
      const isOwn = shopPointNo ? keepsPoint({ db, caller }, shopPointNo) : caller.owns(fromUserNo || accountNo(form))
      if (!isOwn) return refuse('没有权限')
      // This stands after the check of rights, so that only the shop itself can reset its count of
      // new orders.
      if (fromUserNo && form.saleType === factoryDirect) db.factoryOrdersSeen[fromUserNo] = platform.now()
      return ordersAnswer(db, shopPointNo ? listParcels(db, form) : listOrders(platform, form), form)
    },
    '/userOrder/queryOrderStateNum'({ form, db, platform }) {
      // Unlike in the lists, all three fields have to match; one missing from the form is no
      // wildcard here.
      const lines = db.orders.filter(
        line =>
          (['fromUserNo', 'saleType', 'sourceName'] as const).every(name => line[name] === form[name]) &&
          !hasEnded(line, platform.now()),
      )
      const numbers = new Set(lines.map(({ orderNo }) => orderNo))
      // Orders are counted, not lines: two lines of one order in state 5 make 1. An order with
      // lines in different states counts under each of them.
      const count = (state: number) =>
        new Set(lines.filter(line => line.state === state).map(({ orderNo }) => orderNo)).size
      // After-sale cases that wait for their first answer.
      const countCases = (...states: number[]) =>
        db.sales.filter(({ finallyState, orderNo }) => states.includes(finallyState) && numbers.has(orderNo)).length
      // Each number stands for one state of lines or cases, except returns, which wait for the
      // shop in two, 20 and 40.
      const data = {
        paymentNum: count(0),
        deliveredNum: count(5),
        receiptNum: count(10),
        refundNum: countCases(5),
        returnNum: countCases(20, 40),
        exchangeNum: countCases(50),
      }
      if (form.saleType !== factoryDirect) return done({ data })
      // A shop that never opened the list has 0 here, so all its unpaid factory-direct orders
      // count as new.
      const seen = db.factoryOrdersSeen[form.fromUserNo] ?? 0
      const fresh = lines.filter(({ state, orderDate }) => state === 0 && orderDate > seen)
      return done({ data: { factoryNum: new Set(fresh.map(({ orderNo }) => orderNo)).size } })
    },
  }),
} satisfies Area
