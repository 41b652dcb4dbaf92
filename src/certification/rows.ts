import type { App } from '@/core/app'
import { must, type Check } from '@/ui/forms/checks'
import type { Keyboard } from '@/ui/forms/rows'
import type { DatePickerOptions } from '@/ui/pickers/useDatePicker'

/** A text that a panel asks for; what the panel says is built from its title. */
export const typed = <const Field extends string>(
  title: string,
  field: Field,
  checks: readonly Check[],
  { panelTitle = title, panel, keyboard }: { panelTitle?: string; panel?: string; keyboard?: Keyboard } = {},
) => {
  const row = { kind: 'text', title, field, required: true, prompt: '请输入' } as const
  return { ...row, panelTitle, panel: panel ?? `请输入${panelTitle}`, keyboard, checks }
}

/** A name as the papers have it: those of several parts, as 阿卜杜热合曼·买买提艾力 or SMITH JOHN, are longer. */
export const realName = (fault: string) => must(name => name.length <= 5 || /\p{L}[·•・‧,\s]+\p{L}/u.test(name), fault)

/** A text that can't be changed here. */
export const fixed = <const Field extends string>(title: string, field: Field) =>
  ({ kind: 'text', title, field, required: true, readonly: true }) as const

/** A day up to today, of the last fifty years. */
export function pastDay<const Field extends string>(title: string, field: Field, tooLate: string) {
  const endYear = new Date().getFullYear()
  const picker: Partial<DatePickerOptions> = { beginYear: endYear - 50, endYear, sortY: 'a' }
  const hasCome = (date: string) => new Date(`${date}T00:00`).getTime() <= Date.now()
  const checks: Check[] = [date => !hasCome(date) && tooLate]
  return { kind: 'date', title, field, required: true, prompt: '请选择', picker, checks } as const
}

/** Kinds of certificates that a company can show. */
export const credential = <const Field extends string>({ _const }: App, field: Field) =>
  ({
    kind: 'choice',
    title: '证件类型',
    field,
    required: true,
    prompt: '请选择',
    choices: () => _const.credentialsList,
  }) as const

/** A kind that isn't known counts as the organisation code. */
export const credentialOf = ({ _const }: App, type: unknown) =>
  _const.credentialsList.find(({ value }) => value === Number(type)) ?? _const.credentialsList[1]!
