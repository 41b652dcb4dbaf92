import { computed, proxyRefs, ref } from 'vue'
import { useApp } from '@/core/app'
import { getnowtime, monthText } from '@/helpers/dates'
import { pastYears, useDatePicker } from './useDatePicker'

/** How the server is asked for it. */
export interface PeriodFields {
  orderDate?: string
  orderTime: 'toDay' | 'yesterday' | 'thisMonth'
}

/** "2024-03-05" as 3月5日, with the year where it is wanted. */
function dayText(day: string, hasYear?: boolean) {
  const [year, month, date] = day.split('-')
  return `${hasYear ? `${year}年` : ''}${Number(month)}月${Number(date)}日`
}

interface PeriodKind {
  orderTime: PeriodFields['orderTime']
  pattern: 'MM-DD hh:mm' | 'YYYY-MM-DD' | 'YYYY-MM'
  text: (date: string, hasYear?: boolean) => string
  /** What is chosen, and how the choice goes on to its first day. */
  picker?: { type: 'date' | 'month'; toDay: string }
}

const kinds: PeriodKind[] = [
  { orderTime: 'toDay', pattern: 'MM-DD hh:mm', text: now => now },
  { orderTime: 'yesterday', pattern: 'YYYY-MM-DD', text: dayText, picker: { type: 'date', toDay: '' } },
  {
    orderTime: 'thisMonth',
    pattern: 'YYYY-MM',
    text: date => monthText(date),
    picker: { type: 'month', toDay: '-01' },
  },
]

interface PeriodOptions {
  /** Days are shown with their year. */
  hasYear?: boolean
  /** The present month is asked for by today, not by its first day. */
  byToday?: boolean
  /** Told when a choice is still to come. */
  refusal?: string
}

export type Period = ReturnType<typeof usePeriod>

/** Today so far, a day or a month. Each change of it loads what is shown. */
export function usePeriod(load: () => unknown, { hasYear, byToday, refusal = '你选择的时间有误' }: PeriodOptions = {}) {
  const app = useApp()
  const pickDate = useDatePicker()

  const tab = ref(0)
  const kind = computed(() => kinds[tab.value]!)
  const date = ref('')
  const fields = ref<PeriodFields>({ orderTime: 'toDay' })

  function take(text: string, isNow = false) {
    const { orderTime, picker } = kind.value
    date.value = text
    const orderDate = isNow && byToday ? getnowtime('YYYY-MM-DD') : text + picker?.toDay
    fields.value = { ...(picker && { orderDate }), orderTime }
  }
  const turnToNow = () => take(getnowtime(kind.value.pattern), true)
  turnToNow()

  async function choose() {
    const { type, toDay } = kind.value.picker!
    const chosen = await pickDate({
      title: type === 'month' ? '月份' : '日期',
      type,
      start: date.value,
      ...pastYears(),
      accept({ text }) {
        const isPast = text + toDay <= getnowtime('YYYY-MM-DD')
        if (!isPast) app.$toast.show(refusal)
        return isPast
      },
    })
    if (!chosen) return
    take(chosen.text)
    await load()
  }

  return proxyRefs({
    tab,
    fields,
    label: computed(() => kind.value.text(date.value, hasYear)),
    /** Only for a period that can be chosen. */
    choose: computed(() => kind.value.picker && choose),
    /** Each choice of a tab goes back to now. */
    start() {
      turnToNow()
      return load()
    },
    /** The same period; today so far goes on with the clock. */
    reload() {
      if (!kind.value.picker) turnToNow()
      return load()
    },
  })
}
