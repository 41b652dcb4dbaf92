import { ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone, rowsIn } from '@/core/reply'
import { refundHindrance } from './afterSale/salesCase'
import type { GoodsOrderLine } from './orderLine'

interface Parcel {
  expressName: string
  expressNumber: string
}

const refunding = {
  waits: '当前订单用户已经发起退款，请先处理才能进行进一步操作',
  agreed: '当前订单进行退款无法进行操作',
}

/**
 * Sends a paid order once, unless it is being refunded.
 * @param readAgain finds out what has become of an order that can't be sent: another phone may have been faster
 */
export function useShipment(orderNo: string, readAgain: () => unknown) {
  const app = useApp()
  const { isBusy, attempt } = useBusy()
  const isSent = ref(false)
  /** The express parcel that was sent from here. */
  const parcel = shallowRef<Pick<GoodsOrderLine, keyof Parcel>>()
  const isAsking = ref(false)

  /** Also finds what another phone has sent meanwhile, or this one before its answer was lost. */
  async function findSent() {
    const answer = await app.post('/userOrder/queryDetails', { orderNo })
    const [line] = rowsIn(answer, answer.listData)
    return Number(line!.state) === 10 && line
  }

  async function send(texts: { done: string; failed: string }, entered?: Parcel) {
    const answer = await app.withMask('', () =>
      app.makeSure({
        name: `shipment of ${orderNo}`,
        content: entered,
        isSo: findSent,
        send: () => app.post('/userOrder/updateState', { orderNo, state: 10, ...entered }),
      }),
    )
    app.$toast.show(isDone(answer) ? texts.done : texts.failed)
    if (!isDone(answer)) {
      void readAgain()
      return false
    }
    isSent.value = true
    parcel.value = answer.found ?? entered
    app.addCount('num19', -1)
    app.addCount('num20', 1)
    app.storage.set('shopsOrderListDeleteOrderNo', orderNo)
    return true
  }

  async function start(isExpress: boolean) {
    if (!app.me.isSignedIn) return app.$toast.show('请先登录！')
    const hindrance = await app.withMask('', () => refundHindrance(app, { orderNo }, refunding))
    if (hindrance) return app.$toast.show(hindrance)
    if (isExpress) isAsking.value = true
    else await send({ done: '标记成功', failed: '标记失败' })
  }

  return {
    isBusy,
    isSent,
    parcel,
    /** The panel for the express parcel is open. */
    isAsking,
    start: (isExpress: boolean) => attempt(() => start(isExpress)),
    sendParcel: (entered: Parcel) => send({ done: '填写成功', failed: '填写失败' }, entered),
  }
}
