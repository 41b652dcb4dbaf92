/*
 * Answers what an account sees of the ledger: sums, and pages of single movements. Both answers
 * first run fault, then movementsFor, which narrows the ledger to the viewer, the period and the
 * kind asked for. The form has two modes: a pay type of 4 asks for a range of days and looks at
 * balance changes, anything else asks for one month of a kind of bill. Amounts stay in thousandths
 * until they are written into an answer as yuan.
 */
import { fmtDate } from '@/helpers/dates'
import { toYuan } from '@/helpers/money'
import type { LedgerDetail, LedgerFilter, LedgerSums } from '@/wallet/calls'
import { accountNo, done, page, refuse, type Call, type Db, type FieldsOf, type Platform } from '../../platform'
import { findCompany, findPerson, nameOf } from '../account/accounts'
import { isGivenIn } from '../mall/goods'
import { buyerOf, type Order } from '../orders/order'
import { commissions } from '../purchase-supply/shares'
import { shopOf } from '../shop/shops'
import { effectOn, isCourse, ledger, platformNo, type LedgerName, type Movement } from './ledger'

interface Query extends FieldsOf<LedgerFilter> {
  companyNo: string
  userNo: string
  orderDate: string
  startDate: string
  endDate: string
  payType: string
  fromUsrNo?: string
}

export type LedgerCall = Pick<Call, 'db' | 'platform' | 'caller'> & { form: object }

const mallsWithBills = ['8', '23']

/** Where goods were bought: in a mall with bills of its own, else from companies or from persons. */
function isPlace({ shopType, isType }: Order, form: Query) {
  // As among the orders, the malls of points and gifts stand with the personal stores.
  const place = isGivenIn(shopType) ? '0' : shopType
  // Place 0 is shared by several kinds of stores, so there isType has to match as well. Without a
  // shopType, a company sees all its purchases, while a person sees those with isType 1 outside
  // the malls that have bills of their own.
  if (form.shopType) return place === form.shopType && (place !== '0' || isType === form.isType)
  return form.companyNo !== '' || (isType === '1' && !mallsWithBills.includes(shopType))
}

/**
 * Tests whether a movement belongs under the kind of bill asked for. The viewer's own sales come
 * under usrShopGoodsStore and his purchases under usrShopGoods, though both have the same
 * sourceName in the ledger.
 */
function isKind({ sourceName, order, payee }: Movement, form: Query) {
  const asked = form.sourceName
  if (asked === 'usrShopGoodsStore') return sourceName === 'usrShopGoods' && payee === accountNo(form)
  // A commission is listed with the kind that it was earned on, so this has to come before the
  // plain comparison of names. A kind without a commission gives undefined here and matches
  // nothing.
  if (sourceName === commissions[asked as keyof typeof commissions]) return true
  if (asked !== 'usrShopGoods') return sourceName === asked
  if (sourceName !== asked && sourceName !== 'usrShopGoodsRefund') return false
  // Sales to others are left out, as they have their own kind; refunds stay for both sides, and
  // all must still fit the place.
  return (sourceName !== asked || payee !== accountNo(form)) && isPlace(order as Order, form)
}

const isDay = (text: string) => /^\d{4}-\d\d-\d\d$/.test(text)
/**
 * In this mode the kind of bill isn't looked at, and only movements that changed the viewer's
 * balance count.
 */
const isRange = ({ payType }: Query) => payType === '4'

/**
 * Gives the reason for a refusal, or an empty string when the form can be answered. The account
 * must exist and belong to the caller before its dates are looked at.
 */
function fault({ db, caller }: LedgerCall, form: Query, name: LedgerName) {
  const isKnown = form.companyNo ? findCompany(db, form.companyNo) : findPerson(db, form.userNo)
  if (!isKnown) return '用户不存在'
  if (!caller.owns(accountNo(form))) return '没有权限'
  // Either day may be left out, which leaves that end of the range open.
  if (isRange(form)) return [form.startDate, form.endDate].every(text => !text || isDay(text)) ? '' : '日期有误'
  // A month is named by its first day: 2024-05-01 asks for all of May, since movementsFor compares
  // only the first seven characters.
  if (!/^\d{4}-\d\d-01$/.test(form.orderDate)) return '月份有误'
  return name === 'userOrder' && !form.sourceName ? '账单类型有误' : ''
}

/** What an account finds in a ledger for a period. */
function movementsFor(world: Platform, form: Query, name: LedgerName) {
  const viewer = accountNo(form)
  return ledger(world, name).filter(each => {
    if (!each.readers.includes(viewer)) return false
    const day = fmtDate(each.time)
    if (isRange(form)) return (!form.startDate || day >= form.startDate) && (!form.endDate || day <= form.endDate)
    return day.slice(0, 7) === form.orderDate.slice(0, 7) && (name === 'usrCollegeOrder' || isKind(each, form))
  })
}

function sumsFor(world: Platform, form: Query, name: LedgerName): LedgerSums {
  const viewer = accountNo(form)
  // A statement of courses tells what was paid, fees included.
  const isStatement = isRange(form) && Boolean(form.fromUsrNo)
  // A sale of 100 yuan has 100000 paid, a fee of 2000 and 98000 earned. The buyer's payOutNum gets
  // 100; the seller's 98 stand in stayIncomeNum until the sale is settled, then in incomeNum.
  const sums = { incomeNum: 0, stayIncomeNum: 0, payOutNum: 0 }
  for (const { payer, payee, paid, earned, isSettled, isGiven, isTaken } of movementsFor(world, form, name)) {
    // Unsettled income is kept apart in both modes. Settled income that didn't go into the balance
    // still counts for a month, but not for a range.
    if (payee === viewer && !isSettled) sums.stayIncomeNum += earned
    else if (payee === viewer && (isGiven || !isRange(form))) sums.incomeNum += isStatement ? paid : earned
    // Tested apart from the income, so a payment made outside the balance shows in a month's bills
    // and is missing from a range.
    if (payer === viewer && (isTaken || !isRange(form))) sums.payOutNum += paid
  }
  return {
    incomeNum: toYuan(sums.incomeNum),
    stayIncomeNum: toYuan(sums.stayIncomeNum),
    payOutNum: toYuan(sums.payOutNum),
  }
}

/** A movement as it is sent to one of its two sides. */
export function movementRecord(db: Db, movement: Movement, isIncome: boolean): LedgerDetail {
  const { no, order, sourceName, payer, payee, time, state } = movement
  const other = isIncome ? payer : payee
  const company = findCompany(db, other)
  const person = findPerson(db, other)
  // A transfer that was sent back is paid by the platform and keeps the name it has in the ledger.
  const isBetweenFriends = sourceName === 'usrTransfer' && other !== platformNo
  const name = isBetweenFriends ? `转账-${nameOf(db, other)}` : movement.name
  const { payOrderNo, payType } = order
  // Money that comes back does so on a day of its own.
  const { orderDate, payDate } = payer === buyerOf(order) ? order : { orderDate: time, payDate: time }
  return {
    orderNo: no,
    payOrderNo,
    sourceName,
    state,
    payType,
    orderDate,
    payDate,
    userNo: payer,
    ...(isCourse(order)
      ? { collegeName: name, fromUsrNo: payee, fromUsrType: order.fromUsrType, shopName: nameOf(db, payee) }
      : {
          goodsName: name,
          fromUserNo: payee,
          price: order.price,
          shopType: order.shopType,
          shopName: shopOf(db, order.fromUserNo)?.shopName,
          colseDate: order.receivingDate ?? time,
          refundDate: time,
        }),
    amt: toYuan(movement.paid),
    colseAmt: toYuan(movement.earned),
    feeAmt: toYuan(movement.fee),
    usrCompany: company && { companyNameCn: company.companyNameCn },
    usrCraftsman: person && { usrName: person.usrName },
  }
}

/** What both sides had after a course was paid. */
export function balancesAfter(world: Platform, { payer, payee, time }: Movement) {
  // The balances aren't stored, so both ledgers are summed again up to this movement, which is
  // itself included along with others of the same moment.
  const before = [...ledger(world, 'userOrder'), ...ledger(world, 'usrCollegeOrder')].filter(each => each.time <= time)
  const balanceOf = (no: string) => toYuan(before.reduce((sum, each) => sum + effectOn(no, each), 0))
  return { fromUsrBalance: balanceOf(payee), usrBalance: balanceOf(payer) }
}

export function answerSums(call: LedgerCall, name: LedgerName) {
  const { form, platform } = call
  const reason = fault(call, form as Query, name)
  return reason ? refuse(reason) : done({ data: sumsFor(platform, form as Query, name) })
}

export function answerPage(call: LedgerCall, name: LedgerName) {
  const { db, platform } = call
  const query = call.form as Query & { page: string }
  const reason = fault(call, query, name)
  if (reason) return refuse(reason)
  const viewer = accountNo(query)
  // A range drops rows that left the viewer's balance as it was, and inOrOut, whatever its value,
  // keeps only income.
  const rows = movementsFor(platform, query, name)
    .filter(each => !isRange(query) || effectOn(viewer, each) !== 0)
    .filter(({ payee }) => !query.inOrOut || payee === viewer)
  // Records are made after paging, so that balancesAfter, which builds both ledgers anew, runs
  // just for the rows of one page.
  const answer = page(rows, query)
  return {
    ...answer,
    rows: answer.rows.map(each => ({
      ...movementRecord(db, each, each.payee === viewer),
      ...(name === 'usrCollegeOrder' && balancesAfter(platform, each)),
    })),
  }
}
