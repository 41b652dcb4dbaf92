/*
 * Decides whether a service or deposit may be ordered the way a form asks for it, and hands over
 * what a paid order gives. Both exported functions look up the order's sourceName in one table,
 * whose entries hold the checks and effects of each kind. serviceFault answers with a message, or
 * with an empty string when nothing stands in the way. giveService runs the effect, closes the
 * buyer's duplicate orders and then books the shares of others.
 */
import { accountNo, type Db, type World } from '../../platform'
import { agreementsIn } from '../account/agreements'
import { findInvestor } from '../certification/investors'
import { contactFault, jobSeekerContact } from '../chain/contacts'
import { envelopeFault, openEnvelope } from '../circles/envelopes'
import { findGoodsByNo } from '../mall/goods'
import { countSale } from '../mall/terms'
import { areFriends, notFriends } from '../messaging/friends'
import { buyerOf, closeOthers, paidOrder, type Order } from '../orders/order'
import { bookPoints } from '../points/entries'
import { findProject } from '../projects/projects'
import { bookShares } from '../purchase-supply/shares'
import { findAd } from '../recruitment/jobs'
import { depositOf } from '../wallet/deposits'
import { platformNo } from '../wallet/ledger'
import { findVip, giveMembership, prolong } from '../wallet/memberships'

type Form = Record<string, string>

interface Service {
  /** Why it can't be ordered like this; price and payee are the platform's. */
  fault(db: Db, form: Form): string
  /** Whether each pays for it once; packages of contacts name no record. */
  isOnce?(sourceNo: unknown): boolean
  /** What a paid order gives. */
  give?(platform: World, order: Order): void
}

/** What one contact of a project or an investor costs. */
const contactPrice = 0.1
const pointsPerYuan = 100
const topUps = [10, 20, 30, 50, 100]

const unlessSold = (isSold: boolean) => (isSold ? '' : '价格已发生变化，请刷新后重新下单')

function membership(kind: '1' | '2'): Service {
  return {
    // Without a match sold?.price is undefined, which no Number() result equals, so the form is
    // refused before sold.payee is read.
    fault(db, form) {
      const sold = findVip(db, kind, form)
      return unlessSold(sold?.price === Number(form.price) && sold.payee === form.fromUserNo)
    },
    // Looked up again on payment; a membership that is gone by then gives nothing.
    give({ db, now }, order) {
      const sold = findVip(db, kind, order)
      if (!sold) return
      if (kind === '2') giveMembership({ db, now }, buyerOf(order), sold.type)
      else prolong(db, kind, buyerOf(order), now(), sold.time)
    },
  }
}

const isAtFixedPrice = ({ price, fromUserNo }: Form) => Number(price) === contactPrice && fromUserNo === platformNo

/** Nobody pays for a record that he couldn't read any more. */
const contact = (isThere: (db: Db, no: string) => boolean, isSold = isAtFixedPrice): Service => ({
  isOnce: Boolean,
  // The record is looked up before the price, so a deleted one is reported as deleted even if the
  // price is wrong as well.
  fault: (db, form) => (isThere(db, form.sourceNo ?? '') ? unlessSold(isSold(form)) : '该信息已被删除'),
})

/** Paid once; its price is that of the agreement. */
const deposit: Service = {
  // Unlike Boolean this also holds for an order that names no record, so paying one deposit closes
  // the buyer's waiting ones there, too.
  isOnce: () => true,
  fault(db, { price, goodsNo, fromUserNo, ...form }) {
    if (depositOf(db, accountNo(form))) return '保证金已缴纳'
    const agreement = agreementsIn(db, 'appUsr005').find(({ id }) => String(id) === goodsNo)
    return unlessSold(agreement?.price === Number(price) && fromUserNo === platformNo)
  },
}

const services: Record<string, Service> = {
  usrShopGoods: {
    fault: () => '',
    give({ db }, order) {
      const goods = findGoodsByNo(db, order.goodsNo)
      if (goods) countSale(goods, order.qty)
    },
  },
  usrRedEnvelope: {
    fault: envelopeFault,
    // Fields outside the declared ones are unknown to the type of Order, hence String().
    give: (platform, order) => openEnvelope(platform, String(order.sourceNo), buyerOf(order), Number(order.amt)),
  },
  usrTransfer: {
    fault: (db, { companyNo, usrNo = '', sourceNo = '' }) =>
      areFriends(db, companyNo || usrNo, sourceNo) ? '' : notFriends,
  },
  usrCompanyMoney: deposit,
  usrCraftsmanMoney: deposit,
  usrVipType: membership('2'),
  usrVipTypePlatform: membership('1'),
  userProject: contact((db, no) => findProject(db, no) !== undefined),
  investment: contact((db, no) => findInvestor(db, no) !== undefined),
  userPurchaseOrders: { isOnce: Boolean, fault: contactFault },
  usrCvDelivery: contact(
    (db, no) => Number(findAd(db, no)?.state) === 1,
    ({ price, goodsNo }) => Number(price) === jobSeekerContact.price && goodsNo === String(jobSeekerContact.id),
  ),
  usrIntegral: {
    // A price of "10" needs a txtQty of "1000"; "10" with "900" is refused, and so is "15", which
    // isn't among the top-ups.
    fault(_db, { price, txtQty, fromUserNo }) {
      const isOffered = topUps.includes(Number(price)) && Number(txtQty) === Number(price) * pointsPerYuan
      return unlessSold(isOffered && fromUserNo === platformNo)
    },
    // The order's qty is the txtQty that was checked above, so 10 yuan book 1000 points.
    give: ({ db, now }, order) => bookPoints(db, buyerOf(order), order.qty, '积分充值', now()),
  },
}

/**
 * An earlier payment is reported before the kind's own check runs. Where isOnce is Boolean, an
 * empty sourceNo skips the search for a paid order.
 */
export function serviceFault(db: Db, form: Form) {
  const { sourceName = '', sourceNo = '' } = form
  const service = services[sourceName]
  const isPaid = service?.isOnce?.(sourceNo) && paidOrder(db, accountNo(form), sourceName, sourceNo)
  return isPaid ? '已支付，无需重复支付' : (service?.fault(db, form) ?? '')
}

/**
 * The order's state must have left 0 before this call: closeOthers goes through all orders, this
 * one included, and would close it with those still waiting.
 */
export function giveService(platform: World, order: Order) {
  const service = services[order.sourceName]
  service?.give?.(platform, order)
  if (service?.isOnce?.(order.sourceNo))
    closeOthers(platform.db.orders, order, ({ sourceNo }) => sourceNo === order.sourceNo)
  // Called for every kind; bookShares itself returns early for those that bring nobody a share.
  bookShares(platform, order)
}
