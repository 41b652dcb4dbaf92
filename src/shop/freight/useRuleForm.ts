/*
 * Builds the form for a rule by pieces and translates between it and `FreightRule`. `show` turns
 * the stored "T" or "F" into the state of a switch, and `collect` turns it back. The switch and
 * the chosen kind decide which threshold row is visible, and `collect` uses the same two values to
 * clear the threshold that does not apply.
 */
import { must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { isAmount, isCount, type FreightRule } from './rules'

const count = <const Field extends string>(field: Field, title: string, unit: string, name: string) => {
  // One message serves for an empty field and for a wrong one. "0" passes as a count; "1.5" and
  // ten digits do not.
  const missing = `${name}数只能是整数，最多9位`
  const row = { kind: 'text', field, title, unit, keyboard: 'numeric', prompt: '请输入', required: true } as const
  return { ...row, missing, lastChecks: [must(isCount, missing)] }
}
const amount = <const Field extends string>(field: Field, title: string, name: string) => {
  // "10.5" and "1234567.89" pass, "10.555" and "10." do not.
  const missing = `${name}必须是数字,小数最多精确到两位`
  const row = { kind: 'text', field, title, unit: '元', keyboard: 'decimal', prompt: '请输入', required: true } as const
  return { ...row, missing, lastChecks: [must(isAmount, missing)] }
}

const byPieces = '1'
const byAmount = '2'
type Values = Readonly<Record<string, unknown>>
const isConditional = ({ isInclPostageByif }: Values) => Boolean(isInclPostageByif)

/** What a region pays by pieces, and from when on it pays nothing. */
export function useRuleForm() {
  const form = useRowForm([
    {
      title: '首件',
      rows: [count('firstPiece', '首件数', '件内', '首件'), amount('firstAmount', '首件费用', '首件费用')],
    },
    {
      title: '续件',
      rows: [count('secondPiece', '每增加', '件', '续件'), amount('secondAmount', '增加费用', '续件费用')],
    },
    {
      title: '包邮条件',
      rows: [
        { kind: 'switch', field: 'isInclPostageByif', title: '指定包邮条件' },
        {
          kind: 'options',
          field: 'isInclPostageByifType',
          title: '包邮条件',
          visible: isConditional,
          choices: [
            { value: byPieces, text: '满足件数' },
            { value: byAmount, text: '满足金额' },
          ],
        },
        {
          ...count('pieceNo', '满足件数', '件', '包邮件'),
          visible: values => isConditional(values) && values.isInclPostageByifType === byPieces,
        },
        {
          ...amount('amount', '满足金额', '包邮金额'),
          visible: values => isConditional(values) && values.isInclPostageByifType === byAmount,
        },
      ],
    },
  ])

  return {
    form,
    show({ isInclPostageByif, ...rule }: FreightRule) {
      // Only the fields with a row are taken; region, way of delivery and cause stay with the
      // caller.
      const { firstPiece, firstAmount, secondPiece, secondAmount, pieceNo, amount, isInclPostageByifType } = rule
      form.fill({ firstPiece, firstAmount, secondPiece, secondAmount, pieceNo, amount, isInclPostageByifType })
      // "F" is a text that is not empty and would count as true, hence the comparison.
      form.fill({ isInclPostageByif: isInclPostageByif === 'T' })
    },
    /** The fields of the rule, or nothing when one is wrong, which the user is told. */
    collect(): Partial<FreightRule> | undefined {
      if (!form.collect()) return undefined
      const { isInclPostageByif: isFree, isInclPostageByifType: kind, pieceNo = '', amount = '', ...fees } = form.values
      // With 5 pieces chosen and 99 left in the hidden amount, the amount goes out as "0".
      // Otherwise `readRules` would find 99 and turn the condition into one by amount. With the
      // switch off both stay as entered, since "F" makes them count for nothing.
      return {
        ...fees,
        isInclPostageByif: isFree ? 'T' : 'F',
        isInclPostageByifType: String(kind),
        pieceNo: isFree && kind === byAmount ? '0' : pieceNo,
        amount: isFree && kind === byPieces ? '0' : amount,
      }
    },
  }
}
