import { onBeforeUnmount, onMounted, watch } from 'vue'
import { useApp } from '@/core/app'
import { painted } from '@/helpers/painted'

/** How late the second half of a double tap may come, and how far from the first. */
const grace = 300
const reach = 24
/** What comes up late takes so long to be noticed: until then an impatient finger can't hold back. */
const noticed = 600

const controlOf = (target: EventTarget | null) =>
  target instanceof Element ? (target.closest('a, button, input, textarea, label, [role]') ?? target) : target

const isIn = (target: EventTarget | null, parts: string) => target instanceof Element && target.closest(parts) !== null

const near = [-reach, 0, reach]
const controlsAround = (x: number, y: number) =>
  near.flatMap(right => near.map(down => controlOf(document.elementFromPoint(x + right, y + down))))

/** What does nothing for a tap: the mask, the ground of a sheet still on its way, or what is moving out of the picture. */
const idle = '.mask, .van-overlay.van-fade-enter-active, [class*="-leave-active"]'
/** Whoever goes on tapping it wants to go further back. */
const backArrow = '[aria-label=返回]'

/**
 * A tap counts for what the finger saw. Where it goes on tapping one spot, a control that has taken the place of another
 * one waits until the finger rests, and what has come up waits until it could be seen: the later it came, the longer.
 */
export function useTapGuard() {
  const app = useApp()
  const guard = new AbortController()
  const nowhere = { x: -1000, y: -1000, time: -grace }
  let lastTouch = nowhere
  /** The last touch that counted, and what it could have meant. */
  let lastTap = { time: -grace, controls: [] as (EventTarget | null)[] }
  let risenAt = -grace
  let isDead = false

  /** Nobody has seen what isn't painted yet, which takes a slow phone a while. */
  async function rise() {
    risenAt = Infinity
    await painted()
    risenAt = performance.now()
  }
  // One question may take the place of another.
  const questions = () => [app.confirmBox, app.alertBox, app.hintBox].map(box => box.request)
  watch([app.screen, app.layers.top, questions], rise, { flush: 'post' })
  // Under the next one the same buttons mean something else.
  watch(questions, () => (lastTap.controls = []), { flush: 'post' })
  // What the phone lays over the page, also to choose files, stands beside the app; its notices there come up under no
  // finger.
  const overlays = new MutationObserver(changes => {
    const parts = changes.flatMap(({ addedNodes, removedNodes }) => [...addedNodes, ...removedNodes])
    if (parts.some(part => part instanceof Element && part.matches('.native, .chosen-files'))) void rise()
  })

  function touched({ clientX: x, clientY: y, timeStamp: time, target }: PointerEvent) {
    const isSameSpot = Math.hypot(x - lastTouch.x, y - lastTouch.y) < reach
    const isOther = !lastTap.controls.includes(controlOf(target)) && !isIn(target, backArrow)
    const isRestless = isOther && time - lastTouch.time < grace
    const awaited = risenAt - lastTap.time
    // What stands there still may have changed, too, such as a tick; whoever saw that at once means the next tap.
    const toBeSeen = isOther ? Math.max(grace, Math.min(awaited, noticed)) : Math.min(awaited, grace)
    const isUnseen = awaited > 0 && (time - lastTap.time < grace || time - risenAt < toBeSeen)
    isDead = isIn(target, idle) || (isSameSpot && (isRestless || isUnseen))
    lastTouch = { x, y, time }
    if (!isDead) lastTap = { time, controls: controlsAround(x, y) }
  }

  /** A finger that has moved on was no tap: what a swipe uncovers takes the next one. */
  function released({ clientX: x, clientY: y }: PointerEvent) {
    if (Math.hypot(x - lastTouch.x, y - lastTouch.y) >= reach) lastTouch = nowhere
  }

  function swallow(event: Event) {
    // Keyboards, screen readers and scripts click without a pointer.
    if (!isDead || (event instanceof MouseEvent && event.detail === 0)) return
    // A row that slides is opened by a click: its touches may be a swipe.
    if (event.type.startsWith('touch') && isIn(event.target, '.slide')) return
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
