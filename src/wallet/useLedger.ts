import { shallowRef } from 'vue'
import { useApp } from '@/core/app'
import { useKeptScreen } from '@/ui/lists/useKeptScreen'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { LedgerFilter, LedgerPeriod, LedgerSums } from './calls'
import { ledgerEntry } from './ledger'

interface Asked {
  /** Courses have a ledger of their own. */
  isCourses?: boolean
  period: LedgerPeriod
  filter?: LedgerFilter
}

export type Ledger = ReturnType<typeof useLedger>
export type LedgerRow = Ledger['list']['rows'][number]

/**
 * The movements of a period with their sums; each reload asks for what `ask` says then. The rows tell when something
 * was paid; those of a statement (`time`) when it was ordered.
 */
export function useLedger(ask: () => Asked, time?: 'orderDate') {
  const app = useApp()
  const { me } = app
  const owner = me.owner('companyNo', 'userNo')
  /** Empty until they are known. */
  const sums = shallowRef<Partial<LedgerSums>>({})
  let shown = ''

  function postSums({ isCourses, period, filter: { inOrOut: _, ...kind } = {} }: Asked) {
    const payee = (time || 'orderDate' in period) && { fromUsrNo: me.ownNo }
    if (isCourses) return app.post('/usrCollegeOrder/infoMonthUsrOrder', { ...owner, ...payee, ...period })
    return app.post('/userOrder/infoMonthUsrOrder', { ...owner, fromUserNo: me.ownNo, ...period, ...kind })
  }

  const postPage = ({ isCourses, period, filter }: Asked, page: number) =>
    isCourses
      ? app.post('/usrCollegeOrder/queryUserBalanceList', { ...owner, ...period, page })
      : app.post('/userOrder/queryUserBalanceList', { ...owner, ...period, ...filter, page })

  async function readSums(asked: Asked) {
    const query = JSON.stringify(asked)
    if (query !== shown) sums.value = {}
    shown = query
    const { data } = await postSums(asked)
    if (query === shown) sums.value = data ?? {}
  }

  const list = usePagedList({
    key: 'orderNo',
    drawing: 'money',
    form: ask,
    async load({ page, ...asked }) {
      if (page === 1) readSums(asked).catch(console.error)
      const { rows } = await postPage(asked, page)
      return (rows ?? []).map(record => ({ ...record, ...ledgerEntry(record, app, time) }))
    },
  })

  // It stands as it was left on the way back from a detail.
  useKeptScreen(list.reload, { selection: () => app.visits.value.at(-1) })

  return { sums, list }
}
