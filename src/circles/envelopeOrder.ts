import { useApp, type App } from '@/core/app'
import { isDone } from '@/core/reply'
import type { EnvelopeForm } from './envelopeForm'

/** Gives a post its red envelope and tells what that costs. One that was given already is kept as long as it is the same. */
export function useEnvelopeOrder() {
  const app = useApp()
  let made: { form: string; price: number } | undefined

  return async function bookEnvelope(postId: string, form: EnvelopeForm) {
    if (made?.form === JSON.stringify(form)) return made.price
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
    made = { form: JSON.stringify(form), price: Number(answer.data.amt) }
    return made.price
  }
}

/** The platform itself is paid, and hands it out. */
export const orderOfEnvelope = ({ me }: App, postId: string, amt: number) => ({
  ...me.owner('companyNo', 'usrNo'),
  sourceName: 'usrRedEnvelope',
  sourceNo: postId,
  goodsName: '动态红包',
  txtQty: 1,
  price: 0,
  amt,
  fromUserNo: 'zarn',
})
