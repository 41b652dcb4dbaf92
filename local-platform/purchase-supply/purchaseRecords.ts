/*
 * Shows the money moved by purchases and the contacts opened by packages. Amounts and statements
 * come from the shared wallet answers, with the source fixed to purchases. The message list has
 * two sides: a leader's shares from the ledger, or the unlocked contacts of an account, both
 * shaped as order rows. Removing a contact from that list only hides it.
 */
import type { PurchaseRecord } from '@/purchase-supply/memberCalls'
import type { LedgerRecord } from '@/wallet/calls'
import { accountNo, answering, done, page, refuse, type Area, type Db, type Platform, type Written } from '../platform'
import { unlocksOf, type Unlock } from '../records/chain/contacts'
import { keptDemand } from '../records/chain/demands'
import { publisherOf } from '../records/chain/publishers'
import { commissions, sumOfShares } from '../records/purchase-supply/shares'
import { ledger } from '../records/wallet/ledger'
import { answerPage, answerSums, movementRecord, type LedgerCall } from '../records/wallet/statements'
import { isWithin, periodAsked } from '../times'

const opened = 'userPurchaseOrdersSetMeal'

/** A contact that was opened by a package, also when the publisher has deleted the demand. */
function recordOfContact(db: Db, { id, demandId, time }: Unlock): Written<PurchaseRecord> {
  const { demand, isDeleted } = keptDemand(db, demandId)
  const { usrCompany, usrCraftsman } = publisherOf(db, demand.owner)
  const { purchaseImage, materialName, industryTypeName, createDate, state } = demand
  // orderId is the number of the unlock, which updateorderViewState gets back to find it again.
  // The amount is 0 because the package covers the contact, and deteleState is 'F' once the demand
  // is deleted.
  return {
    orderId: id,
    orderNo: id,
    orderType: 1,
    sourceName: opened,
    goodsName: materialName,
    amt: 0,
    orderDate: time,
    userPurchaseOrders: {
      id: demandId,
      purchaseImage,
      materialName,
      industryTypeName,
      createDate,
      state,
      deteleState: isDeleted ? 'F' : 'T',
    },
    usrCompanyAnnouncer: usrCompany,
    usrCraftsmanAnnouncer: usrCraftsman,
  }
}

interface IncomeForm {
  fromUserNo: string
  orderTime: string
  orderDate: string
}

/**
 * Overrides any sourceName that the form brings, so these calls can't be used to list other kinds
 * of orders. The given call stays unchanged, as both levels are copied.
 */
const asPurchases = <Given extends LedgerCall>(call: Given) => ({
  ...call,
  form: { ...call.form, sourceName: 'userPurchaseOrders' },
})
/**
 * The type depends on who reads: 2 if the money came from the reader himself, 1 if it came from
 * somebody else.
 */
const typed = (row: LedgerRecord, reader: string) => ({
  ...row,
  orderId: row.orderNo,
  orderType: row.fromUserNo === reader ? 2 : 1,
})

/** What an account has earned by the purchases of its team in a period. */
function sharesIn(platform: Platform, form: IncomeForm) {
  // Without a usable period nothing is counted, which gives an empty page or a sum of nothing and
  // no refusal.
  const period = periodAsked(form, platform.now())
  if (!period) return []
  return ledger(platform, 'userOrder').filter(
    ({ sourceName, payee, time }) =>
      sourceName === commissions.userPurchaseOrders && payee === form.fromUserNo && isWithin(period, time),
  )
}

/** Money that the purchases of others, and the own ones, have moved; and the contacts that were opened by packages. */
export const purchaseRecords = {
  calls: answering({
    '/userOrder/queryPurchaseAmount': call => answerSums(asPurchases(call), 'userOrder'),
    '/userOrder/queryPurchaseMyOrderForPage'(call) {
      const answer = answerPage(asPurchases(call), 'userOrder')
      // A refusal has no rows and is passed on as it is.
      if (!('rows' in answer)) return answer
      return { ...answer, rows: answer.rows.map(row => typed(row, call.form.fromUserNo)) }
    },
    '/userOrder/selectOrderAmt': ({ form, caller, platform }) =>
      caller.owns(form.fromUserNo) ? sumOfShares(sharesIn(platform, form)) : 0,
    '/userOrder/queryPurchaseMsgForPage'({ form, caller, db, platform }) {
      // The form may name the account in either way; whichever is used must belong to the caller.
      const no = form.fromUserNo || accountNo(form)
      if (!caller.owns(no)) return refuse('无权查看')
      // This source asks for the shares earned from a team; anything else falls through to the
      // opened contacts.
      if (form.sourceName === commissions.userPurchaseOrders) {
        const rows = sharesIn(platform, form).map(each => typed(movementRecord(db, each, true), no))
        return page(rows, form)
      }
      // Hidden contacts are left out before paging, so they don't count in the totals either.
      const shown = unlocksOf(db, no).filter(({ isHidden }) => !isHidden)
      const newest = shown.toSorted((one, other) => other.time - one.time)
      return page(
        newest.map(unlock => recordOfContact(db, unlock)),
        form,
      )
    },
    '/userOrder/updateorderViewState'({ form, caller, db }) {
      // Ids may arrive as numbers or as text; as text, 12 and '12' both find the same unlock.
      const ids = (JSON.parse(form.orderIdStr || '[]') as { orderId: string | number }[]).map(({ orderId }) =>
        String(orderId),
      )
      // One request may mix contacts opened by the person with those opened by his companies.
      const own = [caller.craftsmanId, ...caller.companies].flatMap(no => unlocksOf(db, no))
      const chosen = own.filter(({ id }) => ids.includes(id))
      // All or nothing: if one of three ids isn't the caller's, two are found, 2 < 3 holds and
      // none gets hidden.
      if (!chosen.length || chosen.length < ids.length) return refuse('删除失败')
      // The unlock itself stays in place, since only the list above looks at this mark.
      for (const unlock of chosen) unlock.isHidden = true
      return done()
    },
  }),
} satisfies Area
