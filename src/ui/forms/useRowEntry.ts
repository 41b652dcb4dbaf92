import { useApp } from '@/core/app'
import { pathText, type TreeNode } from '@/data/tree'
import { chooseFiles } from '@/helpers/chooseFiles'
import { checkInputFile } from '@/helpers/files'
import { useDataPicker } from '../pickers/useDataPicker'
import { useDatePicker } from '../pickers/useDatePicker'
import { useImageEditor } from '../pickers/useImageEditor'
import { firstFault } from './checks'
import type { FormRow, RowOf } from './rows'
import { useInputPanel } from './useInputPanel'
import { checksOf, fieldsOf, type RowForm } from './useRowForm'

/** The ways to enter the value of a row that isn't typed in its place. */
export function useRowEntry(form: RowForm) {
  const app = useApp()
  const askText = useInputPanel()
  const pickData = useDataPicker()
  const pickDate = useDatePicker()
  const editImage = useImageEditor()

  function isAccepted(row: FormRow, value: unknown) {
    const fault = firstFault(checksOf(row), value, form.values)
    if (fault) app.$toast.show(fault)
    return !fault
  }

  function enterText(row: RowOf<'text'> | RowOf<'number'> | RowOf<'lines'>) {
    return askText({
      title: ('panelTitle' in row && row.panelTitle) || row.title,
      placeholder: row.panel,
      value: form.values[row.field] as string | undefined,
      lines: row.kind === 'lines',
      keyboard: row.kind === 'lines' ? undefined : (row.keyboard ?? (row.kind === 'number' ? 'decimal' : undefined)),
      checks: checksOf(row),
      missing: row.missing ?? (row.required ? undefined : false),
      store: text => take(row, text && row.kind === 'number' ? String(Number(text)) : text),
    })
  }

  /** What is required can't be cleared. */
  function mayClear(row: FormRow) {
    if (row.required) app.$toast.show(row.missing ?? `请选择${row.title}`)
    return !row.required
  }

  /** Null clears the row: "确定" was tapped before anything was chosen. */
  async function choose(row: RowOf<'choice'>) {
    const choices = await row.choices(form.values)
    if (!choices?.length && row.noChoices) return void app.$toast.show(row.noChoices)
    const take = row.take ?? (path => ({ text: pathText(path), value: path.at(-1)!.value }))
    const chosen = (path: TreeNode[]) => (path.length ? take(path) : null)
    const path = await pickData(choices as TreeNode[], {
      ...row.picker,
      accept: path => (path.length ? isAccepted(row, chosen(path)) : mayClear(row)),
    })
    return path && chosen(path)
  }

  async function chooseDate(row: RowOf<'date'>) {
    const date = await pickDate({ ...row.picker, accept: ({ text }) => isAccepted(row, text) })
    return date?.text
  }

  async function chooseFile(row: RowOf<'file'>) {
    const [file] = await chooseFiles([row.suffixes].flat().join())
    const found = file && checkInputFile(file, row.suffixes, row.maxMB ?? Infinity)
    if (!found) return undefined
    if (!found.isSuffix) return void app.$toast.show(row.refusal)
    if (found.isSize) return void app.$toast.show(row.tooLarge ?? row.refusal)
    return isAccepted(row, file) ? file : undefined
  }

  function ask(row: FormRow) {
    if (row.kind === 'choice') return choose(row)
    if (row.kind === 'date') return chooseDate(row)
    if (row.kind === 'picture') return editImage(row.format)
    if (row.kind === 'file') return chooseFile(row)
  }

  /** Answers false when the value couldn't be stored. */
  async function take(row: FormRow, value: unknown) {
    // A typed prompt is none: it isn't stored either.
    if (form.saveRow && value === row.prompt) return
    if ((await form.saveRow?.(fieldsOf(row, value), row)) === false) return false
    form.values[row.field] = value === '' || value === row.prompt ? undefined : value
    form.suggested.delete(row.field)
    row.changed?.(form.values)
  }

  async function enter(row: FormRow) {
    if (row.mayChange?.() === false) return
    if (row.open) return void row.open()
    if (row.kind === 'text' || row.kind === 'number' || row.kind === 'lines') return void enterText(row)
    const value = await ask(row)
    if (value !== undefined) await take(row, value ?? undefined)
  }

  return { enter, take }
}
