/*
 * Reads all that the draw's screen needs, in a fixed order: the right to the position, the
 * position, the activity, and then what hangs on its id. The four later readings wait for
 * `activity.need()`, so none of them is sent without an activity. `isAllowed` and the promise
 * `allowed` are set together by the screen's rights action.
 */
import { onBeforeMount } from 'vue'
import { useApp } from '@/core/app'
import { usePresence, useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone, sure } from '@/core/reply'
import { useScreen } from '@/core/screen'
import type { GeoPoint, PositionError } from '@/phone/phone'
import type { PrizePoint } from './calls'

/** The draw at the phone's place, or the one for the whole country. Who refuses his position leaves. */
export function useActivity() {
  const app = useApp()
  const toast = useToast()
  const { me } = app
  const isHere = usePresence()

  let isAllowed = false
  // Resolves only when the right is given. After a refusal it stays pending, so the activity is
  // not read while the app goes back.
  const allowed = new Promise<void>(resolve =>
    useScreen({
      rightsComfirmAction() {
        isAllowed = true
        resolve()
      },
      cancelsRightsAction: () => app.back(),
    }),
  )
  onBeforeMount(() => void app.isRightCheck(3))

  /** Whether the activity may be waited for; a request for the right that has failed is made again. */
  async function mayRead() {
    if (!isAllowed && !(await app.isRightCheck(3))) app.$toast.show('获取位置信息失败')
    return isAllowed
  }

  // Never rejects over a missing position: a failure resolves with `why`, and the activity is then
  // asked for without coordinates.
  const takePlace = () =>
    new Promise<{ point?: GeoPoint; why?: PositionError['reason'] }>(resolve => {
      void app.takePosition({
        caption: null,
        found: point => resolve({ point }),
        failed: why => resolve({ why }),
      })
    })

  const activity = useReading(async () => {
    await allowed
    const { point, why } = await takePlace()
    const answer = await app.post('/sysLuck/selectSysLuck', {
      lat: point?.lat ?? '',
      lon: point?.lng ?? '',
      moduleNo: 'app046',
    })
    if (isDone(answer) && answer.data) {
      // Without a point the draw counts as nationwide, whatever the answer says.
      return { id: answer.data.id, point, isNationwide: !point || answer.data.isNationwide === 'T' }
    }
    // Whoever has left in the meantime gets no message and, above all, no second step back.
    if (!isHere()) return
    // There is one, but only for those whose place is known.
    if (why && (isDone(answer) || Number(answer.code) === 2)) return void app.explainPositionFailure(why)
    app.$toast.show((!isDone(answer) && answer.msg) || '获取信息失败')
    app.back()
  })

  const prizes = useReading(async () => {
    const { id: luckId } = await activity.need()
    const answer = await app.post('/sysLuckProduct/selectSysLuckProduct', { luckId })
    // The light has eight cells, so no more prizes are kept.
    if (isDone(answer)) return answer.listData.slice(0, 8)
    toast('获取信息失败')
  })

  const drawsLeft = useReading(async () => {
    const { id: luckId } = await activity.need()
    if (!me.isSignedIn) return void app.linkLogin()
    const fields = { ...me.owner('companyNo', 'usrNo'), moduleNo: 'app046', luckId } as const
    const answer = await app.post('/sysLuckUser/selectSysLuckUser', fields)
    // A refusal doesn't say that there are none.
    if (!answer.data) sure(answer)
    return answer.data?.luckNum ?? 0
  })

  const winners = useReading(async () => {
    const { id: luckId } = await activity.need()
    const answer = await app.post('/sysLuckUserProduct/selectSysLuckUserProduct', { luckId, moduleNo: 'app046' })
    return isDone(answer) ? answer.listData : []
  })

  const points = useReading(async (): Promise<PrizePoint[]> => {
    const { id: luckId, point } = await activity.need()
    // Pick-up points are looked up around the phone, so without a position there is nothing to ask
    // for.
    if (!point) return []
    const fields = { lat: point.lat, lon: point.lng, luckId }
    const answer = await app.post('/usrPickupPoint/selectUsrPickupPoint', fields)
    return isDone(answer) ? answer.listData : []
  })

  return { mayRead, activity, prizes, drawsLeft, winners, points }
}
