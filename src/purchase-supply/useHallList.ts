/*
 * Pages through the demands or supplies of a hall and names the town where the user is. The list
 * builds its form from the kind, the publisher filter and the place, and those two filters in turn
 * reload the list. The first reading starts once `visit.isShown` has resolved.
 */
import { computed, ref, watch } from 'vue'
import type { DemandRecord } from '@/chain/calls'
import { demandItem, supplyItem } from '@/chain/notices'
import { useLocated } from '@/chain/useLocated'
import { usePublisherFilter } from '@/chain/usePublisherFilter'
import { useApp } from '@/core/app'
import type { LastVisit } from '@/core/lastVisit'
import { rowsIn } from '@/core/reply'
import { useScreen } from '@/core/screen'
import { useUnread } from '@/core/unread'
import { readTownAt } from '@/mall/town'
import { usePagedList } from '@/ui/lists/usePagedList'
import type { Hall } from './halls'

const kinds = [
  { text: '采购', value: 'demands' },
  { text: '供应', value: 'supplies' },
] as const
type Kind = (typeof kinds)[number]['value']

/** What a hall holds, by kind, place and publisher. */
export function useHallList(hall: Hall, visit: LastVisit) {
  const app = useApp()
  const { tryRead } = useUnread()
  const kind = ref<Kind>('demands')
  const town = ref('位置')

  const demandOf = (demand: DemandRecord) => demandItem(app, demand, 'halls')
  const list = usePagedList({
    frames: 'covers',
    known: visit.recall<DemandRecord[]>('demands')?.map(demandOf),
    // Uses `publisher` and `located`, which are declared further down, so it must not run before
    // the setup has passed them.
    form: () => ({
      kind: kind.value,
      userType: publisher.userType(),
      distance: located.filter.distance,
      address: located.filter.region,
      keywordName: '' as const,
      sidx: 't1.id',
    }),
    // `kind` only selects the call and is left out of what is sent.
    async load({ kind, ...asked }) {
      const form = { ...asked, ...located.position(asked.page) }
      if (kind === 'supplies') {
        const answer = await app.post('/userSupplyOrder/querySearch', { state: 1, ...hall.supplies(app), ...form })
        return rowsIn(answer).map(supply => supplyItem(app, supply))
      }
      const answer = await app.post('/userPurchaseOrders/queryType', { ...hall.demands(app), state: 'T', ...form })
      const demands = rowsIn(answer)
      // Only the first page without filters is kept, because the next visit starts with it before
      // any filter is set. With a distance chosen, page 1 is shown but not remembered.
      const isWhole = !form.userType && !form.distance && !form.address
      if (form.page === 1 && isWhole) visit.keep('demands', demands)
      return demands.map(demandOf)
    },
  })
  const located = useLocated({
    prompts: { region: '地区', distance: '距离' },
    hasAnyRegion: true,
    wayBack: '重新下拉刷新本页面',
    reload: () => list.reload(),
  })
  const publisher = usePublisherFilter(() => list.reload())

  // Numbers the lookups so that a slow one can't overwrite a later one: if place 1 is answered
  // after place 2 was asked for, `own` is 1, `newest` is 2, and the answer is dropped.
  let newest = 0
  watch(located.here, place => {
    const own = ++newest
    void tryRead(async () => {
      const found = await readTownAt(app, { lat: place.lat ?? '', lng: place.lng ?? '' })
      if (own === newest && found) town.value = found
    })
  })

  // The promise is that of the list alone; nobody waits here for the position.
  function load() {
    located.locate()
    return list.reload()
  }
  // The app tells of a refusal itself.
  useScreen({ rightsComfirmAction: located.locate, cancelsRightsAction: located.lose })
  void visit.isShown.then(() => {
    void app.isRightCheck(3)
    return list.reload()
  })

  return {
    kinds,
    kind,
    list,
    filters: computed(() => [...located.filters.value, publisher.filter.value]),
    town,
    // Choosing the current kind again does nothing unless the hall has `reloadsKind`. The kind is
    // set before the reload, since the form reads it.
    choose(value: Kind) {
      if (value === kind.value && !hall.reloadsKind) return
      kind.value = value
      void list.reload()
    },
    distanceTo: located.distanceTo,
    load,
  }
}
