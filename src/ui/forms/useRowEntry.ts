import { useApp } from '@/core/app'
import { useTurns } from '@/core/presence'
import { pathText, type TreeNode } from '@/data/tree'
import { chooseFiles } from '@/helpers/chooseFiles'
import { checkInputFile } from '@/helpers/files'
import { useDataPicker } from '../pickers/useDataPicker'
import { useDatePicker } from '../pickers/useDatePicker'
import { useImageEditor } from '../pickers/useImageEditor'
import { firstFault } from './checks'
import type { Chosen, FormRow, RowOf } from './rows'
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
    const mayBeEmpty = !row.required && !row.missing
    return askText({
      title: ('panelTitle' in row && row.panelTitle) || row.title,
      placeholder: row.panel,
      value: form.values[row.field] as string | undefined,
      lines: row.kind === 'lines',
      keyboard: row.kind === 'lines' ? undefined : (row.keyboard ?? (row.kind === 'number' ? 'decimal' : undefined)),
      checks: checksOf(row),
      // Where all rows are saved together, a row's own words are for that.
      missing: mayBeEmpty ? false : form.saveRow && row.missing,
      store: text => take(row, text && row.kind === 'number' ? String(Number(text)) : text),
    })
  }

  /** What is required can't be cleared. */
  function mayClear(row: FormRow) {
    if (row.required) app.$toast.show(row.missing ?? `请选择${row.title}`)
    return !row.required
  }

  /** A row's choices may come when something else is being entered. */
  const begin = useTurns()

  async function choose(row: RowOf<'choice'>, isAwaited: () => boolean) {
    const choices = await row.choices(form.values)
    if (!isAwaited()) return
    if (!choices?.length && row.noChoices) return app.$toast.show(row.noChoices)
    const chosen = row.take ?? (path => ({ text: pathText(path), value: path.at(-1)!.value }))
    const present = form.values[row.field] as Chosen | undefined
    await pickData(choices as TreeNode[], {
      title: row.title,
      start: present && (row.opensOn?.(present) ?? present.text),
      ...row.picker,
      // "确定" may be tapped before anything was chosen.
      accept: path => (path.length ? accept(row, chosen(path)) : mayClear(row) && take(row, undefined)),
    })
  }

  async function chooseFile(row: RowOf<'file'>) {
    const [file] = await chooseFiles([row.suffixes].flat().join())
    const found = file && checkInputFile(file, row.suffixes, row.maxMB ?? Infinity)
    if (!found) return
    if (!found.isSuffix) {
      app.$toast.show(row.refusal)
      return row.main && take(row, undefined)
    }
    if (found.isSize) return app.$toast.show(row.tooLarge ?? row.refusal)
    // It would be sent as no file at all.
    if (!found.size) return app.$toast.show('文件是空的，请重新选择')
    await accept(row, file)
  }

  async function counts(row: FormRow, value: unknown) {
    try {
      return (await (form.saveRow ?? form.checkRow)?.(fieldsOf(row, value), row)) !== false
    } catch (error) {
      app.sayLost(error)
      return false
    }
  }

  /** Answers false when the value couldn't be stored, or doesn't count. */
  async function take(row: FormRow, value: unknown) {
    // A typed prompt is none: it isn't stored either.
    if (form.saveRow && value === row.prompt) return
    if (!(await counts(row, value))) return false
    form.values[row.field] = value === '' || value === row.prompt ? undefined : value
    form.suggested.delete(row.field)
    row.changed?.(form.values)
  }

  /** What it is entered with stays open until the value is accepted and stored. */
  const accept = (row: FormRow, value: unknown) => isAccepted(row, value) && take(row, value)

  function enter(row: FormRow) {
    const isAwaited = begin()
    if (row.mayChange?.() === false) return
    if (row.open) return void row.open()
    if (row.kind === 'text' || row.kind === 'number' || row.kind === 'lines') return void enterText(row)
    if (row.kind === 'choice') return choose(row, isAwaited)
    if (row.kind === 'date') {
      const start = form.values[row.field] as string | undefined
      return pickDate({ title: row.title, start, ...row.picker, accept: ({ text }) => accept(row, text) })
    }
    if (row.kind === 'picture') return editImage(row.format, picture => take(row, picture))
    if (row.kind === 'file') return chooseFile(row)
  }

  return { enter, take, begin }
}
