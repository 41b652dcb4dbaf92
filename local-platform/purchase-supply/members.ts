/*
 * Answers what a purchase team and its members see: their own standing, their application as
 * salesman, the leader's list of members and the menu. Teams and applications are both rows of
 * db.memberships; an application has noLeader in the place of a leader. It starts in state 1, and
 * reviewSalesmen moves it to 2 when accepted or to 3 when refused, after which it may be sent
 * again. Earnings are derived from the shares at each request and aren't stored here.
 */
import { checkMobile, verifyEmail } from '@/helpers/validators'
import { finds } from '../finds'
import { accountNo, answering, done, page, refuse, type Area, type Call, type Db, type Platform } from '../platform'
import { findCompany, findPerson, hasAccount } from '../records/account/accounts'
import { isCertified } from '../records/certification/certificates'
import { runningPackages } from '../records/chain/contacts'
import { demandsOf } from '../records/chain/demands'
import { ordersOf } from '../records/orders/order'
import { commissions, sharesOf, sumOfShares } from '../records/purchase-supply/shares'
import { addMembership, applicationOf, leaderOf, membersOf, noLeader } from '../records/purchase-supply/team'
import { dayOf } from '../times'

/**
 * Picks the few fields that others may see. The number must belong to an existing person, or the
 * destructuring throws.
 */
export function personIn(db: Db, no: string) {
  const { craftsmanId, usrName, headImg } = findPerson(db, no)!
  return { craftsmanId, usrName, headImg }
}
export function companyIn(db: Db, no: string) {
  const { companyId, companyNameCn, companyLogo } = findCompany(db, no)!
  return { companyId, companyNameCn, companyLogo }
}
/** Somebody in a team, as its lists name him. */
export const accountIn = (db: Db, no: string) =>
  findCompany(db, no) ? { usrCompany: companyIn(db, no) } : { usrCraftsman: personIn(db, no) }

/**
 * Works out the role from what exists: 1 for whoever has a team, 2 for a member under a leader, 0
 * for somebody with demands or package contacts but no leader. Somebody with none of these gets
 * null.
 */
function memberRecord(platform: Platform, no: string) {
  // now is called apart from its platform below, so it mustn't depend on this.
  const { db, now } = platform
  const shares = sharesOf(platform, no, commissions.userPurchaseOrders)
  const { from } = dayOf(now())
  const team = membersOf(db, no)
  const leader = leaderOf(db, no)
  const record = {
    toDayIncome: sumOfShares(shares.filter(({ time }) => time >= from)).toFixed(2),
    frequency: runningPackages(platform, no).reduce((sum, { frequency }) => sum + frequency, 0),
  }
  // Comes before the look at the leader, so somebody who has both a team and a leader is shown as
  // leader. For him orderNum counts the shares he earned; for the others it counts their own
  // demands.
  if (team.length) return { ...record, roleType: 1, orderNum: shares.length, teamNum: team.length }
  const orderNum = demandsOf(db, no).length
  if (!leader) return orderNum || record.frequency ? { ...record, roleType: 0, orderNum } : null
  const companyNo = findCompany(db, leader) ? leader : ''
  return { ...record, roleType: 2, orderNum, companyNo, ...accountIn(db, leader) }
}

/** Decides on applications as salesman; with a cause it refuses them. */
export function reviewSalesmen({ form, db }: Call) {
  // Only applications that still wait are touched, so a decision can't be overturned by a second
  // run. Without ownerNo all waiting ones are decided at once.
  const waiting = db.memberships.filter(
    ({ parentTypeId, state, memberNo }) =>
      parentTypeId === noLeader && state === 1 && (!form.ownerNo || form.ownerNo === memberNo),
  )
  for (const application of waiting) {
    Object.assign(application, form.cause ? { state: 3, refuseReason: form.cause } : { state: 2 })
  }
  // The list was fixed before the states changed, so this is the number of applications decided
  // just now.
  return waiting.length
}

/**
 * Each entry is a name, a target and a picture; 'receipt' becomes menu-receipt.svg.
 */
const menu = [
  ['采购团队', 'pAndSMyTeamList', 'users-group'],
  ['我的收益', 'pAndSMyIncomeList', 'chart-line'],
  ['账单列表', 'pAndSMyBillList', 'receipt'],
  ['采购记录', 'pAndSMyPurchaseList', 'clipboard-list'],
  ['申请业务员', 'pAndSEmployeesRules', 'id-badge-2'],
  ['套餐余量', '', 'package'],
].map(([menuName = '', url = '', picture]) => ({ menuName, url, menuImage: `menu-${picture}.svg` }))

/** The purchase teams, their members and salesmen. */
export const purchaseMembers = {
  calls: answering({
    '/sysMember/selectSysMember'({ form, caller, platform }) {
      const no = accountNo(form)
      return caller.owns(no) ? done({ data: memberRecord(platform, no) }) : refuse('无权查看')
    },
    '/sysMember/selectSysMemberOne'({ form, caller, db }) {
      const no = accountNo(form)
      return caller.owns(no) ? done({ data: applicationOf(db, no) ?? null }) : refuse('无权查看')
    },
    '/sysMember/insert'({ form, caller, db, platform }) {
      const { companyNo, realName, companyName, mailboxNumber, phoneNumber, advantage } = form
      const no = accountNo(form)
      if (!caller.owns(no) || !isCertified(db, no)) return refuse('请先通过认证')
      const known = applicationOf(db, no)
      // One that waits or has been accepted blocks another; only after a refusal, state 3, may he
      // apply again.
      if (known && known.state !== 3) return refuse('请勿重复申请')
      // An application for a company needs the company's name, one for a person a valid mailbox.
      // The mobile number is checked for both.
      const isComplete = realName && advantage && (companyNo ? companyName : verifyEmail(mailboxNumber))
      if (!isComplete || !checkMobile(phoneNumber)) return refuse('资料不完整')
      // refuseReason is named with undefined on purpose: Object.assign then wipes the reason of
      // the earlier refusal.
      const application = { state: 1, createDate: platform.now(), refuseReason: undefined, advantage } as const
      // The refused row is used again, so an account doesn't gather several applications.
      if (known) Object.assign(known, application)
      else addMembership(db, { parentTypeId: noLeader, memberNo: no, ...application })
      return done()
    },
    '/sysMember/queryMyTeamPage'({ form, caller, db, platform }) {
      const leader = accountNo(form)
      if (!caller.owns(leader) || form.parentTypeId !== leader) return refuse('无权查看')
      // Read once for the whole team and divided among the members below, instead of once for each
      // row.
      const shares = sharesOf(platform, leader, commissions.userPurchaseOrders)
      // accountIn gives either a company or a person, so the search falls back to usrName where
      // there is no company. Sorting comes before paging, so that the newest members fill the
      // first page.
      const rows = membersOf(db, leader)
        .map(({ id, memberNo, createDate }) => ({ id, memberNo, createDate, ...accountIn(db, memberNo) }))
        .filter(member => finds(form.searchText, member.usrCompany?.companyNameCn ?? member.usrCraftsman!.usrName))
        .toSorted((one, other) => other.createDate - one.createDate)
      // The page is cut first, so sums and orders are worked out only for the rows that are sent.
      const answer = page(rows, form)
      return {
        ...answer,
        rows: answer.rows.map(member => {
          // orderNum counts all contact orders of the member, effectiveOrderNum only those that
          // brought this leader a share.
          const own = shares.filter(({ buyerNo }) => buyerNo === member.memberNo)
          return {
            ...member,
            toDayIncome: sumOfShares(own).toFixed(2),
            orderNum: ordersOf(db, member.memberNo, 'userPurchaseOrders').length,
            effectiveOrderNum: own.length,
          }
        }),
      }
    },
    '/sysAppMenu/queryOrderAppMenu': ({ form, db }) =>
      hasAccount(db, accountNo(form)) ? done({ listData: [{ menuList: menu }] }) : refuse('用户不存在'),
  }),
} satisfies Area
