import { useApp } from '@/core/app'
import { useBusy } from '@/core/busy'
import { isDone, type Reply } from '@/core/reply'
import type { ReturnTag } from './returnTags'

interface OrderPayment {
  /** Creates the order, or gets a new number for one that is still unpaid. */
  create(): Promise<Reply & { data?: string }>
  tag: ReturnTag
  /** Read once the order is there. */
  price: number
  /** Where the answer holds the number to pay. */
  numberIn?: 'msg' | 'data'
  /** An existing order that is paid again. */
  orderNo?: string
  entityName?: 'usrCollegeOrder'
  /** Mall type of the cart that is paid, 0 for the shops' cart. */
  shopType?: number | string
  caption?: string
  /** Said where the server refuses without a reason. */
  failure?: string
  /** Runs when nothing was ordered: what is sold may have another price by now, or be paid already. */
  readAgain?(): unknown
  /** In place of the toast with the server's reason. */
  refused?(reason: string): void
  /** Runs before the payment starts. */
  created?(orderNo: string): void
}

/** Creates an order and asks for its payment; taps in the meantime do nothing. */
export function useOrderPayment() {
  const app = useApp()
  const { isBusy, attempt } = useBusy()

  async function create(payment: OrderPayment) {
    try {
      return await app.withMask(payment.caption ?? '', payment.create)
    } catch (error) {
      app.sayLost(error)
      return undefined
    }
  }

  async function start(payment: OrderPayment) {
    const { tag, entityName, shopType } = payment
    if (!(await app.mayPay(payment.orderNo))) return payment.readAgain?.()
    const answer = await create(payment)
    if (!answer) return

    const number = payment.numberIn === 'data' ? answer.data : answer.msg
    const payOrderNo = (isDone(answer) && number) || ''
    if (!payOrderNo) {
      const reason = (!isDone(answer) && answer.msg) || payment.failure || '提交失败'
      if (payment.refused) payment.refused(reason)
      else app.$toast.show(reason)
      return payment.readAgain?.()
    }

    const pageName = app.screen.value!.name
    const orderNo = payment.orderNo ?? payOrderNo
    payment.created?.(orderNo)
    app.storage.set('fromUrl', tag)
    if (!payment.orderNo) {
      app.storage.set('pagePayDataList', JSON.stringify({ pageName, shopType, isRetryPay: 0, orderNo }))
    }
    const { price } = payment
    await app.paymentModel({ payOrderNo, price, entityName, orderNo, pageName, shopType })
  }

  return { isBusy, pay: (payment: OrderPayment) => attempt(() => start(payment)) }
}
