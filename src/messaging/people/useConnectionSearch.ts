/*
 * Runs two lists of accounts for a search screen. `found` depends on the text, both filters and
 * the own industry; `recommended` depends on the own industry alone. They share one promise for
 * that industry, and `restart`, which is also handed to both filters, drops it and begins both
 * lists anew.
 */
import { computed, ref } from 'vue'
import { useApp, type App } from '@/core/app'
import { rowsIn } from '@/core/reply'
import { industryOf, loadIndustryTree, loadRegions } from '@/data/load'
import { useTreeFilter } from '@/ui/pickers/useTreeFilter'
import { accountOf, type Account } from './account'
import type { CompanyRecord, PersonRecord } from './calls'
import { readOwnIndustry } from './ownIndustry'
import { useBatches } from './useBatches'

/** An account that the user may want to know. */
export interface Connection extends Account {
  isFrozen: boolean
}

type Found = (CompanyRecord | PersonRecord) & { freezeState?: 'T' | 'F' }
export const connectionOf = (app: App, record: Found): Connection => ({
  ...accountOf(app, record),
  isFrozen: record.freezeState === 'T',
})

/** Accounts of the own kind in the own industry: those that fit the filters, and others by chance. */
export function useConnectionSearch() {
  const app = useApp()
  const { me, post } = app
  const text = ref('')
  const ownIndustry = ref('')
  let reading: Promise<string> | undefined
  /** The own industry, asked for once, and again after a failure. */
  function readIndustry() {
    // Both lists ask at nearly the same time, so the promise is kept, not just its result. Filling
    // `ownIndustry` also enables the industry filter.
    const own = (reading ??= readOwnIndustry(app).then(read => (ownIndustry.value = read)))
    own.catch(() => {
      // After a restart a newer promise may be in place, which a late failure of the old one
      // mustn't clear.
      if (reading === own) reading = undefined
    })
    return own
  }

  const toRow = (record: Found) => connectionOf(app, record)

  const found = useBatches<Connection>({
    // A page with nothing but frozen accounts makes useBatches go on to the next one.
    isHidden: ({ isFrozen }) => isFrozen,
    async load(page) {
      // The chosen levels follow the own industry: "A B" with the path "C" asks for "A B C".
      // `industry` and `city` are declared further down, so this must not run before they are set.
      const trade = [await readIndustry(), ...industry.path.value].join(' ')
      const place = city.path.value.join(' ') || '全部城市'
      const fields = { ...me.owner('companyNo', 'craftsmanId'), searchText: text.value, state: 1, page } as const
      const answer = await (me.isCompany
        ? post('/usrCompany/querySearchList', { ...fields, industryTypeName: trade, cityName: place })
        : post('/usrCraftsman/queryMsgForList', { ...fields, mainBusiness: trade, address: place }))
      return rowsIn(answer, answer.listData).map(toRow)
    },
  })

  // Takes no page number: each call sends the same question and relies on the server to vary the
  // answer.
  const recommended = useBatches<Connection>({
    async load() {
      const trade = await readIndustry()
      const answer = await (me.isCompany
        ? post('/usrCompany/queryRandomFriend', { companyId: me.ownNo, industryTypeName: trade, state: 1 })
        : post('/usrCraftsman/queryRandomFriend', { craftsmanId: me.ownNo, mainBusiness: trade, state: 1 }))
      return rowsIn(answer, answer.listData).map(toRow)
    },
  })

  function restart() {
    reading = undefined
    found.restart()
    recommended.restart()
  }

  const city = useTreeFilter('城市', loadRegions, restart)
  // The `!` leans on the filter being disabled as long as industryOf finds nothing.
  const industry = useTreeFilter('行业', () => loadIndustryTree(industryOf(ownIndustry.value)!), restart)
  const filters = computed(() => [
    { name: '城市', chosen: city.path.value.at(-1), choose: city.choose },
    {
      name: '行业',
      chosen: industry.path.value.join(' '),
      disabled: !industryOf(ownIndustry.value),
      choose: industry.choose,
    },
  ])

  return { text, filters, found, recommended, restart }
}
