import { computed, ref, watch } from 'vue'
import type { DemandRecord, SupplyRecord } from '@/chain/calls'
import { demandItem, supplyItem } from '@/chain/notices'
import { useLocated } from '@/chain/useLocated'
import { usePublisherFilter } from '@/chain/usePublisherFilter'
import { useApp } from '@/core/app'
import type { LastVisit } from '@/core/lastVisit'
import { useScreen } from '@/core/screen'
import { useUnread } from '@/core/unread'
import { townOf } from '@/mall/town'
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

  const list = usePagedList({
    frames: 'covers',
    known: visit.recall<(DemandRecord | SupplyRecord)[]>('demands'),
    form: () => ({
      kind: kind.value,
      ...located.position(),
      userType: publisher.userType(),
      distance: located.filter.distance,
      address: located.filter.region,
      keywordName: '' as const,
      sidx: 't1.id',
    }),
    async load({ kind, ...form }): Promise<{ rows?: (DemandRecord | SupplyRecord)[] | null }> {
      return kind === 'demands'
        ? app.post('/userPurchaseOrders/queryType', { ...hall.demands(app), state: 'T', ...form })
        : app.post('/userSupplyOrder/querySearch', { state: 1, ...hall.supplies(app), ...form })
    },
    answered({ rows }, page) {
      const isWhole = !publisher.userType() && !located.filter.distance && !located.filter.region
      if (page === 1 && kind.value === 'demands' && isWhole) visit.keep('demands', rows)
    },
  })
  const located = useLocated({
    prompts: { region: '地区', distance: '距离' },
    hasAnyRegion: true,
    wayBack: '重新下拉刷新本页面',
    reload: () => list.reload(),
  })
  const publisher = usePublisherFilter(() => list.reload())

  let newest = 0
  watch(located.here, place => {
    const own = ++newest
    void tryRead(async () => {
      const found = await townOf(app, { lat: place.lat ?? '', lng: place.lng ?? '' })
      if (own === newest && found) town.value = found
    })
  })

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
    choose(value: Kind) {
      if (value === kind.value && !hall.reloadsKind) return
      kind.value = value
      void list.reload()
    },
    itemOf: (row: DemandRecord | SupplyRecord) =>
      'endDate' in row ? demandItem(app, row, 'halls') : supplyItem(app, row),
    distanceTo: located.distanceTo,
    load,
  }
}
