import { checkMobile, checkNumEnglish } from '@/helpers/validators'
import { atMost, must } from '@/ui/forms/checks'
import type { TextField } from '@/ui/forms/textField'
import type { SalesStep } from '../calls'
import type { Reader } from '../states'

/** What is told with a step. */
interface StepForm {
  title: string
  fields: TextField[]
}

interface NextStep {
  text: string
  /** The state that the case gets. */
  to: SalesStep['orderState']
  form?: StepForm
  /** The shop may refuse instead. */
  refusal?: string
}

const wrongNumber = '您输入手机号格式有误'

/** Where the buyer sends the goods. */
const returnTo = (label: string, missing: string): StepForm => ({
  title: '收货信息',
  fields: [
    { name: 'buyAddressee', label: '收件人', missing: '请输入收货人', checks: [atMost(5, '收货人在5个字以内')] },
    {
      name: 'buyTelephone',
      label: '手机号',
      keyboard: 'tel',
      missing: wrongNumber,
      checks: [must(checkMobile, wrongNumber)],
    },
    { name: 'buyAddr', label, lines: true, missing },
  ],
})

/**
 * A parcel of either side.
 * @param number what its number is called when it is missing or wrong
 */
const parcel = (title: string, number: string, remark?: string): StepForm => ({
  title,
  fields: [
    { name: 'buyExpressName', label: '物流公司', placeholder: '请输入物流公司(必填)', missing: '请输入物流公司' },
    {
      name: 'buyExpressNumber',
      label: '物流单号',
      placeholder: '请输入物流单号(必填)',
      missing: `请输入${number}`,
      checks: [must(checkNumEnglish, `${number}只能是数字和字母`)],
    },
    ...(remark
      ? [{ name: 'remark', label: remark, placeholder: `请输入${remark}(选填)`, lines: true, missing: false as const }]
      : []),
  ],
})

/** What each side can do about an after-sale case, by the state that it has. */
export const nextSteps: Record<Reader, Partial<Record<number, NextStep>>> = {
  shop: {
    5: { text: '同意，直接退款', to: 10, refusal: '拒绝退款' },
    20: { text: '同意，等待收货', to: 25, form: returnTo('退货地址', '请输入退货地址'), refusal: '不同意' },
    30: { text: '确认收货，同意退款', to: 35, refusal: '拒绝退款' },
    40: { text: '同意退款', to: 45, refusal: '拒绝退款' },
    50: { text: '同意，等待收货', to: 55, form: returnTo('换货地址', '请输入收货地址'), refusal: '不同意' },
    60: { text: '确认收货，填写换货信息', to: 75, form: parcel('物流信息', '物流单号'), refusal: '拒绝换货' },
  },
  buyer: {
    25: { text: '我已发货', to: 30, form: parcel('物流信息', '快递单号', '退货说明') },
    55: { text: '我已发货', to: 60, form: parcel('发货信息', '物流单号', '换货说明') },
    75: { text: '确认收货', to: 80 },
  },
}
