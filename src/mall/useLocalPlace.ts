import { onActivated, reactive } from 'vue'
import { useApp } from '@/core/app'
import { isDone } from '@/core/reply'
import { useScreen } from '@/core/screen'
import type { SearchPlace } from './openers'

const defaultPlace = { lat: '22.809441', lng: '113.791451', town: '长安镇' }

/**
 * Where a page of local merchants looks. Each showing asks the phone again; `load` runs for the first answer,
 * whatever it is, and for each new town.
 */
export function useLocalPlace(load: () => void) {
  const app = useApp()
  const place = reactive({ lat: '' as SearchPlace['lat'], lng: '' as SearchPlace['lng'], town: '位置' })
  let isLoaded = false
  let isExplained = false
  let newestRun = 0

  function loadNow() {
    isLoaded = true
    if (!place.lat) Object.assign(place, defaultPlace)
    load()
  }
  const loadOnce = () => isLoaded || loadNow()

  async function readTown(run: number) {
    const { lat, lng } = place
    let town: string | undefined
    try {
      const answer = await app.post('/sysLuck/getAddress', { lat, lon: lng })
      town = isDone(answer) ? answer.msg : undefined
    } catch (error) {
      console.error(error)
    }
    if (run !== newestRun) return
    if (!town || town === place.town) return loadOnce()
    place.town = town
    loadNow()
  }

  function locate() {
    const run = ++newestRun
    void app.takePosition({
      caption: null,
      found(point) {
        if (run !== newestRun) return
        Object.assign(place, { lat: point.lat, lng: point.lng })
        void readTown(run)
      },
      failed(why) {
        // Once a visit: each return asks the phone again.
        if (!isExplained) void app.explainPositionFailure(why)
        isExplained = true
        if (run === newestRun) loadOnce()
      },
    })
  }

  useScreen({ rightsComfirmAction: locate, getGEO_status: locate, cancelsRightsAction: loadOnce })
  onActivated(async () => {
    await app.isRightCheck(3)
    // A final refusal gives no answer, only a prompt: the page loads under it.
    if (!newestRun) loadOnce()
  })

  return {
    place,
    /** What lists that are opened from here ask by, also before the phone has answered. */
    handedPlace: (): SearchPlace => (place.lat ? { lat: place.lat, lng: place.lng } : defaultPlace),
    reload: loadNow,
  }
}
