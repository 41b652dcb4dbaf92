/*
 * Checks what is typed for a red envelope and adds it up. Both functions build on `malformed`,
 * which judges only fields that are filled in; `totalOf` then answers an empty one with undefined,
 * `envelopeFault` with a request to fill it.
 */
import { amountOf } from '@/helpers/money'

/** 1: each holds the same; 2: chance shares out a total. */
export type EnvelopeKind = 1 | 2

export interface EnvelopeForm {
  kind: EnvelopeKind
  /** As typed. */
  amount: string
  count: string
}

export const envelopeKinds = {
  1: {
    text: '定额红包',
    amount: '请输入单个金额(元)',
    count: '请输入个数(个)',
    name: '单个红包金额',
    number: '红包数量',
  },
  2: {
    text: '随机红包',
    amount: '请输入红包总额(元)',
    count: '请输入红包总个数(个)',
    name: '红包总额',
    number: '红包总数量',
  },
} as const

const least = 0.02

/** Nothing while a field is malformed, empty or 0. */
export function totalOf({ kind, amount, count }: EnvelopeForm) {
  // `Number('')` is 0, so an empty field fails the product test without a check of its own.
  if (malformed({ amount, count }) || !(Number(amount) * Number(count) > 0)) return undefined
  return kind === 1 ? amountOf(amount, Number(count)) : Number(amount)
}

/**
 * Gives the text of a fault or undefined. "1.5" and "1.50" pass; "1.505", ".5" and "-1" don't.
 */
function malformed({ amount, count }: Pick<EnvelopeForm, 'amount' | 'count'>) {
  if (amount && !/^\d+(\.\d{1,2})?$/.test(amount)) return '你输入的金额有误，必须是数字，小数最多2位'
  if (count && !/^\d+$/.test(count)) return '你输入的个数有误，必须是整数'
}

/** What is wrong with a form. */
export function envelopeFault(form: EnvelopeForm) {
  const { name, number } = envelopeKinds[form.kind]
  const fault = malformed(form)
  if (fault) return fault
  if (!form.amount) return `请输入${name}`
  if (Number(form.amount) < least) return `${name}要大于0.02元`
  if (!form.count) return `请输入${number}`
  if (Number(form.count) < 1) return '红包数量必须是整数且大于0'
}
