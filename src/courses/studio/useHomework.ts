/*
 * Holds the form for a lesson's homework, with a free file and, behind a switch, a file for sale
 * with its price. The form sends nothing on its own: the lesson's form reads its values and learns
 * through a callback whether there is any homework.
 */
import { ref } from 'vue'
import { verifyPrice } from '@/helpers/validators'
import { must } from '@/ui/forms/checks'
import { useRowForm } from '@/ui/forms/useRowForm'
import { shownName } from '../homework'

export const priceCheck = must(verifyPrice, '你输入的价格不正确，小数最多两位')

const suffixes = ['.docx', '.doc', '.xlsx', '.xls', '.pptx', '.ppt', '.pdf']
const document = {
  kind: 'file',
  title: '上传作业',
  suffixes,
  prompt: '(pdf/xlsx/docx/pptx)',
  refusal: '请上传pdf、xlsx、docx、pptx格式的文件',
  format: shownName,
} as const
/**
 * Shows the file and price rows only while the switch is on.
 */
const isSold = ({ isToll }: Readonly<Record<string, unknown>>) => Boolean(isToll)

/** A lesson's homework, entered on a page of its own: what is free, and what is sold. */
export function useHomework(changed: (hasAny: boolean) => void) {
  const isOpen = ref(false)
  const form = useRowForm([
    { rows: [{ ...document, field: 'freeWork', upload: 'free_work' }] },
    {
      rows: [
        { kind: 'switch', title: '收费作业', field: 'isToll' },
        {
          ...document,
          field: 'tollWork',
          upload: 'toll_work',
          main: true,
          visible: isSold,
          required: true,
          missing: '请选择要上传的word文件作业',
        },
        {
          kind: 'number',
          title: '作业价格',
          panelTitle: '课程价格',
          panel: '请输入课程价格',
          field: 'workPrice',
          visible: isSold,
          required: true,
          missing: '请输入作业价格',
          checks: [priceCheck],
        },
      ],
    },
  ])

  /** The page stays while something of what is sold is missing. */
  function leave() {
    // Does nothing when the page is already closed. A refused collect returns before the callback,
    // so the lesson hears only of homework that passed its checks.
    if (!isOpen.value || !form.collect()) return
    const { freeWork, isToll, tollWork } = form.values
    // A file for sale counts only while the switch is on: one left over after switching off, with
    // no free file, reports false.
    changed(Boolean(freeWork || (isToll && tollWork)))
    isOpen.value = false
  }

  return { form, isOpen, leave }
}
