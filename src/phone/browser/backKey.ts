const question = 'phone-holds-back-key'
/** One that is held down counts once: else it would leave one screen after the other, and at last the app. */
const isBackKey = (event: KeyboardEvent) => event.key === 'Escape' && !event.repeat

/** What the phone itself lays over the page gets the back key before the page does, until the function given is run. */
export function takeBackKey(take: () => void) {
  function onBack(event: Event) {
    if (event instanceof KeyboardEvent && !isBackKey(event)) return
    event.stopImmediatePropagation()
    event.preventDefault()
    if (event.type !== question) take()
  }
  for (const type of ['keydown', question]) addEventListener(type, onBack, true)
  return () => ['keydown', question].forEach(type => removeEventListener(type, onBack, true))
}

export const holdsBackKey = () => !dispatchEvent(new Event(question, { cancelable: true }))

/** The Escape key stands in for the phone's back key; it comes from the page, so that a dialog of the phone gets it first. */
export const pressBack = () =>
  void document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))

export const onBackKey = (press: () => void) => addEventListener('keydown', event => isBackKey(event) && press())
