import { ref } from 'vue'
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import { Refusal } from '@/core/reply'
import { useUnread } from '@/core/unread'
import type { OrderDraft } from '@/mall/draft'

/** Whether the goods are sent to an address, and what that costs. */
interface Freight {
  isDelivered: boolean
  /** Code of the reason why they aren't. */
  reason?: unknown
}

/**
 * Asks for the freight to the newest address, one query at a time: when another address was chosen meanwhile, the
 * answer is thrown away and the newer one asked for.
 * @param answered gets the answers that count; when it answers false, the freight stays unknown
 */
export function useFreight<Answer extends Freight>(
  ask: (address: string) => Promise<Answer>,
  answered: (answer: Answer) => unknown,
) {
  const app = useApp()
  const toast = useToast()
  const { note } = useUnread()
  /** False once an address has turned out not to be served; true while nothing is known. */
  const isDelivered = ref(true)
  /** The freight to the newest address is there. */
  const isRead = ref(false)
  let wanted = ''
  let known = ''
  let running: Promise<void> | undefined

  async function run() {
    while (known !== wanted) {
      const address = wanted
      const answer = await ask(address).catch((error: unknown) => {
        console.error(error)
        note(start, error)
      })
      if (address !== wanted) continue
      if (!answer) return
      known = address
      isDelivered.value = answer.isDelivered
      if (!answer.isDelivered) explain(answer.reason)
      if ((await answered(answer)) === false && address === wanted) {
        known = ''
        return
      }
    }
    isRead.value = true
  }

  function explain(code: unknown) {
    const reason = app.settings.noSendList.find(({ value }) => value === String(code))?.text ?? ''
    toast(`你选择的订单中有不配送当前地址的商品，原因：${reason}，请确认`)
  }

  function start() {
    note(start)
    running ??= run().finally(() => (running = undefined))
    return running
  }

  return {
    isDelivered,
    isRead,
    /** Also asks again for an address that is known, for the freight may have changed. */
    query(address: string) {
      wanted = address
      known = ''
      isRead.value = false
      return start()
    },
    /**
     * Waits for the newest answer, after a failure with one more query; false when the freight stays unknown, unless it
     * isn't needed.
     */
    async isKnown(isNeeded = true) {
      await app.withMask('正在获取物流费用信息', async () => {
        await running
        if (known !== wanted) await start()
      })
      if (known === wanted || !isNeeded) return true
      app.$toast.show('获取物流费用信息失败')
      return false
    },
  }
}

/** The freight of a goods that is bought at once; nothing while it isn't known. */
export function useGoodsFreight(draft: OrderDraft | undefined) {
  const app = useApp()
  const postage = ref<string | number>()
  const freight = useFreight(
    async addr => {
      const { goodsNo, isShop, goods } = draft!
      const fields = { goodsNo, qty: goods[0].gCount, addr, isShop, price: goods[0].gPrice }
      const { code, msg } = await app.post('/usrFareTemplate/orderUsrFareTemplateOne', fields)
      // 0 names the freight, 1 means that there is none. A refusal is 0, too, but names no sum.
      const isDue = Number(code) === 0
      if (code == null || (isDue && !/^\d+(\.\d+)?$/.test(msg))) throw new Refusal(msg)
      return { isDelivered: isDue || Number(code) === 1, reason: msg, postage: isDue ? msg : 0 }
    },
    answer => {
      postage.value = answer.isDelivered ? answer.postage : undefined
    },
  )
  return { ...freight, postage }
}
