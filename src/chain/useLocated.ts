import { computed, reactive, ref } from 'vue'
import { useApp } from '@/core/app'
import { useToast } from '@/core/presence'
import { loadRegions } from '@/data/load'
import { pathText, type TreeNode } from '@/data/tree'
import type { Filter } from '@/ui/FilterBar.vue'
import { useDataPicker } from '@/ui/pickers/useDataPicker'
import { distanceFrom, metresBetween, type MapPlace } from './texts'

interface LocatedOptions {
  /** What the two filters show while nothing is chosen. */
  prompts: { region: string; distance: string }
  /** The regions begin with "不限". */
  hasAnyRegion?: boolean
  /** How the user gets the distances after all. */
  wayBack: '重新进入本页面' | '重新下拉刷新本页面'
  reload: () => unknown
}

const nowhere = { lng: '', lat: '' }
const anywhere = { value: '-1', text: '不限' }
/** Metres that make no difference to any distance that can be chosen. */
const step = 100
const noPosition = '无法获取当前位置，请确保手机定位已打开'

/** Filters by region and by distance from the phone, which the public lists share. */
export function useLocated({ prompts, hasAnyRegion, wayBack, reload }: LocatedOptions) {
  const app = useApp()
  const pickData = useDataPicker()
  const toast = useToast()
  const filter = reactive({ region: '', distance: '' })
  const texts = reactive({ region: '', distance: '' })
  const here = ref<MapPlace>({})
  const isLost = ref(false)
  let asked: { lng: string | number; lat: string | number } = nowhere

  /** The list doesn't wait for it: only a chosen distance needs a new one. */
  function locate() {
    void app.takePosition({
      caption: null,
      asksPermission: true,
      found(point) {
        const moved = isLost.value ? undefined : metresBetween(here.value, point)
        here.value = point
        isLost.value = false
        if (filter.distance && (moved === undefined || moved > step)) reload()
      },
      failed() {
        lose()
        toast(noPosition)
      },
    })
  }

  /** Below a distance, rows of everywhere would stand. */
  const isNowhere = () => isLost.value && here.value.lat === undefined

  function lose() {
    isLost.value = true
    if (isNowhere()) dropDistance()
  }

  function dropDistance() {
    if (!filter.distance) return
    filter.distance = texts.distance = ''
    void reload()
  }

  /**
   * Where the phone is, as the server takes it: one place for all pages of a list. It belongs to no form, so that rows
   * stay while the phone moves. A chosen distance still counts from the last place that was known.
   */
  function position(page: number) {
    const isKnown = !isLost.value || filter.distance
    if (page === 1) asked = isKnown ? { lng: here.value.lng ?? '', lat: here.value.lat ?? '' } : nowhere
    return asked
  }

  function reset() {
    Object.assign(filter, { region: '', distance: '' })
    Object.assign(texts, { region: '', distance: '' })
  }

  async function chooseRegion() {
    const regions: readonly TreeNode[] = await loadRegions()
    const path = await pickData(hasAnyRegion ? [anywhere, ...regions] : regions, {
      title: prompts.region,
      start: filter.region,
      confirm: true,
    })
    if (!path) return
    const last = path[0]?.value === anywhere.value ? undefined : path.at(-1)
    filter.region = last ? pathText(path) : ''
    texts.region = last?.text ?? ''
    await reload()
  }

  const sayLost = () => app.$toast.show(`获取当前位置失败，请打开手机定位后${wayBack}即可使用当前功能`)

  async function chooseDistance() {
    if (isLost.value) {
      // It can be taken away all the same.
      dropDistance()
      return sayLost()
    }
    const path = await pickData(app._const.distanceList, {
      title: prompts.distance,
      start: texts.distance,
      confirm: true,
    })
    if (!path) return
    // The phone may have given up meanwhile.
    if (isNowhere()) return sayLost()
    filter.distance = path[0]?.value ?? ''
    texts.distance = path[0]?.text ?? ''
    await reload()
  }

  return {
    /** Where the phone is; empty until it has told. */
    here,
    filter,
    filters: computed((): Filter[] => [
      { name: prompts.region, chosen: texts.region, choose: chooseRegion },
      { name: texts.distance || prompts.distance, chosen: filter.distance && texts.distance, choose: chooseDistance },
    ]),
    position,
    distanceTo: (place: MapPlace) => distanceFrom(here.value, place),
    locate,
    /** For a list that stands as it was left: the user may have switched the position on meanwhile. */
    retry: () => isLost.value && locate(),
    lose,
    reset,
  }
}
