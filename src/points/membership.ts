import type { App } from '@/core/app'
import { isDone } from '@/core/reply'

/** The membership whose gift is still to be claimed. Without one the user is told why. */
export async function claimableMembership(app: App) {
  const answer = await app.post('/usrVip/selectUsrVip', app.me.owner('companyNo', 'craftsmanId'))
  if (!isDone(answer)) return void app.$toast.show('获取数据失败')
  if (!answer.data) return void app.zarnAlertShow({ content: '<div>你尚未开通会员无法兑换</div>' })
  if (answer.data.giveawayState === 'F') return answer.data
  void app.zarnAlertShow({ content: '<div>你已领取过，无法再次领取</div>' })
}
