import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { useOrderPayment } from '@/payments/useOrderPayment'
import type { EnvelopeForm } from './envelopeForm'

/** Gives a post its red envelope, then has it paid; `ordered` runs before the payment starts. */
export function useEnvelopeGift(ordered: () => void) {
  const app = useApp()
  const { pay } = useOrderPayment()
  let given: { form: string; price: number } | undefined

  /** Tells what it costs. One that was given already is kept as long as it is the same. */
  async function give(postId: string, form: EnvelopeForm) {
    if (given?.form === JSON.stringify(form)) return given.price
    const { kind, amount, count } = form
    const answer = await app.withMask('', () =>
      app.post('/usrRedEnvelope/insert', {
        ...app.me.owner('companyNo', 'userNo'),
        ...(kind === 1 ? { envelopeType: 1, price: Number(amount) } : { envelopeType: 2, amt: Number(amount) }),
        entityId: postId,
        entity: 'adbArticleRedpackage',
        qty: Number(count),
      }),
    )
    if (!isDone(answer)) return void app.$toast.show(answer.msg || '提交失败')
    given = { form: JSON.stringify(form), price: Number(answer.data.amt) }
    return given.price
  }

  return async (postId: string, form: EnvelopeForm) => {
    const price = await give(postId, form)
    if (price === undefined) return
    await pay({
      tag: 'redEnvelopesPay',
      price,
      caption: '正在提交',
      create: () =>
        app.post('/userOrder/addUserOrder', {
          ...app.me.owner('companyNo', 'usrNo'),
          sourceName: 'usrRedEnvelope',
          sourceNo: postId,
          goodsName: '动态红包',
          txtQty: 1,
          price: 0,
          amt: price,
          // The platform itself is paid, and hands it out.
          fromUserNo: 'zarn',
        }),
      created: ordered,
    })
  }
}
