/** How far a mouse may move within a tap. */
const reach = 10

/** A mouse has no wheel for that. Most follows the drag; what stops at certain places moves on after it. */
function scrollAcross(target: Element, left: number, isOver = false) {
  for (let part: Element | null = target; part; part = part.parentElement) {
    const { overflowX, scrollSnapType } = getComputedStyle(part)
    if (overflowX !== 'auto' || (scrollSnapType !== 'none') !== isOver) continue
    // By its whole width, since Safari would stop between two places.
    part.scrollBy(isOver ? { left: Math.sign(left) * part.clientWidth, behavior: 'smooth' } : { left })
  }
}

/** Lets the page hear the mouse as a finger. */
export function touchByMouse() {
  let pressed: PointerEvent | undefined
  let lastX = 0
  /** In a field, else by a double click only. */
  let selectsText = false
  /** What was dragged wasn't tapped, nor what the page has had its own use for. */
  let isTaken = false

  function touch(type: string, event: PointerEvent) {
    const touches = ['touchstart', 'touchmove'].includes(type) ? [event] : []
    const heard = new Event(type, { bubbles: true, cancelable: true })
    const isLeft = pressed!.target!.dispatchEvent(Object.assign(heard, { touches, changedTouches: [event] }))
    if (!isLeft) isTaken = true
    return isLeft
  }

  function lift(type: 'touchend' | 'touchcancel', event: PointerEvent) {
    touch(type, event)
    pressed = undefined
  }

  addEventListener('pointerdown', event => {
    isTaken = false
    // Its other buttons are no finger.
    pressed = event.pointerType === 'mouse' && !event.button ? event : undefined
    lastX = event.x
    if (pressed) touch('touchstart', event)
  })
  addEventListener('pointermove', event => {
    // Phones don't tell of the trembling within a tap, either.
    if (!pressed || (!isTaken && Math.hypot(event.x - pressed.x, event.y - pressed.y) < reach)) return
    // It is no long press any more. The frame around a picture follows it further.
    if (!isTaken && !pressed.defaultPrevented) pressed.target!.dispatchEvent(new PointerEvent('pointercancel', event))
    isTaken = true
    // The button may come up over a frame or under a menu of the browser, where the page doesn't hear of it.
    if (selectsText || !event.buttons) return lift('touchcancel', event)
    if (touch('touchmove', event)) scrollAcross(pressed.target as Element, lastX - event.x)
    lastX = event.x
  })
  addEventListener('pointerup', event => {
    if (!pressed) return
    const { target, x, y } = pressed
    const [left, up] = [x - event.x, y - event.y]
    lift('touchend', event)
    if (Math.abs(left) > reach + Math.abs(up)) scrollAcross(target as Element, left, true)
  })

  function swallow(event: MouseEvent) {
    // Keyboards click, too.
    if (!isTaken || !event.detail) return
    event.stopImmediatePropagation()
    event.preventDefault()
  }
  addEventListener('click', swallow, true)

  addEventListener(
    'mousedown',
    ({ detail, target }) =>
      (selectsText = detail > 1 || !!(target as Element).closest('input, textarea, [contenteditable]')),
    true,
  )
  addEventListener('selectstart', event => {
    if (selectsText) return
    event.preventDefault()
    getSelection()?.removeAllRanges()
  })
  // It takes no picture along.
  addEventListener('dragstart', event => event.preventDefault())
}
