import { h, ref, shallowRef } from 'vue'
import { useApp } from '@/core/app'
import {
  dateText,
  daysIn,
  labels,
  numbers,
  partsOf,
  type ChosenParts,
  type DatePartType,
  type DatePickerType,
} from './dateParts'
import PickerSheet from './PickerSheet.vue'
import { usePickerPage } from './usePickerPage'
import { useWidget } from './widgets'

interface PickedDate {
  /** 2024-05-09, 2024-05, 2024, 05, 2024-05-09 08:30 or 08:30 */
  text: string
  list: { type: DatePartType; value: string }[]
}

export interface DatePickerOptions {
  type?: DatePickerType
  beginYear?: number
  endYear?: number
  /** "z": the earliest year first; "a": the latest. */
  sortY?: 'a' | 'z'
  /** "y": without the button "确定", the last part chosen confirms. */
  confrim?: 'n' | 'y'
  /** The name of the field that is chosen. */
  title: string
  /** What it opens on, written as it is answered; without it nothing is chosen yet. */
  start?: string
  /** False refuses the date, and the sheet stays open. */
  accept?: (date: PickedDate) => unknown
}

/** The last years and this one, the latest first. */
export const pastYears = (count = 50) => {
  const endYear = new Date().getFullYear()
  return { beginYear: endYear - count, endYear, sortY: 'a' } as const
}

const toOption = (value: string) => ({ text: value, value })

/** Lets the user choose a date or time part by part. The function answers nothing when the sheet was closed. */
export function useDatePicker() {
  const app = useApp()
  const page = usePickerPage<PickedDate>('datePicker')
  const options = shallowRef<DatePickerOptions>({ title: '' })
  const parts = shallowRef<DatePartType[]>([])
  const lists = shallowRef<Partial<Record<DatePartType, ReturnType<typeof toOption>[]>>>({})
  const chosen = ref<ChosenParts>({})
  const current = ref(0)

  function confirm() {
    const list = parts.value.map(type => ({ type, value: chosen.value[type] ?? '' }))
    if (list.some(({ value }) => !value)) {
      if (options.value.confrim !== 'y') app.$toast.show('数据未选择完毕')
      return
    }
    void page.confirm({ text: dateText(parts.value, chosen.value), list })
  }

  function choose({ value }: { value: string }) {
    chosen.value[parts.value[current.value]!] = value
    const days = daysIn(chosen.value)
    if (days !== lists.value.d?.length) lists.value = { ...lists.value, d: numbers(1, days).map(toOption) }
    if (Number(chosen.value.d) > days) delete chosen.value.d
    if (current.value < parts.value.length - 1) current.value++
    if (options.value.confrim === 'y') confirm()
  }

  useWidget(() => {
    const part = parts.value[current.value]
    const list = (part && lists.value[part]) ?? []
    return h(PickerSheet, {
      flag: 'datePicker',
      grid: true,
      title: options.value.title,
      tabs: parts.value.map(type => (chosen.value[type] ?? '') + labels[type]),
      options: list,
      chosen: list.find(({ value }) => part && value === chosen.value[part]),
      show: page.isOpen.value,
      'onUpdate:show': show => (page.isOpen.value = show),
      current: current.value,
      'onUpdate:current': at => (current.value = at),
      onChoose: choose,
      onConfirm: options.value.confrim === 'y' ? undefined : confirm,
    })
  })

  return function pickDate(asked: DatePickerOptions) {
    const { type = 'date', beginYear = 1980, endYear = new Date().getFullYear(), sortY = 'z' } = asked
    const hasYears = beginYear < endYear
    if (!hasYears) console.error('结束年份必须大于开始年份')
    const years = numbers(beginYear, endYear)
    options.value = asked
    parts.value = hasYears ? partsOf[type] : []
    const texts = (asked.start?.split(/\D/) ?? []).slice(0, parts.value.length)
    chosen.value = Object.fromEntries(texts.map((text, at) => [parts.value[at], text]))
    lists.value = Object.fromEntries(
      Object.entries({
        y: sortY === 'z' ? years : years.reverse(),
        m: numbers(1, 12),
        d: numbers(1, daysIn(chosen.value)),
        hh: numbers(0, 23),
        mm: numbers(0, 59),
      }).map(([part, values]) => [part, values.map(toOption)]),
    )
    current.value = Math.max(0, texts.length - 1)
    return page.open(asked.accept)
  }
}
