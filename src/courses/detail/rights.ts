import type { App } from '@/core/app'
import { ignoreRefusal, isDone, isYes, type Reply } from '@/core/reply'

/** Both fields, one of them empty. */
const ownerPair = ({ me }: App) => ({ companyNo: '', craftsmanId: '', ...me.owner('companyNo', 'craftsmanId') })

/** Whether a lesson or a directory was paid for; undefined when the server refuses to say. */
export async function isPaidFor(app: App, sourceNo: string, toast = app.$toast.show) {
  const form = { ...app.me.owner('companyNo', 'userNo'), sourceName: 'zrClassCourse', sourceNo } as const
  const answer = await app.post('/usrCollegeOrder/selectUsrCollegeOrderSeries', form)
  if (isDone(answer)) return Number(answer.data?.state) === 5
  toast('获取信息失败')
  return undefined
}

/** Undefined when the server refuses to say, also when asked once more: whoever has a right isn't to pay again. */
async function isRight(ask: () => Promise<boolean | Reply>) {
  const look = () => ask().then(isYes).catch(ignoreRefusal)
  return (await look()) ?? look()
}

export const isOpenByCard = (app: App, courseId: string) =>
  isRight(() => app.post('/zrClassRights/queryZrClassRights', { ...ownerPair(app), courseId }))

/** Whether a package has opened a lesson; `spends`: or does so now, for one of its uses. */
export const isOpenByPackage = (app: App, courseId: string, spends = false) =>
  isRight(() =>
    app.post('/zrClassVip/queryZrClasVipState', { ...ownerPair(app), buyState: spends ? 'T' : 'F', courseId }),
  )
