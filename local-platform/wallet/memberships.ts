/*
 * Tells which memberships can be had and how an account stands with its own, and takes the VIP
 * mark from accounts whose time is over. What holds is decided by comparing stored end times with
 * the platform's clock.
 */
import { accountNo, answering, done, refuse, type Area } from '../platform'
import { hasAccount } from '../records/account/accounts'
import { runningVip, untilOf } from '../records/wallet/memberships'

export const memberships = {
  /** Who is no member any more pays what all do. */
  catchUp({ db, now }) {
    // An end that equals the present moment does not count as over yet. The entry in `vipUntil`
    // stays, so later runs meet it again, which changes nothing.
    for (const [no, until] of Object.entries(db.vipUntil)) if (until < now()) delete db.members[no]?.usrVip
  },

  calls: answering({
    '/usrVipType/queryUsrVipType': ({ form, db }) =>
      ['0', '1'].includes(form.version)
        ? done({ listData: db.vipTypes.filter(({ kind }) => kind === form.entityType) })
        : refuse('会员类型有误'),
    '/usrVipType/selectVipTypeList': ({ db }) =>
      done({ listData: db.vipTypes.filter(({ integralQty }) => integralQty).reverse() }),
    '/usrVip/selectUsrVip'({ form, db, platform }) {
      const no = accountNo(form)
      if (!hasAccount(db, no)) return refuse('用户不存在')
      const vip = runningVip(db, no, platform.now())
      return vip ? done({ data: { vipTypeId: vip.vipTypeId, giveawayState: vip.due ? 'F' : 'T' } }) : done()
    },
    '/usrVip/queryUsrVipState'({ form, db, platform }) {
      const no = accountNo(form)
      // The codes tell refusals apart: 9 for no account or type, 2 for never opened, 0 for
      // expired.
      if (!hasAccount(db, no) || !form.entityType) return refuse('用户不存在', 9)
      const endDate = untilOf(db, form.entityType)[no]
      if (!endDate) return refuse('尚未开通', 2)
      return endDate > platform.now() ? done({ data: { endDate } }) : refuse('会员已过期', 0)
    },
  }),
} satisfies Area
