/*
 * Opens a red envelope once its countdown is over. The caller starts the countdown with `start`;
 * `open` then turns away guests and the impatient before `take` asks the server and fills `amount`
 * and `isOpened`.
 */
import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useLayer } from '@/core/layers'
import { isDone } from '@/core/reply'
import { useCountdown } from '@/ui/countdown'

const seconds = 10

/** The red envelope of the post shown: it can be opened after a while. `changed` runs after each try. */
export function useEnvelope(id: () => string | undefined, changed: () => unknown) {
  const app = useApp()
  const { attempt } = useBusy()
  const { isRunning, left, start } = useCountdown(seconds)
  // The added 1 keeps the last second closed: with `left` at 0 and the countdown still running,
  // this gives 1. Before `start` it is 0 as well.
  const wait = computed(() => (isRunning.value ? left.value + 1 : 0))
  /** What came out of it: "0.50". */
  const amount = ref('')
  const isOpened = ref(false)
  useLayer('getRedPackageHide', isOpened)

  async function take() {
    const form = { ...app.me.owner('companyNo', 'userNo'), id: id()! }
    const answer = await app.post('/usrRedEnvelope/receiveRedPackage', form)
    if (!isDone(answer)) return app.$toast.show(answer.msg || '领取失败')
    amount.value = Number(answer.amountReceived).toFixed(2)
    isOpened.value = true
    app.$toast.show('领取成功,已存入余额')
  }

  function open() {
    if (!app.me.isSignedIn) return app.linkLogin()
    if (wait.value) return app.$toast.show(`还需等待${wait.value}秒打开`)
    // A refusal ends `take` normally, so `changed` follows it too; a request that throws skips it.
    return attempt(() => take().then(changed), { caption: '正在领取' })
  }

  return { wait, start, open, amount, isOpened }
}
