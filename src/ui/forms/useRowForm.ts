import { shallowReactive } from 'vue'
import { useApp } from '@/core/app'
import type { Fields, FieldValue } from '@/core/request'
import { firstFault, type Check } from './checks'
import type { Chosen, FormGroup, FormRow, Pictures, RowOf, SentOf, ValuesOf } from './rows'

export interface RowForm {
  groups: readonly FormGroup[]
  values: Record<string, unknown>
  /**
   * Gets each value as it is entered, on screens without a save button. When it fails or answers false, the row keeps
   * its old value.
   */
  saveRow?: (fields: Fields, row: FormRow) => Promise<unknown>
}

interface RowFormOptions extends Pick<RowForm, 'saveRow'> {
  /** Fields that are checked before the others, in this order. */
  checkFirst?: readonly string[]
  /** What a required row that is empty is answered with. */
  missing?: (row: FormRow) => string
}

export const isTyped = ({ kind }: FormRow) => kind === 'text' || kind === 'number' || kind === 'lines'
export const isTypedInRow = (row: FormRow) => (row.kind === 'text' || row.kind === 'number') && row.panel == null
/** What is typed as a number has to be one. */
export const checksOf = (row: FormRow): readonly Check<unknown>[] => [
  ...((row.checks ?? []) as readonly Check<unknown>[]),
  ...(row.kind === 'number' ? [(text: unknown) => Number.isNaN(Number(text)) && `${row.title}只能是数字`] : []),
]
const isUnset = (value: unknown) => value == null || value === '' || (Array.isArray(value) && !value.length)

/** Kept pictures go as a list of names, new ones as files. */
function pictureFields(pictures: Pictures, { field, upload, fileName }: RowOf<'pictures'>): Fields {
  const names = pictures.filter(picture => typeof picture === 'string')
  return {
    [field]: names.length ? names.join(',') : undefined,
    [upload]: pictures.flatMap((picture, position) =>
      typeof picture === 'string' ? [] : [new File([picture], fileName?.(position) ?? `${position}.png`)],
    ),
  }
}

export function fieldsOf(row: FormRow, value: unknown): Fields {
  if (row.send) return (row.send as (value: unknown) => Fields)(value)
  if (row.kind === 'switch') return { [row.field]: value ? 1 : 0 }
  if (row.kind === 'stepper') return { [row.field]: (value as number | undefined) ?? row.min ?? 1 }
  if (value === undefined) return {}
  if (row.kind === 'pictures') return pictureFields(value as Pictures, row)
  if (row.kind === 'picture') return value instanceof Blob ? { [row.field]: new File([value], row.fileName) } : {}
  if (row.kind === 'file' && value instanceof File) return { [row.field]: value.name, [row.upload]: value }
  if (row.kind === 'choice' || row.kind === 'other') return { [row.field]: (value as Chosen).value as FieldValue }
  return { [row.field]: value as FieldValue }
}

/** A form that its description drives: RowForm.vue shows it, `collect` checks it and gives what is sent. */
export function useRowForm<const Groups extends readonly FormGroup[]>(groups: Groups, options: RowFormOptions = {}) {
  const { $toast } = useApp()
  const values = shallowReactive<Record<string, unknown>>({})
  const rows = groups.flatMap(group => group.rows)
  const { checkFirst = [], missing = row => `${isTyped(row) ? '请输入' : '请选择'}${row.title}` } = options
  const checked = [...rows].sort((one, other) => rank(one) - rank(other))
  let unread = ''

  function rank({ field }: FormRow) {
    const at = checkFirst.indexOf(field)
    return at < 0 ? checkFirst.length : at
  }

  /** Empty texts, lists and null count as unset. */
  function fill(entered: ValuesOf<Groups>) {
    for (const [field, value] of Object.entries(entered)) values[field] = isUnset(value) ? undefined : value
  }

  /** Fills the form from a record that exists; nothing is collected before that has succeeded. */
  async function read(load: () => Promise<ValuesOf<Groups> | undefined>) {
    unread = '正在读取信息'
    const record = await load().catch(console.error)
    if (record) fill(record)
    unread = record ? '' : '获取信息失败'
    if (unread) $toast.show(unread)
  }

  function faultOf(row: FormRow) {
    const value = values[row.field]
    if (isUnset(value)) return row.required ? (row.missing ?? missing(row)) : undefined
    const checks = [...(isTypedInRow(row) ? checksOf(row) : []), ...(row.lastChecks ?? [])]
    return firstFault(checks as Check<unknown>[], value, values)
  }

  /** What is to be sent, or nothing when a check has failed, which the user is told. */
  function collect(): SentOf<Groups> | undefined {
    const isVisible = (row: FormRow) => row.visible?.(values) ?? true
    let fault = unread
    for (const row of checked.filter(isVisible)) {
      fault ||= faultOf(row) ?? ''
      if (!fault && row.kind === 'number' && values[row.field]) values[row.field] = String(Number(values[row.field]))
    }
    if (fault) return void $toast.show(fault)
    return Object.assign({}, ...rows.filter(isVisible).map(row => fieldsOf(row, values[row.field])))
  }

  return { groups, saveRow: options.saveRow, values: values as ValuesOf<Groups>, fill, read, collect }
}
