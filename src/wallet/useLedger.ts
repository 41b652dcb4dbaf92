import { shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { useUnread } from '@/core/unread'
import { useKeptScreen } from '@/ui/lists/useKeptScreen'
import { usePagedList, type ListLook } from '@/ui/lists/usePagedList'
import { ledgerEntry } from './ledger'
import { ledgers, type Asked, type Sums } from './ledgers'

export type Ledger = ReturnType<typeof useLedger>
export type LedgerRow = Ledger['list']['rows'][number]

/**
 * The movements of a period with their sums; each reload asks for what `ask` says then. The rows tell when something
 * was paid, or ordered.
 */
export function useLedger(ask: () => Asked, time?: 'orderDate', look?: ListLook) {
  const app = useApp()
  /** Empty until they are known. */
  const sums = shallowRef<Sums>({})
  let shown = ''
  let newest = 0

  function readSums({ ledger = 'orders', ...asked }: Asked) {
    const query = JSON.stringify([ledger, asked])
    if (query !== shown) sums.value = {}
    shown = query
    const request = ++newest
    return Promise.all(
      ledgers[ledger].sums(app, asked).map(async reading => {
        const found = await reading
        if (request === newest) sums.value = { ...sums.value, ...found }
      }),
    )
  }

  let latest: Asked
  const readLatestSums = () => readSums(latest)
  const { tryRead } = useUnread()

  const list = usePagedList({
    ...look,
    key: 'entry',
    drawing: 'money',
    form: ask,
    async load({ page, ledger = 'orders', ...asked }) {
      if (page === 1) {
        latest = { ledger, ...asked }
        void tryRead(readLatestSums)
      }
      const { isIncome, page: readPage } = ledgers[ledger]
      const rows = rowsIn(await readPage(app, { ...asked, page }))
      return rows.map(record => ({ ...record, ...ledgerEntry(record, isIncome(record, app), time) }))
    },
  })

  // It stands as it was left on the way back from a detail.
  useKeptScreen(list.reload, { selection: () => app.visits.value.at(-1) })

  return { sums, list }
}

const names = { incomeNum: '收入', payOutNum: '支出', stayIncomeNum: '待入账' }
export type SumName = keyof typeof names

/** Sums as the list shows them. */
export const namedSums = ({ sums }: Pick<Ledger, 'sums'>, shown: SumName[]) =>
  shown.map(name => [names[name], sums.value[name]] as const)
