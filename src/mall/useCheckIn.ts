import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone } from '@/core/reply'

/** The daily check-in that earns points. Until the server has told its state, there is nothing to show. */
export function useCheckIn() {
  const app = useApp()
  const { attempt } = useBusy()
  const state = ref<'due' | 'done'>()
  /** What today's check-in gives. */
  const points = ref<number | string>(0)
  /** Days in a row, as the last check-in on this phone was told. */
  const days = ref(Number.parseInt(app.storage.get('mallOneMyDateCount')) || '')
  const isCongratulated = ref(false)

  const fields = () => ({ ...app.me.owner('companyNo', 'userNo'), moduleNo: 'app047' as const, entityType: 2 as const })

  async function read() {
    const answer = await app.post('/sysUserSign/querySysUserSign', fields())
    state.value = isDone(answer) ? 'due' : 'done'
    points.value = answer.data?.equivalent ?? 0
  }

  async function checkIn() {
    const answer = await app.post('/sysUserSign/insert', fields())
    if (!isDone(answer)) {
      app.$toast.show(answer.msg ?? '签到失败')
      // It may have been done before, without an answer.
      return read()
    }
    state.value = 'done'
    days.value = answer.data.count
    app.storage.set('mallOneMyDateCount', answer.data.count)
    isCongratulated.value = true
  }

  return { state, points, days, isCongratulated, read, checkIn: () => attempt(checkIn) }
}
