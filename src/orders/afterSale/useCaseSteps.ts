import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { useInputPanel } from '@/ui/forms/useInputPanel'
import type { SalesStep } from '../calls'
import type { Reader } from '../states'
import { nextSteps } from './nextSteps'
import { takeSalesStep, type CaseKind } from './salesCase'
import type { ShownCase } from './useSalesCase'

const refusal = 70
/** Unread requests of a shop, by their kind. */
const counters = { 5: 'num14', 20: 'num15', 40: 'num15', 50: 'num16' } as const

/** What a reader does about the case from useSalesCase(). */
export function useCaseSteps(
  reader: Reader,
  kind: CaseKind,
  { orderNo, orderSalesNo, sale, read, needNow }: ShownCase,
) {
  const app = useApp()
  const { isBusy, attempt } = useBusy()
  const askText = useInputPanel('zarnInput')
  const next = computed(() => nextSteps[reader][sale.value?.state ?? 0])
  const isAsking = ref(false)
  const cause = ref('')

  async function take(orderState: SalesStep['orderState'], told: Record<string, string> = {}) {
    const { history, state } = sale.value!
    const step = await app.withMask('', async () => {
      // The server takes a refusal in several states, and it means something else in each.
      if (orderState === refusal && ![state, refusal].includes((await needNow()).state)) return false
      const taken = await takeSalesStep(app, { orderNo, orderState, ...told, orderSalesNo } as SalesStep)
      // Somebody else may have been faster.
      if (!taken) await read()
      return taken
    })
    if (!step) {
      const isOld = sale.value!.state !== state
      app.$toast.show(isOld ? '操作失败，售后状态已更新' : '操作失败')
      if (isOld && reader === 'shop') app.readShopCounts().catch(console.error)
      return false
    }
    if (reader === 'shop' && history.length === 1) app.addCount(counters[kind], -1)
    if (kind === 5) sale.value = { history: [...history, step], state: orderState }
    else {
      app.$toast.show('操作成功')
      app.backPage()
    }
    return true
  }

  async function refuse() {
    const isRefund = kind === 5
    const typed = await askText({ title: isRefund ? '不退款原因' : '拒绝原因', value: cause.value })
    if (typed) {
      cause.value = typed
      await take(refusal, { cause: typed })
    } else if (!isRefund) cause.value = ''
  }

  return {
    isBusy,
    /** What is expected now, if anything is. */
    next,
    /** The panel for what is told with it is open. */
    isAsking,
    proceed() {
      if (next.value!.form) isAsking.value = true
      else void attempt(() => take(next.value!.to))
    },
    tell: (told: Record<string, string>) => take(next.value!.to, told),
    refuse: () => attempt(refuse),
  }
}
