/*
 * Reads the classes of a hall and the list that the user follows, and joins them into the tiles in
 * `shown`. Both readings wait for `visit.isShown`. Each followed list, whether read or just saved,
 * goes through `keep`, so the next visit can show it before the server answers.
 */
import { computed } from 'vue'
import { useApp } from '@/core/app'
import type { LastVisit } from '@/core/lastVisit'
import { useToast } from '@/core/presence'
import { useReading } from '@/core/reading'
import { isDone, rowsIn } from '@/core/reply'
import type { HallClass } from './hallCalls'
import { tilesOf, type Hall } from './halls'

export type HallClasses = ReturnType<typeof useHallClasses>

/** All classes of a hall, and those that the user follows there. */
export function useHallClasses(hall: Hall, visit: LastVisit) {
  const app = useApp()
  const toast = useToast()
  const { me, settings } = app

  // Made up from the settings rather than read from the tree; `tilesOf` receives it beside the
  // followed classes.
  const trade: HallClass = {
    industryId: settings.chainTypeId,
    parentId: '-1',
    industryName: settings.mallTypeClassName,
    imgName: '订单-平台.png',
  }
  /** Where the whole trade stands already, it isn't offered once more. */
  const isOffered = ({ industryId }: HallClass) => !hall.hasTrade || industryId !== trade.industryId

  const tree = useReading(async () => {
    await visit.isShown
    const answer = await hall.readTree(app)
    // After a failed answer the reading has no value, so users of the tree must cope with
    // undefined.
    if (!isDone(answer)) return void toast('获取分类失败')
    return answer.listData.map(({ industryTypeList, industryTypeFiveList, ...top }) => ({
      ...top,
      classes: (industryTypeList ?? industryTypeFiveList ?? []).filter(isOffered),
    }))
  })
  /** What the server has answered; the last visit's are only shown. */
  const followed = useReading(async () => {
    await visit.isShown
    // `shown` hands the first class of the tree to `tilesOf`, so here the tree is read before the
    // list arrives.
    if (!hall.hasTrade) await tree.need()
    const answer = await app.post('/zrClassChannel/selectZrClassChannel', {
      ...(me.isSignedIn && me.owner('companyNo', 'craftsmanId')),
      purchaseType: hall.purchaseType,
      entityName: 'usrOrder',
    })
    return keep(rowsIn(answer, answer.listData).flatMap(({ industryTypeFive }) => industryTypeFive ?? []))
  })
  // The key contains the user's own number, which keeps the lists of different accounts apart.
  const place = `classes${me.ownNo}`
  function keep(classes: HallClass[]) {
    visit.keep(place, classes)
    return classes
  }

  const shown = computed(() => {
    // An empty list from the server still replaces the remembered one, as `??` passes over only
    // null and undefined.
    const known = followed.value.value ?? visit.recall<HallClass[]>(place)
    return known && tilesOf(hall, trade, known, tree.value.value?.[0]?.classes[0])
  })

  return {
    tree,
    followed,
    shown,
    load() {
      void tree.load()
      void followed.load()
    },
    /** Takes over what the server has stored. */
    follow: (classes: HallClass[]) => void (followed.value.value = keep(classes)),
  }
}
