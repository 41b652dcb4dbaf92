/*
 * Places orders that are paid for with points or with the gift of a membership. The exported
 * exchange first makes sure that the caller owns the account, then takes one of three paths: a
 * gift, a membership or goods for points. Each path makes its checks before its first write,
 * because nothing here is rolled back. After that it adds the order and books the points or the
 * gift used.
 */
import { countOf, readSpecRows } from '@/mall/formats'
import { accountNo, done, refuse, type Caller, type Db, type Platform } from '../platform'
import { findGoodsByNo, giftsMall, goodsIn, pointsMall, sellerOf, type Goods } from '../records/mall/goods'
import { tellSellers, type Order } from '../records/orders/order'
import { bookPoints, pointsOf } from '../records/points/entries'
import { fareOf } from '../records/shop/freight'
import { findVip, giveMembership, runningVip } from '../records/wallet/memberships'
import { addOrder, placeOf, sell, type PurchaseForm } from './purchases'

interface Exchange {
  form: PurchaseForm
  platform: Platform
  /** Who gets it. */
  no: string
}

/**
 * A company number wins over a user number, so an order has one owner: companyNo "C1" with usrNo
 * "U1" is stored as "C1" and "".
 */
const ownerFields = ({ companyNo, usrNo }: PurchaseForm) => ({ companyNo, usrNo: companyNo ? '' : usrNo })

/** What is wrong with a goods for whoever wants it. */
function faultOf(goods: Goods | undefined, mallType: string, { form, no }: Exchange) {
  // Missing goods fail here too, since undefined differs from every mall type; the lines below
  // rely on goods being there.
  if (goods?.mallType !== mallType || goods.state !== 5) return '商品已下架'
  if (sellerOf(goods) === no) return '兑换失败，不能兑换自己的商品'
  const row = readSpecRows(goods.specType).find(({ title }) => title === form.goodsSpesc)
  // The quantity is compared as text and has to be "1", because the callers sell exactly one piece
  // whatever the form says.
  if (!row || form.txtQty !== '1') return '商品规格已失效'
  if (countOf(row.stock) < 1) return '库存不足'
  return form.address ? '' : '请选择收货地址'
}

/**
 * Spread last into a purchase, this replaces the unpaid state 0 that addOrder sets by default.
 */
const paidNow = (now: number) => ({ state: 5, payDate: now, orderDate: now })

/** Goods for points; what they cost besides is still to be paid. */
function exchangeGoods(exchange: Exchange) {
  const { form, platform, no } = exchange
  const { db } = platform
  const now = platform.now()
  const goods = findGoodsByNo(db, form.goodsNo)
  const fault = faultOf(goods, pointsMall, exchange)
  if (fault) return refuse(fault)
  const integralQty = Number(goods!.integralQty)
  if (pointsOf(db, no) < integralQty) return refuse('积分不足')
  // An empty or unreadable price counts as 0, which makes the goods payable with points alone.
  const cash = Number(goods!.price) || 0
  const { fare, reason } = fareOf(db, goods!, 1, placeOf(form.address), cash)
  // Freight matters only when there is cash to pay. Without cash, postage is 0 and a reason
  // against delivery is ignored.
  if (cash && reason) return refuse('商品不支持配送当前所选地址')

  // With a cash part, say 300 points and 9.9, the order stays in state 0 until that is paid. With
  // points alone it is stored as paid at once.
  const order = sell(db, now, {
    goods: goods!,
    goodsSpesc: form.goodsSpesc,
    qty: 1,
    price: String(cash),
    isShop: '5',
    shopType: pointsMall,
    ...ownerFields(form),
    address: form.address,
    remark: form.remark,
    integralQty,
    postage: cash ? fare : 0,
    ...(!cash && paidNow(now)),
  })
  // The points go now, even while cash is still owed. The line keeps integralQty so that putBack
  // can return them if the order is closed unpaid.
  bookPoints(db, no, -integralQty, `兑换 ${goods!.goodsName}`, now)
  if (!cash) tellSellers(platform, order.payOrderNo)
  return done({ msg: order.orderNo })
}

/** An order of a membership has it in place of goods. */
export function addMembershipOrder(db: Db, now: number, vipTypeId: string, fields: Partial<Order>) {
  // The type has to exist, as nothing here handles a missing one; exchangeMembership looks it up
  // before it calls.
  const type = findVip(db, '2', { sourceNo: vipTypeId })!.type
  // addOrder is used instead of sell, so no stock is taken and no payment deadline is kept. The
  // first goods of the points mall only fill the required field, so that mall must not be empty.
  const order = addOrder(db, now, {
    goods: goodsIn(db, pointsMall)[0]!,
    goodsSpesc: '标准规格',
    qty: 1,
    price: '0',
    isShop: '5',
    shopType: pointsMall,
    state: 20,
    payDate: now,
    integralQty: type.integralQty,
    usrVipType: { integralImage: type.integralImage, vipTypeName: type.vipTypeName },
    ...fields,
  })
  // This has to follow addOrder, which sets the goods fields after the passed ones. The stored
  // order itself is changed, not a copy.
  return Object.assign(order, { goodsNo: '', goodsName: '', goodsImage: '', isType: '0', sourceNo: vipTypeId })
}

function exchangeMembership({ form, platform, no }: Exchange) {
  const { db } = platform
  const type = findVip(db, '2', form)?.type
  // A type that costs no points can't be had this way: 0 is refused like a missing type.
  if (!type?.integralQty) return refuse('会员类型有误')
  if (pointsOf(db, no) < type.integralQty) return refuse('积分不足')
  const order = addMembershipOrder(db, platform.now(), form.sourceNo, {
    ...ownerFields(form),
    remark: form.remark,
  })
  bookPoints(db, no, -type.integralQty, `兑换 ${type.vipTypeName}`, platform.now())
  giveMembership(platform, no, type)
  return done({ msg: order.orderNo })
}

/** Each membership brings one gift. */
function claimGift(exchange: Exchange) {
  const { form, platform, no } = exchange
  const { db } = platform
  const now = platform.now()
  const gift = runningVip(db, no, now)
  if (!gift) return refuse('你尚未开通会员无法兑换')
  if (!gift.due) return refuse('你已领取过，无法再次领取')
  const goods = findGoodsByNo(db, form.goodsNo)
  const fault = faultOf(goods, giftsMall, exchange)
  if (fault) return refuse(fault)
  const order = sell(db, now, {
    goods: goods!,
    goodsSpesc: form.goodsSpesc,
    qty: 1,
    price: '0',
    isShop: '5',
    shopType: giftsMall,
    ...ownerFields(form),
    address: form.address,
    remark: form.remark,
    ...paidNow(now),
  })
  // Counted down only after all checks have passed, so a refused claim doesn't use up the gift.
  gift.due--
  tellSellers(platform, order.payOrderNo)
  return done({ msg: order.orderNo })
}

/** An order of the malls of points and gifts. */
export function exchange(form: PurchaseForm, platform: Platform, caller: Caller) {
  const no = accountNo(form)
  if (!caller.owns(no)) return refuse('请先登录')
  if (form.shopType === giftsMall) return claimGift({ form, platform, no })
  return form.sourceNo ? exchangeMembership({ form, platform, no }) : exchangeGoods({ form, platform, no })
}
