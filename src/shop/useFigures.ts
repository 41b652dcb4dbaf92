/*
 * Keeps the period that is chosen and reads its figures through a function that the caller gives.
 * `tab` picks an entry of `kinds`, `date` holds the period in that entry's pattern, and both
 * together make the request. start() runs once by itself; after setting `tab` the caller has to
 * call it, or `date` keeps the pattern of the tab before. choose() takes a period that has begun
 * and reads again.
 */
import { computed, ref } from 'vue'
import { useApp } from '@/core/app'
import { useReading } from '@/core/reading'
import { isDone, type Reply } from '@/core/reply'
import { usePresence } from '@/core/presence'
import { getnowtime, monthText } from '@/helpers/dates'
import { pastYears, useDatePicker } from '@/ui/pickers/useDatePicker'
import type { FiguresPeriod } from './calls'

/** "2024-03-05" as 3月5日, with the year where it is wanted. */
function dayText(day: string, hasYear?: boolean) {
  const [year, month, date] = day.split('-')
  return `${hasYear ? `${year}年` : ''}${Number(month)}月${Number(date)}日`
}

interface PeriodKind {
  orderTime: FiguresPeriod['orderTime']
  pattern: 'MM-DD hh:mm' | 'YYYY-MM-DD' | 'YYYY-MM'
  text: (date: string, hasYear?: boolean) => string
  /** What is chosen, and how the choice goes on to its first day. */
  picker?: { type: 'date' | 'month'; toDay: string }
}

/**
 * The value of a tab is an index into this list, so its order has to match that of `periodTabs`.
 */
const kinds: PeriodKind[] = [
  { orderTime: 'toDay', pattern: 'MM-DD hh:mm', text: now => now },
  { orderTime: 'yesterday', pattern: 'YYYY-MM-DD', text: dayText, picker: { type: 'date', toDay: '' } },
  {
    orderTime: 'thisMonth',
    pattern: 'YYYY-MM',
    // Wrapped so that the second argument, hasYear, doesn't reach monthText.
    text: date => monthText(date),
    picker: { type: 'month', toDay: '-01' },
  },
]
export const periodTabs = ['实时', '日报', '月报'].map((text, value) => ({ text, value }))

/** The figures of today so far, of a day or of a month. */
export function useFigures<Figures extends object>(
  read: (period: FiguresPeriod) => Promise<Reply<{ data: Figures }>>,
  hasYear?: boolean,
) {
  const app = useApp()
  const pickDate = useDatePicker()
  const isHere = usePresence()

  const tab = ref(0)
  const kind = computed(() => kinds[tab.value]!)
  const date = ref('')
  const reading = useReading(async () => {
    const { orderTime, picker } = kind.value
    // A month goes on to its first day: '2024-03' and '-01' give '2024-03-01'. The period without
    // a picker sends no orderDate.
    const answer = await read({ ...(picker && { orderDate: date.value + picker.toDay }), orderTime })
    if (isDone(answer)) return answer.data as Partial<Figures>
    if (isHere()) app.$toast.show('获取数据失败！')
  })

  /** Each choice of a tab goes back to now. */
  function start() {
    date.value = getnowtime(kind.value.pattern)
    return reading.renew()
  }
  void start()

  async function choose() {
    // There is a picker here, since choose is handed out for such periods alone.
    const { type, toDay } = kind.value.picker!
    const chosen = await pickDate({
      title: type === 'month' ? '月份' : '日期',
      type,
      start: date.value,
      ...pastYears(),
      accept({ text }) {
        // Dates written this way sort as text. On 2024-03-15 the month '2024-04' becomes
        // '2024-04-01' and is refused, while '2024-03' becomes '2024-03-01' and passes.
        const isPast = text + toDay <= getnowtime('YYYY-MM-DD')
        if (!isPast) app.$toast.show('你选择的时间有误')
        return isPast
      },
    })
    if (!chosen) return
    date.value = chosen.text
    await reading.renew()
  }

  return {
    tab,
    start,
    label: computed(() => kind.value.text(date.value, hasYear)),
    /** Only for a period that can be chosen. */
    choose: computed(() => kind.value.picker && choose),
    figures: reading.value,
    isFailed: reading.isFailed,
    load: reading.load,
  }
}
