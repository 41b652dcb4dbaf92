import { onActivated, onBeforeMount, reactive } from 'vue'
import { useApp } from '@/core/app'
import { usePresence } from '@/core/presence'
import { useScreen } from '@/core/screen'
import { useUnread } from '@/core/unread'
import type { SearchPlace } from './openers'
import { readTownAt } from './town'

const defaultPlace = { lat: '22.809441', lng: '113.791451', town: '长安镇' }

/**
 * Where a page of local merchants looks. It loads at once; each showing asks the phone, which may take its time. What
 * asks by the place is asked again, by `placed`, once the first place is known; a new town on a later showing loads all.
 */
export function useLocalPlace(load: () => void, placed: () => void) {
  const app = useApp()
  const place = reactive({ lat: '' as SearchPlace['lat'], lng: '' as SearchPlace['lng'], town: '位置' })
  const { tryRead } = useUnread()
  const isHere = usePresence()
  let isExplained = false
  let newestRun = 0

  function fallBack() {
    if (!place.lat) Object.assign(place, defaultPlace)
  }

  async function readTown() {
    const run = newestRun
    const town = await readTownAt(app, place)
    if (run !== newestRun || !town || town === place.town) return
    place.town = town
    if (run === 1) placed()
    else load()
  }

  function locate() {
    const run = ++newestRun
    void app.takePosition({
      caption: null,
      found(point) {
        if (run !== newestRun) return
        Object.assign(place, { lat: point.lat, lng: point.lng })
        void tryRead(readTown)
      },
      failed(why) {
        // Once a visit: coming back from the settings asks the phone again.
        if (!isExplained && isHere()) void app.explainPositionFailure(why)
        isExplained = true
        if (run === newestRun) fallBack()
      },
    })
  }

  useScreen({ rightsComfirmAction: locate, getGEO_status: locate, cancelsRightsAction: fallBack })
  onBeforeMount(load)
  onActivated(async () => {
    isExplained = false
    await app.isRightCheck(3)
    // A final refusal gives no answer, only a prompt.
    if (!newestRun) fallBack()
  })

  return {
    place,
    /** What lists that are opened from here ask by, also before the phone has answered. */
    handedPlace: (): SearchPlace => (place.lat ? { lat: place.lat, lng: place.lng } : defaultPlace),
    reload() {
      fallBack()
      load()
    },
  }
}
