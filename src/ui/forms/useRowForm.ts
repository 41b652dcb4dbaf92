import { computed, ref, shallowReactive, shallowRef, type Ref } from 'vue'
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import type { Fields, FieldValue } from '@/core/request'
import type { Typed } from '@/core/restart'
import { firstFault, type Check } from './checks'
import type { Chosen, FormGroup, FormRow, Pictures, RowOf, SentOf, ValuesOf } from './rows'

export interface RowForm {
  groups: readonly FormGroup[]
  values: Record<string, unknown>
  /** The user has entered something that isn't saved yet. */
  isUnsaved(): boolean
  /** True once he has, false once it is. */
  setUnsaved(isSo: boolean): void
  /** What he has typed of it, see useUnsent(). Choices aren't kept: others may hang on them. */
  typed: Typed
  /** The record that it shows hasn't been read: it takes no input. */
  isHeld: Readonly<Ref<boolean>>
  /** Reading it has failed. */
  isFailed: Readonly<Ref<boolean>>
  /** Reads that record once more, or tells that it is still on its way. */
  readAgain(): void
  /** The row that the last refusal was about, anew for each. */
  refused: Readonly<Ref<{ field: string } | undefined>>
  /** Fields whose values were taken from elsewhere: they stay grey until the user has entered them. */
  suggested: Set<string>
  /**
   * Gets each value as it is entered, on screens without a save button. When it fails or answers false, the row keeps
   * its old value, and the panel stays open with what was typed.
   */
  saveRow?: (fields: Fields, row: FormRow) => Promise<unknown>
  /** Asks whether each value counts as it is entered, on screens that save all of them together. */
  checkRow?: RowForm['saveRow']
}

interface RowFormOptions extends Pick<RowForm, 'saveRow' | 'checkRow'> {
  /** What the user enters for the same record elsewhere than in the rows: it comes back with their texts. */
  typed?: Typed
  /** Fields that are checked before the others, in this order. */
  checkFirst?: readonly string[]
  /** What a required row that is empty is answered with. */
  missing?: (row: FormRow) => string
}

const isTyped = ({ kind }: FormRow) => kind === 'text' || kind === 'number' || kind === 'lines'
/** Stands in a row while nothing is entered. */
export function promptOf(row: FormRow) {
  if (row.prompt != null) return row.prompt
  const [verb, must] = isTyped(row) ? ['请输入', '(必填)'] : ['请选择', '(必选)']
  return verb + (row.required ? must : '')
}
export const isTypedInRow = (row: FormRow) => (row.kind === 'text' || row.kind === 'number') && row.panel == null
/** What is typed as a number has to be one. */
export const checksOf = (row: FormRow): readonly Check<unknown>[] => [
  ...((row.checks ?? []) as readonly Check<unknown>[]),
  ...(row.kind === 'number' ? [(text: unknown) => !/^\d*\.?\d+$/.test(String(text)) && `${row.title}只能是数字`] : []),
]
const isUnset = (value: unknown) =>
  value == null || (typeof value === 'string' && !value.trim()) || (Array.isArray(value) && !value.length)

/** Chosen once more, an entry is another object; a record may know it by its text alone. */
const isSameChoice = (one?: Chosen, other?: Chosen) =>
  one?.text === other?.text && (one?.value ?? other?.value) === (other?.value ?? one?.value)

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
  const toast = useToast()
  const values = shallowReactive<Record<string, unknown>>({})
  const rows = groups.flatMap(group => group.rows)
  const { checkFirst = [], missing = row => `${isTyped(row) ? '请输入' : '请选择'}${row.title}` } = options
  const checked = [...rows].sort((one, other) => rank(one) - rank(other))
  const reading = ref<'' | 'running' | 'failed'>('')
  const refused = shallowRef<{ field: string }>()
  const suggested = shallowReactive(new Set<string>())
  let readAgain = () => {}
  let isUnsaved = false
  /** What fill() has put there: all else was entered by the user. */
  let filled: Record<string, unknown> = {}

  function rank({ field }: FormRow) {
    const at = checkFirst.indexOf(field)
    return at < 0 ? checkFirst.length : at
  }

  /** Empty texts, lists and null count as unset. */
  function fill(entered: ValuesOf<Groups>) {
    for (const [field, value] of Object.entries(entered)) {
      filled[field] = values[field] = isUnset(value) ? undefined : value
      suggested.delete(field)
    }
  }

  /** Fills in what another record knows. */
  function suggest(known: ValuesOf<Groups>) {
    fill(known)
    Object.keys(known).forEach(field => suggested.add(field))
  }

  function clear() {
    for (const { field } of rows) delete values[field]
    filled = {}
    isUnsaved = false
    suggested.clear()
  }

  function isEntered({ kind, field }: FormRow) {
    const [value, known] = [values[field], filled[field]]
    if (kind === 'choice') return !isSameChoice(value as Chosen | undefined, known as Chosen | undefined)
    return value !== known && !(isUnset(value) && isUnset(known))
  }

  function setUnsaved(isSo: boolean) {
    isUnsaved = isSo
    if (!isSo) filled = { ...values }
  }

  const typedIn = (row: FormRow) => ({
    get value() {
      return isEntered(row) ? (values[row.field] ?? '') : undefined
    },
    set value(text) {
      values[row.field] = text
    },
  })

  /**
   * Fills the form from a record that exists. Before that has succeeded the form takes no input and gives nothing;
   * after a failure, which the user is told, the next tap reads again.
   */
  async function read(load: () => Promise<ValuesOf<Groups> | undefined>, failure = '获取信息失败') {
    readAgain = () => {
      $toast.show(reading.value === 'failed' ? failure : '正在读取信息')
      if (reading.value === 'failed') void read(load, failure)
    }
    reading.value = 'running'
    const record = await load().catch(console.error)
    if (record) fill(record)
    else toast(failure)
    reading.value = record ? '' : 'failed'
  }

  /** Tells a fault, and shows the row that it is about. */
  function refuse(field: string, fault: string) {
    $toast.show(fault)
    refused.value = { field }
  }

  function faultOf(row: FormRow) {
    const value = values[row.field]
    if (isUnset(value)) return row.required ? (row.missing ?? missing(row)) : undefined
    const checks = [...(isTypedInRow(row) ? checksOf(row) : []), ...(row.lastChecks ?? [])]
    return firstFault(checks as Check<unknown>[], value, values)
  }

  /** What is to be sent, or nothing when a check has failed, which the user is told. */
  function collect(): SentOf<Groups> | undefined {
    if (reading.value) return void readAgain()
    const isVisible = (row: FormRow) => row.visible?.(values) ?? true
    for (const row of checked.filter(isVisible)) {
      const fault = faultOf(row)
      if (fault) return void refuse(row.field, fault)
      if (row.kind === 'number' && values[row.field]) values[row.field] = String(Number(values[row.field]))
    }
    return Object.assign({}, ...rows.filter(isVisible).map(row => fieldsOf(row, values[row.field])))
  }

  return {
    groups,
    saveRow: options.saveRow,
    checkRow: options.checkRow,
    isUnsaved: () => isUnsaved || rows.some(isEntered),
    setUnsaved,
    typed: { ...options.typed, ...Object.fromEntries(rows.filter(isTyped).map(row => [row.field, typedIn(row)])) },
    values: values as ValuesOf<Groups>,
    isHeld: computed(() => reading.value !== ''),
    isFailed: computed(() => reading.value === 'failed'),
    readAgain: () => readAgain(),
    refused,
    suggested,
    fill,
    suggest,
    clear,
    read,
    refuse,
    collect,
  }
}
