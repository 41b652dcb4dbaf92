import type { App } from '@/core/app'
import { isDone } from '@/core/reply'
import { createLesson } from './open'

type TeachingState = 'none' | 'inReview' | 'approved' | 'refused'

/** How far the user's application to teach has come; undefined when the server refuses to say. */
export async function readTeachingState(app: App): Promise<TeachingState | undefined> {
  const owner = app.me.owner('companyNo', 'craftsmanId')
  const answer = await app.post('/zrClassCertification/selectZrClassCertification', owner)
  if (!isDone(answer)) return undefined
  if (!answer.data) return 'none'
  const states: Record<number, TeachingState> = { 5: 'inReview', 10: 'approved' }
  return states[Number(answer.data.authenticationState)] ?? 'refused'
}

/** Opens the editor of a new lesson for those who may teach, and tells all others why not. */
export async function publishLesson(app: App) {
  if (!app.me.isSignedIn) return app.linkLogin()
  const state = await app.withMask('', () => readTeachingState(app))
  if (state === 'approved') return createLesson(app)
  if (state === 'inReview') return app.$toast.show('入驻资料审核中，请等待')
  if (state === 'refused') return app.$toast.show('审核已拒绝，请重新认证')
  if (state !== 'none') return undefined
  app.$toast.show('你尚未入驻，无法发布课程，请先入驻')
  return app.push('userCoursesIndex')
}
