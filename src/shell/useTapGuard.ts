import { onBeforeUnmount, onMounted, watch } from 'vue'
import { useApp } from '@/core/app'

/** How late the second half of a double tap may come, and how far from the first. */
const grace = 300
const reach = 24
/** Who has waited longer taps again because nothing seems to happen. */
const patience = 400
/** What comes up after that has to slide in, and be seen, before an impatient finger can hold back. */
const noticed = 600

const controlOf = (target: EventTarget | null) =>
  target instanceof Element ? (target.closest('a, button, input, textarea, label, [role]') ?? target) : target

const near = [-reach, 0, reach]
const controlsAround = (x: number, y: number) =>
  near.flatMap(right => near.map(down => controlOf(document.elementFromPoint(x + right, y + down))))

/** A screen or a sheet that is moving out of the picture: its button would do once more what it has done. */
const leaving = '[class*="-leave-active"]'

/**
 * A tap counts for what the finger saw. What has just come up under it, after that very tap, takes no touch for a
 * moment: neither the second half of a double tap nor an impatient third.
 */
export function useTapGuard() {
  const app = useApp()
  const guard = new AbortController()
  const none = { x: -1000, y: -1000, time: -grace, controls: [] as (EventTarget | null)[] }
  let last = none
  /** When the last touch came, also one that was swallowed. */
  let touchedAt = -grace
  let risenAt = -grace
  let isDead = false

  const rise = () => (risenAt = performance.now())
  // One question may take the place of another.
  const questions = () => [app.confirmBox, app.alertBox, app.hintBox].map(box => box.request)
  watch([app.screen, app.layers.top, questions], rise, { flush: 'post' })
  // What the phone lays over the page, also to choose files, stands beside the app; its notices there come up under no
  // finger.
  const overlays = new MutationObserver(changes => {
    const parts = changes.flatMap(({ addedNodes, removedNodes }) => [...addedNodes, ...removedNodes])
    if (parts.some(part => part instanceof Element && part.matches('.native, .chosen-files'))) rise()
  })

  function touched(event: PointerEvent) {
    const { clientX: x, clientY: y, timeStamp: time } = event
    const isIn = (parts: string) => event.target instanceof Element && event.target.closest(parts) !== null
    const isSameSpot = Math.hypot(x - last.x, y - last.y) < reach
    const isOther = !last.controls.includes(controlOf(event.target))
    // The row that takes the place of one that left waits until the finger rests.
    const before = isIn('.paged') ? touchedAt : last.time
    touchedAt = time
    // A back arrow goes on leading back.
    const hasWaited = isOther && risenAt - last.time > patience && !isIn('[aria-label=返回]')
    // Also what stands there still may have changed with the answer to the last tap, such as a tick.
    const isNew =
      (isOther || risenAt > last.time) && (time - before < grace || time - risenAt < (hasWaited ? noticed : grace))
    isDead = isIn(leaving) || (isSameSpot && isNew)
    // The same once more on the mask only repeats the tap whose answer is awaited.
    const isRepeated = isSameSpot && isIn('.mask')
    if (!isDead && !isRepeated) last = { x, y, time, controls: controlsAround(x, y) }
  }

  /** A finger that has moved on was no tap: what a swipe uncovers takes the next one. */
  function released({ clientX: x, clientY: y }: PointerEvent) {
    if (Math.hypot(x - last.x, y - last.y) >= reach) last = none
  }

  function swallow(event: Event) {
    // Keyboards, screen readers and scripts click without a pointer.
    if (!isDead || (event instanceof MouseEvent && event.detail === 0)) return
    event.stopImmediatePropagation()
    // A field takes the focus, and brings up the keyboard, with the pressing already.
    if (['mousedown', 'click'].includes(event.type)) event.preventDefault()
  }

  onMounted(() => {
    const { signal } = guard
    overlays.observe(document.body, { childList: true })
    window.addEventListener('pointerdown', touched, { capture: true, signal })
    for (const type of ['pointerup', 'pointercancel'] as const) {
      window.addEventListener(type, released, { capture: true, signal })
    }
    for (const type of ['touchstart', 'touchend', 'mousedown', 'mouseup', 'click']) {
      window.addEventListener(type, swallow, { capture: true, passive: type.startsWith('touch'), signal })
    }
  })
  onBeforeUnmount(() => {
    overlays.disconnect()
    guard.abort()
  })
}
