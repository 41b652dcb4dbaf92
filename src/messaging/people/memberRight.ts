import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import type { RouteName } from '@/core/routes'
import { useRouteName } from '@/core/screen'

const allowed = 1

/** Why a right isn't given, by the answer's code, and what the user is offered then. */
const refusals: Record<number, { reason: string; offer?: string }> = {
  0: { reason: '你尚未开通会员,无法进行操作', offer: '是否立即开通' },
  2: { reason: '本月次数已用完,无法进行操作' },
  3: { reason: '你开通的会员已过期,无法进行操作', offer: '是否立即续费' },
}

/** Which refusals lead to the memberships: asked first, or at once. All others are only told. */
const ways: Partial<Record<RouteName, { ask?: number[]; open?: number[] }>> = {
  searchConnections: { ask: [0, 3] },
  eFriendIndexTwo: { open: [0] },
  eFriendIndex: { open: [0, 3] },
  pFriendIndex: { open: [0, 2, 3] },
}

/**
 * For what members may do so many times a month: "appUsr0049" asks for a friendship, "appUsr0050" phones somebody.
 * True takes one of the times; otherwise the user knows why not.
 */
export function useMemberRight(menNo: FormOf<'/usrVipAccredit/useUsrVipAccredit'>['menNo']) {
  const app = useApp()
  const { ask = [], open = [] } = ways[useRouteName()] ?? {}

  return async function spendRight(): Promise<boolean> {
    const fields = { ...app.me.owner('companyNo', 'craftsmanNo'), menNo, entityType: 1 } as const
    const answer = await app.withMask('', () => app.post('/usrVipAccredit/useUsrVipAccredit', fields))
    const code = Number(answer.code)
    if (code === allowed) return true

    const { reason = '获取信息失败', offer } = refusals[code] ?? {}
    if (ask.includes(code)) {
      if (await app.zarnAlertShow({ content: `<div>${reason},${offer}</div>` })) await app.push('myRightsAndInterests')
      return false
    }
    app.$toast.show(reason)
    if (open.includes(code)) await app.push('myRightsAndInterests')
    return false
  }
}
