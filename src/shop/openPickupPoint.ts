import type { App } from '@/core/app'
import { isDone } from '@/core/reply'

export const underReview = 5
export const approved = 10

/** Leads to the application for a pick-up point, by how far it has come. */
export async function openPickupPoint(app: App) {
  const fields = { usrNo: app.me.craftsmanId }
  const answer = await app.withMask('', () => app.post('/usrPickupPoint/selectUsrPickupPointState', fields))
  if (!isDone(answer)) return app.$toast.show('获取认证信息失败')
  const { data } = answer
  const state = Number(data?.authenticationState)
  if (state === underReview) return app.$toast.show('你的自提点信息已提交，正在等待审核')
  if (state === approved) return app.push('automaticPickPositionRegisterOne')
  return app.open('automaticPickPositionRegister', { S: data ? 1 : 0 })
}
