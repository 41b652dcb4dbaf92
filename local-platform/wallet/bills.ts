/*
 * Answers the statements of two ledgers, the general one and that of courses, through the same
 * functions with the ledger's name as a parameter. It also tells whether something has been paid
 * for, which it looks up among the orders.
 */
import { accountNo, answering, done, refuse, type Area } from '../platform'
import { paidOrder } from '../records/orders/order'
import { ledger, type LedgerName } from '../records/wallet/ledger'
import { answerPage, answerSums, balancesAfter, movementRecord, type LedgerCall } from '../records/wallet/statements'

function answerDetail({ form, db, platform, caller }: LedgerCall, name: LedgerName) {
  const { orderNo, transactionType } = form as { orderNo: string; transactionType: string }
  const movement = ledger(platform, name).find(({ no }) => no === orderNo)
  const isCourse = name === 'usrCollegeOrder'
  // Without a transactionType, a course movement takes '1' if the caller owns the payee and '0' if
  // not. In the other ledger the type stays empty and is refused below.
  const type = transactionType || (isCourse && movement ? String(Number(caller.owns(movement.payee))) : '')
  // Only somebody listed in the movement's readers may see it; others get the same answer as for
  // an unknown number.
  const isParty = movement?.readers.some(no => caller.owns(no))
  if (!movement || !isParty || !['0', '1'].includes(type)) return refuse('账单不存在')
  // The statement of courses doesn't name a side: it gets that of the payer, with the teacher as the shop.
  const record = movementRecord(db, movement, !transactionType || type === '1')
  if (!isCourse) return done({ data: record })
  const balances = balancesAfter(platform, movement)
  const { fromUsrBalance, usrBalance: usrAmt } = balances
  // For type '1' companyAmt is the payer's balance; for '0' it repeats usrAmt.
  return done({ data: { ...record, ...balances, usrAmt, companyAmt: type === '1' ? fromUsrBalance : usrAmt } })
}

/** Reads the two ledgers: courses have one of their own. */
export const bills = {
  calls: answering({
    '/userOrder/infoMonthUsrOrder': call => answerSums(call, 'userOrder'),
    '/userOrder/queryUserBalanceList': call => answerPage(call, 'userOrder'),
    '/userOrder/queryOrderDetails': call => answerDetail(call, 'userOrder'),

    '/userOrder/queryToPay': ({ form, db }) =>
      done({ data: paidOrder(db, accountNo(form), form.sourceName, form.sourceNo) ?? null }),
    '/sysVipPackageItem/selectJobWantedDetails': ({ form, db }) =>
      paidOrder(db, accountNo(form), 'usrCvDelivery', form.entityId) ? done() : refuse('尚未购买'),

    '/usrCollegeOrder/infoMonthUsrOrder': call => answerSums(call, 'usrCollegeOrder'),
    '/usrCollegeOrder/queryUserBalanceList': call => answerPage(call, 'usrCollegeOrder'),
    '/usrCollegeOrder/queryOrderDetails': call => answerDetail(call, 'usrCollegeOrder'),
  }),
} satisfies Area
