import { useApp } from '@/core/app'
import { isDone, isRefused } from '@/core/reply'
import { md5 } from '@/helpers/md5'
import { tuomin } from '@/helpers/texts'
import { useCountdown } from '@/ui/countdown'

interface SmsFlow {
  /** Drawn on the phone; without it the server draws the code and checks it. */
  code?: { digits: 4 | 6; codeType: 1 | 2 | 3 | 4 }
  /** Caption of the loading mask; null shows none. */
  mask: string | null
  /** The countdown starts at the tap, not when the message was sent. */
  fromTap?: boolean
  seconds: number
  waiting?: (left: number) => string
  sent: (number: string) => string
  failed: string
}

const whenSent: SmsFlow = {
  mask: '',
  seconds: 60,
  sent: () => '发送成功',
  failed: '发送失败',
}
const fromTap: SmsFlow = { ...whenSent, mask: null, fromTap: true, sent: () => '发送成功！', failed: '发送失败！' }

export const smsFlows = {
  signIn: whenSent,
  registration: { ...whenSent, code: { digits: 6, codeType: 1 } },
  recovery: { ...whenSent, code: { digits: 6, codeType: 2 }, waiting: String },
  cancellation: {
    ...fromTap,
    code: { digits: 6, codeType: 1 },
    mask: '正在发送',
    waiting: left => `${left + 1}s`,
  },
  passwordChange: {
    ...fromTap,
    code: { digits: 4, codeType: 2 },
    seconds: 59,
    waiting: left => `重新获取(${left + 1})`,
  },
  phoneChange: {
    ...fromTap,
    code: { digits: 4, codeType: 3 },
    seconds: 58,
    waiting: left => `重新获取(${left + 2})`,
    sent: number => `验证码已发送至${maskNumber(number)}手机，请注意查收`,
  },
  payPasswordReset: {
    ...fromTap,
    code: { digits: 6, codeType: 4 },
    seconds: 61,
    waiting: left => `${Math.min(left, 59)}s`,
  },
} satisfies Record<string, SmsFlow>

export const maskNumber = (number: string) => number && tuomin(number, 3, 7)

function drawCode(digits: 4 | 6) {
  const [random = 0] = crypto.getRandomValues(new Uint32Array(1))
  return digits === 4 ? String(1000 + (random % 8999)) : String(random % 999_999).padStart(6, '0')
}

/** SMS codes of a screen: only the last one counts, and only for the number it was sent to. */
export function useSmsCode(flow: SmsFlow) {
  const app = useApp()
  const countdown = useCountdown(flow.seconds, flow.waiting)
  let last: { number: string; code: string } | undefined

  async function ask(number: string) {
    if (!flow.code) return isDone(await app.post('/usrCraftsman/insertVeriCode', { usrTelEncrypt: md5(number) }))
    last = { number, code: drawCode(flow.code.digits) }
    const fields = { mobileNo: number, veriCode: last.code, codeType: flow.code.codeType }
    const answer = await app.post('/durazadCommon/messageVerification', fields)
    return Boolean(answer) && !isRefused(answer)
  }

  return {
    countdown,

    /** True when the message was sent. */
    async send(number: string) {
      if (countdown.isRunning.value) return false
      if (flow.fromTap) countdown.start()
      const isSent = await (flow.mask === null ? ask(number) : app.withMask(flow.mask, () => ask(number)))
      app.$toast.show(isSent ? flow.sent(number) : flow.failed)
      if (isSent && !flow.fromTap) countdown.start()
      return isSent
    },
    accepts: (number: string, typed: string) => last?.number === number && last.code === typed,
    forget: () => (last = undefined),
  }
}
