import type { App } from '@/core/app'
import { isDone, isRefused } from '@/core/reply'

/** Both fields, one of them empty. */
const ownerPair = ({ me }: App) => ({ companyNo: '', craftsmanId: '', ...me.owner('companyNo', 'craftsmanId') })
const isRight = (answer: unknown) => Boolean(answer) && !isRefused(answer)

/** Whether a lesson or a directory was paid for; undefined when the server refuses to say. */
export async function isPaidFor(app: App, sourceNo: string, toast = app.$toast.show) {
  const form = { ...app.me.owner('companyNo', 'userNo'), sourceName: 'zrClassCourse', sourceNo } as const
  const answer = await app.post('/usrCollegeOrder/selectUsrCollegeOrderSeries', form)
  if (isDone(answer)) return Number(answer.data?.state) === 5
  toast('获取信息失败')
  return undefined
}

/** Undefined when the server refuses to say. */
export async function isOpenByCard(app: App, courseId: string) {
  const answer = await app.post('/zrClassRights/queryZrClassRights', { ...ownerPair(app), courseId })
  return answer instanceof Object && isRefused(answer) ? undefined : Boolean(answer)
}

/** Whether a package has opened a lesson; `spends`: or does so now, for one of its uses. */
export const isOpenByPackage = async (app: App, courseId: string, spends = false) =>
  isRight(
    await app.post('/zrClassVip/queryZrClasVipState', { ...ownerPair(app), buyState: spends ? 'T' : 'F', courseId }),
  )
