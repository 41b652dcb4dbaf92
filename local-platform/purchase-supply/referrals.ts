/*
 * Shows leaders whom they have brought in, over two levels, and what they earned by it. Level 1
 * are those brought in by the leader, level 2 those brought in by level 1; people and companies
 * run through the same functions and differ in how a member is named. The teams are derived from
 * the parent numbers of the accounts, the amounts from the shares. A team may also be seen by the
 * leader's own parent, but income is shown to the leader alone.
 */
import type { FormOf } from '@/core/calls'
import { fmtDate } from '@/helpers/dates'
import { toYuan } from '@/helpers/money'
import { finds } from '../finds'
import { answering, done, page, refuse, type Area, type Call, type Db, type FieldsOf, type Platform } from '../platform'
import { findCompanies, findCompany, findPeople, nameOf } from '../records/account/accounts'
import { ordersOf } from '../records/orders/order'
import { commissions, parentOf, sharesOf, sumOfShares, type Level } from '../records/purchase-supply/shares'
import { runningVip, untilOf } from '../records/wallet/memberships'
import { accountIn, companyIn, personIn } from './members'

type TeamCall = Pick<Call<FieldsOf<FormOf<'/usrCompany/queryMyTeam'>>>, 'form' | 'db' | 'platform' | 'caller'>
type IncomeCall = Pick<
  Call<FieldsOf<FormOf<'/userOrder/queryCompanyFirstLevel'>>>,
  'form' | 'db' | 'platform' | 'caller'
>

/** Whom a leader, or any of several, has brought in; the newest first. */
const broughtInBy = (db: Db, ...leaders: string[]) =>
  (findCompany(db, leaders[0]!)
    ? findCompanies(db, ({ parentCompanyId }) => leaders.includes(parentCompanyId!)).map(({ companyId }) => companyId)
    : findPeople(db, ({ parentCraftsmanId }) => leaders.includes(parentCraftsmanId)).map(
        ({ craftsmanId }) => craftsmanId,
      )
  ).toReversed()

/** What is earned by memberships of the platform (1) and of the malls (2). */
const shareNames = { 1: commissions.usrVipTypePlatform, 2: commissions.usrVipType }

/** The type of a membership that still runs. */
function vipTypeOf({ db, now }: Platform, kind: keyof typeof shareNames, no: string) {
  if (kind === 2) return runningVip(db, no, now())?.vipTypeId
  // Written as a negation because an account without a membership has no entry: undefined > now is
  // false, so it ends here. Turned into <=, the test would let such an account through.
  if (!(untilOf(db, '1')[no]! > now())) return undefined
  // The last order in the list decides the type, so an account that bought twice shows its later
  // choice.
  return String(ordersOf(db, no, 'usrVipTypePlatform').at(-1)?.sourceNo)
}

/** A team is seen by its leader, and by whoever has brought him in: names, but nothing of what he earns. */
function answerTeam<Member>(
  { form, db, platform, caller }: TeamCall,
  level: Level,
  memberIn: (db: Db, no: string) => Member,
) {
  const leader = form.parentCompanyId || form.parentCraftsmanId
  const isOwn = caller.owns(leader)
  // Lets in the one above the leader as well; everybody else is refused.
  if (!isOwn && !caller.owns(parentOf(db, leader))) return refuse('无权查看')
  const kind = form.entityType === '1' ? 1 : 2

  const direct = broughtInBy(db, leader)
  // When level 1 is empty there are no leaders to compare with, so level 2 comes out empty too.
  const team = level === 1 ? direct : broughtInBy(db, ...direct)
  // Whoever looks from above gets no shares at all, so every amount below stays undefined for him.
  const shares = isOwn ? sharesOf(platform, leader, shareNames[kind]) : []
  // Filtered by name and cut to a page first; the costlier lookups then run for the visible rows
  // only.
  const answer = page(
    team.filter(no => finds(form.searchText, nameOf(db, no))),
    form,
  )
  return {
    ...answer,
    rows: answer.rows.map(no => {
      // A buyer's shares are also matched by level, so that an amount never lands in the list of
      // the other level.
      const own = shares.filter(share => share.buyerNo === no && share.level === level)
      const amount = own.length ? sumOfShares(own) : undefined
      // peopleNumber counts whom the member has brought in directly. The amount gets a different
      // name for each level, and the other name is left out.
      return {
        ...memberIn(db, no),
        vipTypeId: vipTypeOf(platform, kind, no),
        peopleNumber: broughtInBy(db, no).length,
        ...(level === 1 ? { firstProfitSharingAmt: amount } : { twoProfitSharingAmt: amount }),
      }
    }),
  }
}

/** What a leader has earned in a month, newest first; undefined when that isn't for the caller. */
function incomeOf({ form, platform, caller }: IncomeCall) {
  const leader = form.parentCompanyId || form.parentCraftsmanId
  // The month is asked for by its first day: '2024-05-01' is accepted, '2024-05-02' and '2024-05'
  // aren't.
  if (!caller.owns(leader) || !/^\d{4}-\d\d-01$/.test(form.orderTeamDate)) return undefined
  const month = form.orderTeamDate.slice(0, 7)
  // Compares the year and month of each share as text, '2024-05' in the example. Without a source
  // the memberships of the malls are taken.
  return sharesOf(platform, leader, form.sourceName || commissions.usrVipType).filter(
    ({ time }) => fmtDate(time).slice(0, 7) === month,
  )
}

function answerSum(call: IncomeCall, level: Level) {
  const shares = incomeOf(call)?.filter(share => share.level === level)
  // Only undefined means refused; an empty list is truthy and goes on to the next line.
  if (!shares) return refuse('无权查看')
  // A month without earnings gives null, which the reader can tell from a sum.
  const amt = shares.length ? sumOfShares(shares) : null
  return done({ data: { amt } })
}

function answerIncome(call: IncomeCall & { form: { page: string } }) {
  // Not narrowed by level, so one page mixes the shares of both.
  const shares = incomeOf(call)
  if (!shares) return refuse('无权查看')
  const answer = page(shares, call.form)
  return {
    ...answer,
    rows: answer.rows.map(({ no, buyerNo, earned, time }) => ({
      orderNo: no,
      sourceName: call.form.sourceName,
      amt: toYuan(earned),
      orderDate: time,
      ...accountIn(call.db, buyerNo),
    })),
  }
}

/** Who has brought in whom, and what each of them has earned by it. */
export const referrals = {
  calls: answering({
    '/usrCraftsman/queryMyTeam': call => answerTeam(call, 1, personIn),
    '/usrCraftsman/queryLevelTwoMyteam': call => answerTeam(call, 2, personIn),
    '/usrCompany/queryMyTeam': call => answerTeam(call, 1, companyIn),
    '/usrCompany/queryLevelTwoMyteam': call => answerTeam(call, 2, companyIn),
    '/userOrder/queryMyTeamFirstLevel': call => answerSum(call, 1),
    '/userOrder/queryMyTeamTwoLevel': call => answerSum(call, 2),
    '/userOrder/queryMyTeamPage': answerIncome,
    '/userOrder/queryCompanyFirstLevel': call => answerSum(call, 1),
    '/userOrder/queryCompanyTwoLevel': call => answerSum(call, 2),
    '/userOrder/queryCompanyPage': answerIncome,
  }),
} satisfies Area
