/*
 * Feeds a paged list with the account's point entries: a load posts the caller's query with the
 * owner's numbers and turns the rows into title, day and signed amount.
 */
import { useApp } from '@/core/app'
import type { FormOf } from '@/core/calls'
import { rowsIn } from '@/core/reply'
import { usePagedList } from '@/ui/lists/usePagedList'
import { dayText } from '@/wallet/ledger'

type Query = FormOf<'/usrCraftsmanIntegral/query'>
/**
 * `infer Each` makes a type parameter of the query, so the check below distributes over a union
 * and `Omit` treats its members one by one. Applied to the whole union, it would lose the keys
 * that they don't share.
 */
type Asked = Query extends infer Each
  ? Each extends Query
    ? Omit<Each, 'page' | 'companyNo' | 'craftsmanId'>
    : never
  : never

/** The own points as they came and went, newest first; `isEarned` tells the two by their type. */
export function usePointsLog(ask: () => Asked, isEarned: (type: number) => boolean) {
  const app = useApp()
  const owner = app.me.owner('companyNo', 'craftsmanId')
  return usePagedList({
    drawing: 'money',
    form: ask,
    async load(form) {
      const rows = rowsIn(await app.post('/usrCraftsmanIntegral/query', { ...owner, ...form }))
      // The sign comes from the type and not from the number: 20 points of a type that isn't
      // earned read "-20".
      return rows.map(({ id, remark, integral, integralDate, integralType }) => ({
        id,
        title: remark,
        time: dayText(integralDate),
        amount: `${isEarned(Number(integralType)) ? '+' : '-'}${integral}`,
      }))
    },
  })
}

export type PointsLog = ReturnType<typeof usePointsLog>
