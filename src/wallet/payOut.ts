import type { App } from '@/core/app'
import type { AnswerOf } from '@/core/calls'
import { sure } from '@/core/reply'
import { LostAnswer } from '@/core/request'

type Answer = AnswerOf<'/zarnpay/transferAccounts'>

const success = { code: 10000, des: '提现成功', subMsg: '' }
const complete = 55

export const isPaidOut = (answer?: Partial<Answer>) => Number(answer?.map?.code) === success.code

/** Lets the money of a booked cash-out go, once; without `send` it only finds out whether a lost answer was a success. */
export const payOut = (app: App, orderNo: string, send?: () => Promise<Answer>) =>
  app.doOnce<Partial<Answer> | undefined>({
    name: `cash-out ${orderNo}`,
    isMoney: true,
    async send(made) {
      const answer = made ?? (await send?.())
      if (send && !answer) throw new LostAnswer(`transferAccounts: nobody knows what has become of ${orderNo}`)
      return answer
    },
    async find() {
      const { data } = sure(await app.post('/userOrder/queryOneOrder', { orderNo }))
      return Number(data?.state) === complete ? { map: success } : undefined
    },
  })
